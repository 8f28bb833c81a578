#pragma once

// What the servers hold of a player, as far as two plays of one script must agree on it.

#include "server/Server.h"

#include <set>

namespace sweep {

// A line for each figure and record; uuids and times are left out.
using Held = std::multiset<std::string>;
Held heldOf(const server::Player& player);

// How the second differs from the first, or nothing.
std::string changesBetween(const Held& wanted, const Held& got);

} // namespace sweep
