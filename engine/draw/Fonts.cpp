#include "engine/draw/Fonts.h"

#include "engine/Loop.h"
#include "engine/system/Files.h"
#include "engine/system/Log.h"
#include "engine/system/Utf8.h"

#include <SDL_ttf.h>

namespace engine {

// Pictures are painted side by side, and the font library serves one at a time.
static std::mutex turn;

void Font::Close::operator()(TTF_Font* font) const { TTF_CloseFont(font); }

Font::Font(const std::string& path, int size) : path_(path), size_(size) { opened_[0] = open(path, size); }

// Of a collection, which holds a face for each country, the Korean one.
Font::Opened Font::open(const std::string& path, int size) {
    Opened font(path.empty() ? nullptr : TTF_OpenFont(path.c_str(), size));
    const long faces = font ? TTF_FontFaces(font.get()) : 0;
    for (long face = 1; face < faces; ++face) {
        Opened other(TTF_OpenFontIndex(path.c_str(), size, face));
        if (other && std::string_view(TTF_FontFaceFamilyName(other.get())).ends_with(" KR")) return other;
    }
    return font;
}

float Font::width(const std::string& line) const {
    const std::lock_guard lock(turn);
    TTF_Font* font = opened_.at(0).get();
    int width = 0;
    if (font && TTF_SizeUTF8(font, line.c_str(), &width, nullptr) == 0) return static_cast<float>(width);
    float letters = 0;
    for (const auto character : characters(line)) letters += character.size() == 1 ? 0.55f : 0.95f;
    return std::ceil(letters * static_cast<float>(size_));
}

float Font::lineHeight() const {
    const std::lock_guard lock(turn);
    TTF_Font* font = opened_.at(0).get();
    if (!font) return std::ceil(static_cast<float>(size_) * 1.15f);
    return static_cast<float>(std::max(TTF_FontHeight(font), TTF_FontLineSkip(font)));
}

SDL_Surface* Font::write(Size page, const std::vector<Line>& lines, const Ink& ink) {
    SDL_Surface* picture = SDL_CreateRGBSurfaceWithFormat(
        0, static_cast<int>(page.w), static_cast<int>(page.h), 32, SDL_PIXELFORMAT_ARGB8888);
    if (!picture) return nullptr;
    // The clear ground has the colour of what borders on it, or soft edges would turn dark.
    const Color edge = ink.outlineWidth > 0 ? ink.outline : ink.letters;
    SDL_FillRect(picture, nullptr, SDL_MapRGBA(picture->format, edge.r, edge.g, edge.b, 0));
    const std::lock_guard lock(turn);
    ++pagesWritten_;
    if (ink.outlineWidth > 0)
        for (const Line& line : lines) write(picture, line, ink.outline, ink.outlineWidth);
    for (const Line& line : lines) write(picture, line, ink.letters, 0);
    return picture;
}

void Font::write(SDL_Surface* page, const Line& line, Color color, int outlineWidth) {
    Opened& font = opened_[outlineWidth];
    if (!font && (font = open(path_, size_))) TTF_SetFontOutline(font.get(), outlineWidth);
    // SDL_ttf would take an alpha of 0 for a full one.
    if (!font || line.text.empty() || color.a == 0) return;
    SDL_Surface* letters =
        TTF_RenderUTF8_Blended(font.get(), line.text.c_str(), {color.r, color.g, color.b, color.a});
    if (!letters) return;
    SDL_SetSurfaceBlendMode(letters, SDL_BLENDMODE_BLEND);
    SDL_Rect place{static_cast<int>(line.x) - outlineWidth, static_cast<int>(line.y) - outlineWidth, 0, 0};
    SDL_BlitSurface(letters, nullptr, page, &place);
    SDL_FreeSurface(letters);
}

Fonts::Fonts(std::string folder) : folder_(std::move(folder)) { TTF_Init(); }

Fonts::~Fonts() {
    opened_.clear();
    TTF_Quit();
}

Font& Fonts::get(std::string_view file, float size) {
    const std::lock_guard lock(turn);
    const int pixels = std::max(1, static_cast<int>(std::lround(size)));
    // A missing file may come with the next download, but screens ask for hundreds of labels at once.
    if (std::exchange(frame_, loop().time()) != loop().time()) asked_.clear();
    Font*& font = asked_[{std::string(file), pixels}];
    if (!font) font = &open(file, pixels);
    return *font;
}

Font& Fonts::open(std::string_view file, int size) {
    std::string path = file.empty() ? "" : files().find(file);
    if (path.empty()) path = installed(file);
    const auto known = opened_.find({path, size});
    if (known != opened_.end()) return known->second;

    Font font(path, size);
    if (!path.empty() && !font.readable()) {
        log("%s is no font that can be read.", path.c_str());
        font = Font(installed(file), size);
    }
    return opened_.emplace(Key{path, size}, std::move(font)).first->second;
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
    for (const bool sameFamily : {true, false})
        for (const Family& family : families) {
            if ((file.find(family.name) != file.npos) != sameFamily) continue;
            std::string path = folder_ + (bold ? family.bold : family.regular);
            if (std::filesystem::exists(path)) return path;
        }
    if (!std::exchange(warned_, true))
        log("No font is installed that has Korean, so no texts are shown. Debian has one in fonts-nanum.");
    return {};
}

} // namespace engine
