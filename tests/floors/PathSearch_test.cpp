/*
 * Checks the search for a way over the grid of a floor and the timing of the steps made from it. A
 * found path runs backwards, from the goal to the start, and an empty one means that there is no
 * way; walkSteps takes its path in that same order.
 */
#include "Classes/floors/PathSearch.h"

#include "Classes/floors/Walk.h"

#include <gmock/gmock.h>

namespace {

Walls open(int extension, int firstRow = 0) {
    return wallsOf(
        extension, [](Cell) { return false; }, firstRow);
}

// Straight lines through these corners.
Path through(std::vector<Cell> corners) {
    Path path{corners.front()};
    for (const Cell to : corners)
        while (path.back() != to) {
            const auto [x, y] = path.back();
            // Each comparison pair gives -1, 0 or 1, so a step moves one cell towards the corner.
            // From {11, 8} to {11, 0} that adds eight cells.
            path.push_back({x + (to.column > x) - (to.column < x), y + (to.row > y) - (to.row < y)});
        }
    return path;
}

TEST(PathSearch, GoesAlongTheRowFirstAndRoundWhatIsInTheWay) {
    // Only column 9 is left free, so the way from row 0 to row 3 has to pass through it.
    const Walls tables = wallsOf(0, [](Cell cell) { return cell.column != 9; });
    const struct {
        const char* what;
        Walls walls;
        Cell start, goal;
        Path path;
    } cases[] = {
        {"to the back", open(0), {6, 0}, {11, 8}, through({{11, 8}, {11, 0}, {6, 0}})},
        {"to the front", open(0), {11, 8}, {6, 0}, through({{6, 0}, {6, 8}, {11, 8}})},
        {"staying", open(0), {7, 3}, {7, 3}, {{7, 3}, {7, 3}}},
        {"through the gap", tables, {6, 0}, {6, 3}, through({{6, 3}, {9, 3}, {9, 0}, {6, 0}})},
        {"from a seat to a seat", tables, {6, 1}, {7, 1}, {{7, 1}, {6, 1}}},
        {"just outside", open(0), {6, 0}, {5, 0}, {{5, 0}, {6, 0}}},
        {"far outside", open(0), {6, 0}, {4, 0}, {}},
        {"off the floor", open(6), {17, 0}, {18, 0}, {}},
        {"to the pool's edge", open(0, 5), {6, 5}, {7, 4}, {{7, 4}, {7, 5}, {6, 5}}},
        {"into the pool", open(0, 5), {6, 5}, {7, 3}, {}},
    };
    for (const auto& each : cases)
        EXPECT_EQ(pazeAlgorithm(each.walls, each.start, each.goal), each.path) << each.what;
}

TEST(PathSearch, GivesUpOnALongWay) {
    Walls snake;
    for (int row : {1, 3, 5})
        for (int column = 0; column < Cell::columns; ++column)
            snake[{column, row}] = column != (row == 3 ? 0 : 17);
    // 17 + 2 + 17 + 2 + 16 = 54 steps, and with the start 55 cells. The goal below lies two steps
    // further, in a gap that could be reached, and is given up.
    EXPECT_EQ(pazeAlgorithm(snake, {0, 0}, {16, 4}).size(), 55u);
    EXPECT_THAT(pazeAlgorithm(snake, {0, 0}, {17, 5}), testing::IsEmpty());
}

TEST(Walk, TheFirstStepTakesAFigureBackOntoTheGrid) {
    constexpr Cell start{7, 0};
    const struct {
        float beside;
        // A whole column takes 1 second, so 30 to the side saves or costs 0.3. The last case adds
        // both parts: 0.6 sideways and 0.4386 for the row.
        Cell goal;
        float seconds;
    } cases[] = {
        {0, {8, 0}, 1}, {0, {7, 1}, 0.4386f}, {30, {8, 0}, 0.7f}, {30, {6, 0}, 1.3f}, {60, {7, 1}, 1.0386f}};
    for (const auto& [beside, goal, seconds] : cases) {
        const engine::Vec2 from = start.walkPoint() + engine::Vec2{beside, 0};
        const auto steps = walkSteps({goal, start}, from);
        EXPECT_NEAR(secondsOf(steps), seconds, 0.001f);
        EXPECT_EQ(from + steps.at(0).move, goal.walkPoint());
    }
}

} // namespace
