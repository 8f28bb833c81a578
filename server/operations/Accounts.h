#pragma once

// Who has an account. The figure "account" of a play script names a player who was made earlier, as do
// "google_link" and "device_code" behind their first word.

#include "server/Server.h"

#include <string>

namespace server {

// The account with this id, whatever the case of its letters, or none.
Player* account(Call& call, const std::string& id);

// Gives the player a number, which makes the id an account. It is the end of the ids of all records that the
// player's game will make.
std::string openAccount(Call& call, const std::string& id);

} // namespace server
