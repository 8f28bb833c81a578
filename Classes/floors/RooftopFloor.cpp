/*
 * Furnishes the roof according to the level of the building's owner. The level gives a stage from
 * 1 to 10, and the stage selects the tiles and those entries of a fixed table whose span contains
 * it. Every piece becomes a sprite on the object layer, with a z-order from its cell unless the
 * entry sets one. Furnishing starts by clearing the layer, so it can be repeated after a change of
 * level.
 */
#include "Classes/floors/RooftopFloor.h"

#include "Classes/StoreVal.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/Cell.h"
#include "Classes/floors/furniture/Furniture.h"
#include "Classes/ui/shows/Timeline.h"
#include "Classes/ui/widgets/Layout.h"

#include <algorithm>

using namespace engine;

namespace {

struct RoofItem {
    const char* frame;
    // Both ends count: 2, 8 shows the piece from stage 2 through stage 8.
    int first, last; // stages
    std::vector<Cell> cells;
    // 0 stands for the cell's own order, so it can't be used as a fixed one. A fixed order holds
    // for all cells of the entry.
    int z = 0; // other than its cell's
    Vec2 shift = {};
    bool mirrored = false;
};

// Of those with the same z-order, the later one is in front.
const std::vector<RoofItem>& roofItems() {
    // A piece that changes with the stages has an entry for each span, and the spans mustn't
    // overlap or it stands there twice. The table at {6, 8} has its cell's order at stage 5, then
    // 112 above the wooden tile's 111, and from stage 7 on 113 above 112.
    static const std::vector<RoofItem> items = {
        {"Entrance1.png", 1, 5, {{1, 4}}},
        {"Entrance2.png", 6, 10, {{1, 4}}},
        {"ConstructionBoard1.png", 1, 1, {{2, 2}, {14, 3}, {16, 3}}},
        {"ConstructionBoard2.png", 1, 1, {{2, 1}}},
        {"ConstructionBoard2.png", 1, 1, {{13, 2}, {14, 2}, {16, 2}}, 0, {20, 0}},
        {"Trash1.png", 1, 1, {{6, 7}, {12, 1}}},
        {"Trash2.png", 1, 1, {{4, 1}, {16, 8}}},
        {"ConstructionBoard1.png", 2, 8, {{15, 4}}},
        {"ConstructionBoard2.png", 2, 8, {{13, 5}}},
        {"ConstructionBoard3.png", 2, 8, {{14, 2}, {13, 7}}},
        {"ConstructionBoard1.png", 9, 9, {{14, 4}}},
        {"Brick.png", 2, 10, {{11, 0}}},
        {"Bench2.png", 3, 4, {{5, 9}, {8, 9}}},
        {"Bench1.png", 7, 10, {{1, 3}}},
        {"Flowerpot.png", 7, 10, {{1, 0}, {4, 0}, {7, 0}, {10, 0}}},
        {"Tree.png", 8, 10, {{0, 3}, {0, 4}, {0, 5}, {3, 9}, {4, 9}}},
        {"Soil1.png", 10, 10, {{12, 3}}},
        {"Soil2.png", 10, 10, {{14, 4}}, 0, {-30, 0}},
        {"Soil3.png", 10, 10, {{16, 0}}},
        {"Flowerpot.png", 4, 10, {{4, 7}}, 111},
        {"Flowerpot.png", 4, 10, {{4, 8}}, 110},
        {"Chair.png", 5, 5, {{7, 8}}, 0, {}, true},
        {"Chair.png", 5, 5, {{8, 8}}},
        {"Table.png", 5, 5, {{6, 8}}, 0, {30, 0}},
        {"Wood_Tile.png", 6, 6, {{5, 7}}, 111},
        {"Chair.png", 6, 6, {{7, 8}}, 112, {}, true},
        {"Chair.png", 6, 6, {{8, 8}}, 112},
        {"Table.png", 6, 6, {{6, 8}}, 112, {30, 0}},
        {"Wood_Tile.png", 7, 10, {{5, 7}}, 112},
        {"Chair.png", 7, 10, {{7, 8}}, 113, {}, true},
        {"Chair.png", 7, 10, {{8, 8}}, 113},
        {"Table.png", 7, 10, {{6, 8}}, 113, {30, 0}},
        {"Tree.png", 8, 10, {{10, 8}}, 114},
        {"Tree.png", 8, 10, {{10, 9}}, 113},
        {"Crop1.png", 10, 10, {{12, 9}}, 123, {20, 10}},
        {"Crop2.png", 10, 10, {{13, 4}}, 139, {30, 15}},
    };
    return items;
}

void putItem(Node& roof, const RoofItem& item) {
    for (const Cell cell : item.cells) {
        // A lower row is nearer the front and gets a higher order; within a row it rises with the
        // column.
        const int z = item.z ? item.z : (Cell::rows - cell.row) * Cell::columns + cell.column;
        Sprite* sprite = roof.put(make<Sprite>(pictureNamed(item.frame)),
                                  {.at = cell.corner() + item.shift, .anchor = byCorner, .z = z});
        if (item.mirrored) sprite->setScaleX(-1);
    }
}

const char* tileOf(int stage, Cell cell) {
    if (stage == 1) return "Furniture/Tile_Base_001.png";
    return stage >= 9 && cell.column >= 11 ? "normal_tile_basic006.png" : "normal_tile_basic007.png";
}

} // namespace

int roofStage(int level) {
    constexpr int firstLevels[] = {2, 4, 6, 9, 12, 15, 19, 23, 27}; // of the second stage and those after it
    // Counts the thresholds that the level has reached. Level 1 gives stage 1, level 5 has passed
    // 2 and 4 and gives 3, and from 27 on it stays at 10. The thresholds must stay sorted for
    // upper_bound.
    return int(std::ranges::upper_bound(firstLevels, level) - firstLevels) + 1;
}

RooftopFloor::RooftopFloor(int level) : Floor(level) {
    openToTheSky();
    createRooftopItem();
}

void RooftopFloor::createRooftopItem() {
    const StoreVal& store = *StoreVal::shared();
    const int stage = roofStage(session().isOwner ? store.Level : store.visited.Level);
    Node& roof = *objectLayer();
    // The start button of the storey below hangs on this layer too and has to outlive the
    // clearing.
    for (const auto& child : roof.children())
        if (child.get() != startButtonBelow()) child->remove();

    putItem(roof, {"WireMesh2.png", 1, 10, {{0, 10}, {3, 10}, {6, 10}, {9, 10}, {12, 10}, {15, 10}}});
    // By its cell in row 0 this mesh would come in front of the rows behind it; the fixed 2 puts
    // it far back.
    putItem(roof, {"WireMesh1.png", 1, 10, {{0, 0}}, 2});
    for (Cell cell; cell.column < Cell::columns; ++cell.column)
        for (cell.row = 0; cell.row < Cell::rows; ++cell.row)
            layTile(roof, make<Sprite>(pictureNamed(tileOf(stage, cell))), cell);
    for (const RoofItem& item : roofItems())
        if (stage >= item.first && stage <= item.last) putItem(roof, item);
}
