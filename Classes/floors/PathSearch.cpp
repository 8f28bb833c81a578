/*
 * Finds a way over the grid of cells in two passes: a flood numbers the cells outwards from the
 * start, then the path is read backwards from the goal along falling numbers.
 */
#include "Classes/floors/PathSearch.h"

#include <cstdlib>
#include <optional>

// The order of the tests matters: isTaken is asked only about open cells outside the aisles, from
// firstRow on.
Walls wallsOf(int extension, const std::function<bool(Cell)>& isTaken, int firstRow) {
    Walls walls;
    for (Cell cell; cell.column < Cell::columns; ++cell.column)
        for (cell.row = 0; cell.row < Cell::rows; ++cell.row)
            walls[cell] =
                !cell.isOpen(extension) || cell.row < firstRow || (!cell.isAisle() && isTaken(cell));
    return walls;
}

static std::array<Cell, 4> neighbours(Cell of) {
    const auto [x, y] = of;
    return {{{x - 1, y}, {x + 1, y}, {x, y + 1}, {x, y - 1}}};
}

static int getMinDist(Cell a, Cell b) { return std::abs(a.column - b.column) + std::abs(a.row - b.row); }

// The steps from the start to each cell; 0 for the start, and for what isn't reached.
static CellGrid<int> flood(const Walls& walls, Cell start) {
    constexpr int mostSteps = 55;
    CellGrid<int> steps;
    std::vector<Cell> front{start};
    for (int step = 1; step <= mostSteps && !front.empty(); ++step) {
        std::vector<Cell> next;
        for (const Cell from : front)
            for (const Cell cell : neighbours(from)) {
                // A 0 means not yet reached, so the start, which keeps its 0, needs a test of its
                // own.
                if (!cell.onFloor() || walls[cell] || steps[cell] || cell == start) continue;
                steps[cell] = step;
                next.push_back(cell);
            }
        front = std::move(next);
    }
    return steps;
}

Path pazeAlgorithm(Walls walls, Cell start, Cell goal) {
    if (!start.onFloor() || !goal.onFloor()) return {};
    if (start == goal) return {goal, start};
    // Only this copy of the walls is opened.
    walls[start] = walls[goal] = false;
    CellGrid<int> steps = flood(walls, start);
    steps[goal] = 999;

    const auto rank = [&](Cell cell) { return std::pair(steps[cell], getMinDist(cell, start)); };
    Path path{goal};
    while (path.back() != start) {
        std::optional<Cell> best;
        // Equal ranks go to the later neighbour, a change of row. On open floor from {0, 0} to {2,
        // 1} the path goes back over {2, 0} and {1, 0}.
        for (const Cell cell : neighbours(path.back()))
            if (cell.onFloor() && !walls[cell] && (!best || rank(cell) <= rank(*best))) best = cell;
        if (!best || (steps[*best] == 0 && *best != start)) return {};
        path.push_back(*best);
    }
    return path;
}
