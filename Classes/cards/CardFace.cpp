/*
 * Builds the two sides of a card as sprites with everything on them as children. Each side starts
 * from the frame picture of the card's grade, which also decides the outline of the name, and then
 * gets its texts, the guest and the badge; the front adds stars, the back adds foods and a skill.
 * All texts go through one helper that shrinks them to the room they have. Nothing is kept here,
 * so a card that has changed needs new planes.
 */
#include "Classes/cards/CardFace.h"

#include "Classes/StoreVal.h"
#include "Classes/avatar/Person.h"
#include "Classes/cards/FoodRows.h"
#include "Classes/data/design/CardGrades.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/rules/Cards.h"
#include "Classes/ui/widgets/Style.h"

using namespace engine;

namespace {

// What a grade changes in the look of a card: the frame pictures of both sides and the colour
// around the name.
struct Grade {
    const char *front, *back;
    Color outline; // of the name
};
// Ordered by grade number, which counts from 1: number 3 takes the entry at index 2, the gold one.
constexpr Grade grades[] = {{"Normal_F.png", "Normal_B.png", {120, 111, 103}},
                            {"Silver_F.png", "Silver_B.png", {114, 134, 146}},
                            {"Gold_F.png", "Gold_B.png", {231, 157, 55}},
                            {"VIP_F.png", "VIP_B.png", {92, 61, 101}},
                            {"Royal_F.png", "Royal_B.png", {184, 44, 43}}};

// A grade that nobody knows looks like the first one.
const Grade& gradeOf(const Card& card) { return grades[std::max(cardGrade(card.grade).number, 1) - 1]; }

// Where a text goes on its plane, and how large it may get there.
struct Place {
    Vec2 at;
    float room = 400; // a wider text gets smaller
    float scale = 0.98f;
    int z = 1;
};

// Puts a text on a plane, at the wanted scale or at the smaller one with which it just fits its
// room. With the defaults, a label 300 wide keeps 0.98, while one 500 wide gets 400 / 500 = 0.8.
// The width counts as at least 1, so that an empty text doesn't divide by zero. The label is
// returned for callers that have to adjust it further.
Label* write(Node& plane, const std::string& text, const Place& place, const TextStyle& style) {
    Label* label = styledLabel(text, style);
    plane.put(label, {.at = place.at,
                      .z = place.z,
                      .scale = std::min(place.scale, place.room / std::max(1.0f, label->size().w))});
    return label;
}

void put(Node& plane, Sprite* picture, Vec2 at, float scale = 1) {
    plane.put(picture, {.at = at, .z = 1, .scale = scale});
}

// The look is taken from the card anew each time, so both sides show the same guest but never
// share a node.
Person* makeGuest(const Card& card) {
    auto* guest = make<Person>(card.gender);
    guest->createAvatar(Look(card));
    return guest;
}

// Says on a card of the month that it is one. `at` counts in shares of the plane.
void addBadge(const Card& card, Sprite& plane, Vec2 at, float scale) {
    // A card that isn't of the month and a picture that can't be had end alike: without a badge.
    Sprite* icon = card.isCardOfMonth ? Sprite::file("Card/CardLayout/Icon_Buff.png") : nullptr;
    if (!icon) return;
    plane.put(icon, {.at = {plane.size().w * at.x, plane.size().h * at.y}, .z = 2, .scale = scale});

    const std::string text = textOf("card_of_month_effect", {{"_", "\n"}});
    const auto [width, height] = icon->size();
    // The text hangs on the icon, not on the plane, so its place and room are measured in the
    // icon's own size.
    Label* label =
        write(*icon, text, {.at = {width * 0.49f, height * 0.53f}, .room = width * 0.8f, .scale = 1, .z = 2},
              {.size = 22, .color = white, .bold = true, .outline = {0, 0, 200}, .outlineWidth = 2});
    label->setAlign(Align::Middle, VAlign::Middle);
    label->setLineHeight(23);
    label->setRotation(-15);
}

// Draws the list of foods at the heights that foodRows has worked out; only the positions across
// the card are decided here.
void addFoods(const Card& card, Sprite& plane, bool isCopy) {
    constexpr TextStyle style{.size = 24, .color = brownInk};
    const CardManager& cards = *CardManager::shared();
    for (const FoodRow& row : foodRows(card.attributeSlots, isCopy)) {
        // There is a row for each slot, and one without a food is blank. It is passed over instead
        // of ending the loop, since a later slot may be filled.
        if (!row.food) continue;
        const auto y = static_cast<float>(row.y);
        if (row.lineY) put(plane, Sprite::frame("dotted_line.png"), {196, static_cast<float>(row.lineY)});
        if (!row.icon.empty())
            put(plane, Sprite::frame(row.icon), {90, static_cast<float>(row.iconY)}, row.iconScale);
        Label* name = write(plane, cards.getTitle(row.food), {.at = {150, y}, .room = 160}, style);
        // Anchored at its left edge, so that names of different length all begin at 150.
        name->setAnchor(0, 0.5f);
        // A name 250 wide in a room of 160 has the scale 0.64; its height goes back up to 0.8, the
        // root of that, while its width stays within the room.
        name->setScale(name->scaleX(), std::sqrt(name->scaleX())); // a long one stays high enough to read
        // The value depends on how far the card is strengthened, so it is asked for with that
        // level and then boosted for this card.
        const int64_t value = boosted(card, cards.getValue(row.food, card.strengthenNum));
        write(plane, "(" + std::to_string(value) + ")", {.at = {330.5f, y}}, style);
    }
}

// Writes the skill's name at the foot of the back and a heading above it that tells which of two
// kinds it is; ids from 11 on are of the second. An id of 0 leaves out both.
void addSkill(const Card& card, Sprite& plane, float headingX) {
    if (!card.skillId) return;
    write(plane, CardManager::getSkillName(card.skillId),
          {.at = {197, 75}, .room = 320, .scale = 1.2f, .z = 2},
          {.size = 35, .color = brownInk, .bold = true, .align = Align::Middle});
    const char* kind = card.skillId >= 11 ? "general_vozazi" : "general_store";
    write(plane, textOf(kind), {.at = {headingX, 127}, .room = 90, .scale = 1.2f, .z = 2},
          {.size = 20, .color = white, .bold = true, .align = Align::Middle});
}

} // namespace

Sprite* makeFrontPlane(const Card& card, CardSide side) {
    const Grade& grade = gradeOf(card);
    auto* plane = make<Sprite>(pictures().frame(grade.front));
    const auto [width, height] = plane->size();
    write(*plane, card.name, {.at = {width * 0.5f, 80.5f}, .room = 352},
          {.size = 55, .color = white, .bold = true, .outline = grade.outline, .outlineWidth = 5});

    Person* guest = makeGuest(card);
    (side == CardSide::Copy ? guest->rootNode() : guest)->setScale(0.85f);
    plane->put(guest, {.at = {width * 0.5f, height * 0.295f}, .z = 1});

    // One star for each level, at most topLevel of them, side by side in steps of 52: the first
    // stands at 100, the second at 152. Their tags begin at 1001.
    for (int level = 1; level <= std::min(card.strengthenNum, topLevel); ++level) {
        Sprite* star = Sprite::file("IngredientStorage/Upgrade_Star.png");
        // The other stars would need the same picture, so there is no use in going on.
        if (!star) break;
        plane->put(
            star,
            {.at = {52 * static_cast<float>(level) + 48, 150}, .z = 2, .tag = 1000 + level, .scale = 1.95f});
    }
    addBadge(card, *plane, {0.23f, 0.75f}, 1.6f);
    return plane;
}

Sprite* makeBackPlane(const Card& card, CardSide side) {
    constexpr float middle = 275, room = 186; // of the texts beside the guest
    constexpr TextStyle style{.size = 24, .color = brownInk};
    const bool isCopy = side == CardSide::Copy;
    const bool isGuest = cards::isGuest(card);
    // The name is larger and stands 6 higher on a copy, and on a guest's card on either kind of
    // side.
    const bool largeName = isGuest || isCopy;

    const Grade& grade = gradeOf(card);
    auto* plane = make<Sprite>(pictures().frame(grade.back));
    write(*plane, card.name, {.at = {middle, largeName ? 521.0f : 515.0f}, .room = room},
          {.size = largeName ? 38.0f : 32.0f,
           .color = white,
           .bold = true,
           .outline = grade.outline,
           .outlineWidth = 3});
    Person* guest = makeGuest(card);
    guest->rootNode()->setScale(0.42f);
    plane->put(guest, {.at = {105, 385}, .z = 1});

    // The three lines beside the guest differ only in text and height.
    const auto line = [&](const std::string& text, float y) {
        write(*plane, text, {.at = {middle, y}, .room = room}, style);
    };
    line(textOf("general_pulling") + " " + std::to_string(attraction(card)), 471.5f);
    line(textOf("general_spending") + " " + std::to_string(purchasingPower(card)), 437.5f);
    line(CardManager::shared()->getTitle(card.titleAttribute), 404.5f);
    write(*plane, textOf("card_recipe"), {.at = {93.5f, 359}, .room = 90},
          {.size = 24, .color = white, .bold = true});

    addFoods(card, *plane, isCopy);
    addSkill(card, *plane, isCopy && !isGuest ? 88 : 94);
    addBadge(card, *plane, {0.15f, 0.9f}, 0.8f);
    return plane;
}
