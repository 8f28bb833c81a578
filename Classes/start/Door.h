#pragma once

// The way from the start-up screen into the player's own building.

#include <string>

// Puts the building into the running scene, below the start layer: that one covers it until it has loaded,
// and is then removed by the building. The player's id and number are known by now.
void openBuilding(const std::string& player);
