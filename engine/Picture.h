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

// One image. Its pixels are read or painted when it is first drawn, never before.
class Picture : public Counted {
public:
    using Paint = std::function<SDL_Surface*()>;
    Picture(Size size, Paint paint) : size_(size), paint_(std::move(paint)) {}
    // A picture that was drawn off screen.
    Picture(Size size, SDL_Texture* texture) : size_(size), texture_(texture) {}

    Size size() const { return size_; }
    SDL_Texture* texture(SDL_Renderer* renderer);

protected:
    ~Picture() override;

private:
    Size size_;
    Paint paint_;
    SDL_Texture* texture_ = nullptr;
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
    // From the bytes of a PNG, JPEG or other image, whatever its name said.
    Frame decode(std::string_view bytes);

    // Loading twice is one load; one unload takes the frames from everyone, and sprites made from them live on.
    bool loadAtlas(std::string_view name);
    void unloadAtlas(std::string_view name);
    bool atlasLoaded(std::string_view name) const;

    const std::set<std::string>& missing() const { return missing_; }

private:
    struct StandIns;
    struct Atlas;
    std::unique_ptr<StandIns> standIns_;
    std::map<std::string, Weak<Picture>, std::less<>> files_;
    std::map<std::string, std::unique_ptr<Atlas>, std::less<>> atlases_;
    std::set<std::string> missing_;
};

Pictures& pictures();

} // namespace engine
