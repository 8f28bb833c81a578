#pragma once

// What the season changes in the game. The server tells its number at each start.

#include "Classes/data/rules/SeasonalEvents.h"

#include <optional>

struct Season {
    // Below Halloween's dark sky its clothes are sold, too.
    enum Scenery { ordinary, halloween, cherryBlossom } scenery = ordinary;
    std::optional<SeasonalEvent::Kind> event{};
    const char* pay = nullptr;         // the picture of what cooking games bring towards the event
    const char* titles = "maintitle/"; // pictures that may come in place of the title, by their numbers
};

inline constexpr Season seasons[] = {
    {},
    {.scenery = Season::halloween},
    {.scenery = Season::halloween, .event = SeasonalEvent::Wreath},
    {.event = SeasonalEvent::Wreath, .pay = "UI/Dialog/Event/event_flower_Point.png"},
    {.scenery = Season::cherryBlossom,
     .event = SeasonalEvent::Christmas,
     .pay = "UI/Dialog/Event/Chrismas/event_christmas_Point.png"},
    {.event = SeasonalEvent::NewYear},
    {.titles = "maintitle/AprilFool"},
};

// The one that it is; the first for a number that the game doesn't know.
const Season& season();
