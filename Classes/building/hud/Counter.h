#pragma once

// The plate of the gold or of the diamonds, whose number runs towards the real one.

#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"

// One step from `shown` towards `real`: the largest power of ten below the distance, `largest` at most.
int countTowards(int shown, int real, int largest);

class Counter : public engine::Sprite {
public:
    Counter(std::string_view plate, int largestStep);

    void show(int value);
    void stepTowards(int real);

private:
    engine::Label* label_;
    int largestStep_, shown_ = 0;
};
