#pragma once

// What the popups of the food stands share.

#include "engine/scene/Sprite.h"

#include <string>
#include <vector>

// By its row in `foods`; empty for an unknown one.
engine::Sprite* foodPicture(int food);
std::string foodName(int food);
// One for each time that the card was strengthened, in a row around this place.
std::vector<engine::Sprite*> putStars(engine::Node& panel, int count, engine::Vec2 middle);
