#pragma once

// The furniture that a storey gets for nothing.

#include "Classes/data/records/ItemData.h"
#include "Classes/floors/Cell.h"

#include <functional>

class GameFloor;

// The counter with the cashier on it, once for each shop of the player's own.
void createStand(GameFloor& shop);

// After the storey's extension has been raised: has the server cover the two new columns, and then lays the
// same tiles and wallpaper here. `stored` runs once the server has them, also when the storey has gone.
void expandFloor(GameFloor& storey, std::function<void()> stored = nullptr);

// The plain tile or wallpaper for a cell.
ItemData defaultCovering(int category, int floor, Cell cell, std::string uuid);
// Of the records that the server numbers upward from a uuid of this device.
std::string uuidInBlock(std::string_view start, int index);
