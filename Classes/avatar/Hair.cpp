/*
 * Builds one side of a hair style from coloured layers, and recolours or repositions it later. The
 * number in the id picks a style, the style's name and each layer's name make the file names, and
 * the table of layers tells which belong to the side asked for. A full hairdo therefore takes two
 * objects, each with empty entries for the other side's layers.
 */
#include "Classes/avatar/Hair.h"

#include "Classes/avatar/Clothes.h"
#include "Classes/data/design/Gender.h"

#include <span>

using namespace engine;

namespace {

// Where the two sides hang, on the head and on the body.
struct Style {
    std::string_view name;
    Vec2 front;
    std::optional<Vec2> back = {};
};

struct LayerKind {
    Hair::Side side;
    std::string_view name;
    Color color; // until the hair is tinted
};

} // namespace

// In the order of the ids.
constexpr Style men[] = {{"basic", {73, 101}, Vec2{22, 157}},
                         {"curl1", {69, 104}, Vec2{25, 149}},
                         {"straight1", {74, 89}, Vec2{25, 150}},
                         {"straight2", {75, 104}},
                         {"twoblock1", {72, 118}},
                         {"twoblock2", {76, 116}},
                         {"wave1", {71, 110}}};
// The position is the id's number less one, so inserting a style in the middle would change what
// later ids show.
constexpr Style women[] = {{"basic", {71.5f, 81}, Vec2{33, 153}},
                           {"shortcut1", {75, 82.5f}, Vec2{18, 154}},
                           {"straight1", {74, 48}, Vec2{25, 124}},
                           {"wave1", {73, 48}, Vec2{21, 122}},
                           {"wave2", {78, 72}, Vec2{29, 140}}};

// By Hair::Layer
constexpr LayerKind layerKinds[] = {
    {Hair::Front, "frontbg", {84, 69, 72}},       {Hair::Front, "fronttone", {54, 35, 42}},
    {Hair::Front, "frontlight", {138, 117, 116}}, {Hair::Front, "frontline", black},
    {Hair::Back, "backbg", {19, 0, 10}},          {Hair::Back, "backline", black}};

Hair* Hair::create(int gender, std::string_view id, Side side) {
    const std::span<const Style> styles = gender == genderMale ? std::span<const Style>(men) : women;
    const int number = clothesNumber(ClothingKind::Hair, gender, id);
    if (number < 1 || number > int(styles.size())) return nullptr;
    const Style& style = styles[number - 1];
    // A style may have a front only: number 4 of men, "straight2", has no back. The dereference of
    // `style.back` below relies on this check.
    if (side == Back && !style.back) return nullptr;

    auto* hair = make<Hair>();
    const std::string start = (gender == genderMale ? "m-hair-" : "w-hair-") + std::string(style.name) + "-";
    for (int i = 0; i < layerCount; ++i) {
        const auto& [itsSide, name, color] = layerKinds[i];
        // For number 4 of women the first front layer is "w-hair-wave1-frontbg.png". A missing
        // picture leaves its layer out.
        Sprite* layer = itsSide == side ? Sprite::frame(start + std::string(name) + ".png") : nullptr;
        if (!layer) continue;
        layer->setColor(color);
        hair->add(layer, i + 1);
        hair->layers_[i] = layer;
    }
    hair->place_ = side == Front ? style.front : *style.back;
    hair->rest();
    // Front hair lies over the face, which has 3. At -2 the back hair of women is also behind the
    // left upper arm, which has -1 on the same body.
    hair->setZ(side == Front ? 4 : gender == genderMale ? -1 : -2);
    return hair;
}

void Hair::rest() {
    setPosition(place_);
    setRotation(0);
}

// Tones go by the same index as the layers, so one full set serves both sides and each side uses
// its own part.
void Hair::tint(const Tones& tones) {
    for (int i = 0; i < layerCount; ++i)
        if (layers_[i]) layers_[i]->setColor(tones[i]);
}

bool Hair::isLong() const {
    return std::ranges::any_of(layers_, [](const Sprite* layer) { return layer && layer->size().h > 200; });
}
