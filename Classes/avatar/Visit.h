#pragma once

#include "Classes/avatar/Look.h"

#include <string>

// Where `Building::goTo` goes.
struct Visit {
    std::string userId;      // empty for the way home
    Look look = {};          // of the owner, who is shown on the way
    bool checksUser = false; // the servers are asked first whether there is such a player
    static Visit home() { return {}; }
    bool isHome() const { return userId.empty(); }
};
