#pragma once

#include "engine/scene/Sprite.h"

#include <string>

// The name of the game on its title, in the player's language. When the archives have brought pictures for
// such days, one of them comes in place of the title.
void showTitleArt(engine::Node& layer, engine::Sprite& titlePicture);

// One of these pictures, or none.
std::string extraTitle(int eventState);
