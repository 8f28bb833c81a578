#pragma once

// What a player can read on the screen.

#include "engine/scene/Node.h"

#include <string>
#include <vector>

namespace desktop {

struct ShownText {
    std::string text;
    engine::Rect box; // the part of the screen that it takes
};

// From the lowest to the topmost.
std::vector<ShownText> shownTexts(const engine::Node& scene);

} // namespace desktop
