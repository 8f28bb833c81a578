#pragma once

// The fonts in which texts are measured and painted.

#include "engine/Geometry.h"
#include "engine/system/MappedFile.h"

#include <atomic>
#include <map>
#include <memory>
#include <mutex>
#include <set>
#include <string>
#include <string_view>
#include <vector>

struct SDL_Surface;
typedef struct _TTF_Font TTF_Font;

namespace engine {

// A font file at one size, for any thread. Where no font is installed it estimates sizes and leaves pages
// empty.
class Font {
public:
    // By its upper-left corner, counted from that of the page.
    struct Line {
        std::string text;
        float x = 0, y = 0;
    };
    struct Ink {
        Color letters = white, outline = black;
        int outlineWidth = 0;
    };

    // The file's bytes outlast it.
    Font(std::string_view file, int size);
    bool readable() const { return plain_.font != nullptr; }

    float width(const std::string& line) const;
    float lineHeight() const { return lineHeight_; }
    // A new picture, clear but for the letters and the outlines below them.
    SDL_Surface* write(Size page, const std::vector<Line>& lines, const Ink& ink);
    int pagesWritten() const { return pagesWritten_; }

private:
    struct Close {
        void operator()(TTF_Font* font) const;
    };
    using Opened = std::unique_ptr<TTF_Font, Close>;
    // The library lets one thread at a time use an opened font.
    struct Face {
        Opened font;
        mutable std::mutex turn = {};
    };
    static Opened open(std::string_view file, int size);
    Face& outlined(int width);
    void write(SDL_Surface* page, const Line& line, Color color, int outlineWidth);

    std::string_view file_;
    int size_;
    std::atomic<int> pagesWritten_ = 0;
    Face plain_;
    float lineHeight_;
    // By the width of the outline: to change it on an opened font would throw away its letters each time.
    std::map<int, Face> outlined_;
};

class Fonts {
public:
    explicit Fonts(std::string folder = "/usr/share/fonts/");
    ~Fonts();

    // A file that is missing or broken is replaced by an installed one.
    Font& get(std::string_view file, float size);
    // For pictures that carry words, from any thread.
    Font& regular(float size) { return at(installed(""), size); }
    Font& bold(float size) { return at(installed("Bold"), size); }
    // The installed font with Korean that is nearest to the named one; an empty path when there is none.
    std::string installed(std::string_view file);

private:
    Font& at(const std::string& path, float size);

    std::string folder_;
    std::mutex turn_;
    std::map<std::string, MappedFile> files_;               // letters are read from them bit by bit
    std::map<std::pair<std::string, int>, Font> opened_;    // by the path
    std::map<std::string, std::string, std::less<>> paths_; // of the names asked for in this frame
    std::set<std::string> broken_;
    double frame_ = 0;
    std::atomic<bool> warned_ = false;
};

Fonts& fonts();

} // namespace engine
