/*
 * Slides one line of text down into view, holds it for four seconds and takes it up again.
 */
#include "Classes/building/hud/AlertBanner.h"

#include "Classes/ui/widgets/Style.h"
#include "engine/actions/Action.h"

using namespace engine;

AlertBanner::AlertBanner() : Sprite(pictures().file("UI/Frame_Notice.png")) {
    setPosition(640, 765);
    setVisible(false);
    label_ = put(styledLabel("", {.size = 24, .color = white, .outlineWidth = 2, .align = Align::Middle}),
                 {.at = {size().w / 2, size().h / 2 + 3}, .z = 1});
}

void AlertBanner::show(std::string text) {
    if (!atRest()) return;
    label_->setText(std::move(text));
    const Action down = act::moveBy(0.5f, {0, -150});
    // Reversing the move brings y from 615 back to 765, so the next alert starts from there.
    run(act::sequence({act::show(), down, act::delay(4), act::reverse(down), act::hide()}));
}
