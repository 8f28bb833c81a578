#pragma once

// The fonts in which texts are measured and painted.

#include "engine/Geometry.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

struct SDL_Surface;
typedef struct _TTF_Font TTF_Font;

namespace engine {

// A font file at one size. Where no font is installed it estimates sizes and leaves pages empty.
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

    Font(const std::string& path, int size);
    bool readable() const { return opened_.at(0) != nullptr; }

    float width(const std::string& line) const;
    float lineHeight() const;
    // A new picture, clear but for the letters and the outlines below them.
    SDL_Surface* write(Size page, const std::vector<Line>& lines, const Ink& ink);
    int pagesWritten() const { return pagesWritten_; }

private:
    struct Close {
        void operator()(TTF_Font* font) const;
    };
    using Opened = std::unique_ptr<TTF_Font, Close>;
    static Opened open(const std::string& path, int size);
    void write(SDL_Surface* page, const Line& line, Color color, int outlineWidth);

    std::string path_;
    int size_, pagesWritten_ = 0;
    // By the width of the outline: to change it on an opened font would throw away its letters each time.
    std::map<int, Opened> opened_;
};

class Fonts {
public:
    explicit Fonts(std::string folder = "/usr/share/fonts/");
    ~Fonts();

    // A file that is missing or broken is replaced by an installed one.
    Font& get(std::string_view file, float size);
    // The installed font with Korean that is nearest to the named one; an empty path when there is none.
    std::string installed(std::string_view file);

private:
    using Key = std::pair<std::string, int>;
    Font& open(std::string_view file, int size);

    std::string folder_;
    std::map<Key, Font> opened_; // by the path
    std::map<Key, Font*> asked_; // by the name, in this frame
    double frame_ = 0;
    bool warned_ = false;
};

Fonts& fonts();

} // namespace engine
