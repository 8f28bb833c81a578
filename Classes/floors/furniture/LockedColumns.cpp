/*
 * Dresses the columns that a storey hasn't opened in bare tiles and wallpaper, and stands a
 * barrier on either side of the open ones. The two have separate lives: barriers are taken down
 * and rebuilt at every check, while the bare pictures of a column stay until uncover() is called
 * for it. Opening a column therefore needs both calls.
 */
#include "Classes/floors/furniture/LockedColumns.h"

#include "Classes/floors/Bubbles.h"
#include "Classes/floors/Cell.h"
#include "Classes/floors/Floor.h"
#include "Classes/floors/furniture/Furniture.h"
#include "Classes/ui/Discard.h"
#include "Classes/ui/widgets/Layout.h"

using namespace engine;

void LockedColumns::extendingCheck(int extension) {
    // Comes before the return below, so a storey at its widest loses its last barriers.
    removeExtendingItem();
    if (extension >= Cell::widest) return;
    for (int column = 0; column < Cell::columns; ++column)
        if (!Cell{column, 0}.isOpen(extension)) cover(column);

    // At the last column the signs would stand beside the storey.
    const float inward = extension == Cell::widest - 1 ? 100 : 0;
    // The barrier stands in the nearest locked column. One step before the widest, both signs end
    // up 170 from its corner: 70 + 100 and 270 - 100.
    bar(left, Cell::firstOpen(extension) - 1, 70 + inward, 60);
    bar(right, Cell::lastOpen(extension) + 1, 270 - inward, 140);
    if (extension >= 3) return;
    left.box = layer_.put(sprite("Floor/Lock_Box_1.png"), {.at = {300, 90}, .anchor = byCorner, .z = 143});
    right.box = layer_.put(sprite("Floor/Lock_Box_1.png"), {.at = {1800, 90}, .anchor = byCorner, .z = 143});
    ladder = layer_.put(sprite("Floor/Lock_Ladder_1.png"), {.at = {1840, 108}, .anchor = byCorner, .z = 142});
}

void LockedColumns::bar(Side& side, int column, float signX, int signZ) {
    const float x = Cell{column, 0}.corner().x;
    side.floor = layer_.put(sprite("Floor/Lock_Floor.png"), {.at = {x, 0}, .anchor = byCorner, .z = 2});
    side.wall = layer_.put(sprite("Floor/Lock_Wall.png"), {.at = {x + 450, 420}, .z = 2});
    side.sign =
        layer_.put(sprite("Floor/Lock_Info.png"), {.at = {x + signX, 54}, .anchor = byCorner, .z = signZ});
    side.bubble = layer_.put(emptyBubble(), {.at = {x + signX + 30, 54}, .anchor = byCorner, .z = 60});
    side.bubble->setVisible(false);
}

void LockedColumns::removeExtendingItem() {
    for (Side* side : {&left, &right})
        for (Ref<Sprite>* part : {&side->floor, &side->wall, &side->sign, &side->bubble, &side->box, &ladder})
            discard(*part);
}

void LockedColumns::cover(int column) {
    auto& pictures = bare_[column];
    // A filled list marks the column as covered, so repeated checks don't stack pictures.
    if (!pictures.empty()) return;
    for (int row = 0; row < Cell::rows; ++row)
        pictures.push_back(layTile(layer_, sprite("Furniture/Tile_Base_001.png"), {column, row}));
    pictures.push_back(hangWallpaper(layer_, sprite("Furniture/Wallpaper_Base_001.png"), column, 1));
}

void LockedColumns::uncover(int column) {
    // Emptying the list lets cover() lay the column again, and makes a second call do nothing.
    for (const auto& picture : std::exchange(bare_.at(column), {})) picture->remove();
}
