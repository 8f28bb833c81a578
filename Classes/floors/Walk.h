#pragma once

// A figure's walk along a path, at 100 units a second.

#include "Classes/floors/PathSearch.h"

class Person;

struct WalkStep {
    engine::Vec2 move;
    float seconds;
};

// One for each cell. The first also takes a figure that stands beside its cell's point back onto the grid.
std::vector<WalkStep> walkSteps(const Path& path, engine::Vec2 from);
float secondsOf(const std::vector<WalkStep>& steps);

// Along a figure's own row, to the left edge of the open floor.
struct WayOut {
    engine::Vec2 exit;
    float seconds;
};
WayOut wayOut(engine::Vec2 from, int extension);

// It turns with each step, and rests at the end. `swing` is the seconds of one swing of its legs.
void walk(Person& figure, const std::vector<WalkStep>& steps, float swing);
