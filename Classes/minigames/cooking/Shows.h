#pragma once

// The short shows of all four kitchens. `speed` multiplies their times.

#include "Classes/minigames/cooking/Round.h"
#include "Classes/ui/shows/Timeline.h"
#include "engine/actions/Action.h"
#include "engine/scene/Sprite.h"

namespace cooking {

// A file, or a frame of the atlases. One that is missing, or has no name, shows nothing.
engine::Sprite* putPicture(engine::Node& on, std::string_view name, const engine::Placing& placing);

engine::Action pulse(float factor, float seconds);

void showRing(engine::Node& on, engine::Vec2 at, int z);
void showCoins(engine::Node& on, float x);
void showMark(engine::Node& customer, Mark mark, float y, float speed);
void showSkill(engine::Node& on, const engine::Node& customer, Skill skill, bool around);
void showTimeWon(engine::Node& on, float speed);

struct ComboPlaces {
    engine::Vec2 units, word;
    int digits;               // the first of them takes what is more
    engine::Vec2 anchor = {}; // of a digit
};
void set_combo(engine::Node& on, int combo, const ComboPlaces& places, float speed);

} // namespace cooking
