/*
 * Builds the ground storey's look once, in the constructor, and afterwards answers which stand or
 * treatment a place belongs to. The floor is split by column into shop and salon, each with its
 * own tiles, wallpaper and furnishings, all put on the storey's object layer. The sprites kept in
 * the public members serve as reference points: the sparkles, the tap areas and other classes
 * measure from their positions, so moving one moves these as well.
 */
#include "Classes/floors/ground/Boutique.h"

#include "Classes/data/player/Texts.h"
#include "Classes/floors/Cell.h"
#include "Classes/floors/Floor.h"
#include "Classes/floors/furniture/Furniture.h"
#include "Classes/ui/widgets/Layout.h"
#include "engine/scene/Particles.h"

using namespace engine;

static constexpr Vec2 bottomMiddle{0.5f, 0}, topRight{1, 1};

// Each treatment has a tag of its own, so that removeSparkle can take away one sparkle and leave
// the other.
static int sparkleTag(Treatment treatment) { return treatment == Treatment::dyeing ? 2731 : 2732; }

Sprite* shopPicture(const std::string& name) { return sprite("Floor/Shop/" + name + ".png"); }

Boutique::Boutique(Floor& storey) : layer_(*storey.objectLayer()) {
    cover();
    furnishShop();
    furnishSalon();

    storey.hangSign(textOf("board_luxury"));

    // The sparkles are placed by permBody and tanningBody, which furnishSalon sets, so they have
    // to come after it. With permBody at 1590 the one for dyeing stands at x 1550.
    for (const auto& [treatment, x] : {std::pair{Treatment::dyeing, permBody->position().x - 40},
                                       {Treatment::tanning, tanningBody->position().x - 50}})
        layer_.put(Particles::file("Floor/ExtendFloor/Extend_signboard.plist"),
                   {.at = {x, 300}, .z = 300, .tag = sparkleTag(treatment)});
}

// --- The layout

void Boutique::cover() {
    // Columns 0 to 10 get the shop's pictures, those from 11 on the salon's.
    constexpr int firstOfSalon = 11;
    const auto covering = [](int column, const char* ofShop, const char* ofSalon, const char* atlas) {
        return column < firstOfSalon ? shopPicture(ofShop)
                                     : Furniture::create(ofSalon, atlas, Furniture::full);
    };
    for (int column = 0; column < Cell::columns; ++column) {
        for (int row = 0; row < Cell::rows; ++row)
            layTile(layer_, covering(column, "gacha_tile", "modern_tile_basic002", "Furniture/tile_atlas"),
                    {column, row});
        hangWallpaper(
            layer_, covering(column, "gacha_wall", "modern_wallpaper_basic001", "Furniture/wallpaper_atlas"),
            column, 2);
    }
}

void Boutique::furnishShop() {
    for (const int column : {1, 4, 7, 10}) putFloorItem(shopPicture("gacha_flower_1"), column, 0);
    putFloorItem(shopPicture("gacha_display_1"), 1, 8);
    for (const int column : {2, 5, 8}) {
        Sprite* palm =
            Furniture::create("m_swimming_flowerpot001", "Furniture/minigame_atlas", Furniture::full);
        putFloorItem(palm, column, 8)->setColor({127, 127, 127});
    }
    putFloorItem(shopPicture("gacha_display_2"), 10, 8);
    // The index follows the order of Stand, on which standAt and the price plates rely: adStand is
    // in column 2, normalStand in 5 and premiumStand in 8.
    for (int stand = 0; stand < int(machineStands.size()); ++stand)
        machineStands[stand] = putFloorItem(shopPicture("dp_stand_3"), 2 + 3 * stand, 4);
}

void Boutique::furnishSalon() {
    for (const int row : {0, 8, 9}) putFloorItem(shopPicture("flower1"), 11, row);
    for (const int row : {2, 3, 6, 7}) putFloorItem(shopPicture("partition"), 11, row);
    for (const int column : {12, 13}) putFloorItem(shopPicture("shampoochair"), column, 8);
    putWallItem(shopPicture("artframe3"), 13);
    for (const int column : {14, 15}) putWallItem(shopPicture("walldisplaycase"), column);
    putFloorItem(shopPicture("cart"), 15, 9);
    for (const int column : {16, 17}) putFloorItem(shopPicture("table"), column, 9);

    layer_.put(shopPicture("chair"),
               {.at = Cell{14, 2}.walkPoint() - Vec2{15, 0}, .anchor = bottomMiddle, .z = 158});
    permBody = layer_.put(shopPicture("permbody"), {.at = {1590, 54}, .anchor = bottomMiddle, .z = 154});
    permBack = layer_.put(shopPicture("permback"), {.at = {1530, 244}, .z = 156});
    permFront = layer_.put(shopPicture("permfront"), {.at = {1545, 252}, .z = 158});

    tanningBody = shopPicture("tanningbody");
    // The booth hangs by its upper right corner, and its own size is worked in so that its middle
    // comes to x 1790 and its bottom edge to y 54, whatever the picture measures.
    const Vec2 corner{tanningBody->size().w / 2 + 1790, tanningBody->size().h + 54};
    layer_.put(tanningBody, {.at = corner, .anchor = topRight, .z = 156});
    tanningFront = layer_.put(shopPicture("Tanning_body2"), {.at = corner, .anchor = topRight, .z = 158});
    // The door is measured from the booth's box, so the booth must have been placed before.
    tanningDoor =
        layer_.put(shopPicture("tanningdoor3"),
                   {.at = tanningBody->box().corner() + Vec2{96, 219}, .anchor = topRight, .z = 159});
}

// Depth in z comes from the cell, so pieces on different rows or columns can overlap in the order
// their cells give.
Sprite* Boutique::putFloorItem(Sprite* item, int column, int row) {
    const Cell cell{column, row};
    return layer_.put(item, {.at = cell.walkPoint(), .anchor = bottomMiddle, .z = cell.depth()});
}

void Boutique::putWallItem(Sprite* item, int column) {
    // Wall pieces stand 100 apart: column 13 gives x 1750 and z 18.
    layer_.put(item, {.at = {float(100 * column + 450), 180}, .anchor = bottomMiddle, .z = column + 5});
}

// --- Taps

std::optional<Boutique::Stand> Boutique::standAt(Vec2 place) const {
    for (const Stand stand : {adStand, normalStand, premiumStand}) {
        const auto [x, y] = machineStands[stand]->position();
        // A stand's position is its bottom middle. The area reaches from 130 left of it to 95
        // right of it and 250 up, so a stand at x 600 answers from 470 to 725.
        if (Rect{x - 130, y, 225, 250}.contains(place)) return stand;
    }
    return {};
}

// The two bodies are anchored differently, the booth at its upper right corner and the perm
// machine at its bottom middle. That is why the booth's area has to start 200 below its position,
// while the other starts level with it. The booth is tried first and wins if both areas hold the
// place.
std::optional<Treatment> Boutique::treatmentAt(Vec2 place) const {
    const auto hit = [&](const Sprite* body, float below, float higher) {
        const auto [x, y] = body->position();
        return Rect{x - 150, y - below, body->box().w + 50, body->box().h + higher}.contains(place);
    };
    if (hit(tanningBody, 200, 50)) return Treatment::tanning;
    if (hit(permBody, 0, 100)) return Treatment::dyeing;
    return {};
}

void Boutique::removeSparkle(Treatment treatment) const { layer_.removeAllTagged(sparkleTag(treatment)); }
