#pragma once

// Taps on a storey that concern the player's own figure. Places are those of the object layer; true for a tap
// that is taken.

#include "Classes/floors/Cell.h"

#include <optional>

class GameFloor;

// Thanks the friend whose greeting it carries, and shows the next.
bool tapGreeting(GameFloor& storey, engine::Vec2 place);

// None beside the open floor of a storey that has been widened so many times.
std::optional<Cell> floorCellAt(engine::Vec2 place, int extension);
// It goes there.
bool tapFloor(GameFloor& storey, engine::Vec2 place);
