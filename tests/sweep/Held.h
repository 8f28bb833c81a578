#pragma once

// What the servers hold of a player, as far as two plays of one script must agree on it.

#include "server/Server.h"

#include <filesystem>
#include <map>
#include <set>

namespace sweep {

// A line for each figure and record; uuids and times are left out.
using Held = std::multiset<std::string>;
Held heldOf(const server::Player& player);

// How the second differs from the first, or nothing.
std::string changesBetween(const Held& wanted, const Held& got);
// What is neither as in the one nor as in the other, luck included, by the figure or table.
std::map<std::string, std::string> strangeIn(const Held& got, const Held& one, const Held& other);

void save(const Held& held, const std::filesystem::path& path);
Held loadHeld(const std::filesystem::path& path);

} // namespace sweep
