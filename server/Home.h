#pragma once

// The players with all that they have from the start: who has signed up, who begins without (as scripts do)
// and has been here for some days, and the neighbours of resources/server/neighbours.txt.
//
// The figures that a script may want to set: gold, diamonds, hearts, heart_open (bought places for hearts),
// level, exp, gender (1 or 2), nickname; the stock: bread, egg, seafood, rice, coffee, vegetable, meat,
// fruit, sauce, dairy; the tickets: normal_dyeing, premium_dyeing, normal_tanning, premium_tanning; the
// badges: new_mail and the like; the scores: doughnut_best_score, whole_best_score and the like;
// ad_regentime. Before the first sign-in also floors, such as "1 102 0" for the kinds of the storeys from the
// lowest up.

#include "server/Server.h"

namespace server {

// With all figures.
Player& resident(Call& call, const std::string& id);
// The player that the request names, with a building.
Player& home(Call& call);

// A storey with the wallpaper and the tiles that a new one has.
void addStorey(Call& call, Player& player, const std::string& number, const std::string& kind);

// For what the servers make by themselves.
std::string newUuid(World& world);

} // namespace server
