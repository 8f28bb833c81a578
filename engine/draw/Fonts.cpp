/*
 * Turns a file name and size into a font, then measures lines with it or renders them onto new
 * surfaces. `Fonts::get` resolves a name to a path once per frame, with an installed font as
 * fallback, and `at` keeps one `Font` per path and pixel size, fed from the bytes in `files_`.
 * Three locks share the work: `library` covers opening and closing, a face's `turn` its use, and
 * `turn_` the maps in `at`.
 */
#include "engine/draw/Fonts.h"

#include "engine/Loop.h"
#include "engine/system/Files.h"
#include "engine/system/Log.h"
#include "engine/system/Utf8.h"

#include <SDL_ttf.h>

namespace engine {

// The library opens and closes one font at a time.
static std::recursive_mutex library;

// The thread may hold `library` already, as when `open` drops its first face to return another.
// That is why the mutex is recursive.
void Font::Close::operator()(TTF_Font* font) const {
    const std::lock_guard lock(library);
    TTF_CloseFont(font);
}

Font::Font(std::string_view file, int size) : file_(file), size_(size), plain_{open(file, size)} {
    const TTF_Font* font = plain_.font.get();
    lineHeight_ = font ? static_cast<float>(std::max(TTF_FontHeight(font), TTF_FontLineSkip(font)))
                       : std::ceil(static_cast<float>(size_) * 1.15f);
}

// Of a collection, which holds a face for each country, the Korean one.
Font::Opened Font::open(std::string_view file, int size) {
    const std::lock_guard lock(library);
    const auto openFace = [&](long face) {
        return TTF_OpenFontIndexRW(SDL_RWFromConstMem(file.data(), int(file.size())), true, size, face);
    };
    Opened font(file.empty() ? nullptr : openFace(0));
    const long faces = font ? TTF_FontFaces(font.get()) : 0;
    // Face 0 is open already and stays the answer when no later family name ends in " KR".
    for (long face = 1; face < faces; ++face) {
        Opened other(openFace(face));
        if (other && std::string_view(TTF_FontFaceFamilyName(other.get())).ends_with(" KR")) return other;
    }
    return font;
}

// Without a font, or when measuring fails, it estimates: one Latin letter and one Hangul syllable
// at size 20 give (0.55 + 0.95) * 20 = 30.
float Font::width(const std::string& line) const {
    const std::lock_guard lock(plain_.turn);
    TTF_Font* font = plain_.font.get();
    int width = 0;
    if (font && TTF_SizeUTF8(font, line.c_str(), &width, nullptr) == 0) return static_cast<float>(width);
    float letters = 0;
    for (const auto character : characters(line)) letters += character.size() == 1 ? 0.55f : 0.95f;
    return std::ceil(letters * static_cast<float>(size_));
}

// Map nodes stay put, so the reference holds after the lock is gone, even while other widths are
// added. A face that failed to open is tried again on the next call.
Font::Face& Font::outlined(int width) {
    if (width <= 0) return plain_;
    const std::lock_guard lock(library);
    Face& face = outlined_[width];
    if (!face.font && (face.font = open(file_, size_))) TTF_SetFontOutline(face.font.get(), width);
    return face;
}

SDL_Surface* Font::write(Size page, const std::vector<Line>& lines, const Ink& ink) {
    SDL_Surface* picture = SDL_CreateRGBSurfaceWithFormat(
        0, static_cast<int>(page.w), static_cast<int>(page.h), 32, SDL_PIXELFORMAT_ARGB8888);
    if (!picture) return nullptr;
    // The clear ground has the colour of what borders on it, or soft edges would turn dark.
    const Color edge = ink.outlineWidth > 0 ? ink.outline : ink.letters;
    SDL_FillRect(picture, nullptr, SDL_MapRGBA(picture->format, edge.r, edge.g, edge.b, 0));
    ++pagesWritten_;
    // All outlines go down before any letters, or the outline of one line could cover the letters
    // of its neighbour.
    if (ink.outlineWidth > 0)
        for (const Line& line : lines) write(picture, line, ink.outline, ink.outlineWidth);
    for (const Line& line : lines) write(picture, line, ink.letters, 0);
    return picture;
}

void Font::write(SDL_Surface* page, const Line& line, Color color, int outlineWidth) {
    const Face& face = outlined(outlineWidth);
    // SDL_ttf would take an alpha of 0 for a full one.
    if (!face.font || line.text.empty() || color.a == 0) return;
    std::unique_lock lock(face.turn);
    SDL_Surface* letters =
        TTF_RenderUTF8_Blended(face.font.get(), line.text.c_str(), {color.r, color.g, color.b, color.a});
    lock.unlock();
    if (!letters) return;
    SDL_SetSurfaceBlendMode(letters, SDL_BLENDMODE_BLEND);
    // Outlined letters are larger by the outline on every side. With x = 10 and a width of 2 they
    // start at 8, so the plain letters at 10 sit in their middle.
    SDL_Rect place{static_cast<int>(line.x) - outlineWidth, static_cast<int>(line.y) - outlineWidth, 0, 0};
    SDL_BlitSurface(letters, nullptr, page, &place);
    SDL_FreeSurface(letters);
}

Fonts::Fonts(std::string folder) : folder_(std::move(folder)) { TTF_Init(); }

Fonts::~Fonts() {
    // Fonts must close before `TTF_Quit`, and before `files_` goes, from whose bytes they read.
    opened_.clear();
    TTF_Quit();
}

Font& Fonts::get(std::string_view file, float size) {
    // A missing file may come with the next download, but screens ask for hundreds of labels at once.
    if (std::exchange(frame_, loop().time()) != loop().time()) paths_.clear();
    const auto [known, isNew] = paths_.try_emplace(std::string(file));
    std::string& path = known->second;
    if (isNew && !file.empty()) path = files().find(file);
    if (isNew && !path.empty() && !at(path, size).readable()) {
        if (broken_.insert(path).second) log("%s is no font that can be read.", path.c_str());
        path.clear();
    }
    // `path` refers into `paths_`, so the replacement is remembered for the rest of the frame too.
    if (path.empty()) path = installed(file);
    return at(path, size);
}

Font& Fonts::at(const std::string& path, float size) {
    // Sizes that round alike share a font: 11.6 and 12.4 both open at 12. Anything below 0.5
    // becomes 1.
    const int pixels = std::max(1, static_cast<int>(std::lround(size)));
    const std::lock_guard lock(turn_);
    const MappedFile& file = files_.try_emplace(path, path).first->second;
    return opened_.try_emplace({path, pixels}, file.bytes(), pixels).first->second;
}

std::string Fonts::installed(std::string_view file) {
    // Nanum's lines are as high as those of most Korean fonts; Noto has Chinese and Japanese too.
    struct Family {
        const char *name, *regular, *bold;
    };
    static constexpr Family families[] = {
        {"Nanum", "truetype/nanum/NanumBarunGothic.ttf", "truetype/nanum/NanumBarunGothicBold.ttf"},
        {"Noto", "opentype/noto/NotoSansCJK-Regular.ttc", "opentype/noto/NotoSansCJK-Bold.ttc"},
    };
    const bool bold = file.find("Bold") != file.npos || file.ends_with("B.otf") || file.ends_with("B.ttf");
    // The first round tries only families named in `file`, the second the others.
    // "NotoSansKR-Bold.otf" tries Noto's bold file, then Nanum's; an empty name matches none and
    // so starts with Nanum's regular one.
    for (const bool sameFamily : {true, false})
        for (const Family& family : families) {
            if ((file.find(family.name) != file.npos) != sameFamily) continue;
            std::string path = folder_ + (bold ? family.bold : family.regular);
            if (std::filesystem::exists(path)) return path;
        }
    if (!warned_.exchange(true))
        log("No font is installed that has Korean, so no texts are shown. Debian has one in fonts-nanum.");
    return {};
}

} // namespace engine
