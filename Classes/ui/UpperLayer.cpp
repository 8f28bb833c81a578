#include "Classes/ui/UpperLayer.h"

#include "Classes/ui/widgets/DebugBox.h"
#include "engine/system/Log.h"

using namespace engine;

void UpperLayer::onEnter() {
    Layer::onEnter();
    listen(TouchListener{
        .began =
            [this](const Touches& touches) {
                if (!hears() || (finger_ && finger_->down())) return;
                finger_ = touches.front();
                touchBegan(*finger_);
            },
        .moved =
            [this](const Touches& touches) {
                if (Touch* touch = own(touches); touch && hears()) touchMoved(*touch);
            },
        .ended = [this](const Touches& touches) { release(touches, false); },
        .cancelled = [this](const Touches& touches) { release(touches, true); },
    });
    listenBack([this] {
        log("onKeyReleased!!");
        if (hears()) backPressed();
    });
}

bool UpperLayer::hears() const {
    if (!touchEnabled_ || child(questionName) || DebugBox::isOpen()) return false;
    Building* stage = building();
    const Node* leaving = stage ? stage->node()->child(Building::leaveQuestion) : nullptr;
    return !leaving || leaving == this;
}

Touch* UpperLayer::own(const Touches& touches) const {
    return std::ranges::find(touches, finger_) == touches.end() ? nullptr : finger_.get();
}

void UpperLayer::release(const Touches& touches, bool cancelled) {
    const Ref<Touch> touch = own(touches);
    if (!touch) return;
    finger_ = nullptr;
    if (cancelled || !hears())
        touchCancelled(*touch);
    else
        touchEnded(*touch);
}

bool UpperLayer::close() {
    Building* stage = building();
    if (!stage || (parent() != stage->node() && parent() != stage->display())) return false;
    stage->setMode(modeReturn);
    remove();
    return true;
}
