#pragma once

// The steps of the card shows, which count in frames of 1/30 s.

#include "Classes/ui/shows/Timeline.h"

namespace steps {

using engine::Action, engine::Vec2;
using engine::act::hide, engine::act::show, engine::act::removeSelf, engine::act::call;
using engine::ease::backIn, engine::ease::backOut, engine::ease::backInOut;

inline constexpr Vec2 centre{640, 360};

inline Action wait(float frames) { return engine::act::delay(frames / 30); }
inline Action scale(float to, float frames) { return engine::act::scaleTo(frames / 30, to); }
inline Action fade(int to, float frames) { return engine::act::fadeTo(frames / 30, to); }
inline Action move(Vec2 to, float frames) { return engine::act::moveTo(frames / 30, to); }
inline Action turn(float to, float frames) { return engine::act::turnTo(frames / 30, to); }
inline Action times(int count, engine::act::Steps each) {
    return engine::act::repeat(engine::act::sequence(std::move(each)), count);
}
inline Action always(engine::act::Steps each) {
    return engine::act::forever(engine::act::sequence(std::move(each)));
}

// "Card/Effect/EF_Card_Class_2.png" for "EF_Card_Class_" and 2.
std::string effect(std::string_view name, int number);
// Those from the first number to the last, one after the other.
Action pictures(std::string_view name, int first, int last, float secondsEach);
// That never run out; an empty node for a missing file.
engine::Node* particles(std::string_view file);

} // namespace steps
