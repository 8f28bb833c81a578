#pragma once

#include "Classes/data/rules/Seasons.h"
#include "engine/scene/Sprite.h"

#include <string>

// The name of the game on its title, in the player's language. When the archives have brought pictures for
// such days, one of them comes in place of the title.
void showTitleArt(engine::Node& layer, engine::Sprite& titlePicture);

// One of these pictures, or none.
std::string extraTitle(const Season& now);
