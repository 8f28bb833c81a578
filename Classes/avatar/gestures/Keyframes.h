#pragma once

// Movements written down as keyframes: steps with their lengths in frames of 1/30 s, one after another.
//
//   w5, +15/4, -15/4[back-out]    waits, turns by 15 degrees, and back with a swing beyond the end
//   to 20/5                       turns to 20 degrees
//   (3,-0.7)/5, scale (1,0.95)/2  moves by, and scales to

#include "engine/actions/Action.h"

#include <string_view>

constexpr float keyframe = 1 / 30.0f;

struct Track {
    engine::Action action;
    float turn = 0; // how far its turns lead together
};

// With frames of another length the same steps go faster or slower. A `way` of -1 turns and moves the other
// way.
Track readTrack(std::string_view steps, float frame = keyframe, float way = 1);
