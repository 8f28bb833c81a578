#pragma once

// What can go wrong with one request.

#include "server/Server.h"

#include <span>

namespace sweep {

struct Mishap {
    using Answer = std::function<server::Reply()>; // has the servers carry the request out

    std::string_view name;
    server::Reply (*reply)(const Answer& answer);
    int leastBreaks = 0; // of an answer to which it can do what the others don't
};

std::span<const Mishap> mishaps();

// What tells one kind of request from another: its operation, the names of its arguments, and the type of an
// interaction.
std::string kindOf(const server::Servers::Seen& request);

} // namespace sweep
