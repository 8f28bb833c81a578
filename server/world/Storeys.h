#pragma once

// The storeys that the servers put up by themselves, furnished as resources/server/storeys.txt has it.

#include "server/Server.h"

namespace server {

// Whether a storey can be of this kind; "0" is an empty one.
bool isFloorKind(const std::string& kind);

// With the wallpaper and the tiles that a new one has, unless it is empty.
void addStorey(World& world, Player& player, const std::string& storey, const std::string& kind);

// Furnished storeys of these kinds, from the lowest up, in place of those that there were.
void rebuild(World& world, Player& player, const std::vector<std::string>& kinds);

// To a level from 0 to 6. Columns that open get tiles and wallpaper; what stood in those that close is gone.
void widen(World& world, Player& player, const std::string& storey, int level);

Record& giveCard(World& world, Player& player, const std::string& card, bool used);

// Its first food stand, or none.
Record* standOn(Player& player, const std::string& storey);
// Each shop has a display whose time is over, at which a visitor can help.
void sellOut(World& world, Player& player);

} // namespace server
