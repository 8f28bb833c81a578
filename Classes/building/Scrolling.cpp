/*
 * Keeps the fingers that the gate lets through and turns their movements into a drag, a pinch or a
 * glide. Whenever the set of fingers changes, regrip measures the starting values anew, so the
 * view doesn't jump when a finger is added or lifted. drag and pinch work out a position and hand
 * it to moveTo, which corrects it by room and reports the storey in view. glide moves the view by
 * an action instead, and so limits its way beforehand.
 */
#include "Classes/building/Scrolling.h"

#include "Classes/ui/CustomScrollView.h"
#include "Classes/ui/Strayed.h"
#include "Classes/ui/shows/Timeline.h"
#include "engine/Loop.h"
#include "engine/actions/Action.h"

using namespace engine;

namespace {

constexpr Rect screen{0, 0, Loop::design.w, Loop::design.h};
constexpr float leftEdge = -1500, rightEdge = 3700; // of the scenery
constexpr float street = 450;                       // below the ground shop
// At the smallest scale the scenery just fills the width: a screen 1280 wide would give 1280 /
// 5200, about 0.246.
constexpr float farthest = screen.w / (rightEdge - leftEdge), nearest = 1.35f;
// The first movements of a gesture are taken for trembling.
constexpr size_t stillMoves = 2;
constexpr int stillPinches = 4;

} // namespace

// --- Fingers

void Scrolling::began(const Touches& touches) {
    for (const auto& touch : touches)
        if (gate_.hearsPress(Hearer::scene, *touch)) fingers_.push_back(touch);
    regrip();
}

void Scrolling::moved(const Touches& touches) {
    // A release goes unheard while the events are off.
    if (std::erase_if(fingers_,
                      [this](auto& one) { return !one->down() || !gate_.hears(Hearer::scene, *one); }))
        regrip();
    // The wheel's fingers go as far as it is turned.
    if (fingers_.empty() || !(screen.contains(touches.front()->at()) || touches.front()->byWheel())) return;
    const auto among = [&](const Ref<Touch>& finger) { return int(std::ranges::count(touches, finger)); };
    // Each of the two outer fingers counts once if it has moved, so pinch gets 0, 1 or 2. With
    // three fingers down the middle one has no influence.
    if (fingers_.size() > 1)
        pinch(among(fingers_.front()) + among(fingers_.back()));
    else if (among(fingers_.front()))
        drag(fingers_.front()->at());
}

void Scrolling::ended(const Touches& touches) {
    // Asked before lift, and kept for the end: the widget comes back even if the touch was not
    // among the fingers held here.
    const bool heard =
        std::ranges::any_of(touches, [this](auto& one) { return gate_.hears(Hearer::scene, *one); });
    if (lift(touches)) {
        // glide reads the samples in drag_, which regrip empties, so it has to come first.
        if (heard && gate_.mode() != modeInterior) glide();
        regrip();
    }
    if (heard) widgetVisible(true);
}

void Scrolling::cancelled(const Touches& touches) {
    if (!lift(touches)) return;
    regrip();
    widgetVisible(true);
}

void Scrolling::dropFingers() {
    fingers_.clear();
    regrip();
}

bool Scrolling::lift(const Touches& touches) {
    return std::erase_if(fingers_, [&](auto& one) { return std::ranges::count(touches, one) > 0; }) > 0;
}

void Scrolling::regrip() {
    std::erase_if(fingers_, [](auto& one) { return !one->down(); });
    view_.setTouchMoving(false);
    drag_ = {};
    if (fingers_.empty()) return;
    // With a single finger both places are the same and the distance is 0; pinch isn't reached
    // until a second one has caused a new regrip.
    const Vec2 first = fingers_.front()->at(), second = fingers_.back()->at();
    drag_.from = first;
    drag_.grip = view_.position() - first;
    pinch_ = {.scale = view_.scale(),
              .distance = length(second - first),
              .position = view_.position(),
              .centre = view_.toNode((first + second) * 0.5f) - Vec2{view_.size().w, view_.size().h} * 0.5f};
}

// --- Gestures

void Scrolling::drag(Vec2 place) {
    if (hasStrayed(drag_.from, place)) widgetVisible(false);
    if (drag_.samples.empty()) drag_.since = loop().time();
    drag_.samples.push_back(place);
    // The first three samples only renew the grip, and the fourth moves the view. Without the
    // renewal the view would jump by the distance covered until then. The wheel moves at once.
    if (drag_.samples.size() <= stillMoves + 1 && !fingers_.front()->byWheel()) {
        drag_.grip = view_.position() - place;
        return;
    }
    view_.setTouchMoving(true);
    moveTo(drag_.grip + place, false);
}

void Scrolling::pinch(int movements) {
    const Vec2 first = fingers_.front()->at(), second = fingers_.back()->at();
    const float distance = length(second - first);
    pinch_.count += movements;
    // With both fingers moving, the count goes 2, 4, 6, and zooming starts at the third event.
    // Renewing the distance until then avoids a jump in scale, and also a division by 0.
    if (pinch_.count <= stillPinches || pinch_.distance == 0) {
        pinch_.distance = distance;
        return;
    }
    // Measured from the start of the gesture, so errors don't add up: scale 0.5 with the distance
    // going from 200 to 300 gives 0.75.
    view_.setScale(std::clamp(pinch_.scale * distance / pinch_.distance, farthest, nearest));
    view_.setViewMode();
    widgetVisible(false);
    // The view scales about its own middle; what lies between the fingers is to stay with them.
    const Vec2 place = (first + second) * 0.5f - pinch_.centre * (view_.scale() - 1);
    // Taken at the first real zoom step, so that this step leaves the view at its starting
    // position.
    if (!pinch_.grip) pinch_.grip = pinch_.position - place;
    moveTo(*pinch_.grip + place, true);
}

void Scrolling::glide() {
    const std::vector<Vec2>& samples = drag_.samples;
    const float lasted = float(loop().time() - drag_.since);
    // Samples times seconds must stay below 1: 6 samples in 0.1 s give 0.6 and glide, 10 in 0.2 s
    // give 2 and don't.
    if (samples.size() < 2 || float(samples.size()) * lasted >= 1) return;
    const Vec2 flick = (samples.back() - drag_.from - (samples[1] - samples[0])) * 0.9f;
    const Room free = room(false);
    // Negative room counts as 0, which keeps the lower bound of the clamp from exceeding the
    // upper.
    const auto within = [](float way, float back, float on) {
        return std::clamp(way, -std::max(back, 0.0f), std::max(on, 0.0f));
    };
    Vec2 way{within(flick.x, free.left, free.right), within(flick.y, free.down, free.up)};
    if (flick.y <= -free.down && restsAtTop()) way.y = std::max(way.y, 0.0f);
    const float time = std::max(lasted, 0.2f);
    view_.run(ease::sineInOut(act::moveBy(0.9f * time, way)));
    // The storey is checked shortly before the movement ends, at 0.7 of the time against 0.9.
    if (way.y != 0) view_.run(later(0.7f * time, [this] { cur_floor_level_check(); }));
}

// --- Limits

Scrolling::Room Scrolling::room(bool zooming) const {
    const float top = CustomScrollView::storeyHeight * float(view_.maxFloor + (zooming ? 2 : 4)) + 180 +
                      view_.getRoottopHeight();
    // In screen units, with y upwards. While zooming, the top may sink to the lower edge of the
    // screen instead of stopping at the upper one.
    return {.left = view_.toWorld({rightEdge, 0}).x - screen.w,
            .right = -view_.toWorld({leftEdge, 0}).x,
            .down = view_.toWorld({0, top}).y - (zooming ? 0 : screen.h),
            .up = street * view_.scale() - view_.box().bottom()};
}

// From far away a low building doesn't reach the upper edge, and isn't pulled there either.
bool Scrolling::restsAtTop() const { return view_.scale() == farthest && view_.maxFloor < 3; }

void Scrolling::moveTo(Vec2 position, bool zooming) {
    const float before = view_.position().y;
    // room measures the view where it stands, so the wanted position is set first and then
    // corrected. With free.right at -30 the view goes 30 back to the left.
    view_.setPosition(position);
    const Room free = room(zooming);
    if (free.right < 0)
        position.x += free.right;
    else if (free.left < 0)
        position.x -= free.left;
    if (free.up < 0)
        position.y += free.up;
    else if (free.down < 0)
        position.y = restsAtTop() ? before : position.y - free.down;
    view_.setPosition(position);
    cur_floor_level_check();
}

void Scrolling::cur_floor_level_check() const { inView_(view_.storeyInView()); }

void Scrolling::widgetVisible(bool visible) const {
    if (!gate_.editor) return;
    // A copy: the editor may put up another widget.
    if (const auto show = gate_.editor->widgetVisible) show(visible);
}
