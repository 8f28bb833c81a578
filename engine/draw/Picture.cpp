/*
 * Resolves names to frames, and keeps for each picture the function that makes its pixels and the
 * texture made from them. `Pictures::file` prefers a real file, then what is on a sheet already,
 * then the source; `Pictures::frame` searches the loaded atlases. Neither needs a renderer: pixels
 * arrive later through `Picture::put`, which builds the texture or fills a piece of a sheet. The
 * shared count `renderers_` decides whether a texture still holds, so raising it makes every
 * picture unpainted at once.
 */
#include "engine/draw/Picture.h"

#include "engine/draw/Canvas.h"
#include "engine/draw/ImageSize.h"
#include "engine/draw/PictureSource.h"
#include "engine/draw/Sheets.h"
#include "engine/draw/StandInList.h"
#include "engine/system/Files.h"
#include "engine/system/Log.h"

#include <SDL_image.h>
#include <SDL_render.h>

namespace engine {

// --- One picture

int Picture::renderers_ = 0;

// `pixels` must not be null, as its size is read first. The original is kept so that each call can
// convert a fresh copy, also for a later window. It is shared because a `std::function` must be
// copyable.
Picture::Picture(SDL_Surface* pixels) : Picture({float(pixels->w), float(pixels->h)}, nullptr) {
    all_.paint = [kept = std::shared_ptr<SDL_Surface>(pixels, SDL_FreeSurface)] {
        static std::mutex turn; // converting leaves notes in the original
        const std::lock_guard lock(turn);
        return SDL_ConvertSurfaceFormat(kept.get(), SDL_PIXELFORMAT_ARGB8888, 0);
    };
}

Picture::~Picture() {
    // `texture()` gives none for a texture of a renderer that was left, so only one that belongs
    // to the current renderer is destroyed.
    if (texture()) SDL_DestroyTexture(texture_);
}

// The result is the piece's number for `piece`, `painted` and `put`. Adding may move the vector,
// so a reference from `piece` must not be held across this call.
int Picture::add(Rect where, Paint paint) {
    pieces_.push_back({where, std::move(paint)});
    return static_cast<int>(pieces_.size()) - 1;
}

static SDL_Texture* makeTexture(SDL_Renderer* renderer, int width, int height) {
    SDL_Texture* texture =
        SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, width, height);
    if (!texture) return nullptr;
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
    return texture;
}

// Fills the place and its rim, with clear pixels if need be: a new sheet may hold anything.
static void putOnSheet(SDL_Texture* sheet, Rect where, const SDL_Surface* surface) {
    constexpr int rim = Picture::rim;
    const SDL_Rect place{static_cast<int>(where.x) - rim, static_cast<int>(where.y) - rim,
                         static_cast<int>(where.w) + 2 * rim, static_cast<int>(where.h) + 2 * rim};
    // Starts as zeros, so a missing surface clears the place.
    std::vector<uint32_t> pixels(static_cast<size_t>(place.w * place.h));
    if (surface && surface->w > 0 && surface->h > 0) {
        const int width = std::min(surface->w, place.w - 2 * rim);
        for (int y = 0; y < place.h; ++y) {
            // Clamping repeats the first and last rows in the rim: a surface 3 high with a rim of
            // 1 is read as rows 0, 0, 1, 2, 2. The pitch counts bytes, hence the division by 4.
            const uint32_t* from = static_cast<const uint32_t*>(surface->pixels) +
                                   std::clamp(y - rim, 0, surface->h - 1) * (surface->pitch / 4);
            uint32_t* to = &pixels[y * place.w];
            std::fill_n(to, rim, from[0]);
            // A surface narrower than its place has its last pixel repeated to the edge: a, b, c
            // in a place 4 wide plus rims becomes a, a, b, c, c, c.
            std::fill(std::copy_n(from, width, to + rim), to + place.w, from[width - 1]);
        }
    }
    SDL_UpdateTexture(sheet, &place, pixels.data(), place.w * 4);
}

void Picture::put(int number, const SDL_Surface* pixels, SDL_Renderer* renderer) {
    // Runs once per renderer and marks the picture as painted even when no texture comes of it, so
    // a failure is not repeated every frame. A sheet gets its empty texture here, with whichever
    // piece comes first.
    if (std::exchange(all_.renderer, renderers_) != renderers_) {
        if (!all_.paint)
            texture_ = makeTexture(renderer, int(size().w), int(size().h));
        else if ((texture_ = pixels ? makeTexture(renderer, pixels->w, pixels->h) : nullptr))
            SDL_UpdateTexture(texture_, nullptr, pixels->pixels, pixels->pitch);
    }
    // An ordinary picture always ends here, since the step above has just marked `all`. Only
    // pieces of a sheet go on.
    if (painted(number)) return;
    pieces_[number].renderer = renderers_;
    if (texture_) putOnSheet(texture_, pieces_[number].where, pixels);
}

// --- All pictures

static Frame whole(Picture* picture) { return {picture, {0, 0, picture->size().w, picture->size().h}}; }

// A real one has all its frames from the start; those of the others are the source's.
struct Pictures::Atlas {
    std::string name;
    bool real = false;
    std::map<std::string, Frame, std::less<>> frames = {};
};

static std::shared_ptr<PictureSource> (*makeSource)() = nullptr;

void setPictureSource(std::shared_ptr<PictureSource> (*make)()) { makeSource = make; }

// `makeSource` is read only here, so `setPictureSource` has to be called before the object is
// built.
Pictures::Pictures() : source_(makeSource ? makeSource() : nullptr), sheets_(std::make_unique<Sheets>()) {}
Pictures::~Pictures() = default;

void Pictures::addStandIns(std::string_view text, std::string_view listName) {
    if (source_) source_->addList(text, listName);
}

void Pictures::noteMissing(std::string_view name) {
    if (missing_.emplace(name).second) log("There is no picture %s.", std::string(name).c_str());
}

Frame Pictures::named(Frame frame, std::string_view name) {
    const auto known = names_.find(name);
    // The view must point into `names_`, whose strings neither move nor get erased, because the
    // caller's own string may be gone before the frame is.
    frame.name = known != names_.end() ? *known : *names_.emplace(name).first;
    return frame;
}

// While a picture lives under the key, the size and function passed here are ignored.
Frame Pictures::painted(const std::string& key, Size size, Picture::Paint paint) {
    auto& kept = shared_[key];
    if (!kept) kept = make<Picture>(size, std::move(paint));
    return whole(kept.get());
}

Frame Pictures::realFile(std::string_view name) {
    const std::string path = files().find(name);
    if (path.empty()) return {};
    // A download may bring another picture of the same name.
    std::error_code none;
    const auto time = std::filesystem::last_write_time(path, none).time_since_epoch().count();
    const std::string key = path + " of " + std::to_string(time);
    // A hit spares reading the whole file again just to learn its size.
    if (auto kept = shared_.find(key); kept != shared_.end() && kept->second)
        return whole(kept->second.get());
    // Its pixels wait until they are drawn.
    const auto size = imageSize(files().read(path).value_or(""));
    if (!size) {
        if (broken_.insert(key).second) log("%s is no picture that can be read.", path.c_str());
        return {};
    }
    // The path is captured by value, as the function runs later and perhaps on another thread.
    return painted(key, *size, [path] {
        SDL_Surface* pixels = IMG_Load(path.c_str());
        if (!pixels) log("%s can't be read: %s", path.c_str(), IMG_GetError());
        return pixels;
    });
}

Frame Pictures::file(std::string_view name) {
    if (name.empty()) return {};
    if (Frame real = realFile(name)) return named(real, name);
    if (const auto placed = onSheets_.find(name); placed != onSheets_.end())
        return named(placed->second, name);
    if (auto painting = source_ ? source_->file(name) : std::nullopt)
        return named(supplied(std::string(name), painting->size, std::move(painting->paint)), name);
    noteMissing(name);
    return {};
}

// Small pictures share sheets and keep their place in `onSheets_`, so each key takes up room once.
// Those too large for a sheet become pictures of their own.
Frame Pictures::supplied(const std::string& key, Size size, Picture::Paint paint) {
    if (!Sheets::takes(size)) {
        const Frame large = painted(key, size, std::move(paint));
        sheets_->keep(*large.picture);
        return large;
    }
    Frame& placed = onSheets_[key];
    if (!placed) placed = sheets_->place(size, std::move(paint));
    return placed;
}

Frame Pictures::drawing(std::string_view name) {
    // Asking the source first keeps unknown names out of `missing_`. A real file of the same name
    // still wins inside `file`.
    const auto painting = source_ ? source_->file(name) : std::nullopt;
    return painting && painting->drawn ? file(name) : Frame{};
}

Frame Pictures::shape(const std::string& name, Size size) {
    return source_ ? painted(name, size, source_->shape(name, size).paint) : Frame{};
}

Frame Pictures::decode(std::string_view bytes) {
    SDL_Surface* pixels = nullptr;
    // The check comes before unpacking, so broken data or excessive sides never reach the image
    // library.
    if (imageSize(bytes))
        pixels = IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1);
    if (!pixels) log("%zu bytes that came are no picture that can be read.", bytes.size());
    return pixels ? whole(make<Picture>(pixels)) : Frame{};
}

std::unique_ptr<Pictures::Atlas> Pictures::realAtlas(std::string_view name) {
    auto text = files().read(name);
    if (!text) return {};
    auto atlas = std::make_unique<Atlas>(Atlas{std::string(name), true});
    // "ui/menu.atlas" would look for "ui/menu.png". Without that picture `intact` starts as false,
    // every line is passed over and no atlas results.
    Frame all = realFile(std::filesystem::path(name).replace_extension(".png").string());
    bool intact = static_cast<bool>(all);
    readList(*text, name, [&](ListLine& line) {
        if (!intact) return true; // one line about a broken file is enough
        auto frame = line.quoted();
        auto x = line.number(), y = line.number(), w = line.number(), h = line.number();
        // One bad line rejects the whole atlas, and `loadAtlas` then turns to the source.
        intact = frame && x && y && w && h && line.atEnd();
        if (intact) atlas->frames[*frame] = {all.picture, {*x, *y, *w, *h}};
        return intact;
    });
    return intact ? std::move(atlas) : nullptr;
}

bool Pictures::loadAtlas(std::string_view name) {
    if (atlasLoaded(name)) return true;
    auto atlas = realAtlas(name);
    if (!atlas) {
        if (!source_ || !source_->hasAtlas(name)) return noteMissing(name), false;
        atlas = std::make_unique<Atlas>(Atlas{std::string(name)});
    }
    atlases_.push_back(std::move(atlas));
    // Names found earlier must be looked up again: the new atlas may hold an exact match for one
    // that was found by pattern.
    frames_.clear();
    return true;
}

void Pictures::makeRoom() {
    if (canvas().hasWindow()) sheets_->prepare(canvas().renderer());
}

void Pictures::unloadAtlas(std::string_view name) {
    if (std::erase_if(atlases_, [&](const auto& atlas) { return atlas->name == name; })) frames_.clear();
}

bool Pictures::atlasLoaded(std::string_view name) const {
    return std::ranges::any_of(atlases_, [&](const auto& atlas) { return atlas->name == name; });
}

Frame Pictures::frameOf(const Atlas& atlas, std::string_view name, bool byPattern) {
    if (atlas.real) {
        const auto found = atlas.frames.find(name);
        return found == atlas.frames.end() ? Frame{} : found->second;
    }
    // `source_` can't be null here, since `loadAtlas` adds an atlas that is not real only when
    // there is a source.
    auto painting = source_->frame(atlas.name, name, byPattern);
    if (!painting) return {};
    return supplied(atlas.name + "/" + std::string(name), painting->size, std::move(painting->paint));
}

Frame Pictures::frame(std::string_view name) {
    if (name.empty()) return {};
    if (auto known = frames_.find(name); known != frames_.end()) return known->second;
    // An exact name in any atlas beats a pattern in an earlier one. Within a round, the atlas
    // loaded first wins.
    for (bool byPattern : {false, true})
        for (const auto& atlas : atlases_)
            if (Frame found = frameOf(*atlas, name, byPattern))
                return frames_[std::string(name)] = named(found, name);
    noteMissing(name);
    return {};
}

} // namespace engine
