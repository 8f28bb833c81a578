#include "engine/Picture.h"

#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/StandInList.h"
#include "engine/StandInShape.h"

#include <SDL_image.h>
#include <SDL_render.h>

namespace engine {

// --- One picture

static int renderersSoFar = 0;

// Voids the textures of all pictures at once without visiting them: their stored count no longer
// matches, so the next `texture` call builds them anew.
void Picture::forgetTextures() { ++renderersSoFar; }

bool Picture::hasTexture() const { return texture_ && renderers_ == renderersSoFar; }

// Takes over the surface, which must not be null. `pixelsOf` frees what a paint returns, so each
// call raises the reference count first; otherwise a second upload would read freed pixels.
Picture::Picture(SDL_Surface* pixels) : size_{static_cast<float>(pixels->w), static_cast<float>(pixels->h)} {
    std::shared_ptr<SDL_Surface> kept(pixels, SDL_FreeSurface);
    paint_ = [kept] {
        ++kept->refcount;
        return kept.get();
    };
}

// SDL frees textures together with their renderer, so one from before the last `forgetTextures`
// must not be destroyed again here.
Picture::~Picture() {
    if (hasTexture()) SDL_DestroyTexture(texture_);
}

// Also works once the texture exists: the next `texture` call uploads the parts added since.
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
            // Only fully clear pixels change, and they keep alpha 0. They therefore never count as
            // a coloured neighbour themselves, and the colour spreads by one pixel only.
            if (pixel & alpha) continue;
            const uint32_t around[] = {x > 0 ? (&pixel)[-1] : 0, x + 1 < surface.w ? (&pixel)[1] : 0,
                                       y > 0 ? (&pixel)[-pitch] : 0, y + 1 < surface.h ? (&pixel)[pitch] : 0};
            // The last visible neighbour wins, in the order left, right, above, below. Beside
            // 0x80FF0000 a clear pixel becomes 0x00FF0000.
            for (uint32_t neighbour : around)
                if (neighbour & alpha) pixel = neighbour & ~alpha;
        }
    }
}

// The pixels in the one layout that every renderer takes as it is.
static Surface pixelsOf(const Picture::Paint& paint) {
    // Null when painting or converting fails; callers must check.
    Surface surface(paint(), SDL_FreeSurface);
    if (surface && surface->format->format != SDL_PIXELFORMAT_ARGB8888)
        surface.reset(SDL_ConvertSurfaceFormat(surface.get(), SDL_PIXELFORMAT_ARGB8888, 0));
    if (surface) spreadColors(*surface);
    return surface;
}

SDL_Texture* Picture::texture(SDL_Renderer* renderer) {
    if (!hasTexture()) {
        renderers_ = renderersSoFar;
        // A new texture holds none of the parts, so all of them have to be uploaded again.
        painted_ = 0;
        // What can't be painted is clear.
        Surface surface = pixelsOf(paint_);
        if (!surface) surface.reset(SDL_CreateRGBSurfaceWithFormat(0, 1, 1, 32, SDL_PIXELFORMAT_ARGB8888));
        texture_ = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, surface->w,
                                     surface->h);
        // `hasTexture` stays false after this, so the next call tries again.
        if (!texture_) return nullptr;
        SDL_UpdateTexture(texture_, nullptr, surface->pixels, surface->pitch);
        SDL_SetTextureBlendMode(texture_, SDL_BLENDMODE_BLEND);
        SDL_SetTextureScaleMode(texture_, SDL_ScaleModeLinear);
    }
    // `painted_` counts the parts already uploaded, so a part added late costs only its own
    // upload. One that can't be painted is passed over and leaves its place as it was.
    for (; painted_ < parts_.size(); ++painted_) {
        const auto& [where, paint] = parts_[painted_];
        Surface surface = pixelsOf(paint);
        SDL_Rect place{static_cast<int>(where.x), static_cast<int>(where.y), static_cast<int>(where.w),
                       static_cast<int>(where.h)};
        // SDL reads as many pixels as `place` covers, so a paint must return a surface at least as
        // large as the part it was added for.
        if (surface) SDL_UpdateTexture(texture_, &place, surface->pixels, surface->pitch);
    }
    return texture_;
}

// --- Atlases

static Frame whole(Picture* picture) { return {picture, {0, 0, picture->size().w, picture->size().h}}; }

using FrameList = NameTable<StandIn>;

// Loaded atlases point into `atlases`. A map leaves its entries where they are when others are
// added, so these pointers stay valid.
struct Pictures::StandIns {
    NameTable<StandIn> files;
    std::map<std::string, FrameList, std::less<>> atlases;
};

namespace {

// Pictures on which the frames of an atlas stand in rows, so that they can be drawn in one go. Each gets its
// place when it is first asked for.
class Sheets {
public:
    // Fills rows from left to right. Frames of 120x140 start at x 0, 122, up to 854; the ninth
    // would end at 1096, past 1024, so it opens a row at y 142. Seven such rows fit before a new
    // sheet begins. The old sheet lives on through the frames that refer to it.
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
    explicit Atlas(std::string_view itsName, const FrameList* itsList = nullptr)
        : name(itsName), list(itsList) {}

    std::string name;
    const FrameList* list;
    std::map<std::string, Frame, std::less<>> frames;
    Sheets sheets;

    // With `byPattern` false only exact names of the list count, but frames made earlier are found
    // either way. Keeping them gives a name one place on the sheet, however often it is asked for.
    Frame find(std::string_view frame, bool byPattern) {
        if (auto known = frames.find(frame); known != frames.end()) return known->second;
        const StandIn* standIn = !list ? nullptr : byPattern ? list->find(frame) : list->exact(frame);
        if (!standIn) return {};
        std::string path = name + "/" + std::string(frame);
        // The paint runs later, perhaps after the atlas is unloaded, so it holds copies of the
        // path and the entry.
        Frame made =
            sheets.place(standIn->size, [path, look = *standIn] { return paintStandIn(path, look); });
        return frames[std::string(frame)] = made;
    }
};

// --- All pictures

Pictures::Pictures() : standIns_(std::make_unique<StandIns>()) {}
// Stands here because `StandIns` and `Atlas` are complete types only in this place, and destroying
// them through a `unique_ptr` needs that.
Pictures::~Pictures() = default;

void Pictures::addStandIns(std::string_view text, std::string_view listName) {
    FrameList* entries = &standIns_->files;
    readList(text, listName, [&](ListLine& line) {
        if (line.take("atlas")) {
            auto name = line.quoted();
            // Set even when the name can't be read, so that the indented lines below a faulty
            // heading don't end up in the atlas before it.
            entries = &standIns_->atlases[name.value_or("")];
            return name && line.atEnd();
        }
        if (!line.indented()) entries = &standIns_->files;
        auto name = line.quoted();
        auto size = line.size();
        std::string word = line.word();
        auto shape = shapeNamed(word);
        // The shape may be left out, but a word that names none spoils the line.
        if (!name || !size || (!shape && !word.empty()) || !line.atEnd()) return false;
        entries->add(*name, {*size, shape});
        return true;
    });
}

void Pictures::noteMissing(std::string_view name) {
    if (missing_.emplace(name).second) log("There is no picture %s.", std::string(name).c_str());
}

// The size of a picture file. A PNG tells it at its beginning, and is whole when its end is there, so that
// its pixels can wait until they are drawn.
static std::optional<Size> measure(const std::string& path) {
    const std::string bytes = files().read(path).value_or("");
    if (bytes.starts_with("\x89PNG\r\n\x1a\n")) {
        // Width and height are the eight bytes from 16 to 23. A file cut short lacks its closing
        // IEND chunk.
        if (bytes.size() < 24 || bytes.rfind("IEND") == bytes.npos) return {};
        const auto number = [&](size_t at) {
            uint32_t value = 0;
            // Highest byte first: 00 00 02 94 gives 660. Without the cast, a byte above 127 could
            // be sign-extended and overwrite the higher ones.
            for (size_t i = at; i < at + 4; ++i) value = value << 8 | static_cast<uint8_t>(bytes[i]);
            return static_cast<float>(value);
        };
        const Size size{number(16), number(20)};
        const bool possible = size.w >= 1 && size.h >= 1 && size.w <= 16384 && size.h <= 16384;
        return possible ? std::optional(size) : std::nullopt;
    }
    // Other formats are decoded in full just for their size, and once more when drawn.
    const Surface surface(IMG_Load(path.c_str()), SDL_FreeSurface);
    if (!surface) return {};
    return Size{static_cast<float>(surface->w), static_cast<float>(surface->h)};
}

// While a picture is kept under the key, its own size and paint stand and the ones passed in are
// ignored.
Frame Pictures::painted(const std::string& key, Size size, Picture::Paint paint) {
    auto& kept = shared_[key];
    if (!kept) kept = make<Picture>(size, std::move(paint));
    return whole(kept.get());
}

// Pictures are kept by the path found, not by the name asked for, so two names that lead to one
// file share a picture.
Frame Pictures::realFile(std::string_view name) {
    std::string path = files().find(name);
    if (path.empty()) return {};
    if (auto kept = shared_.find(path); kept != shared_.end() && kept->second)
        return whole(kept->second.get());
    auto size = measure(path);
    if (!size) {
        if (broken_.insert(path).second) log("%s is no picture that can be read.", path.c_str());
        return {};
    }
    return painted(path, *size, [path, size] {
        SDL_Surface* pixels = IMG_Load(path.c_str());
        if (!pixels) log("%s can't be read: %s", path.c_str(), IMG_GetError());
        // The size has already been handed out, so a file whose pixels fail only now gets a plain
        // shape of that same size.
        return pixels ? pixels : paintStandIn(path, {*size, {}});
    });
}

Frame Pictures::file(std::string_view name) {
    if (name.empty()) return {};
    if (Frame real = realFile(name)) return real;
    if (const StandIn* standIn = standIns_->files.find(name)) {
        std::string key(name);
        return painted(key, standIn->size, [key, look = *standIn] { return paintStandIn(key, look); });
    }
    noteMissing(name);
    return {};
}

Frame Pictures::decode(std::string_view bytes) {
    // SDL does not copy the bytes, but decoding ends within this call, so they need to last no
    // longer.
    SDL_Surface* pixels = IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1);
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
        atlas = std::make_unique<Atlas>(name, &list->second);
    }
    atlases_.push_back(std::move(atlas));
    frames_.clear();
    return true;
}

void Pictures::unloadAtlas(std::string_view name) {
    std::erase_if(atlases_, [&](const auto& atlas) { return atlas->name == name; });
    // Otherwise remembered names would still be answered from the atlas that has just gone.
    frames_.clear();
}

bool Pictures::atlasLoaded(std::string_view name) const {
    return std::ranges::any_of(atlases_, [&](const auto& atlas) { return atlas->name == name; });
}

Frame Pictures::frame(std::string_view name) {
    if (name.empty()) return {};
    if (auto known = frames_.find(name); known != frames_.end()) return known->second;
    // Exact names in all atlases go before patterns in any; within a round the atlas loaded first
    // wins. A frame once made from a pattern is found in the first round from then on.
    for (bool byPattern : {false, true})
        for (const auto& atlas : atlases_)
            if (Frame found = atlas->find(name, byPattern)) return frames_[std::string(name)] = found;
    // Misses are not remembered in `frames_`, so an atlas loaded later can still supply the name.
    noteMissing(name);
    return {};
}

} // namespace engine
