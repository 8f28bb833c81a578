/*
 * Finds a cell for one more piece by trying candidates in order and taking the first that fits.
 * The walk, an ordered list of cells, depends on the item's category and runs either outward from
 * the middle or onward from the item's own cell. A copy of the item is moved along it and checked
 * against the grid, so the order of the walk alone decides which free cell wins.
 */
#include "Classes/floors/furniture/FreeSpot.h"

#include <algorithm>

namespace {

using Walk = std::vector<Cell>;

void addRow(Walk& walk, Cell from) {
    for (; from.column < Cell::columns; ++from.column) walk.push_back(from);
}

// Row after row towards the front, and round again to its own.
Walk byRows(Cell from) {
    Walk walk;
    for (int sweep = 0; sweep < Cell::rows; ++sweep) {
        if (!from.isAisle()) {
            addRow(walk, from);
            from.column = 0;
        }
        from.row = (from.row + Cell::rows - 1) % Cell::rows;
    }
    // The row is the starting one again, so this adds the cells left of the start; the others come
    // up twice, which costs only a second try.
    addRow(walk, {0, from.row});
    return walk;
}

Walk alongWall(Cell from) {
    Walk walk;
    addRow(walk, from);
    addRow(walk, {});
    return walk;
}

Walk byColumns(Cell from) {
    constexpr int cells = Cell::columns * Cell::rows;
    Walk walk;
    for (int step = 0; step < cells; ++step) {
        // Cells are numbered column by column. With 4 rows, column 2 and row 1 would be number 9,
        // and 9 / 4 and 9 % 4 give them back.
        const int index = (from.column * Cell::rows + from.row + step) % cells;
        walk.push_back({index / Cell::rows, index % Cell::rows});
    }
    return walk;
}

Walk fromOwnCell(const ItemData& item) {
    const Cell own = cellOf(item);
    if (isOnWall(item.category)) return alongWall(own);
    return item.category == categoryTile ? byColumns(own) : byRows(own);
}

Walk fromMiddle(const ItemData& item) {
    constexpr int middle = 8;
    if (isCovering(item.category)) return fromOwnCell(item);
    Walk walk;
    for (int distance = 0; middle + distance < Cell::columns; ++distance)
        for (int row = 0; row < (isOnWall(item.category) ? 1 : Cell::rows); ++row)
            for (const int column : {middle - distance, middle + distance}) walk.push_back({column, row});
    return walk;
}

bool fits(const PlacementGrid& grid, const ItemData& item) {
    if (grid.meetsLoading(item)) return false;
    // A food stand needs an unlinked counter in its cell. It returns here because the test for
    // taken cells below is for pieces that need free ground.
    if (item.isFoodStand()) {
        const ItemData* counter = grid.at(PieceKind::counter, cellOf(item));
        return counter && !isLinked(*counter);
    }
    if (item.width < 1 || item.width > 3 || grid.meetsTaken(item)) return false;
    const ItemData* lying = isCovering(item.category) ? grid.at(item.category, cellOf(item)) : nullptr;
    // A covering may go over another design. It is refused only where the tag lying there begins
    // with its own.
    return !lying || !lying->tag.starts_with(item.tag);
}

std::optional<Cell> first(const PlacementGrid& grid, ItemData item, const Walk& walk, bool besideTable) {
    for (const Cell cell : walk) {
        moveTo(item, cell);
        if (besideTable && !grid.hasTable({cell.column + 1, cell.row}) &&
            !grid.hasTable({cell.column - 1, cell.row}))
            continue;
        if (fits(grid, item)) return cell;
    }
    return {};
}

std::optional<Cell> search(const PlacementGrid& grid, const ItemData& item, const Walk& walk) {
    if (item.category != categoryFloor && item.category != categoryTile && !isOnWall(item.category))
        return {};
    const bool chair = kindOf(item) == PieceKind::chair;
    const auto found = first(grid, item, walk, chair);
    // A chair that finds no place beside a table gets a second search without that demand, from
    // its own cell whatever the first walk was.
    return found || !chair ? found : first(grid, item, fromOwnCell(item), false);
}

} // namespace

std::optional<Cell> putTempFurniturePosCheck1(const PlacementGrid& grid, const ItemData& item) {
    return search(grid, item, fromMiddle(item));
}

std::optional<Cell> putTempFurniturePosCheck2(const PlacementGrid& grid, const ItemData& item) {
    return search(grid, item, fromOwnCell(item));
}
