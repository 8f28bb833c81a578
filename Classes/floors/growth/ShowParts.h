#pragma once

// What the shows of building work have in common.

#include "Classes/ui/shows/Timeline.h"

// How a currency pays for it.
struct Currency {
    engine::Vec2 counter; // on the screen
    const char* twinkle;
    const char* word; // in the names of its effects
};
inline constexpr Currency inGold{{330, 680}, "Floor/ExtendFloor/EF_Twinkle_2.png", "Gamemoney"};
inline constexpr Currency inDiamonds{{590, 680}, "Floor/ExtendFloor/EF_Twinkle_1.png", "Cash"};

// An endless effect, hidden until one of its tracks shows it. They run also where the file is missing.
engine::Node* putParticles(engine::Node& parent, const std::string& file, const engine::Placing& placing,
                           const std::vector<engine::act::Steps>& tracks);

// The coin or diamond throbs three times where it has landed.
engine::Action throb();
