#include "engine/draw/Picture.h"

#include "engine/draw/ImageSize.h"
#include "engine/draw/StandInList.h"
#include "engine/draw/StandInShape.h"
#include "engine/system/Files.h"
#include "engine/system/Log.h"

#include <SDL_image.h>
#include <SDL_render.h>

namespace engine {

// --- One picture

static int renderersSoFar = 0;

void Picture::forgetTextures() { ++renderersSoFar; }

Picture::Picture(SDL_Surface* pixels) : size_{static_cast<float>(pixels->w), static_cast<float>(pixels->h)} {
    std::shared_ptr<SDL_Surface> kept(pixels, SDL_FreeSurface);
    paint_ = [kept] {
        ++kept->refcount;
        return kept.get();
    };
}

Picture::~Picture() {
    if (texture_ && renderers_ == renderersSoFar) SDL_DestroyTexture(texture_);
}

void Picture::add(Rect where, Paint paint) { parts_.push_back({where, std::move(paint)}); }

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

// Gives clear pixels the colour of a neighbour, as scaling mixes them: soft edges would turn dark.
static void spreadColors(SDL_Surface& surface) {
    auto* pixels = static_cast<uint32_t*>(surface.pixels);
    const int pitch = surface.pitch / 4;
    constexpr uint32_t alpha = 0xFF000000;
    for (int y = 0; y < surface.h; ++y) {
        for (int x = 0; x < surface.w; ++x) {
            uint32_t& pixel = pixels[y * pitch + x];
            if (pixel & alpha) continue;
            const uint32_t around[] = {x > 0 ? (&pixel)[-1] : 0, x + 1 < surface.w ? (&pixel)[1] : 0,
                                       y > 0 ? (&pixel)[-pitch] : 0, y + 1 < surface.h ? (&pixel)[pitch] : 0};
            for (uint32_t neighbour : around)
                if (neighbour & alpha) pixel = neighbour & ~alpha;
        }
    }
}

// The pixels in the one layout that every renderer takes as it is.
static Surface pixelsOf(const Picture::Paint& paint) {
    Surface surface(paint(), SDL_FreeSurface);
    if (surface && surface->format->format != SDL_PIXELFORMAT_ARGB8888)
        surface.reset(SDL_ConvertSurfaceFormat(surface.get(), SDL_PIXELFORMAT_ARGB8888, 0));
    if (surface) spreadColors(*surface);
    return surface;
}

static SDL_Texture* makeTexture(SDL_Renderer* renderer, const SDL_Surface& surface) {
    SDL_Texture* texture =
        SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, surface.w, surface.h);
    if (!texture) return nullptr;
    SDL_UpdateTexture(texture, nullptr, surface.pixels, surface.pitch);
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
    return texture;
}

SDL_Texture* Picture::texture(SDL_Renderer* renderer) {
    // What can't be had is not tried again at every drawing.
    if (std::exchange(renderers_, renderersSoFar) != renderersSoFar) {
        const Surface surface = pixelsOf(paint_);
        texture_ = surface ? makeTexture(renderer, *surface) : nullptr;
        painted_ = 0;
    }
    for (; texture_ && painted_ < parts_.size(); ++painted_) {
        const auto& [where, paint] = parts_[painted_];
        const Surface surface = pixelsOf(paint);
        if (!surface) continue;
        const SDL_Rect place{static_cast<int>(where.x), static_cast<int>(where.y),
                             std::min(static_cast<int>(where.w), surface->w),
                             std::min(static_cast<int>(where.h), surface->h)};
        SDL_UpdateTexture(texture_, &place, surface->pixels, surface->pitch);
    }
    return texture_;
}

// --- Atlases

static Frame whole(Picture* picture) { return {picture, {0, 0, picture->size().w, picture->size().h}}; }

using FrameList = NameTable<StandIn>;

struct Pictures::StandIns {
    FrameList files;
    std::map<std::string, FrameList, std::less<>> atlases;
    Sketches sketches;

    // The picture keeps the lists that its entry is in.
    static Picture::Paint paint(std::shared_ptr<const StandIns> lists, std::string name,
                                const StandIn& entry) {
        return [lists = std::move(lists), name = std::move(name), &entry] {
            return entry.sketch.drawings.empty()
                       ? paintStandIn(name, entry)
                       : paintSvg(lists->sketches.svg(name, entry.size, entry.sketch));
        };
    }
};

namespace {

// Pictures on which the frames of an atlas stand in rows, so that they can be drawn in one go. Each gets its
// place when it is first asked for.
class Sheets {
public:
    Frame place(Size size, Picture::Paint paint) {
        if (size.w > side || size.h > side) return whole(make<Picture>(size, std::move(paint)));
        if (next_.x + size.w > side) next_ = {0, next_.y + rowHeight_}, rowHeight_ = 0;
        if (!sheet_ || next_.y + size.h > side) {
            sheet_ = make<Picture>(Size{side, side}, [] {
                return SDL_CreateRGBSurfaceWithFormat(0, side, side, 32, SDL_PIXELFORMAT_ARGB8888);
            });
            next_ = {};
            rowHeight_ = 0;
        }
        Rect part{next_.x, next_.y, size.w, size.h};
        sheet_->add(part, std::move(paint));
        next_.x += size.w + gap;
        rowHeight_ = std::max(rowHeight_, size.h + gap);
        return {sheet_, part};
    }

private:
    static constexpr int side = 1024;
    static constexpr float gap = 2; // keeps neighbours out of the soft edges of scaled frames
    Ref<Picture> sheet_;
    Vec2 next_;
    float rowHeight_ = 0;
};

} // namespace

// A real one has all its frames from the start; a stand-in makes those that its list knows.
struct Pictures::Atlas {
    explicit Atlas(std::string_view itsName, std::shared_ptr<const StandIns> all = nullptr,
                   const FrameList* itsList = nullptr)
        : name(itsName), standIns(std::move(all)), list(itsList) {}

    std::string name;
    std::shared_ptr<const StandIns> standIns;
    const FrameList* list;
    std::map<std::string, Frame, std::less<>> frames;
    Sheets sheets;

    Frame find(std::string_view frame, bool byPattern) {
        if (auto known = frames.find(frame); known != frames.end()) return known->second;
        const StandIn* standIn = !list ? nullptr : byPattern ? list->find(frame) : list->exact(frame);
        if (!standIn) return {};
        auto paint = StandIns::paint(standIns, name + "/" + std::string(frame), *standIn);
        return frames[std::string(frame)] = sheets.place(standIn->size, std::move(paint));
    }
};

// --- All pictures

Pictures::Pictures() : standIns_(std::make_shared<StandIns>()) {}
Pictures::~Pictures() = default;

void Pictures::addStandIns(std::string_view text, std::string_view listName) {
    FrameList* entries = &standIns_->files;
    readList(text, listName, [&](ListLine& line) {
        if (standIns_->sketches.read(line)) return true;
        if (line.take("atlas")) {
            auto name = line.quoted();
            entries = &standIns_->atlases[name.value_or("")];
            return name && line.atEnd();
        }
        if (!line.indented()) entries = &standIns_->files;
        auto name = line.quoted();
        auto size = line.size();
        auto sketch = Sketches::readEntry(line);
        std::string word = line.word();
        auto shape = shapeNamed(word);
        if (!name || !size || !sketch || (!shape && !word.empty()) || !line.atEnd()) return false;
        entries->add(*name, {*size, shape, std::move(*sketch)});
        return true;
    });
}

void Pictures::noteMissing(std::string_view name) {
    if (missing_.emplace(name).second) log("There is no picture %s.", std::string(name).c_str());
}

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
    if (auto kept = shared_.find(key); kept != shared_.end() && kept->second)
        return whole(kept->second.get());
    // Its pixels wait until they are drawn.
    const auto size = imageSize(files().read(path).value_or(""));
    if (!size) {
        if (broken_.insert(key).second) log("%s is no picture that can be read.", path.c_str());
        return {};
    }
    return painted(key, *size, [path] {
        SDL_Surface* pixels = IMG_Load(path.c_str());
        if (!pixels) log("%s can't be read: %s", path.c_str(), IMG_GetError());
        return pixels;
    });
}

Frame Pictures::file(std::string_view name) {
    if (name.empty()) return {};
    if (Frame real = realFile(name)) return real;
    if (const StandIn* standIn = standIns_->files.find(name)) {
        std::string key(name);
        return painted(key, standIn->size, StandIns::paint(standIns_, key, *standIn));
    }
    noteMissing(name);
    return {};
}

Frame Pictures::drawing(std::string_view name) {
    const StandIn* standIn = standIns_->files.find(name);
    return standIn && !standIn->sketch.drawings.empty() ? file(name) : Frame{};
}

Frame Pictures::decode(std::string_view bytes) {
    SDL_Surface* pixels = nullptr;
    if (imageSize(bytes))
        pixels = IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1);
    if (!pixels) log("%zu bytes that came are no picture that can be read.", bytes.size());
    return pixels ? whole(make<Picture>(pixels)) : Frame{};
}

std::unique_ptr<Pictures::Atlas> Pictures::realAtlas(std::string_view name) {
    auto text = files().read(name);
    if (!text) return {};
    auto atlas = std::make_unique<Atlas>(name);
    Frame all = realFile(std::filesystem::path(name).replace_extension(".png").string());
    bool intact = static_cast<bool>(all);
    readList(*text, name, [&](ListLine& line) {
        if (!intact) return true; // one line about a broken file is enough
        auto frame = line.quoted();
        auto x = line.number(), y = line.number(), w = line.number(), h = line.number();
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
        auto list = standIns_->atlases.find(name);
        if (list == standIns_->atlases.end()) return noteMissing(name), false;
        atlas = std::make_unique<Atlas>(name, standIns_, &list->second);
    }
    atlases_.push_back(std::move(atlas));
    frames_.clear();
    return true;
}

void Pictures::unloadAtlas(std::string_view name) {
    std::erase_if(atlases_, [&](const auto& atlas) { return atlas->name == name; });
    frames_.clear();
}

bool Pictures::atlasLoaded(std::string_view name) const {
    return std::ranges::any_of(atlases_, [&](const auto& atlas) { return atlas->name == name; });
}

Frame Pictures::frame(std::string_view name) {
    if (name.empty()) return {};
    if (auto known = frames_.find(name); known != frames_.end()) return known->second;
    for (bool byPattern : {false, true})
        for (const auto& atlas : atlases_)
            if (Frame found = atlas->find(name, byPattern)) return frames_[std::string(name)] = found;
    noteMissing(name);
    return {};
}

} // namespace engine
