#pragma once

// The button that starts a shop's cooking game. While the game plays by itself it counts down, and then it
// holds the pay.

#include "engine/Geometry.h"

class VozaziFloor;

namespace startButton {

void refresh(VozaziFloor& shop);
// At a place of the object layer; true when it is on the button.
bool tap(VozaziFloor& shop, engine::Vec2 place);

} // namespace startButton
