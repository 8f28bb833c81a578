#pragma once

// Whether the game and the servers hold the same of the player.

#include "server/Server.h"

namespace desktop {

class Player;

// One text for each: `gold is 5 in the game and 7 on the servers`. While another player's building is shown,
// the game holds no items, cards, storeys or mail of the player, and they are left out.
std::vector<std::string> differences(server::Player onServers);

// Has the game send what it has kept back, and throws `Failed` with the differences that stay.
void expectAgreed(Player& player);

} // namespace desktop
