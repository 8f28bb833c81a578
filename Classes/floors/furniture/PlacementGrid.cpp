/*
 * Answers what stands where on a storey, which cells are free, and how many pieces a shop may
 * still take. Everything is searched afresh in the placed and pending lists. firstPlaced leaves
 * out the lifted piece, so that a piece being moved doesn't block itself, and anyCell repeats a
 * question over the cells that a wide piece covers. The tests of whole items are built on those of
 * single cells.
 */
#include "Classes/floors/furniture/PlacementGrid.h"

#include "Classes/data/design/FloorKinds.h"

#include <algorithm>
#include <climits>

static bool isAt(const ItemData& item, int category, Cell cell) {
    return item.category == category && item.posx == cell.column &&
           (isOnWall(category) || item.posy == cell.row);
}

// Compares uuids and not addresses, so lifted may be a copy of the record in the list.
static const ItemData* firstPlaced(const PlacementGrid& grid, auto fits) {
    for (const ItemData* item : grid.placed)
        if (fits(*item) && !(grid.lifted && grid.lifted->uuid == item->uuid)) return item;
    return nullptr;
}

// Goes right from the anchor within one row. A width of 0 is taken as 1, so the anchor is tested
// in any case.
static bool anyCell(const ItemData& item, auto test) {
    const Cell first = cellOf(item);
    for (int step = 0; step < std::max(item.width, 1); ++step)
        if (test(Cell{first.column + step, first.row})) return true;
    return false;
}

// --- Cells

bool PlacementGrid::isBlocked(int category, Cell cell) const {
    if (!cell.onFloor() || !cell.isOpen(extension)) return true;
    // Rows below this number are closed to the floor category; tiles and wall pieces may use them
    // once the cell is open.
    const int equipmentRows = isCookingShop(floorKind) ? 0 : floorKind == bowlingFloor ? 6 : 5;
    return category == categoryFloor && (cell.isAisle() || cell.row < equipmentRows);
}

bool PlacementGrid::getEquipItem(int category, Cell cell) const {
    if (isBlocked(category, cell)) return true;
    if (isCovering(category)) return false;
    // A piece two wide at column 3 takes columns 3 and 4. Riders are passed over, since their
    // counter takes the cell already.
    const auto covers = [&](const ItemData& item) {
        return item.category == category && cellOf(item).row == cell.row && cell.column >= item.posx &&
               cell.column < item.posx + item.width && !isRider(item);
    };
    return firstPlaced(*this, covers) || std::ranges::any_of(pending, covers);
}

bool PlacementGrid::getLoadingItem(int category, Cell cell) const {
    return std::ranges::any_of(pending, [&](const ItemData& item) { return isAt(item, category, cell); });
}

bool PlacementGrid::meetsTaken(const ItemData& item) const {
    return anyCell(item, [&](Cell cell) { return getEquipItem(item.category, cell); });
}

bool PlacementGrid::meetsLoading(const ItemData& item) const {
    return anyCell(item, [&](Cell cell) { return getLoadingItem(item.category, cell); });
}

// --- Placed pieces

const ItemData* PlacementGrid::at(int category, Cell cell) const {
    return firstPlaced(*this,
                       [&](const ItemData& item) { return isAt(item, category, cell) && !isRider(item); });
}

const ItemData* PlacementGrid::at(PieceKind kind, Cell cell) const {
    return firstPlaced(
        *this, [&](const ItemData& item) { return isAt(item, categoryFloor, cell) && kindOf(item) == kind; });
}

const ItemData* PlacementGrid::counterFor(const ItemData& rider) const {
    const ItemData* counter = at(PieceKind::counter, cellOf(rider));
    if (!counter || !isLinked(*counter)) return counter;
    // A linked counter is still good for the rider that is lifted from it; otherwise a stand
    // couldn't be put back where it came from.
    return lifted && counter->max_val == lifted->uuid && rider.uuid == lifted->uuid ? counter : nullptr;
}

const ItemData* PlacementGrid::rivalOf(const ItemData& item) const {
    if (!isCovering(item.category) && !item.isDisplayStand()) return nullptr;
    // A counter meets counters and a covering its own category, both by the anchor. The uuid test
    // keeps a piece from being its own rival when nothing is lifted.
    return firstPlaced(*this, [&](const ItemData& other) {
        return isAt(other, item.category, cellOf(item)) && other.isDisplayStand() == item.isDisplayStand() &&
               other.uuid != item.uuid;
    });
}

bool PlacementGrid::isAwaited(const ItemData& item) const {
    return !isRider(item) && getLoadingItem(item.category, cellOf(item));
}

// --- Chairs

bool PlacementGrid::hasTable(Cell cell) const {
    return at(PieceKind::table, cell) ||
           (lifted && kindOf(*lifted) == PieceKind::table && cellOf(*lifted) == cell);
}

bool PlacementGrid::facesTable(const ItemData& chair) const {
    // With flip set a chair looks at the next column, without it at the one before.
    return hasTable({chair.posx + (chair.flip ? 1 : -1), chair.posy});
}

void PlacementGrid::turnToTable(ItemData& chair) const {
    if (hasTable({chair.posx - 1, chair.posy}))
        chair.flip = 0;
    else if (hasTable({chair.posx + 1, chair.posy}))
        chair.flip = 1;
}

// --- Counts and limits

int PlacementGrid::count(PieceKind kind) const {
    // The lifted piece counts here too, so moving a piece makes no room for buying another.
    const auto counts = [&](const ItemData& item) { return item.stage == floor && kindOf(item) == kind; };
    return int(std::ranges::count_if(placed, [&](const ItemData* item) { return counts(*item); }) +
               std::ranges::count_if(pending, counts));
}

int PlacementGrid::limit(PieceKind kind) const {
    // Extension 2 gives 4 tables and 8 chairs, extension 3 gives 6 and 12. The halves below are
    // cut off, so extension 3 gives 5 stands and 6 counters.
    const int tables = extension > 2 ? 2 * extension : extension + 2;
    switch (isCookingShop(floorKind) ? kind : PieceKind::other) {
    case PieceKind::stand:
        return extension / 2 + 4;
    case PieceKind::counter:
        return extension / 2 + 5;
    case PieceKind::table:
        return tables;
    case PieceKind::chair:
        return 2 * tables;
    default:
        return INT_MAX;
    }
}
