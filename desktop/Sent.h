#pragma once

// What the game has sent to the servers and asked of the phone since the last mark, as scripts write it.

#include "server/Server.h"

#include <string>

namespace desktop {

// What the game has sent in the last frame leaves now, not with the next one.
void sendWhatWaits();

// How many were like "OP? ARG=VALUE ARG=*END": the arguments in any order among others.
int requestsLike(const server::Servers& servers, const std::string& wanted);

// "METHOD ARG ...", whose later arguments may be left out.
bool javaCalled(const std::string& wanted);
// The last ones in one line, each in quotes.
std::string javaCalls();

} // namespace desktop
