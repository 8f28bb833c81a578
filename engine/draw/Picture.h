#pragma once

// Pictures and atlases.

#include "engine/Geometry.h"
#include "engine/Ref.h"

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

struct SDL_Renderer;
struct SDL_Surface;
struct SDL_Texture;

namespace engine {

class PictureSource;
class Sheets;

// One image. Its pixels are read or painted when it is first drawn, never before, and again for a new window.
class Picture : public Counted {
public:
    // Called on any thread, while the frame loop waits.
    using Paint = std::function<SDL_Surface*()>;
    // Without a function it is a sheet, which has nothing but its pieces.
    Picture(Size size, Paint paint) : size_(size), paint_(std::move(paint)) {}
    // From pixels that are there already; it takes them over.
    explicit Picture(SDL_Surface* pixels);

    Size size() const { return size_; }
    // A piece of a sheet is painted once it is wanted. Its outermost pixels are repeated in a rim around it,
    // so that scaling mixes in nothing of its neighbours.
    static constexpr int rim = 1;
    int add(Rect where, Paint paint);
    void want(int piece) {
        if (!std::exchange(pieces_[piece].wanted, true)) wanted_.push_back(piece);
    }
    SDL_Texture* texture(SDL_Renderer* renderer);
    // Whether `texture` would have to paint first. All that a frame lacks is better painted side by side.
    bool unpainted() const;
    static void paint(const std::vector<Picture*>& pictures, SDL_Renderer* renderer);
    // The canvas says when it leaves a renderer, whose textures are worth nothing for the next one.
    static void forgetTextures();

protected:
    ~Picture() override;

private:
    struct Piece {
        Rect where;
        Paint paint;
        bool wanted = false;
    };

    Size size_;
    Paint paint_;
    std::vector<Piece> pieces_;
    std::vector<int> wanted_;
    size_t painted_ = 0;             // of the wanted pieces
    SDL_Texture* texture_ = nullptr; // none when it can't be made
    int renderers_ = -1;             // how many there had been when the texture was made
};

// A picture or a part of one. `part` counts in pixels from the picture's upper-left corner.
struct Frame {
    Ref<Picture> picture;
    Rect part;
    int piece = -1;             // of a sheet: the one that the part lies in
    std::string_view name = {}; // of the file or frame that was asked for; good while the engine runs
    Size size() const { return {part.w, part.h}; }
    explicit operator bool() const { return picture; }
};

// Finds pictures by the names that the game uses. A real file of the name wins; otherwise the source of
// pictures is asked, where the program has set one.
//
// A real atlas is a text of lines `"frame.png" X Y W H` beside its picture of the same name in .png.
class Pictures {
public:
    Pictures();
    ~Pictures();

    // Hands a list to the source. A line that can't be read is logged with its number and passed over.
    void addStandIns(std::string_view text, std::string_view listName);

    // Nothing for a name that does not exist; it is noted as missing, once.
    Frame file(std::string_view name);
    // A frame of the atlases that are loaded now.
    Frame frame(std::string_view name);
    // What the source draws for a name. Nothing, quietly, for what has no drawing.
    Frame drawing(std::string_view name);
    // The source's plain shape for something that is no picture.
    Frame shape(const std::string& name, Size size);
    // From the bytes of a PNG or JPEG, whatever its name said.
    Frame decode(std::string_view bytes);

    // One picture for all who ask with the same key, for as long as someone shows it.
    Frame painted(const std::string& key, Size size, Picture::Paint paint);

    // Loading twice is one load; one unload takes the frames from everyone. Sprites made from them live on.
    bool loadAtlas(std::string_view name);
    void unloadAtlas(std::string_view name);
    bool atlasLoaded(std::string_view name) const;

    const std::set<std::string>& missing() const { return missing_; }

private:
    struct Atlas;
    Frame realFile(std::string_view name);
    std::unique_ptr<Atlas> realAtlas(std::string_view name);
    Frame frameOf(const Atlas& atlas, std::string_view name, bool byPattern);
    Frame supplied(const std::string& key, Size size, Picture::Paint paint);
    Frame named(Frame frame, std::string_view name);
    void noteMissing(std::string_view name);

    std::shared_ptr<PictureSource> source_; // may be none
    std::unique_ptr<Sheets> sheets_;
    std::map<std::string, Frame, std::less<>> onSheets_;
    std::map<std::string, Weak<Picture>, std::less<>> shared_; // by path and time, or by the stand-in's name
    std::vector<std::unique_ptr<Atlas>> atlases_;              // in the order of loading
    std::map<std::string, Frame, std::less<>> frames_;         // those found since an atlas came or went
    std::set<std::string> missing_, broken_;
    std::set<std::string, std::less<>> names_; // that frames point to
};

Pictures& pictures();

} // namespace engine
