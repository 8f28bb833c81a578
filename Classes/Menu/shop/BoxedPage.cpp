/*
 * Sends a touch first to the page's own controls and, if they don't take it, to its list, and
 * keeps both from starting or finishing one while a box is open.
 */
#include "Classes/Menu/shop/BoxedPage.h"

#include "Classes/data/player/Sounds.h"

using namespace engine;

void BoxedPage::openInfoBox(const DialogText& text, std::function<void()> yes) {
    add(box_ = make<ConfirmBox>(text, std::move(yes), nullptr, part), 200);
    // Dropping the pointer when the box reports its closing is what wakes the page again.
    box_->closed = [this] { box_ = nullptr; };
}

bool BoxedPage::closeBox() {
    if (!box_) return false;
    box_->backPressed();
    return true;
}

void BoxedPage::touchBegan(const Touch& touch) {
    if (clicks_ == Clicks::onPress && !touch.byWheel()) sounds::play(sounds::click);
    if (!box_ && !controls.began(touch)) tiles.began(touch);
}

void BoxedPage::touchEnded(const Touch& touch) {
    if (clicks_ == Clicks::onRelease) sounds::play(sounds::click);
    if (!box_ && !controls.ended(touch)) tiles.ended(touch);
}

// Doesn't ask about the box, so a press begun before it opened is let go too.
void BoxedPage::touchCancelled(const Touch&) {
    controls.cancelled();
    tiles.cancelled();
}
