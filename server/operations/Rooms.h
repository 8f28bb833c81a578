#pragma once

// The tables of a player, each an operation of its own and a section of the sign-in answer.

#include "server/Server.h"

#include <random>

namespace server {

std::string userInfo(Call& call);
std::string ingredients(Call& call);
std::string badges(Call& call);
std::string friendStates(Call& call);
std::string questStates(Call& call);
std::string questProgress(Call& call);
std::string attendanceGifts(Call& call);
std::string cards(Call& call);
std::string floors(Call& call);
std::string customers(Call& call);
std::string inventory(Call& call);

// The day's diamonds of a monthly package, by mail. Its days run from the first call on, whether the player
// comes or not.
void payMonthly(Call& call);

// --- What the world and a script's settings do in those rooms, too

// The player's figures, with this month's days as the game names them: A7 is 1 or missing for not attended, 2
// with the gift still to come, 3 for all done.
Record& attendance(Player& player, double now);
// A player's card, with what is the same for each of its guest.
Record withGuest(Record card);
// By the game's id, with its counters at 0.
void setQuest(Player& player, int id, const std::string& state);
// For the next draw. It follows from the day and the draws before, not from the minute.
std::mt19937 nextLuck(Call& call);
// From now on the account of the phone is this player's alone.
void linkTo(World& world, Player& player, const std::string& google);

} // namespace server
