/*
 * Shows how long the widening of one storey still takes, and offers to end it at once for a price.
 * The work record is looked up again at each tick instead of being kept, so the board closes
 * itself when the record is gone. The button hands the price to an InfoBox, which takes the
 * board's place.
 */
#include "Classes/Menu/growth/ExtendFloorInfoLayer.h"

#include "Classes/Menu/parts/BoardRise.h"
#include "Classes/data/player/Durations.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/rules/TimedWork.h"
#include "Classes/floors/Storeys.h"
#include "Classes/ui/CustomScrollView.h"
#include "Classes/ui/widgets/InfoBox.h"
#include "Classes/ui/widgets/Layout.h"
#include "Classes/ui/widgets/Style.h"

using namespace engine;

ExtendFloorInfoLayer::ExtendFloorInfoLayer(const screen::WorkProgress& at, float zoom)
    : storeyNumber(at.floor) {
    signPanel = sprite(at.below ? "Temp/Lock_state_Up.png" : "Temp/Lock_state_Down.png");
    put(signPanel, {.at = keptOnScreen({at.x, at.y + boardRise(at.below, zoom)}, *signPanel)});

    // The texts and the button sit 25 higher on the picture used above the sign.
    const float lift = at.below ? 0 : 25;
    signPanel->put(textLabel("building_extend", rimmed(26, brownInk)), {.at = {145, 188.5f + lift}});
    time_ = signPanel->put(styledLabel("", brownText(24)), {.at = {145, 135 + lift}});
    Sprite* button =
        signPanel->put(sprite(at.below ? "UI/Dialog/Button_Blue_2_1.png" : "UI/Dialog/Button_Blue_5_1.png"),
                       {.at = {145, 70 + lift}});
    button->put(textLabel("ingredient_Immediate", rimmed(25, tealInk)), {.at = middleOf(*button)});
    controls.add({.picture = button,
                  .normal = "UI/Dialog/Button_Blue_2_1.png",
                  .pressed = "UI/Dialog/Button_Blue_2_2.png",
                  .tapped = [this] { finishAtOnce(); },
                  .tapLimit = 10,
                  .enabled = [this] { return finishEnabled; }});
    // Fills in the time at once, or the label would stay empty until the first scheduled tick.
    tick();
    schedule("tick", 0.2f, [this](float) { tick(); });
}

std::optional<Widening> ExtendFloorInfoLayer::work() const {
    const InterActionData* record = buildingWork(storeyNumber);
    return record ? Widening::read(*record) : std::nullopt;
}

void ExtendFloorInfoLayer::tick() {
    const auto widening = work();
    if (!widening) return close(modeBuilding);
    // work() has just read a widening from this record, so buildingWork() can't be null here.
    finishEnabled = !widening->isOver() && !buildingWork(storeyNumber)->seen;
    time_->setText(widening->isOver() ? textOf("extend_complete") : durationText(widening->remaining()));
}

void ExtendFloorInfoLayer::finishAtOnce() {
    Building& shown = *building();
    const auto widening = work();
    close(modeBuilding);
    // The work may have ended since the last tick; then the board just closes and nothing is
    // offered.
    if (widening && !widening->isOver())
        InfoBox::over(shown, storeyNumber).SetUI_Cash(widening->finishPrice());
}

void ExtendFloorInfoLayer::touchBegan(const Touch& touch) {
    if (signPanel->box().contains(touch.at())) return UpperLayer::touchBegan(touch);
    // A touch beside the board closes it, and the storeys' view forgets the touch it had begun.
    building()->storeys().view().resetTouch();
    close(modeBuilding);
}
