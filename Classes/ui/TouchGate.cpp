/*
 * Keeps a record of each touch and judges from it, and from the building's mode and state, which
 * listener may act. The record is made by pressed or by the first hearsPress; hearsPress marks who
 * accepted the press, and hears lets only those follow the touch. takeTouch then narrows who may
 * still hear the touches recorded so far.
 */
#include "Classes/ui/TouchGate.h"

#include "Classes/ui/Popups.h"
#include "Classes/ui/Strayed.h"

using namespace engine;

static unsigned bit(Hearer who) { return 1u << unsigned(who); }

bool TouchGate::open(Hearer who) const {
    if (!awake() || popups().top() || talkShowing || (tuto_touch && who == Hearer::scene)) return false;
    return mode_ == modeBuilding || mode_ == modeInterior || mode_ == modeDisplay;
}

bool TouchGate::idle() const { return mode_ == modeBuilding && open(Hearer::scene); }

bool TouchGate::isClear() const { return awake() && mode_ == modeBuilding && !popups().top(); }

bool TouchGate::hearsBack() const { return awake() && !tuto_touch && mode_ == modeBuilding; }

TouchGate::Press& TouchGate::pressOf(Touch& touch) {
    const auto known = std::ranges::find(presses_, &touch, [](const Press& one) { return one.touch.get(); });
    if (known != presses_.end()) return *known;
    // Ended touches are dropped only when a new one arrives, so a release still finds its record.
    std::erase_if(presses_, [](const Press& one) { return !one.touch || !one.touch.get()->down(); });
    dragged_ = false;
    // Asked after the cleanup, so that records of lifted fingers don't make a new press look like
    // an extra one.
    const bool drags = editor && editor->dragging && !presses_.empty();
    presses_.push_back({&touch, popups().owns(nullptr, touch) && !drags});
    return presses_.back();
}

bool TouchGate::hearsPress(Hearer who, Touch& touch) {
    Press& press = pressOf(touch);
    if (touch.byWheel() && who != Hearer::scene) return false; // it only moves the building
    // After takeTouch(Hearer::display) last is 1: storeys (2) and scene (3) are refused, widget
    // (0) and display (1) are not.
    if (!press.ofBuilding || who > press.last || !open(who)) return false;
    press.heardBy |= bit(who);
    return true;
}

bool TouchGate::hears(Hearer who, const Touch& touch) const {
    return open(who) && std::ranges::any_of(presses_, [&](const Press& press) {
               return press.touch.get() == &touch && (press.heardBy & bit(who)) && who <= press.last;
           });
}

int TouchGate::fingers() const {
    return int(std::ranges::count_if(
        presses_, [](const Press& press) { return press.touch && press.touch.get()->down(); }));
}

bool TouchGate::isAlone(const Touch& touch) const {
    const bool strayed = !(editor && editor->carrying) && hasStrayed(touch.start(), touch.at());
    const auto zooms = [&](const Press& press) {
        const Touch* other = press.touch.get();
        // Another finger at rest counts as zooming only once this one has strayed; while a piece
        // is carried, straying is ignored.
        return other && other != &touch && other->down() && (strayed || !other->rests());
    };
    return (editor && editor->dragging) || std::ranges::none_of(presses_, zooms);
}

void TouchGate::takeTouch(Hearer by) {
    // The minimum keeps a stricter claim: after a widget's, one by the display changes nothing.
    for (Press& press : presses_) press.last = std::min(press.last, by);
}

void TouchGate::moved(const Touch& touch) {
    dragged_ |= !touch.rests() && length(touch.at() - touch.start()) > 10;
}

void TouchGate::setMode(int mode) {
    // modeKept and modeReturn leave the present mode as it is.
    if (mode < modeBuilding || mode >= modeReturn) return;
    mode_ = mode;
    if (mode != modeBuilding) chatTouch_ = false;
    if (mode == modeQuest) talkShowing = true;
}

Hold TouchGate::hold() {
    // Overlapping waits share one object, and the weak held_ doesn't prolong them.
    Hold held = held_.lock();
    if (!held) held_ = held = std::make_shared<char>();
    return held;
}
