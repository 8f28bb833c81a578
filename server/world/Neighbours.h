#pragma once

// What the other players do, none of whom has a phone: overnight they answer what the player has done.

#include "server/Server.h"

namespace server {

inline constexpr const char* npc = "npc"; // the game's own neighbour

int friendsCount(Player& player); // without those who are only asked

// The last four visitors, the newest first.
inline constexpr const char* visitorPlaces[] = {"visitor_1", "visitor_2", "visitor_3", "visitor_4"};
void noteVisitor(Player& host, std::string visitor);

// To what was done before today, once: a request is accepted, with a heart for a welcome; a heart is taken
// and one sent back; who was greeted or helped comes to greet and to sweep.
void letNeighboursAnswer(Call& call, Player& player);

} // namespace server
