#include "Classes/ui/Popups.h"

#include "Classes/ui/UpperLayer.h"
#include "engine/Loop.h"

using namespace engine;

UpperLayer* Popups::top() const {
    const auto found = std::find_if(open_.rbegin(), open_.rend(), [](auto* popup) { return popup->shown(); });
    return found == open_.rend() ? nullptr : *found;
}

void Popups::closeAll() {
    const std::vector<Ref<UpperLayer>> open(open_.rbegin(), open_.rend());
    for (const auto& popup : open) popup->close(modeKept);
}

bool Popups::owns(const UpperLayer* popup, Touch& touch) {
    std::erase_if(presses_, [](const Press& press) { return !press.touch; });
    auto press = std::ranges::find(presses_, &touch, [](const Press& one) { return one.touch.get(); });
    if (press == presses_.end()) press = presses_.insert(press, {&touch, top(), top() != nullptr});
    return popup ? press->owner.get() == popup : !press->onPopup;
}

bool Popups::ownsBack(const UpperLayer* popup) {
    if (!backOwner_) {
        backOwner_ = top();
        loop().atFrameEnd([] { popups().backOwner_.reset(); });
    }
    return *backOwner_ == popup;
}
