/*
 * Keeps a tree in which a parent holds its children by Ref and a child points back with a plain
 * pointer. Two answers are worked out late and then kept: the drawing order, renewed by sorted(),
 * and the node's own transform, renewed by toParentSpace() after moved(). Entering walks down from
 * the top, while leaving first silences the whole branch and then calls onExit(). Actions,
 * schedules and listeners lie in registries outside the node, and busy_ tells endAll() whether
 * there may be any to end.
 */
#include "engine/scene/Node.h"

#include "engine/Engine.h"
#include "engine/actions/Action.h"
#include "engine/actions/Schedules.h"
#include "engine/draw/Canvas.h"

#include <numbers>

namespace engine {

// Orders the children that have the same z-order.
static int nextArrival() {
    static int last = 0;
    return ++last;
}

Node::Node() = default;

Node::~Node() {
    // Others may still hold a child by Ref, and its plain pointer would lead to a dead parent.
    for (const auto& child : children_) child->parent_ = nullptr;
    endAll();
}

// --- Tree

void Node::add(Node* child) {
    if (!child) return;
    if (child->parent_) child->detach();
    child->parent_ = this;
    child->arrival_ = nextArrival();
    // The newcomer has the latest arrival, so the list stays sorted if its z is not below the last
    // one's: after 0 and 2, another 2 keeps the flag and a 1 clears it.
    sorted_ = sorted_ && (children_.empty() || children_.back()->z_ <= child->z_);
    children_.push_back(child);
    // Last, so that onEnter() finds the child in the list with its parent set.
    if (inScene_) child->enter();
}

void Node::add(Node* child, int z) {
    if (child) child->setZ(z);
    add(child);
}

void Node::add(Node* child, int z, int tag) {
    if (child) child->setTag(tag);
    add(child, z);
}

void Node::add(Node* child, int z, std::string name) {
    if (child) child->setName(std::move(name));
    add(child, z);
}

void Node::putNode(Node* child, const Placing& placing) {
    if (!child) return;
    // Place and look are set before the adding, as add() may call onEnter() at once.
    child->setPosition(placing.at);
    if (placing.anchor) child->setAnchor(*placing.anchor);
    if (placing.scale) child->setScale(*placing.scale);
    add(child, placing.z.value_or(child->z()), placing.tag.value_or(child->tag()));
}

void Node::remove() { takeOut(true); }
void Node::detach() { takeOut(false); }

void Node::takeOut(bool forGood) {
    // The running scene has no parent to leave: the loop shows another one instead.
    if (inScene_ && !parent_) return;
    // The erasing may drop the last other Ref while this method still runs.
    const Ref<Node> self = this;
    if (parent_) std::erase(parent_->children_, this);
    leave({self}, forGood);
}

void Node::removeAll() { leave(std::exchange(children_, {}), true); }

void Node::removeAllTagged(int tag) {
    for (const auto& child : children()) {
        if (child->tag_ == tag) child->remove();
    }
}

Node* Node::child(int tag) const {
    const auto found = std::ranges::find(sorted(), tag, [](const auto& child) { return child->tag_; });
    return found != children_.end() ? found->get() : nullptr;
}

Node* Node::child(std::string_view name) const {
    const auto found =
        std::ranges::find(sorted(), name, [](const auto& child) -> std::string_view { return child->name_; });
    return found != children_.end() ? found->get() : nullptr;
}

std::vector<Ref<Node>> Node::children() const { return sorted(); }

void Node::setZ(int z) {
    if (z == z_) return;
    z_ = z;
    arrival_ = nextArrival();
    if (parent_) parent_->sorted_ = false;
}

const std::vector<Ref<Node>>& Node::sorted() const {
    if (!sorted_) {
        // Arrivals differ, so no two children compare equal and an unstable sort still gives one
        // order.
        std::ranges::sort(children_, {}, [](const auto& child) { return child->order(); });
        sorted_ = true;
    }
    return children_;
}

// --- Entering and leaving the running scene

// Any node may add or remove others, or itself, while it enters: what has gone is passed over, and what has
// come has entered already.
void Node::enter() {
    // Set before onEnter(), so that a child added there enters through add() and the walk below
    // skips it.
    inScene_ = true;
    left_ = false;
    onEnter();
    for (const auto& child : children()) {
        if (inScene_ && child->parent_ == this && !child->inScene_) child->enter();
    }
}

// All fall silent before the first is told, so that none is called because of what another does in onExit.
void Node::leave(std::vector<Ref<Node>> nodes, bool forGood) {
    std::vector<Ref<Node>> left;
    for (const auto& node : nodes) {
        node->parent_ = nullptr;
        node->fallSilent(forGood, left);
    }
    for (const auto& node : left) node->onExit();
}

// Children join the list before their parent, which gives onExit() its order from the bottom up.
// Nodes outside the scene are not listed, but with forGood their actions and schedules end as
// well.
void Node::fallSilent(bool forGood, std::vector<Ref<Node>>& left) {
    for (const auto& child : children()) child->fallSilent(forGood, left);
    if (forGood) {
        endAll();
    } else if (inScene_ && busy_) {
        stopListening();
    }
    if (!inScene_) return;
    inScene_ = false;
    left_ = true;
    left.push_back(this);
}

void Node::endAll() {
    // Without a running engine the registries are not asked, only the flag is cleared.
    if (!std::exchange(busy_, false) || !Engine::running()) return;
    stopActions();
    unscheduleAll();
    stopListening();
}

// --- Place and look

void Node::setOpacity(int opacity) { opacity_ = static_cast<uint8_t>(std::clamp(opacity, 0, 255)); }

Rect Node::box() const {
    const Size whole = size();
    return toParentSpace().apply(Rect{0, 0, whole.w, whole.h});
}

static float radians(float degrees) { return degrees * (std::numbers::pi_v<float> / 180); }

Transform Node::toParentSpace() const {
    if (placed_) return own_;
    placed_ = true;
    // A product applies its right side first: scale, then skew, then turn. The shift stays 0 until
    // the pivot has gone through.
    own_ = {scale_.x, 0, 0, scale_.y, 0, 0};
    if (skew_ != Vec2{})
        own_ = Transform{1, -std::tan(radians(skew_.y)), std::tan(radians(skew_.x)), 1} * own_;
    if (rotation_ != 0) {
        const float c = std::cos(radians(rotation_)), s = std::sin(radians(rotation_));
        own_ = Transform{c, -s, s, c} * own_;
    }
    // With size 100x50, anchor (0.5, 0.5), scale 2 and position (200, 100), the pivot (50, 25)
    // becomes (100, 50) and the corner lands at (100, 50), which puts the anchor point on the
    // position. With byCorner_ the corner is at (150, 75).
    const Size whole = size();
    const Vec2 pivot{anchor_.x * whole.w, anchor_.y * whole.h};
    // The pivot first: without a scale it is gone before it could round the position.
    const Vec2 corner = position_ + ((byCorner_ ? pivot : Vec2{}) - own_.apply(pivot));
    own_.tx = corner.x;
    own_.ty = corner.y;
    return own_;
}

Transform Node::toWorldSpace() const {
    Transform space = toParentSpace();
    for (const Node* node = parent_; node; node = node->parent_) space = node->toParentSpace() * space;
    return space;
}

bool Node::shown() const { return visible_ && (!parent_ || parent_->shown()); }

// --- Drawing

void Node::visit(Canvas& canvas, const Transform& parent, Color tint) {
    if (!visible_) return;
    const Transform space = parent * toParentSpace();
    tint_ = Color{color_.r, color_.g, color_.b, opacity_} * tint;
    // Colour and opacity are passed on separately: with colour alone, the children get this tint
    // at alpha 255.
    Color passed = passesColor_ ? tint_ : white;
    passed.a = passesOpacity_ ? tint_.a : 255;

    // Negative z-orders come first in the list, so of -1, 0 and 3 the first is drawn under the
    // node's own picture and the others over it.
    auto child = sorted().begin();
    const auto end = children_.end();
    for (; child != end && (*child)->z_ < 0; ++child) (*child)->visit(canvas, space, passed);
    // Set only now, because the children drawn before have set the canvas to their own space.
    canvas.setSpace(space);
    if (globalZ_ != 0) canvas.setOrder(globalZ_);
    draw(canvas);
    if (globalZ_ != 0) canvas.setOrder(0);
    for (; child != end; ++child) (*child)->visit(canvas, space, passed);
}

// --- Actions, schedules and listeners

void Node::run(const Action& action, int tag) {
    busy_ = true;
    actions().run(*this, action, tag);
}

void Node::stopActions() { actions().stop(*this); }
void Node::stopAction(int tag) { actions().stop(*this, tag); }
bool Node::acting() const { return actions().acting(*this); }
bool Node::acting(int tag) const { return actions().acting(*this, tag); }

void Node::schedule(std::string_view name, float interval, std::function<void(float dt)> tick) {
    busy_ = true;
    schedules().add(*this, name, interval, std::move(tick));
}

void Node::unschedule(std::string_view name) { schedules().remove(this, name); }
void Node::unscheduleAll() { schedules().removeAll(this); }
bool Node::scheduled(std::string_view name) const { return schedules().has(this, name); }

void Node::pause() {
    actions().pause(*this);
    schedules().pause(this);
}

void Node::resume() {
    actions().resume(*this);
    schedules().resume(this);
}

// The listen() overloads meet here. The listener's type tells events() what kind it is, and the
// node is the owner by which stopListening() finds it.
template<class Listener> ListenerId Node::addListener(Listener listener) {
    busy_ = true;
    return events().add(this, std::move(listener));
}

ListenerId Node::listen(TouchListener listener) { return addListener(std::move(listener)); }
ListenerId Node::listen(SingleTouchListener listener) { return addListener(std::move(listener)); }
ListenerId Node::listenBack(std::function<void()> onBack) {
    return addListener(Events::BackListener{std::move(onBack)});
}
ListenerId Node::listen(std::string event, std::function<void()> onEvent) {
    return addListener(Events::EventListener{std::move(event), std::move(onEvent)});
}

void Node::stopListening(ListenerId id) { events().remove(this, id); }
void Node::stopListening() { events().removeAll(this); }

} // namespace engine
