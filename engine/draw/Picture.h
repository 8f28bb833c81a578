#pragma once

// Pictures, atlases and the shapes that stand in for pictures that do not lie here.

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

// One image. Its pixels are read or painted when it is first drawn, never before, and again for a new window.
class Picture : public Counted {
public:
    using Paint = std::function<SDL_Surface*()>;
    Picture(Size size, Paint paint) : size_(size), paint_(std::move(paint)) {}
    // From pixels that are there already; it takes them over.
    explicit Picture(SDL_Surface* pixels);

    Size size() const { return size_; }
    // Paints something more onto it when it is drawn next.
    void add(Rect where, Paint paint);
    SDL_Texture* texture(SDL_Renderer* renderer);
    // The canvas says when it leaves a renderer, whose textures are worth nothing for the next one.
    static void forgetTextures();

protected:
    ~Picture() override;

private:
    struct Part {
        Rect where;
        Paint paint;
    };

    Size size_;
    Paint paint_;
    std::vector<Part> parts_;
    size_t painted_ = 0;             // of the parts
    SDL_Texture* texture_ = nullptr; // none when it can't be made
    int renderers_ = -1;             // how many there had been when the texture was made
};

// A picture or a part of one. `part` counts in pixels from the picture's upper-left corner.
struct Frame {
    Ref<Picture> picture;
    Rect part;
    Size size() const { return {part.w, part.h}; }
    explicit operator bool() const { return picture; }
};

// Finds pictures by the names that the game uses.
//
// A real file of the name wins. Otherwise the lists of stand-ins tell which names exist and how large they
// are, and a plain labelled shape of that size is painted. A list has one entry a line:
//
//   "UI/Dialog/Confirm/Info_BG.png" 660x390 panel     a picture; the last word, the kind of shape, may go
//   "UI/**/Button_*_1.png" 180x90                     a pattern: * stays within a folder, ** does not
//   atlas "Avatar/top_atlas.plist"                    the frames that follow, indented, belong to this atlas
//     "top_001.png" 120x140
//
// A picture can have drawings instead of a shape, see Sketch.h. Empty lines and those that begin with # say
// nothing.
//
// A real atlas is a text of lines `"frame.png" X Y W H` beside its picture of the same name in .png.
class Pictures {
public:
    Pictures();
    ~Pictures();

    // Adds the stand-ins of one list. A line that can't be read is logged with its number and passed over.
    void addStandIns(std::string_view text, std::string_view listName);

    // Nothing for a name that does not exist; it is noted as missing, once.
    Frame file(std::string_view name);
    // A frame of the atlases that are loaded now.
    Frame frame(std::string_view name);
    // What a list of stand-ins draws for a name. Nothing, quietly, for what has no drawing.
    Frame drawing(std::string_view name);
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
    struct StandIns;
    struct Atlas;
    Frame realFile(std::string_view name);
    std::unique_ptr<Atlas> realAtlas(std::string_view name);
    void noteMissing(std::string_view name);

    std::shared_ptr<StandIns> standIns_;
    std::map<std::string, Weak<Picture>, std::less<>> shared_; // by path and time, or by the stand-in's name
    std::vector<std::unique_ptr<Atlas>> atlases_;              // in the order of loading
    std::map<std::string, Frame, std::less<>> frames_;         // those found since an atlas came or went
    std::set<std::string> missing_, broken_;
};

Pictures& pictures();

} // namespace engine
