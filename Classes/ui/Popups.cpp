/*
 * Settles which popup, if any, a touch or the back key belongs to. The first question about a
 * touch writes its owner into presses_ and later ones read it there, so popups coming or going
 * meanwhile don't move it.
 */
#include "Classes/ui/Popups.h"

#include "Classes/ui/UpperLayer.h"
#include "engine/Loop.h"

using namespace engine;

UpperLayer* Popups::top() const {
    const auto found = std::find_if(open_.rbegin(), open_.rend(), [](auto* popup) { return popup->shown(); });
    return found == open_.rend() ? nullptr : *found;
}

void Popups::closeAll() {
    // Closing a popup takes it out of open_, so the loop walks a copy.
    const std::vector<Ref<UpperLayer>> open(open_.rbegin(), open_.rend());
    for (const auto& popup : open) popup->close(modeKept);
}

bool Popups::owns(const UpperLayer* popup, Touch& touch) {
    std::erase_if(presses_, [](const Press& press) { return !press.touch; });
    auto press = std::ranges::find(presses_, &touch, [](const Press& one) { return one.touch.get(); });
    if (press == presses_.end()) {
        const bool nobodys = isSecondTap(touch);
        // A second tap gets no owner but counts as on a popup, so popups and building both refuse
        // it.
        press = presses_.insert(press, {&touch, nobodys ? nullptr : top(), nobodys || top()});
    }
    return popup ? press->owner.get() == popup : !press->onPopup;
}

void Popups::guardFromSecondTap() { guardedSince_ = loop().time(); }

bool Popups::isSecondTap(const Touch& touch) {
    if (touch.byWheel()) return false;
    const double now = loop().time();
    const auto [place, time] = events().pressBefore();
    const bool follows = now - time < 0.4 && length(touch.at() - place) <= tapLimit;
    // With the guard set at 10.0 s, a following tap at 10.3 is swallowed; one at 11.0 clears the
    // guard and is heard.
    if (!follows || (guardedSince_ && now - *guardedSince_ >= 1)) guardedSince_.reset();
    return guardedSince_.has_value();
}

bool Popups::ownsBack(const UpperLayer* popup) {
    if (!backOwner_) {
        // Fixed once a frame: if the top popup closes on the key, the one beneath doesn't take it
        // too.
        backOwner_ = top();
        loop().atFrameEnd([] {
            popups().backOwner_.reset();
            popups().guardedSince_.reset(); // a tap after the key is the first of its own
        });
    }
    return *backOwner_ == popup;
}
