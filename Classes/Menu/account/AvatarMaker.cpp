/*
 * Lets a new player put a figure together from four columns of tiles and shows the result at once.
 * The columns are built once; a tap is turned into a column and a tile number, choose stores it in
 * choice_, and only the slots concerned are dressed again. Another gender starts the choice over,
 * with a new figure and newly filled tiles. The owner of the screen must pass the taps on through
 * tapped.
 */
#include "Classes/Menu/account/AvatarMaker.h"

#include "Classes/avatar/Person.h"
#include "Classes/data/design/Gender.h"
#include "Classes/ui/widgets/Layout.h"
#include "Classes/ui/widgets/Style.h"

using namespace engine;

namespace {

constexpr Color ink{68, 58, 71}, firstSkin{230, 219, 218};
constexpr Hair::Tones brownHair{
    {{166, 112, 76}, {77, 48, 40}, {203, 139, 96}, {48, 28, 26}, {48, 28, 26}, {35, 21, 20}}};

struct ColumnPlan {
    // x is the left edge of the column, headerX the middle of its header.
    float x, headerX;
    const char *icon, *caption; // a picture or a frame; the tag of a text
    bool captionFromLeft;
    int tiles;
};
// Indexed by Kind, so the rows must keep the order of that enum.
constexpr ColumnPlan plans[] = {{390, 495, "UI/CreateCharacter/Tab_Icon_Sex.png", "profile_gender", true, 2},
                                {600, 701.5f, "Tab_Icon_Hair.png", "beauty_hair", false, 2},
                                {810, 911.5f, "Tab_Icon_Face.png", "beauty_face", false, 2},
                                {1020, 1120, "Tab_Icon_Top.png", "shop_beauty", true, 3}};

constexpr Size view{200, 475};
constexpr float tileStep = 200;

// A list is never lower than its view: two tiles need 400 but get 475, three get 600.
float heightOf(const ColumnPlan& plan) { return std::max(view.h, tileStep * float(plan.tiles)); }
// The first tile stands at the top of the view.
float startOf(const ColumnPlan& plan) { return view.h - heightOf(plan); }

} // namespace

AvatarMaker::AvatarMaker() {
    // The atlases come first, as addHeader asks for frames by name. The columns must exist before
    // select and fillTiles use them.
    pictures().loadAtlas("UI/Dialog/MainShop/mainshop_atlas.plist");
    pictures().loadAtlas("Avatar/Character.plist");
    for (const Kind kind : {Gender, HairColor, Face, Outfit}) addColumn(kind);
    select(Gender);
    createPerson();
    fillTiles();
}

// --- Columns

static Sprite* makeGenderTile(int gender) {
    auto* tile = sprite(gender == genderMale ? "UI/CreateCharacter/Join_Tab_Male.png"
                                             : "UI/CreateCharacter/Join_Tab_FeMale.png");
    Label* caption = textLabel(gender == genderMale ? "profile_male" : "profile_female", rimmed(22, ink));
    tile->put(caption, {.at = {tile->size().w / 2 + 70, tile->size().h / 8 + 5}, .anchor = byRight});
    return tile;
}

void AvatarMaker::addColumn(Kind kind) {
    const ColumnPlan& plan = plans[kind];
    auto* list = make<Layer>();
    list->setSize({view.w, heightOf(plan)});
    list->setPosition(0, startOf(plan));
    // Numbers start at 1, because tileAt returns 0 for no tile. In the gender column the number is
    // the gender itself.
    for (int number = 1; number <= plan.tiles; ++number) {
        Sprite* tile = kind == Gender ? makeGenderTile(number) : sprite("UI/CreateCharacter/Join_Tab.png");
        // The tiles stand from the top down: two have their y at 375 and 175, three at 500, 300
        // and 100.
        list->put(tile,
                  {.at = {100, heightOf(plan) + 100 - tileStep * float(number)}, .z = 0, .tag = number});
    }
    auto* scroll = put(make<ScrollView>(view, list, ScrollView::Axis::Vertical), {.at = {plan.x, 45}});
    // The plain header always stays. The selected one lies above it, and only that one is
    // remembered, to be shown or hidden.
    addHeader(kind, false);
    columns_[kind] = {list, scroll, addHeader(kind, true)};
}

Sprite* AvatarMaker::addHeader(Kind kind, bool selected) {
    const ColumnPlan& plan = plans[kind];
    auto* header =
        sprite(selected ? "UI/Dialog/MainStore_Tab_Select_3.png" : "UI/Dialog/MainStore_Tab_Non_2.png");
    put(header, {.at = {plan.headerX, selected ? 560.0f : 568.0f}, .z = selected ? 3 : 2});

    const float middle = header->size().w / 2, y = header->size().h * 0.6f - (selected ? 0 : 6.5f);
    const float iconX = middle + 30, captionX = middle - (plan.captionFromLeft ? 50 : 20);
    auto* icon =
        header->put(make<Sprite>(kind == Gender ? pictures().file(plan.icon) : pictures().frame(plan.icon)),
                    {.at = {iconX, y}});
    Label* caption = textLabel(plan.caption, {.size = 22, .color = ink, .outline = white, .outlineWidth = 3});
    constexpr float gap = 5;
    // A caption that starts from the left has the room up to the icon. A centred one grows both
    // ways, so its room is doubled. With the icon's left edge at middle + 10, that is 55 and 50.
    const float room = (icon->box().left() - gap - captionX) * (plan.captionFromLeft ? 1 : 2);
    header->put(fitted(caption, room),
                {.at = {captionX, y}, .anchor = Vec2{plan.captionFromLeft ? 0 : 0.5f, 0.5f}});
    return header;
}

void AvatarMaker::select(int column) {
    for (int i = 0; i < int(columns_.size()); ++i) columns_[i].selected->setVisible(i == column);
}

void AvatarMaker::setTouchEnabled(bool enabled) {
    for (const Column& column : columns_) column.scroll->setTouchEnabled(enabled);
}

// --- Taps

void AvatarMaker::tapped(Vec2 place) {
    // Columns are asked before headers, and a tap inside a column ends here even if it meets no
    // tile. It still selects the column.
    for (int i = 0; i < int(columns_.size()); ++i)
        if (Rect{plans[i].x, 50, view.w, 455}.contains(place)) {
            select(i);
            if (const int tile = tileAt(i, place)) choose(static_cast<Kind>(i), tile);
            return;
        }
    // A header that does not show has its place all the same.
    for (int i = 0; i < int(columns_.size()); ++i)
        if (columns_[i].selected->box().contains(place)) return select(i);
}

int AvatarMaker::tileAt(int column, Vec2 place) const {
    const Node& list = *columns_[column].list;
    for (const auto& tile : list.children()) {
        const Rect box = tile->box();
        // The tile's place is in the list, so the column's x is added; the offsets of 85 and 50
        // set the corner of the hit area. For the first gender tile it starts at x 100 + 390 - 85
        // = 405 and y 375 + 50 - 85 = 340.
        const Rect hit{tile->position().x + plans[column].x - 85, tile->position().y + 50 - 85, box.w, box.h};
        // Taking off the list's y undoes the scrolling.
        if (hit.contains({place.x, place.y - list.position().y})) return tile->tag();
    }
    return 0;
}

void AvatarMaker::choose(Kind kind, int number) {
    switch (kind) {
    case Gender:
        // A tap on the present gender must not throw away the other choices.
        if (number == choice_.gender) return;
        // Everything but the gender returns to its default here. The figure and the tiles both
        // depend on the gender, so both are made anew.
        choice_ = {.gender = number};
        createPerson();
        fillTiles();
        return previewPerson_->createAction1();
    case HairColor:
        choice_.hairColor = number;
        wear(slotHair);
        return previewPerson_->createAction2();
    case Face:
        choice_.face = number;
        wear(slotFace);
        return previewPerson_->createAction3();
    case Outfit:
        choice_.outfit = number;
        // One outfit covers three slots.
        for (const AvatarSlot slot : {slotTop, slotBottoms, slotShoes}) wear(slot);
        return previewPerson_->createAction4();
    }
}

// --- The figure

void AvatarMaker::createPerson() {
    // The old figure leaves the layer before its pointer is overwritten. wear works on
    // previewPerson_, so the new one is made before it is dressed.
    if (previewPerson_) previewPerson_->remove();
    previewPerson_ = make<Person>(choice_.gender);
    previewPerson_->isCharacterSelect = true;
    for (const AvatarSlot slot : {slotHair, slotFace, slotTop, slotBottoms, slotShoes}) wear(slot);
    previewPerson_->rootNode()->setScale(0.9f);
    previewPerson_->changedSkinColor(1);
    put(previewPerson_, {.at = {220, 215}, .z = 0});
}

void AvatarMaker::wear(AvatarSlot slot) {
    // The first colour is the one in which hair is made.
    if (slot == slotHair) previewPerson_->changedHairColor(choice_.hairColor == 1 ? 0 : choice_.hairColor);
    // The slot serves both as the kind of clothing and as the index into the look, so the two
    // enums must keep matching values.
    previewPerson_->wear(makeClothes(static_cast<ClothingKind>(slot), choice_.gender, look().items[slot]));
}

// --- What the tiles show

void AvatarMaker::fillTiles() {
    // The gender tiles are left out, since their pictures never change.
    for (const Kind kind : {HairColor, Face, Outfit})
        for (const auto& tile : columns_[kind].list->children()) {
            // The tiles are reused, so the content for the former gender has to go first.
            tile->removeAll();
            fill(*tile, kind);
        }
    // Brings every column back to its first tile.
    for (int i = 0; i < int(columns_.size()); ++i) columns_[i].scroll->setOffset({0, startOf(plans[i])});
}

void AvatarMaker::fill(Node& tile, Kind kind) const {
    // A fresh choice with only the gender: each tile shows its own option over the defaults, not
    // over what the player has picked elsewhere.
    StarterChoice choice{.gender = choice_.gender};
    const Vec2 middle = middleOf(tile);
    const auto show = [&](Node* node, Vec2 place, float scale, int z) {
        tile.put(node, {.at = place, .z = z, .scale = scale});
    };
    if (kind == HairColor) {
        Hair* hair = Hair::create(choice.gender, choice.look().items[slotHair], Hair::Front);
        // Both hair tiles show the same hair; only the second is tinted.
        if (hair && tile.tag() == 2) hair->tint(brownHair);
        show(hair, {85, 90}, 0.7f, 100);
    } else if (kind == Face) {
        choice.face = tile.tag();
        Sprite* head = Sprite::frame("Head.png");
        if (head) head->setColor(firstSkin);
        show(head, middle, 0.9f, 1);
        // The leading colons are needed, because inside this class Face is a value of Kind.
        show(::Face::create(choice.gender, choice.look().items[slotFace]), middle, 0.9f, 2);
    } else {
        choice.outfit = tile.tag();
        const auto icon = [&](ClothingKind clothes) {
            return makeIcon(clothes, choice.gender, choice.look().items[static_cast<int>(clothes)]);
        };
        // The top lies above the bottoms, 101 over 100, where the two overlap.
        show(icon(ClothingKind::Top), {85, 125}, 1, 101);
        show(icon(ClothingKind::Bottoms), {85, 75}, 1, 100);
        show(icon(ClothingKind::Shoes), {85, 25}, 0.5f, 101);
    }
}
