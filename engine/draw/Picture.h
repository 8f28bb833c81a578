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

// One image. Its pixels are read or painted when it is about to be drawn, and again for a new window.
class Picture : public Counted {
public:
    // Called on any thread, also while the frames go on.
    using Paint = std::function<SDL_Surface*()>;
    // Without a function it is a sheet, which has nothing but its pieces.
    Picture(Size size, Paint paint) : all_{{0, 0, size.w, size.h}, std::move(paint)} {}
    // From pixels that are there already; it takes them over.
    explicit Picture(SDL_Surface* pixels);

    Size size() const { return {all_.where.w, all_.where.h}; }
    // The outermost pixels of a sheet's piece are repeated in a rim around it, so that scaling mixes in
    // nothing of its neighbours.
    static constexpr int rim = 1;
    int add(Rect where, Paint paint);

    // The easel paints a sheet piece by piece, and any other picture as one piece.
    static constexpr int all = -1;
    struct Piece {
        Rect where;
        Paint paint;
        int renderer = -1; // counts the one for which it was painted
    };
    const Piece& piece(int number) const { return number == all ? all_ : pieces_[number]; }
    bool painted(int number) const { return piece(number).renderer == renderers_; }
    // Takes a piece's pixels, in ARGB. What can't be had comes as none, and is not tried again.
    void put(int number, const SDL_Surface* pixels, SDL_Renderer* renderer);
    // None when it is not painted yet, or can't be made.
    SDL_Texture* texture() const { return painted(all) ? texture_ : nullptr; }
    // The canvas says when it leaves a renderer, whose textures are worth nothing for the next one.
    static void forgetTextures() { ++renderers_; }

protected:
    ~Picture() override;

private:
    static int renderers_; // how many have been left
    Piece all_;
    std::vector<Piece> pieces_;
    SDL_Texture* texture_ = nullptr;
};

// A picture or a part of one. `part` counts in pixels from the picture's upper-left corner.
struct Frame {
    Ref<Picture> picture;
    Rect part;
    int piece = Picture::all;   // of a sheet: the one that the part lies in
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
    // For small pictures that will be drawn soon. It takes long: call it while the player waits anyway.
    void makeRoom();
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
