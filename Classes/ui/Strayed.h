#pragma once

#include "engine/Geometry.h"

#include <cmath>

// The finger has come so far that it neither rests nor taps.
inline bool hasStrayed(engine::Vec2 from, engine::Vec2 to) {
    constexpr float slop = 30;
    return std::abs(to.x - from.x) > slop || std::abs(to.y - from.y) > slop;
}
