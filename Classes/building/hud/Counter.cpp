/*
 * Draws a number on a plate and moves it towards a target by one bounded step per call of
 * stepTowards.
 */
#include "Classes/building/hud/Counter.h"

#include "Classes/ui/widgets/Layout.h"
#include "Classes/ui/widgets/Style.h"

using namespace engine;

int countTowards(int shown, int real, int largest) {
    if (shown == real) return shown;
    // Widened first, because the difference of two ints can exceed an int.
    const int64_t distance = std::abs(int64_t{real} - shown);
    // With a largest step of 100'000, a run from 0 to 1234 shows 1000, 1100, 1200, 1210 and so on,
    // without overshooting.
    int step = 1;
    while (step < largest && step * 10 < distance) step *= 10;
    return shown < real ? shown + step : shown - step;
}

Counter::Counter(std::string_view plate, int largestStep)
    : Sprite(pictures().file(plate)), largestStep_(largestStep) {
    label_ = put(styledLabel("", {.size = 24, .color = white}),
                 {.at = {size().w - 22.5f, size().h / 2 + 2.5f}, .anchor = byRight, .z = 3});
}

void Counter::show(int value) {
    shown_ = value;
    label_->setText(std::to_string(value));
    fitted(label_, size().w - 75); // beside the coin
}

void Counter::stepTowards(int real) {
    if (shown_ != real) show(countTowards(shown_, real, largestStep_));
}
