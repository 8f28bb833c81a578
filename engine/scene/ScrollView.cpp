#include "engine/scene/ScrollView.h"

#include "engine/draw/Canvas.h"

namespace engine {

// A finger that stays within this distance flings nothing.
static constexpr float tap = 30;
// How fast the content loses its speed, on its way and beyond its end; below the slowest it stands.
static constexpr float friction = 3, braking = 20, slowest = 30;
static constexpr float runBackTime = 0.3f;

ScrollView::ScrollView(Size view, Node* content, Axis axis) : axis_(axis) {
    setSize(view);
    setContent(content);
}

void ScrollView::setContent(Node* content) {
    if (content && content == content_) return;
    if (content_) content_->remove();
    content_ = content;
    if (!content) {
        content_ = make<Layer>();
        content_->setSize(size());
    }
    add(content_);
    speed_ = {};
    toTarget_ = 0;
}

// --- Offsets

Vec2 ScrollView::lowestOffset() const {
    const Rect box = content_->box();
    return {std::min(size().w - box.w, 0.0f), size().h - box.h};
}

Vec2 ScrollView::highestOffset() const { return {0, std::max(lowestOffset().y, 0.0f)}; }

// The nearest offset that leaves no gap along the scrolling axis.
Vec2 ScrollView::covering(Vec2 offset) const {
    const Vec2 lowest = lowestOffset(), highest = highestOffset();
    if (axis_ != Axis::Vertical) offset.x = std::clamp(offset.x, lowest.x, highest.x);
    if (axis_ != Axis::Horizontal) offset.y = std::clamp(offset.y, lowest.y, highest.y);
    return offset;
}

void ScrollView::put(Vec2 to) {
    const Vec2 way = to - offset();
    // Measured at the target itself, so that no rounding of the old place is left in the new one.
    content_->setPosition(to);
    content_->setPosition(to + (to - offset()));
    left_ = content_->position();
    // A copy: the function may set another one.
    if (const auto scrolled = scrolled_; scrolled && way != Vec2{}) scrolled(*this);
}

void ScrollView::setOffset(Vec2 offset, float seconds) {
    speed_ = {};
    target_ = offset;
    toTarget_ = seconds;
    left_ = content_->position();
    if (seconds <= 0) return put(offset);
    touch_ = nullptr;
    dragging_ = false;
}

// --- The finger

bool ScrollView::holds(Vec2 world) const { return Rect{0, 0, size().w, size().h}.contains(toNode(world)); }

bool ScrollView::clipsAway(const Node& node, Vec2 world) {
    for (const Node* above = node.parent(); above; above = above->parent()) {
        const auto* view = dynamic_cast<const ScrollView*>(above);
        if (view && !view->holds(world)) return true;
    }
    return false;
}

void ScrollView::setTouchEnabled(bool enabled) {
    touchEnabled_ = enabled;
    if (!enabled && touch_) dropTouch();
}

bool ScrollView::touchBegan(Touch& touch) {
    if (touch_ && touch_->down() && !touch_->rests()) return false;
    if (!touchEnabled_ || !shown() || !holds(touch.at()) || clipsAway(*this, touch.at())) return false;
    touch_ = &touch;
    dragged_ = speed_ = {};
    toTarget_ = 0;
    return true;
}

void ScrollView::touchMoved(const Touch& touch) {
    if (touch_ != &touch) return;
    Vec2 way = toNode(touch.at()) - toNode(touch.last());
    // A view that was scaled to nothing has no place for the finger.
    if (!shown() || !std::isfinite(way.x + way.y)) return dropTouch();
    if (length(touch.at() - touch.start()) > tap) dragging_ = true;
    if (axis_ == Axis::Vertical) way.x = 0;
    if (axis_ == Axis::Horizontal) way.y = 0;
    dragged_ += way;
    drag(way);
}

void ScrollView::drag(Vec2 way) { put(bounces_ ? offset() + way : covering(offset() + way)); }

void ScrollView::dropTouch() {
    touch_ = nullptr;
    left_ = content_->position();
    const bool flung = std::exchange(dragging_, false) && covering(offset()) == offset();
    if (!flung) runBack();
}

void ScrollView::runBack() {
    speed_ = {};
    if (const Vec2 rest = covering(offset()); rest != offset()) setOffset(rest, runBackTime);
}

// --- What goes on by itself

void ScrollView::step(float dt) {
    // The events may have been switched off when the finger lifted.
    if (touch_ && !touch_->down()) dropTouch();
    if (touch_) {
        // The mean of the last frames: input does not come evenly.
        speed_ = (speed_ + std::exchange(dragged_, {}) * (1 / std::max(dt, 0.001f))) * 0.5f;
    } else if (content_->position() != left_) {
        // The game has moved the content.
        speed_ = {};
        toTarget_ = 0;
    } else if (toTarget_ > 0) {
        approach(dt);
    } else if (speed_ != Vec2{}) {
        glide(dt);
    }
}

void ScrollView::glide(float dt) {
    drag(speed_ * dt);
    const bool beyond = covering(offset()) != offset();
    speed_ = speed_ * std::exp(-dt * (beyond ? braking : friction));
    if (length(speed_) < slowest) runBack();
}

// Slows down evenly, and ends exactly on the target.
void ScrollView::approach(float dt) {
    const float time = std::exchange(toTarget_, std::max(toTarget_ - dt, 0.0f));
    const float share = toTarget_ / time;
    put(target_ + (offset() - target_) * (share * share));
}

void ScrollView::onEnter() {
    Layer::onEnter();
    SingleTouchListener finger;
    finger.began = [this](Touch& touch) { return touchBegan(touch); };
    finger.moved = [this](Touch& touch) { touchMoved(touch); };
    finger.cancelled = [this](Touch& touch) {
        if (touch_ == &touch) dropTouch();
    };
    finger.ended = [this, over = finger.cancelled](Touch& touch) {
        touchMoved(touch);
        over(touch);
    };
    listen(std::move(finger));
    schedule("scroll", 0, [this](float dt) { step(dt); });
}

void ScrollView::onExit() {
    Layer::onExit();
    if (touch_) dropTouch();
}

// --- Drawing

void ScrollView::visit(Canvas& canvas, const Transform& parent, Color tint) {
    if (!visible()) return;
    const Size view = size();
    canvas.setSpace(parent * toParentSpace());
    canvas.pushClip({{0, 0}, {view.w, 0}, {view.w, view.h}, {0, view.h}});
    Layer::visit(canvas, parent, tint);
    canvas.popClip();
}

} // namespace engine
