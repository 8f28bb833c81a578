/*
 * Carries a popup or part from entering to closing. onEnter sets up the listeners and stacks a
 * popup, onExit takes it off, and close removes the layer, sets the building's mode and runs
 * closed. A press must pass popups().owns and hears() before it reaches the virtual handlers, and
 * finger_ then holds the one finger that is followed. visit may put off drawing while pictures are
 * painted ahead.
 */
#include "Classes/ui/UpperLayer.h"

#include "Classes/data/net/Request.h"
#include "Classes/ui/FunctionManager.h"
#include "Classes/ui/Popups.h"
#include "Classes/ui/widgets/DebugBox.h"
#include "engine/draw/Canvas.h"
#include "engine/system/Log.h"

using namespace engine;

void UpperLayer::onEnter() {
    Layer::onEnter();
    popups().guardFromSecondTap();
    listen(TouchListener{
        .began =
            [this](const Touches& touches) {
                // Asked before the other conditions, so the touch gets its owner even if this
                // layer then refuses it.
                const bool its = popups().owns(stacked(), *touches.front());
                // A second finger is refused while the first is down and moving; if the first
                // rests or is up, it is cancelled and replaced.
                if (!its || !hears() || (finger_ && finger_->down() && !finger_->rests())) return;
                if (finger_) touchCancelled(*finger_);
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
    if (standing_ == part) return;
    popups().open_.push_back(this);
    listenBack([this] {
        if (!popups().ownsBack(this) || !hears()) return;
        log("onKeyReleased!!");
        backPressed();
    });
}

void UpperLayer::onExit() {
    Layer::onExit();
    popups().guardFromSecondTap();
    std::erase(popups().open_, this);
    // The icon frames stay while another popup is open. A part that leaves when none is open gets
    // past this line too.
    if (!popups().open_.empty()) return;
    FunctionManager::removeSpriteFrame_Avatar_icon();
    FunctionManager::removeSpriteFrame_Furniture_icon();
}

// Its lists may fill while it waits, so it looks again; but not for ever, as it may be a show.
static constexpr int mostWaits = 2;

void UpperLayer::visit(Canvas& canvas, const Transform& parent, Color tint) {
    const auto draw = [&] { Layer::visit(canvas, parent, tint); };
    // A part may take the place of another, and there must be no gap between them.
    if (standing_ == popup && waits_ < mostWaits && painting_.expired()) {
        if (const auto painting = canvas.paintAhead(draw)) {
            painting_ = *painting;
            // A painting that has already expired leaves nothing to wait for, so the count jumps
            // to its limit. Otherwise it goes from 0 to 1 to 2, after which the popup is drawn
            // without asking again.
            waits_ = painting_.expired() ? mostWaits : waits_ + 1;
        }
    }
    if (painting_.expired()) draw();
}

void UpperLayer::appearAnew() {
    // The count is reset on the popup, even when a part calls, because visit puts off drawing only
    // for popups.
    if (UpperLayer* whole = stacked()) whole->waits_ = 0;
}

UpperLayer* UpperLayer::stacked() {
    for (Node* node = this; node; node = node->parent())
        if (auto* layer = dynamic_cast<UpperLayer*>(node); layer && layer->standing_ == popup) return layer;
    return nullptr;
}

bool UpperLayer::hears() {
    const UpperLayer* whole = stacked();
    if (!touchEnabled_ || !held_.expired() || (whole && !whole->held_.expired())) return false;
    // For a part outside any popup, whole is null, so it hears only while no popup is shown.
    if (!shown() || popups().top() != whole || DebugBox::isOpen()) return false;
    Building* stage = building();
    const Node* leaving = stage ? stage->node()->child(Building::leaveQuestion) : nullptr;
    // The question whether to leave must itself go on hearing, or nobody could answer it.
    return !leaving || leaving == this;
}

Hold UpperLayer::hold() {
    Hold held = held_.lock();
    if (!held) held_ = held = std::make_shared<char>();
    return held;
}

Hold UpperLayer::busy() {
    // One pointer owns both holds, so letting go of it releases both; without a building the
    // second is null.
    return std::make_shared<std::pair<Hold, Hold>>(hold(),
                                                   building() ? building()->hold(Wait::turning) : nullptr);
}

Touch* UpperLayer::own(const Touches& touches) const {
    return std::ranges::find(touches, finger_) == touches.end() ? nullptr : finger_.get();
}

void UpperLayer::release(const Touches& touches, bool cancelled) {
    // The Ref keeps the touch alive for the handler after finger_ lets go of it.
    const Ref<Touch> touch = own(touches);
    if (!touch) return;
    finger_ = nullptr;
    if (cancelled || !hears())
        touchCancelled(*touch);
    else
        touchEnded(*touch);
}

void UpperLayer::cantLoad() {
    const bool asked = !cameByItself;
    close();
    if (asked) showNetworkError();
}

void UpperLayer::close(int mode) {
    // A second close finds no parent and does nothing.
    if (!parent()) return;
    closing();
    Building* stage = building();
    remove();
    // top() is asked after the removal, so that this popup doesn't count as one still open. A mode
    // of 0 (modeKept) skips the change.
    if (stage && mode && !popups().top()) stage->setMode(mode);
    // closed is emptied before it is called, so it can't run twice.
    if (const auto after = std::exchange(closed, nullptr)) after();
}
