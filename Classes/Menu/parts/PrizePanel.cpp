/*
 * Lays out a prize on a screen-sized picture: heading, name, icon, amount and one button. The
 * button is made without an action; the caller fetches it through `button` and registers it.
 */
#include "Classes/Menu/parts/PrizePanel.h"

#include "Classes/ui/widgets/CaptionedButton.h"

using namespace engine;

PrizePanel::PrizePanel(const Prize& prize, const std::string& captionTag)
    : Sprite(pictures().file("Temp/boxopen_BG_1.png")) {
    setPosition(screenMiddle);
    const auto [w, h] = size();
    put(textLabel("random_reward", rimmed(40, {133, 51, 66})), {.at = {w / 2, h - 160}, .z = 1});
    // Name and icon may be missing; the other parts keep their places then.
    if (!prize.name.empty()) put(styledLabel(prize.name, brownText(30)), {.at = {w / 2, h * 0.68f}, .z = 1});
    if (prize.icon) put(prize.icon, {.at = {w / 2, h / 2}, .z = 1});
    put(styledLabel(prize.amount, rimmed(40, brownInk)), {.at = {w / 2, 300}, .z = 1});
    button_ = captionedButton(*this, "UI/Dialog/Button_Green_4_", textLabel(captionTag, rimmed(32, leafInk)),
                              {.at = {w / 2, 185}, .z = 1});
    button_.acts = Acts::onRelease;
}

// Returns a copy with the action, so the stored button stays without one.
Control PrizePanel::button(std::function<void()> tapped) const {
    Control button = button_;
    button.tapped = std::move(tapped);
    return button;
}
