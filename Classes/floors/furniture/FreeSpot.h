#pragma once

// The cell that a storey proposes for one more piece. Stands go onto empty counters, chairs beside tables if
// they can, tiles and wallpaper where the same design does not lie already. None when there is no room.

#include "Classes/floors/furniture/PlacementGrid.h"

#include <optional>

// Outward from the middle of the storey.
std::optional<Cell> putTempFurniturePosCheck1(const PlacementGrid& grid, const ItemData& item);
// Onward from the item's own cell. Whoever asks whether there is room at all asks this one.
std::optional<Cell> putTempFurniturePosCheck2(const PlacementGrid& grid, const ItemData& item);
