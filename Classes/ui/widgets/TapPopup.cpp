/*
 * Clicks at each release, passes it to `tapped` if the finger made a tap, and then cancels the
 * controls.
 */
#include "Classes/ui/widgets/TapPopup.h"

using namespace engine;

void TapPopup::touchEnded(const Touch& touch) {
    click();
    if (wasTap(touch)) tapped(touch);
    // By default a tap has reached the controls as `ended` before this; after a drag they get only
    // this.
    controls.cancelled();
}

Sprite* TapPopup::addButton(Node& on, const std::string& name, Label* caption, const Placing& placing,
                            Tapped tapped) {
    const Control& button = controls.add(captionedButton(on, name, caption, placing, std::move(tapped)));
    return static_cast<Sprite*>(button.picture.get());
}

void TapPopup::addCross(Node& on, const Placing& placing, uint8_t grey, Tapped tapped) {
    controls.add(closingCross(on, placing, std::move(tapped), grey));
}
