#pragma once

#include <string>
#include <string_view>

namespace server {

// The game disguises what it tells about money and the player's looks.
std::string unscramble(std::string_view text);
// In another place it only moves each letter by half the alphabet.
std::string turnBack(std::string_view text);

} // namespace server
