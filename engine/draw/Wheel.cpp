/*
 * Turns wheel notches into touches that glide. scroll and zoom call begin, which starts a gesture
 * or goes on with the one that runs, and then move goal_; step brings way_ closer to it once a
 * frame and sends the move. When way_ has rested at the goal for long enough, stop cancels the
 * fingers.
 */
#include "engine/draw/Wheel.h"

#include "engine/Loop.h"
#include "engine/scene/ScrollView.h"

#include <ranges>

namespace engine {

using Phase = Events::Phase;

static constexpr float notch = 90, zoomPerNotch = 1.15f;
static constexpr float firstSpread = 100; // of each pinching finger from the pointer
static constexpr float longestDrag = 900; // then the finger begins anew, and what it has overdrawn runs back
static constexpr float sharePerFrame = 0.3f;
static constexpr int restFrames = 10;

// The topmost one.
static const ScrollView* scrollViewAt(const Node& node, Vec2 place) {
    if (!node.visible()) return nullptr;
    const auto children = node.children();
    for (const auto& child : std::views::reverse(children))
        if (const ScrollView* view = scrollViewAt(*child, place)) return view;
    const auto* view = dynamic_cast<const ScrollView*>(&node);
    return view && Rect{0, 0, node.size().w, node.size().h}.contains(node.toNode(place)) ? view : nullptr;
}

std::vector<Events::Finger> Wheel::fingersAt(Vec2 way) const {
    std::vector<Events::Finger> fingers{{Touch::wheelId, pointer_ + way}};
    if (gesture_ == Gesture::pinch) fingers.push_back({Touch::wheelId + 1, pointer_ - way});
    return fingers;
}

void Wheel::begin(Gesture gesture, Vec2 pointer) {
    constexpr float elsewhere = 60;
    if (gesture_ == gesture && length(pointer - pointer_) < elsewhere && length(way_) < longestDrag) return;
    // Before the fields change, as stop cancels the old fingers at their old places.
    stop();
    gesture_ = gesture;
    pointer_ = pointer;
    goal_ = way_ = {gesture == Gesture::pinch ? firstSpread : 0, 0};
    for (const auto& finger : fingersAt(way_)) events().touch(Phase::Began, {finger});
    // The pinch's offset swings between 0.1 and 0, as Events passes over a move to the same place;
    // the sixth ends on way_ again.
    if (gesture == Gesture::pinch) {
        // Real fingers tremble, and a pinch is believed only after its first few moves.
        for (int i = 1; i <= 6; ++i)
            events().touch(Phase::Moved, fingersAt(way_ + Vec2{0.1f * float(i % 2), 0}));
    } else {
        const ScrollView* view = loop().scene() ? scrollViewAt(*loop().scene(), pointer) : nullptr;
        sideways_ = view && view->axis() == ScrollView::Axis::Horizontal;
    }
}

void Wheel::scroll(Vec2 notches, Vec2 pointer) {
    begin(Gesture::drag, pointer);
    // On a sideways list one notch towards the user, y = -1, moves the finger 90 to the left.
    goal_ -= (sideways_ ? Vec2{notches.x - notches.y, 0} : notches) * notch;
    rested_ = 0;
}

void Wheel::zoom(float notches, Vec2 pointer) {
    begin(Gesture::pinch, pointer);
    // One notch spreads 100 to 115; the bounds are about 16.7 and 600.
    goal_.x = std::clamp(goal_.x * std::pow(zoomPerNotch, notches), firstSpread / 6, firstSpread * 6);
    rested_ = 0;
}

void Wheel::step() {
    if (gesture_ == Gesture::none) return;
    if (way_ == goal_) return ++rested_ < restFrames ? void() : stop();
    // A way of 90 shrinks by 27, then by 18.9; the last bit is jumped, so that way_ equals goal_
    // exactly and the rest can begin.
    way_ = length(goal_ - way_) < 1 ? goal_ : way_ + (goal_ - way_) * sharePerFrame;
    events().touch(Phase::Moved, fingersAt(way_));
}

void Wheel::stop() {
    if (gesture_ != Gesture::none) events().touch(Phase::Cancelled, fingersAt(way_));
    gesture_ = Gesture::none;
}

} // namespace engine
