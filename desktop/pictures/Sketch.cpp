/*
 * Turns drawings written as lines of SVG into pictures. read() gathers drawings and colours line
 * by line, and readEntry() reads what one picture wants of them. paint() then cuts the picture
 * into strips; for each, svg() joins the drawings through write() and puts in the tones, and
 * paintSvg() copies the result into the rows of the strip. The lettering comes last, over the
 * whole picture. Painting only reads the two maps, so all reading has to be done before threads
 * begin to paint.
 */
#include "desktop/pictures/Sketch.h"

#include "engine/draw/Fonts.h"
#include "engine/system/Log.h"
#include "engine/system/SideBySide.h"
#include "engine/system/Utf8.h"

#include <SDL_image.h>

#include <atomic>
#include <charconv>

using namespace engine;

namespace desktop {

// A line that isn't indented closes what was open and may open a drawing or a group of colours;
// indented lines go to whichever is open. False means that the line belongs to neither, and the
// caller can try it as something else.
bool Sketches::read(ListLine& line) {
    if (!line.indented()) {
        drawing_ = nullptr;
        group_ = nullptr;
        const bool drawing = line.take("drawing"), colors = !drawing && line.take("colors");
        const auto name = drawing || colors ? line.quoted() : std::nullopt;
        // Emptied on opening, so a drawing given twice is the later one and not both. The pointer
        // stays good while others are added, as a map doesn't move its elements.
        if (name && drawing) *(drawing_ = &drawings_[*name]) = {};
        if (name && colors) *(group_ = &colors_[*name]) = {};
        return name.has_value();
    }
    if (drawing_) drawing_->push_back(line.rest());
    if (group_) {
        auto& tones = group_->emplace_back();
        // The first word is the colour's name and is dropped: "blue #8fd0f5 #4f8fc4" leaves two
        // tones, for $1 and $2.
        for (line.word(); !line.atEnd();) tones.push_back(line.word());
    }
    return drawing_ || group_;
}

static std::optional<Vec2> readPlace(ListLine& line) {
    // x is read before y, and y only behind a comma, so "5" alone is no place.
    const auto x = line.number(), y = line.take(",") ? line.number() : std::nullopt;
    return x && y ? std::optional(Vec2{*x, *y}) : std::nullopt;
}

static bool readLettering(ListLine& line, Lettering& lettering) {
    lettering.text = line.quoted().value_or("");
    lettering.size = line.number().value_or(0);
    if (line.take("on") && !(lettering.middle = readPlace(line))) return false;
    lettering.cells = line.take("cells");
    return !lettering.text.empty() && lettering.size > 0;
}

// Has three outcomes: an empty sketch when no drawing is named, with the rest of the line left to
// the caller; nothing when the entry is wrong; otherwise the sketch. The parts are optional, but
// must come in this order.
std::optional<Sketch> Sketches::readEntry(ListLine& line) {
    Sketch sketch;
    while (auto drawing = line.quoted()) sketch.drawings.push_back(std::move(*drawing));
    if (sketch.drawings.empty()) return sketch;
    if (line.take("at")) {
        const auto corner = readPlace(line);
        if (!corner) return {};
        sketch.corner = *corner;
    }
    // A missing number becomes 0 here, and -1 for the colour, which the check at the end refuses.
    if (line.take("scale")) sketch.scale = line.number().value_or(0);
    if (line.take("color")) {
        sketch.colors = line.quoted().value_or("");
        sketch.color = static_cast<int>(line.number().value_or(-1));
    }
    if (line.take("says") && !readLettering(line, sketch.lettering)) return {};
    return line.atEnd() && sketch.scale > 0 && sketch.color >= 0 ? std::optional(sketch) : std::nullopt;
}

// How far the numbers on both sides of the last "_" count on.
static int stepsOf(std::string_view picture) {
    const size_t line = picture.rfind('_');
    if (line == picture.npos) return 0;
    // Goes back over the digits before the "_". For shirt2_3.png the numbers are 2 and 3, which
    // gives 1 + 2 = 3 steps.
    size_t start = line;
    while (start > 0 && std::isdigit(static_cast<unsigned char>(picture[start - 1]))) --start;
    int steps = 0;
    for (const size_t at : {start, line + 1}) {
        // from_chars leaves the 1 alone when there are no digits, so a side without a number adds
        // no step. It stops by itself at the "_" or the ending.
        int number = 1;
        std::from_chars(picture.data() + at, picture.data() + picture.size(), number);
        steps += std::max(0, number - 1);
    }
    return steps;
}

void Sketches::write(std::string& svg, std::string_view drawing, int depth) const {
    constexpr int deepest = 8; // and not for ever, when one has itself as its part
    const auto lines = drawings_.find(drawing);
    if (lines == drawings_.end() || depth > deepest)
        return log("There is no drawing %s.", std::string(drawing).c_str());
    // A line that begins with a quoted name stands for all of that drawing, which is put in at
    // this very place, so later lines lie over it.
    for (const std::string& line : lines->second)
        if (const auto other = ListLine(line).quoted())
            write(svg, *other, depth + 1);
        else
            svg += line + "\n";
}

// The scale works through the viewBox: 60x70 at -5,0 with scale 1.2 shows 50 by 58.33 units of the
// drawing, beginning at -5,0.
std::string Sketches::svg(std::string_view picture, Size size, const Sketch& sketch) const {
    char start[300];
    std::snprintf(
        start, sizeof start,
        "<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"%g\" height=\"%g\" viewBox=\"%g %g %g %g\">"
        "<g fill=\"none\" stroke-width=\"2\" stroke-linejoin=\"round\" stroke-linecap=\"round\">\n",
        size.w, size.h, sketch.corner.x, sketch.corner.y, size.w / sketch.scale, size.h / sketch.scale);
    std::string svg = start;
    for (const std::string& drawing : sketch.drawings) write(svg, drawing, 0);
    svg += "</g></svg>";
    const auto group = colors_.find(sketch.colors);
    if (group == colors_.end() || group->second.empty()) return svg;

    // Goes round when the steps pass the last colour: colour 1 and one step in a group of two give
    // (1 + 1) % 2 = 0, the first.
    const auto& tones = group->second[(sketch.color + stepsOf(picture)) % group->second.size()];
    for (size_t i = 0; i < tones.size(); ++i) {
        const std::string mark = "$" + std::to_string(i + 1);
        for (size_t at = 0; (at = svg.find(mark, at)) != svg.npos;) svg.replace(at, mark.size(), tones[i]);
    }
    return svg;
}

static void letter(SDL_Surface& surface, const Lettering& lettering) {
    constexpr Font::Ink ink{.letters = white, .outline = {83, 51, 66}, .outlineWidth = 3};
    const Size page{static_cast<float>(surface.w), static_cast<float>(surface.h)};
    const Vec2 middle = lettering.middle.value_or(Vec2{page.w / 2, page.h / 2});
    // Twice the way to the nearer side, less the rim, as the words spread evenly from their
    // middle. On a page 108 wide that is 2 * (54 - 3) = 102; words 120 wide at size 20 are then
    // written at 17.
    const float room = 2 * (std::min(middle.x, page.w - middle.x) - ink.outlineWidth);
    const float width = fonts().bold(lettering.size).width(lettering.text);
    Font& font = fonts().bold(width > room ? std::floor(lettering.size * room / width) : lettering.size);

    std::vector<Font::Line> lines;
    if (!lettering.cells)
        lines.push_back({lettering.text});
    else
        for (const auto character : characters(lettering.text)) lines.push_back({std::string(character)});
    const float count = static_cast<float>(lines.size()), cell = page.w / count;
    // The middle of the first cell. Ten digits on 260 have cells of 26 and run from 130 - 117 = 13
    // to 247; a single line has a count of 1 and stays at the middle.
    float x = middle.x - cell * (count - 1) / 2;
    for (Font::Line& line : lines) {
        line.x = x - font.width(line.text) / 2;
        line.y = middle.y - font.lineHeight() / 2;
        x += cell;
    }
    SDL_Surface* letters = font.write(page, lines, ink);
    if (!letters) return;
    SDL_BlitSurface(letters, nullptr, &surface, nullptr);
    SDL_FreeSurface(letters);
}

// Fills the rows of the picture from this one on.
static bool paintSvg(const std::string& svg, SDL_Surface& picture, int row) {
    // The stream reads straight from the string without a copy, and the loader doesn't close it,
    // so it is closed here after loading.
    SDL_RWops* file = SDL_RWFromConstMem(svg.data(), static_cast<int>(svg.size()));
    SDL_Surface* strip = IMG_LoadSVG_RW(file);
    SDL_RWclose(file);
    if (!strip) return log("A drawing can't be painted: %s", IMG_GetError()), false;
    // Only what both surfaces have is copied, so a strip can't write past the picture's width or
    // last row.
    SDL_ConvertPixels(std::min(strip->w, picture.w), std::min(strip->h, picture.h - row),
                      strip->format->format, strip->pixels, strip->pitch, picture.format->format,
                      static_cast<char*>(picture.pixels) + row * picture.pitch, picture.pitch);
    SDL_FreeSurface(strip);
    return true;
}

// A large one in strips, side by side: a popup's ground would take several frames in one piece.
SDL_Surface* Sketches::paint(std::string_view picture, Size size, const Sketch& sketch) const {
    constexpr float pixelsOfAStrip = 64'000;
    SDL_Surface* surface =
        SDL_CreateRGBSurfaceWithFormat(0, int(size.w), int(size.h), 32, SDL_PIXELFORMAT_ARGB8888);
    if (!surface) return nullptr;
    // Whole rows of about 64,000 pixels together: 640 wide gives 100 rows, so a height of 250
    // needs three strips, the last with 50 rows.
    const float rows = std::ceil(pixelsOfAStrip / std::max(size.w, 1.0f));
    std::atomic<bool> whole = true;
    // Each strip writes only its own rows, so the threads share nothing that changes but the
    // atomic flag.
    sideBySide(size_t(std::ceil(size.h / rows)), [&](size_t number) {
        const float row = float(number) * rows;
        Sketch strip = sketch;
        // Rows are pixels and the corner is in units of the drawing, hence the division by the
        // scale.
        strip.corner.y += row / sketch.scale;
        if (!paintSvg(svg(picture, {size.w, std::min(rows, size.h - row)}, strip), *surface, int(row)))
            whole = false;
    });
    // One strip that fails spoils the picture, and the caller gets none rather than one with a
    // gap.
    if (!whole) return SDL_FreeSurface(surface), nullptr;
    // After the strips and in one piece, since letters may cross from one strip into the next.
    if (!sketch.lettering.text.empty()) letter(*surface, sketch.lettering);
    return surface;
}

} // namespace desktop
