#pragma once

#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"

namespace cooking {

// The round clock in the corner: two half discs cover its green and then its red half as the time goes.
class TimeTable : public engine::Node {
public:
    struct Style {
        const char* hand = "Vozazi/TimeTable_Half.png";
        float pulse = 0.5f;         // seconds, each way
        bool halfComesBack = false; // when time is won
        bool showsZero = false;
    };
    explicit TimeTable(const Style& style);

    void start();
    void show(float elapsed);
    void stop();
    static bool hurries(float elapsed) { return elapsed > 50; }

private:
    void showSecondHalf(bool second);

    const Style style_;
    engine::Ref<engine::Sprite> green_, hand_, half_;
    engine::Ref<engine::DigitLabel> seconds_;
};

} // namespace cooking
