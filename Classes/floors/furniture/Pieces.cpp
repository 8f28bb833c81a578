/*
 * Turns an item's record into what is needed to draw and drag it: its kind, its point in the
 * object layer, its drawing depth, and the cell under a dragged point. Nothing is kept here;
 * lookups go to the shared ItemDataManager, the rest is reckoned from the record passed in.
 * basePoint and depthOf lead from cell to picture, dragTo from point to cell.
 */
#include "Classes/floors/furniture/Pieces.h"

#include "Classes/data/design/FloorKinds.h"
#include "Classes/data/records/ItemDataManager.h"

#include <algorithm>

using engine::Vec2;

ItemData* placedItem(std::string_view uuid) {
    return ItemDataManager::shared()->getItemData_FloorTouuid(uuid);
}

const ItemData* placedRider(const ItemData& counter) {
    // One half of the link isn't enough: a counter whose max_val is out of date counts as empty.
    const ItemData* rider = counter.isDisplayStand() ? placedItem(counter.max_val) : nullptr;
    return rider && rider->max_val == counter.uuid ? rider : nullptr;
}

PieceKind kindOf(const ItemData& item) {
    if (item.isCashier()) return PieceKind::cashier;
    if (item.isFoodStand()) return PieceKind::stand;
    if (item.isDisplayStand()) return PieceKind::counter;
    if (item.atlas == "Furniture/table_atlas") return PieceKind::table;
    return item.atlas == "Furniture/chair_atlas" ? PieceKind::chair : PieceKind::other;
}

bool isPillar(const ItemData& item) {
    return item.category == categoryWall &&
           (item.tag.starts_with("normal_wall_pillar") || item.tag.starts_with("oriental_wall_pillar"));
}

Vec2 basePoint(const ItemData& item) {
    const Cell cell = cellOf(item);
    // The middle moves right by 50 for each further cell: 0, 50 or 100 for widths 1, 2 and 3.
    const Vec2 toMiddle{50 * float(item.width - 1), 0};
    switch (item.category) {
    case categoryFloor:
        return cell.walkPoint() + toMiddle;
    case categoryWall:
        return cell.corner() + Vec2{450, 180} + toMiddle;
    case categoryTile:
        return cell.walkPoint();
    case categoryWallpaper:
        return cell.wallPoint();
    default:
        return {};
    }
}

Vec2 riderOffset(const ItemData& rider) {
    if (rider.isCashier()) return {-23, 62};
    return rider.tag.starts_with("normal_floor_sushi") ? Vec2{13, 55} : Vec2{-1.5f, 60};
}

int depthOf(const ItemData& item, int floorKind) {
    constexpr int poolEdge = 140; // the front row of tiles hides the water behind it
    switch (item.category) {
    case categoryFloor:
        // A rider shares its counter's cell, so the added 1 draws it in front.
        return cellOf(item).depth() + isRider(item);
    case categoryWall:
        return item.posx + 2;
    case categoryTile:
        return floorKind == swimmingFloor && item.posy == 0 ? poolEdge : 1;
    default:
        return item.category == categoryWallpaper;
    }
}

DragStep dragTo(const ItemData& item, Vec2 point) {
    const bool wall = isOnWall(item.category), paper = item.category == categoryWallpaper;
    point.x = std::clamp(point.x, 70.0f, wall ? 2170.0f : 2130.0f);
    point.y = paper ? std::clamp(point.y, 234.0f, 432.0f) : std::clamp(point.y, 0.0f, 540.0f);

    const int row = wall ? 0 : std::min(int(point.y / 18), Cell::rows - 1);
    // On the floor each row begins 40 further right than the one before. A piece one cell wide at
    // (480, 100) is in row 5, which begins at 230, so its column is 2. The clamp below catches
    // points left of the row's beginning.
    float firstColumn = wall ? 450 : 30 + 40 * float(row);
    if (item.width == 2 && !wall) firstColumn += 35;
    if (item.width == 3) firstColumn += 100;
    return {point, {std::clamp(int((point.x - firstColumn) / 100), 0, Cell::columns - 1), row}};
}
