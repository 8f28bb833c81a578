#pragma once

// What a phone holds on which somebody has been playing for a while.

#include <string>

namespace desktop {

// Makes the game's writable folder that of this player, signed in as a guest and with all archives, so that
// the start goes straight through. A folder on which the game has run already stays as it is.
void makePhoneOf(const std::string& player);

} // namespace desktop
