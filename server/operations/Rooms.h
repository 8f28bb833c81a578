#pragma once

// The tables of a player, each an operation of its own and a section of the sign-in answer.

#include "server/Server.h"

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

} // namespace server
