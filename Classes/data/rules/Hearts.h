#pragma once

// Hearts grow back by the game clock, one in each period, until their places are full.

#include <string>

namespace hearts {

// Adds those that have grown, and reports any change. Gives the time to the next as "29:59", or "Max".
std::string check_HeartNum();
// A new level fills all places.
void restore();

} // namespace hearts
