#include "Classes/Menu/parts/PrizePanel.h"

#include "Classes/ui/widgets/Middle.h"
#include "Classes/ui/widgets/TapPopup.h"

using namespace engine;

static constexpr const char* normalButton = "UI/Dialog/Button_Green_4_1.png";

PrizePanel::PrizePanel(const Prize& prize, const std::string& captionTag)
    : Sprite(pictures().file("Temp/boxopen_BG_1.png")) {
    setPosition(640, 360);
    const auto [w, h] = size();
    put(textLabel("random_reward", rimmed(40, {133, 51, 66})), {.at = {w / 2, h - 160}, .z = 1});
    if (!prize.name.empty())
        put(styledLabel(prize.name, {.color = brownInk, .outline = white, .outlineWidth = 3}),
            {.at = {w / 2, h * 0.68f}, .z = 1});
    if (prize.icon) put(prize.icon, {.at = {w / 2, h / 2}, .z = 1});
    put(styledLabel(prize.amount, rimmed(40, brownInk)), {.at = {w / 2, 300}, .z = 1});
    button_ = put(make<Sprite>(pictures().file(normalButton)), {.at = {w / 2, 185}, .z = 1});
    button_->put(textLabel(captionTag, rimmed(32, {42, 128, 46})), {.at = middleOf(*button_), .z = 10});
}

Control PrizePanel::button(std::function<void()> tapped) const {
    return {.picture = button_,
            .normal = normalButton,
            .pressed = "UI/Dialog/Button_Green_4_2.png",
            .tapped = std::move(tapped),
            .acts = Acts::onRelease};
}
