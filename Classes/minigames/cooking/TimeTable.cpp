/*
 * Draws the clock from pictures stacked by z and sets them from the elapsed seconds. start drops
 * the green zone below the discs, so that they can cover it. From then on show sets number, angle
 * and half.
 */
#include "Classes/minigames/cooking/TimeTable.h"

#include "Classes/minigames/cooking/Shows.h"

using namespace engine;

namespace cooking {

static constexpr const char* halfDisc = "Vozazi/TimeTable_Half.png";

TimeTable::TimeTable(const Style& style) : style_(style) {
    putPicture(*this, "Vozazi/TimeTable_Bottom.png", {.z = 1});
    green_ = putPicture(*this, "Vozazi/TimeTable_GreenZone.png", {.z = 4});
    putPicture(*this, "Vozazi/TimeTable_RedZone.png", {.z = 4});
    hand_ = putPicture(*this, style.hand, {.z = 3});
    hand_->setRotation(-90);
    half_ = putPicture(*this, halfDisc, {.z = 3});
    half_->setRotation(90);
    half_->setVisible(false);
    seconds_ = put(make<DigitLabel>("45", "Vozazi/TimeTable_Number.png", Size{36, 39}),
                   {.anchor = Vec2{0.5f, 0.5f}, .z = 6});
}

void TimeTable::start() { green_->setZ(2); }

void TimeTable::show(float elapsed) {
    constexpr float halfTime = 37.5f;
    seconds_->setText(std::to_string(int(lastSecond) - int(elapsed)));
    // Eight degrees a second: -90 at 15 seconds, as the constructor sets it, and 90 at 37.5, the
    // angle of half_, where the discs change roles.
    hand_->setRotation((style_.halfComesBack ? std::max(elapsed, firstSecond) : elapsed) * 8 - 210);
    if (elapsed > halfTime || style_.halfComesBack) showSecondHalf(elapsed > halfTime);
    // A running pulse must end before the next, or they would pile up.
    if (!hurries(elapsed) || seconds_->acting()) return;
    seconds_->setColor({255, 0, 0});
    seconds_->run(pulse(1.2f, style_.pulse));
}

void TimeTable::stop() {
    if (style_.showsZero) seconds_->setText("0");
}

void TimeTable::showSecondHalf(bool second) {
    if (half_->visible() == second) return;
    half_->setVisible(second);
    hand_->setFile(second ? halfDisc : style_.hand);
    hand_->setZ(second ? 5 : 3);
}

} // namespace cooking
