#include "Classes/Menu/growth/ExtendFloorInfoLayer.h"

#include "Classes/data/player/Durations.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/rules/TimedWork.h"
#include "Classes/floors/Floor.h"
#include "Classes/floors/Storeys.h"
#include "Classes/floors/growth/FinishAtOnce.h"
#include "Classes/ui/CustomScrollView.h"
#include "Classes/ui/widgets/Style.h"

#include <algorithm>

using namespace engine;

// How far above its anchor the board hangs at a zoom.
static float rise(bool below, float zoom) {
    if (zoom > 1.35f || zoom < 0.24f) return 0;
    if (below) return (zoom > 0.9f ? 10.f : zoom > 0.4f ? 25.f : 15.f) / zoom - 100 * zoom;
    return (zoom > 0.9f ? 10.f : zoom > 0.3f ? 30.f : 25.f) / zoom + 100 * zoom;
}

ExtendFloorInfoLayer::ExtendFloorInfoLayer(const screen::WorkProgress& at, float zoom)
    : storeyNumber(at.floor) {
    signPanel = storeyPicture(at.below ? "Temp/Lock_state_Up.png" : "Temp/Lock_state_Down.png");
    const auto [w, h] = signPanel->size();
    // A sign at the screen's edge would take it out of sight.
    put(signPanel, {.at = {std::clamp(at.x, w / 2, 1280 - w / 2),
                           std::clamp(at.y + rise(at.below, zoom), h / 2, 720 - h / 2)}});

    const float lift = at.below ? 0 : 25;
    signPanel->put(
        textLabel("building_extend", {.size = 26, .color = white, .outline = brownInk, .outlineWidth = 3}),
        {.at = {145, 188.5f + lift}});
    time_ =
        signPanel->put(styledLabel("", {.size = 24, .color = brownInk, .outline = white, .outlineWidth = 3}),
                       {.at = {145, 135 + lift}});
    Sprite* button = signPanel->put(
        storeyPicture(at.below ? "UI/Dialog/Button_Blue_2_1.png" : "UI/Dialog/Button_Blue_5_1.png"),
        {.at = {145, 70 + lift}});
    button->put(textLabel("ingredient_Immediate",
                          {.size = 25, .color = white, .outline = {51, 126, 126}, .outlineWidth = 3}),
                {.at = {button->size().w / 2, button->size().h / 2}});
    controls.add({.picture = button,
                  .normal = "UI/Dialog/Button_Blue_2_1.png",
                  .pressed = "UI/Dialog/Button_Blue_2_2.png",
                  .tapped = [this] { finishAtOnce(); },
                  .tapLimit = 10,
                  .enabled = [this] { return finishEnabled; }});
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
    finishEnabled = !widening->isOver() && !buildingWork(storeyNumber)->seen;
    time_->setText(widening->isOver() ? textOf("extend_complete") : durationText(widening->remaining()));
}

void ExtendFloorInfoLayer::finishAtOnce() {
    Building& shown = *building();
    const auto widening = work();
    close(modeBuilding);
    if (widening && !widening->isOver()) askToFinish(shown, storeyNumber, widening->finishPrice());
}

void ExtendFloorInfoLayer::touchBegan(const Touch& touch) {
    if (signPanel->box().contains(touch.at())) return UpperLayer::touchBegan(touch);
    building()->storeys().view().resetTouch();
    close(modeBuilding);
}
