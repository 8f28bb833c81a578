#pragma once

// What kind of furniture an item is, and where its picture stands in a storey's object layer.

#include "Classes/data/records/ItemData.h"
#include "Classes/floors/Cell.h"

// The record of what stands on a storey, or none. Good until the records change.
ItemData* placedItem(std::string_view uuid);
// What stands on a counter. Both name each other; a counter that is named by nobody is empty.
const ItemData* placedRider(const ItemData& counter);

// Of what stands on the floor. A counter is the under-display that carries a food stand or the cashier.
enum class PieceKind { other, table, chair, counter, stand, cashier };
PieceKind kindOf(const ItemData& item);

// It stands on a counter and takes no cell of its own. Each of the two names the other in `max_val`.
inline bool isRider(const ItemData& item) { return item.isFoodStand() || item.isCashier(); }
inline bool isLinked(const ItemData& item) { return item.max_val != "0"; }
inline bool isOnWall(int category) { return category == categoryWall || category == categoryWallpaper; }
// Tiles and wallpaper take no cells either: a new one replaces the old.
inline bool isCovering(int category) { return category == categoryTile || category == categoryWallpaper; }
bool isPillar(const ItemData& item);

// The wall has one row.
inline Cell cellOf(const ItemData& item) { return {item.posx, isOnWall(item.category) ? 0 : item.posy}; }
inline void moveTo(ItemData& item, Cell cell) { item.posx = cell.column, item.posy = cell.row; }

// The middle of its lower edge, or of a wallpaper its middle, when it stands on its cell's bare floor.
engine::Vec2 basePoint(const ItemData& item);
// From the point of its counter.
engine::Vec2 riderOffset(const ItemData& rider);
int depthOf(const ItemData& item, int floorKind);

// Where a piece that is dragged to a point may be, and the cell that this means.
struct DragStep {
    engine::Vec2 point;
    Cell cell;
};
DragStep dragTo(const ItemData& item, engine::Vec2 point);
