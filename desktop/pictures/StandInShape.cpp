/*
 * Paints a simple shape for a picture, chosen and coloured by its name. paintStandIn() takes the
 * shape from the list's entry or guesses it from words in the name, and finds a tone in the same
 * way or by a hash. The shape's function turns name, size and tone into a few rounded boxes, which
 * are painted in order, each over the ones before. Most shapes then get the picture's name written
 * on them where it fits. The result depends on nothing but name and entry, so a picture looks the
 * same in each run.
 */
#include "desktop/pictures/StandInShape.h"

#include "engine/draw/Canvas.h"
#include "engine/draw/Fonts.h"

#include <SDL_surface.h>

using namespace engine;

namespace desktop {

namespace {

// --- Names

char lower(char c) { return static_cast<char>(std::tolower(static_cast<unsigned char>(c))); }
bool isLetter(char c) { return std::isalpha(static_cast<unsigned char>(c)); }
bool isCapital(char c) { return std::isupper(static_cast<unsigned char>(c)); }

// Whether this is one of the name's words: "GoldBar_1" has gold and bar, but "table" has no tab.
bool hasWord(std::string_view name, std::string_view word) {
    for (size_t at = 0; at + word.size() <= name.size(); ++at) {
        // Only the name is made lower case, so the words in the tables below have to be written in
        // small letters.
        if (!std::equal(word.begin(), word.end(), name.begin() + at,
                        [](char w, char c) { return w == lower(c); }))
            continue;
        size_t end = at + word.size();
        // A word begins at the start, behind a sign or digit, or with a capital behind a small
        // letter. It ends at a capital, a sign, a digit or the end. In "GoldBar_1", bar begins at
        // the B behind the d and ends at the "_".
        bool begins = at == 0 || !isLetter(name[at - 1]) || (isCapital(name[at]) && !isCapital(name[at - 1]));
        if (begins && (end == name.size() || !isLetter(name[end]) || isCapital(name[end]))) return true;
    }
    return false;
}

std::string_view baseName(std::string_view name) {
    // Without a slash rfind gives npos, and npos + 1 is 0, so nothing is cut off.
    // "UI/Shop/btn_1.png" becomes "btn_1".
    name.remove_prefix(name.rfind('/') + 1);
    return name.substr(0, name.rfind('.'));
}

// Without what tells one state or piece of a thing from the others, as they share a colour.
std::string_view family(std::string_view base) {
    // A "-" decides before any number: "arm-left" becomes "arm". Otherwise only digits behind the
    // last "_" are cut, so "shirt_12" becomes "shirt" while "shirt_red" stays whole, and so does
    // "_1", which would leave nothing.
    size_t piece = base.rfind('-');
    if (piece != base.npos) return base.substr(0, piece);
    size_t state = base.rfind('_');
    bool numbered =
        state != base.npos && state > 0 && base.find_first_not_of("0123456789", state + 1) == base.npos;
    return numbered ? base.substr(0, state) : base;
}

struct WordShape {
    std::string_view word;
    Shape shape;
};
// The words by which a list states a shape outright; shapeNamed() compares them whole.
constexpr WordShape shapeWords[] = {
    {"panel", Shape::Panel}, {"button", Shape::Button}, {"icon", Shape::Icon},
    {"limb", Shape::Limb},   {"bar", Shape::Bar},       {"background", Shape::Background},
    {"plain", Shape::Plain}, {"dialog", Shape::Dialog}, {"card", Shape::Card}};
// Words to look for inside names. The first that fits wins, so the order matters: "icon_bg" is an
// icon, as icon stands before bg.
constexpr WordShape hints[] = {{"icon", Shape::Icon},    {"button", Shape::Button}, {"btn", Shape::Button},
                               {"tab", Shape::Button},   {"bar", Shape::Bar},       {"gauge", Shape::Bar},
                               {"shadow", Shape::Plain}, {"white", Shape::Plain},   {"clear", Shape::Plain},
                               {"bg", Shape::Panel},     {"back", Shape::Panel},    {"frame", Shape::Panel},
                               {"panel", Shape::Panel},  {"info", Shape::Panel},    {"avatar", Shape::Limb}};

// --- Colours

struct Tone {
    // Hue in degrees and saturation from 0 to 1; shade() adds the lightness, so one tone serves
    // for edge, field and name.
    float hue, saturation;
};

struct WordTone {
    std::string_view word;
    Tone tone;
};
// Here too the first match wins. "gamemoney" needs its own row, because money inside it follows a
// small letter and doesn't count as a word.
constexpr WordTone toneWords[] = {
    {"orange", {27, 0.85f}}, {"green", {110, 0.45f}}, {"blue", {207, 0.65f}},  {"gray", {30, 0.06f}},
    {"red", {6, 0.7f}},      {"pink", {342, 0.7f}},   {"yellow", {47, 0.85f}}, {"purple", {270, 0.5f}},
    {"coin", {43, 0.85f}},   {"gold", {43, 0.85f}},   {"money", {43, 0.85f}},  {"gamemoney", {43, 0.85f}},
    {"cash", {188, 0.55f}},  {"heart", {350, 0.75f}}, {"exp", {95, 0.55f}},    {"star", {50, 0.85f}},
    {"white", {0, 0}},       {"clear", {0, 0}}};
constexpr Tone tones[] = {{12, 0.6f},  {27, 0.65f},  {42, 0.7f},   {62, 0.45f},  {95, 0.38f}, {140, 0.34f},
                          {168, 0.4f}, {192, 0.48f}, {212, 0.52f}, {240, 0.42f}, {280, 0.4f}, {335, 0.52f}};

Tone toneOf(std::string_view base) {
    for (const auto& [word, tone] : toneWords)
        if (hasWord(base, word)) return tone;
    // FNV-1a over the family only, so shirt_1 and shirt_2 get the same tone. The unsigned product
    // wraps round, as this hash expects. The lowest 8 bits are dropped before the remainder picks
    // one of the tones.
    uint32_t hash = 2166136261;
    for (char c : family(base)) hash = (hash ^ static_cast<unsigned char>(c)) * 16777619;
    return tones[(hash >> 8) % std::size(tones)];
}

// The usual way from hue, saturation and lightness to red, green and blue. For hue 38, saturation
// 0.7 and lightness 0.96 the strength is 0.7 * 0.04 = 0.028, and the channels come to 252, 247 and
// 238, a cream. With saturation 0 all three equal the lightness.
Color shade(Tone tone, float lightness, uint8_t alpha = 255) {
    auto channel = [&](float offset) {
        float k = std::fmod(offset + tone.hue / 30, 12.0f);
        float strength = tone.saturation * std::min(lightness, 1 - lightness);
        float value = lightness - strength * std::max(-1.0f, std::min({k - 3, 9 - k, 1.0f}));
        return static_cast<uint8_t>(std::lround(value * 255));
    };
    return {channel(0), channel(8), channel(4), alpha};
}

// --- Painting

// All shapes are made of these. `where` counts from the upper-left corner.
struct Box {
    Rect where;
    float radius;
    Color top, bottom;
};

// Can leave a width or height below zero in a tiny picture; paint() skips such a box.
Rect inset(Rect r, float by) { return {r.x + by, r.y + by, r.w - 2 * by, r.h - 2 * by}; }

// In the order of SDL_PIXELFORMAT_ARGB8888, the format of the surface that paintStandIn() makes.
uint32_t packed(Color c) { return c.a << 24 | c.r << 16 | c.g << 8 | c.b; }

// Lays a colour over a pixel, with straight alpha on both sides.
void lay(uint32_t& pixel, Color color, float cover) {
    // The colours are weighted by their alpha and divided by the sum. An opaque colour that covers
    // half of an empty pixel thus keeps its full tone and gets alpha 128, with no dark fringe.
    float above = color.a / 255.0f * cover, below = (pixel >> 24) / 255.0f * (1 - above), sum = above + below;
    // Also keeps the division below from a sum of 0, when nothing is laid on an empty pixel.
    if (above <= 0) return;
    auto channel = [&](uint8_t c, int shift) {
        return static_cast<uint8_t>(std::lround((c * above + (pixel >> shift & 255) * below) / sum));
    };
    pixel = packed({channel(color.r, 16), channel(color.g, 8), channel(color.b, 0),
                    static_cast<uint8_t>(std::lround(sum * 255))});
}

void paint(SDL_Surface& surface, const Box& box) {
    const Rect& r = box.where;
    if (r.w <= 0 || r.h <= 0) return;
    // At most half the shorter side, so that the corners don't overlap. At least half a pixel,
    // which also catches radii that became negative; at whole coordinates this still covers the
    // corner pixels fully.
    float radius = std::max(0.5f, std::min({box.radius, r.w / 2, r.h / 2}));
    // How much of a pixel lies in the box, by the distance of its middle from the edge.
    auto cover = [&](int x, int y) {
        // How far the pixel's middle lies outside the box shrunk by the radius, 0 within it. With
        // a radius of 10, a distance of 9.5 is covered fully, 10 by half and 10.5 not at all. Rows
        // count downwards, so r.top() is the lower edge here.
        float dx = std::max({r.x + radius - (x + 0.5f), x + 0.5f - (r.right() - radius), 0.0f});
        float dy = std::max({r.y + radius - (y + 0.5f), y + 0.5f - (r.top() - radius), 0.0f});
        return std::clamp(radius + 0.5f - std::hypot(dx, dy), 0.0f, 1.0f);
    };
    int left = std::max(0, static_cast<int>(r.x)), right = std::min<int>(surface.w, std::ceil(r.right()));
    int top = std::max(0, static_cast<int>(r.y)), bottom = std::min<int>(surface.h, std::ceil(r.top()));
    // Between the rounded ends a row has one colour.
    int inner = std::min(left + static_cast<int>(std::ceil(radius)) + 1, right);
    // Never before inner, so the three stretches of a row don't overlap and no pixel of a
    // translucent box is laid twice. A box from 0 to 100 with radius 10 is split at 11 and 89.
    int outer = std::max(right - static_cast<int>(std::ceil(radius)) - 1, inner);
    for (int y = top; y < bottom; ++y) {
        auto* row = reinterpret_cast<uint32_t*>(static_cast<uint8_t*>(surface.pixels) + y * surface.pitch);
        Color color = mix(box.top, box.bottom, std::clamp((y + 0.5f - r.y) / r.h, 0.0f, 1.0f));
        for (int x = left; x < inner; ++x) lay(row[x], color, cover(x, y));
        // One test serves for the whole stretch, as the cover between the ends depends on the row
        // alone. A translucent colour or a row cut by the edge has to be blended pixel by pixel.
        if (inner < outer && color.a == 255 && cover(inner, y) == 1)
            std::fill(row + inner, row + outer, packed(color));
        else
            for (int x = inner; x < outer; ++x) lay(row[x], color, cover(x, y));
        for (int x = outer; x < right; ++x) lay(row[x], color, cover(x, y));
    }
}

// --- Shapes

using Boxes = std::vector<Box>;

// The name and base are views into the caller's string, so a subject mustn't outlive it.
struct Subject {
    std::string_view name, base;
    Size size;
    Tone tone;
    Rect all() const { return {0, 0, size.w, size.h}; }
    float side() const { return std::min(size.w, size.h); }
};

// A light field in an edge of a darker colour.
Boxes framed(const Subject& s, float radius, float edge, Tone tone, float field) {
    // The inner radius is smaller by the width of the edge, which keeps the edge equally wide
    // round the corners. The edge comes first and the field last: dialog() counts on the field
    // being at the back.
    float line = s.side() < 40 ? 1.5f : 3;
    return {{s.all(), radius, shade(s.tone, edge), shade(s.tone, edge - 0.04f)},
            {inset(s.all(), line), radius - line, shade(tone, field), shade(tone, field - 0.05f)}};
}

// Of cream, on which dark texts read well.
Boxes panel(const Subject& s) {
    return framed(s, std::min(22.0f, s.side() * 0.2f), 0.74f, {38, 0.7f}, 0.96f);
}

// The title is white.
Boxes dialog(const Subject& s) {
    const float head = std::min(72.0f, s.size.h * 0.2f);
    Boxes boxes = panel(s);
    // A copy, because the field in the list is recoloured next to become the head, and push_back
    // may move the list.
    const Box field = boxes.back();
    boxes.back().top = boxes.back().bottom = shade(s.tone, 0.56f);
    const Rect& r = field.where;
    // The cream field again, but beginning below the head: 60 down in a dialog 300 high, and never
    // more than 72. Its rounded upper corners let the head's colour through.
    boxes.push_back({{r.x, r.y + head, r.w, r.h - head}, field.radius, field.top, field.bottom});
    return boxes;
}

Boxes card(const Subject& s) {
    // Leaves an empty margin: a picture of 200x100 gets a card of 100x70 at 50,14. The panel is
    // made for the card's own size, so that edge and corners suit it, and then moved there.
    const Rect where{s.size.w / 4, s.size.h * 0.14f, s.size.w / 2, s.size.h * 0.7f};
    Boxes boxes = panel({s.name, s.base, {where.w, where.h}, s.tone});
    for (Box& box : boxes) box.where.x += where.x, box.where.y += where.y;
    return boxes;
}

Boxes icon(const Subject& s) { return framed(s, std::min(36.0f, s.side() * 0.34f), 0.64f, s.tone, 0.87f); }
// A radius of half the shorter side makes the ends fully round.
Boxes bar(const Subject& s) { return framed(s, s.side() / 2, 0.66f, s.tone, 0.9f); }

// Names of the pressed picture end in _2, as the one that is not pressed ends in _1, or say so.
bool isPressed(std::string_view base) {
    return base.ends_with("_2") || hasWord(base, "press") || hasWord(base, "push") || hasWord(base, "select");
}

// Stands up from the screen by its lower edge, and sinks into it when pressed.
Boxes button(const Subject& s) {
    // The lift is the strip by which the face is shorter than the button, 4 for a height of 50. It
    // shows below the face, and above it when pressed, so the face moves down while the outline
    // stays.
    float radius = std::min(18.0f, s.side() * 0.3f), lift = std::clamp(s.size.h * 0.08f, 2.0f, 6.0f);
    Rect inner = inset(s.all(), 2);
    if (isPressed(s.base))
        return {{s.all(), radius, shade(s.tone, 0.42f), shade(s.tone, 0.5f)},
                {{inner.x, inner.y + lift, inner.w, inner.h - lift},
                 radius - 2,
                 shade(s.tone, 0.6f),
                 shade(s.tone, 0.64f)}};
    return {
        {s.all(), radius, shade(s.tone, 0.52f), shade(s.tone, 0.46f)},
        {{inner.x, inner.y, inner.w, inner.h - lift}, radius - 2, shade(s.tone, 0.8f), shade(s.tone, 0.7f)}};
}

Boxes background(const Subject& s) { return {{s.all(), 0, shade(s.tone, 0.94f), shade(s.tone, 0.84f)}}; }

// White, as most of these are tinted.
Boxes plain(const Subject& s) {
    // The shadow is translucent with round ends; anything else is an opaque white rectangle.
    Color color = hasWord(s.base, "shadow") ? Color{60, 40, 30, 70} : white;
    return {{s.all(), hasWord(s.base, "shadow") ? s.side() / 2 : 0, color, color}};
}

Boxes limb(const Subject& s) {
    const float round = s.side() * 0.5f;
    // A limb of 20x40 counts as long, as 40 is more than 30, and gets round ends of radius 10; one
    // of 20x25 gets 5.6 and stays blockier.
    const bool isLong = std::max(s.size.w, s.size.h) > s.side() * 1.5f;
    return framed(s, isLong ? round : round * 0.56f, 0.56f, s.tone, 0.76f);
}

struct Look {
    Boxes (*boxes)(const Subject&);
    float ink;    // lightness of the name written on it; 0 for none
    float height; // where the name stands, as a share from above
};
// Indexed by the value of Shape, so the rows must keep the order of that enum, and a new shape
// needs its row at the same place.
constexpr Look looks[] = {{panel, 0.72f, 1}, {button, 0.48f, 0.93f}, {icon, 0.42f, 0.5f},
                          {limb, 0, 0},      {background, 0.74f, 1}, {bar, 0.8f, 0.5f},
                          {plain, 0, 0},     {dialog, 0.72f, 1},     {card, 0, 0}};

void writeName(SDL_Surface& surface, const Subject& s, const Look& look) {
    constexpr float fontSize = 11, margin = 4;
    Font& font = fonts().regular(fontSize);
    std::string text(s.base);
    Size page{font.width(text), font.lineHeight()};
    // A name that doesn't fit with its margins is left out, neither cut nor made smaller.
    if (page.w + 2 * margin > s.size.w || page.h + 2 * margin > s.size.h) return;
    SDL_Surface* letters = font.write(page, {{text}}, {.letters = shade(s.tone, look.ink)});
    if (!letters) return;
    // The height shares out the space that is left between the margins: with 100 high and a line
    // of 14, a share of 1 puts the name at 4 + 78 = 82, ending 4 above the lower edge, and 0.5
    // puts it at 43. The blit uses only the position, so the two zeros don't matter.
    SDL_Rect place{static_cast<int>((s.size.w - page.w) / 2),
                   static_cast<int>(margin + (s.size.h - page.h - 2 * margin) * look.height), 0, 0};
    SDL_BlitSurface(letters, nullptr, &surface, &place);
    SDL_FreeSurface(letters);
}

} // namespace

std::optional<Shape> shapeNamed(std::string_view word) {
    for (const auto& [name, shape] : shapeWords)
        if (name == word) return shape;
    return {};
}

Shape guessShape(std::string_view name, Size size) {
    // The size goes before any word, so a picture as large as the screen is a background even if
    // its name says button.
    if (size.w >= 1200 && size.h >= 300) return Shape::Background;
    // The picture's own name is tried with all hints before its folders get a say:
    // "UI/Icon/coin_bg.png" is a panel because of bg, despite the folder.
    for (std::string_view part : {baseName(name), name})
        for (const auto& [word, shape] : hints)
            if (hasWord(part, word)) return shape;
    return Shape::Icon;
}

// The caller gets a new surface to free, or null if none could be made. A shape stated in the
// entry outranks the guess.
SDL_Surface* paintStandIn(std::string_view name, const StandIn& standIn) {
    const Size size = standIn.size;
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(
        0, static_cast<int>(size.w), static_cast<int>(size.h), 32, SDL_PIXELFORMAT_ARGB8888);
    if (!surface) return nullptr;
    std::string_view base = baseName(name);
    Subject subject{name, base, size, toneOf(base)};
    const Look& look = looks[static_cast<size_t>(standIn.shape.value_or(guessShape(name, size)))];
    for (const Box& box : look.boxes(subject)) paint(*surface, box);
    if (look.ink > 0) writeName(*surface, subject, look);
    return surface;
}

} // namespace desktop
