#pragma once

#include <functional>
#include <string>

class Building;
struct Visit;

// Takes the player from the building that is shown to another one, or home. `init` begins to load it.
void travel(Building& building, const Visit& visit,
            std::function<void(const std::string& userId, bool isOwner)> init);
