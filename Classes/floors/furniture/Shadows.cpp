/*
 * Shows on a layer where the edited piece would stand and which cells are free for its category.
 * setShadow redraws the footprint from the item's cell and the grid's answer, and while cells_ is
 * empty it also has setTotalShadow fill that with one sprite per open cell. Those sprites aren't
 * renewed afterwards, so an object serves one piece and a new piece needs a new object.
 */
#include "Classes/floors/furniture/Shadows.h"

#include "Classes/data/design/FloorKinds.h"
#include "Classes/floors/furniture/Verdict.h"
#include "Classes/ui/widgets/Layout.h"

#include <algorithm>

using namespace engine;

static std::string shadowFile(bool wall, bool free, int width) {
    return std::string("Furniture/UI/") + (wall ? "wall" : "floor") + "_Shadow_" +
           (free ? "Using_" : "Used_") + std::to_string(width) + ".png";
}

static void lay(Sprite& shadow, bool wall, Cell cell, int width) {
    // The width is used as an index, so it must be 1 to 3; setShadow clamps it before the call.
    constexpr float beforeCell[] = {105, 45, -5}; // by width: the empty margin of the floor's pictures
    shadow.setAnchor(wall ? 0.5f : 0, 0);
    shadow.setPosition(cell.corner() +
                       (wall ? Vec2{400 + 50 * float(width), 180} : Vec2{-beforeCell[width - 1], 0}));
}

Shadows::Shadows(Node& layer) : footprint_(make<Sprite>()), cells_(make<Node>()) {
    layer.add(cells_, 2);
    layer.add(footprint_, 2);
}

Shadows::~Shadows() {
    footprint_->remove();
    cells_->remove();
}

void Shadows::setShadow(const PlacementGrid& grid, const ItemData& item) {
    const Cell cell = cellOf(item);
    // mayStand lets a covering onto any open cell, so the pending pieces have to be asked about
    // separately.
    const bool wall = isOnWall(item.category), free = mayStand(grid, item) && !grid.meetsLoading(item);
    const int width = std::clamp(item.width, 1, 3);
    footprint_->setFile(shadowFile(wall, free, width));
    lay(*footprint_, wall, cell, width);
    // 141 is one above the 140 that depthOf gives the front tiles of the pool, which would
    // otherwise hide the shadow.
    footprint_->setZ(wall ? 2 : grid.floorKind == swimmingFloor && cell.row == 0 ? 141 : 1);
    if (isCovering(item.category)) footprint_->setOpacity(110); // it lies over the piece
    if (item.category == categoryTile) footprint_->setX(cell.corner().x - 100);
    // A stand that has found its counter gets the shadow raised onto that, at the depth of the
    // cell.
    if (free && item.isFoodStand()) {
        footprint_->setPosition(cell.corner() + Vec2{-92, 60});
        footprint_->setZ(cell.depth());
    }
    // While it is the same piece, what is free changes only with a purchase's answer, which leaves the cells
    // taken.
    if (!cells_->childCount()) setTotalShadow(grid, item.category);
}

void Shadows::setTotalShadow(const PlacementGrid& grid, int category) {
    const bool wall = isOnWall(category);
    for (int column = 0; column < Cell::columns; ++column)
        for (int row = 0; row < (wall ? 1 : Cell::rows); ++row) {
            const Cell cell{column, row};
            if (!cell.isOpen(grid.extension)) continue;
            // Each sprite speaks for a single cell, whatever the piece's width, so a wide piece
            // may still be refused at a cell that is shown as free.
            auto* shadow =
                sprite(!wall && cell.isAisle() ? "Temp/floor_Shadow_Non_1.png"
                                               : shadowFile(wall, !grid.getEquipItem(category, cell), 1));
            shadow->setOpacity(100);
            lay(*shadow, wall, cell, 1);
            cells_->add(shadow);
        }
}
