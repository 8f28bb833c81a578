#pragma once

// Who there is: the neighbours of resources/server/neighbours.txt, the strangers of rivals.txt, the
// ready-made players of players.txt, and those who sign up. No other request makes a player.

#include "server/Server.h"

namespace server {

// Gives a new world its neighbours, and a world without `player` that one, signed in, unless the id is empty.
void populate(Call& call, const std::string& player);

// A stranger's building is put up when a request first names its owner: most are never visited.
void furnish(const Call& call, Player& player);

// An account with a bare doughnut shop and the tutorials ahead.
Player& newcomer(Call& call, const std::string& id);
// The player of this id. If there is none, one who has been here for a while, as players.txt has it.
Player& readyMade(Call& call, const std::string& id);

// Whom a script means; none before the first sign-in.
Player* signedIn(World& world);

// Gives `player` a row about `other`, unless there is one. The flag is 0 when `player` has asked to be
// friends, 1 when `other` has, and 2 when they are.
Record& acquaint(World& world, Player& player, const std::string& other, const std::string& flag);

} // namespace server
