/*
 * Finds the control under a touch, shows it pressed and runs its function. A press remembers the
 * picture, and the release or a cancel puts its look back. Both press and release search the list
 * afresh, passing over controls that are disabled or not visible at that place, so what counts is
 * the state at that moment.
 */
#include "Classes/ui/widgets/Controls.h"

#include "Classes/data/player/Sounds.h"
#include "engine/draw/Polygon.h"
#include "engine/scene/ScrollView.h"

using namespace engine;

static bool clippedAt(const Node& node, Vec2 place) {
    // Every clipping ancestor has to let the place through, not just the nearest.
    for (const Node* above = node.parent(); above; above = above->parent())
        if (auto* window = dynamic_cast<const ClipNode*>(above))
            if (!contains(window->polygon(), window->toNode(place))) return true;
    return ScrollView::clipsAway(node, place);
}

bool showsAt(const Node& node, Vec2 place) {
    const auto [w, h] = node.size();
    return node.shown() && Rect{0, 0, w, h}.contains(node.toNode(place)) && !clippedAt(node, place);
}

bool stayedWithin(const Touch& touch, float limit) {
    // The larger of the two distances counts: a way of {6, -8} is 8 here, while wasTap() measures
    // it as 10.
    const Vec2 way = touch.at() - touch.start();
    return std::max(std::abs(way.x), std::abs(way.y)) <= limit;
}

bool wasTap(const Touch& touch) { return length(touch.at() - touch.start()) <= tapLimit; }

static void show(const Control& control, bool pressed) {
    if (auto* sprite = dynamic_cast<Sprite*>(control.picture.get()); sprite && !control.pressed.empty())
        sprite->setFile(pressed ? control.pressed : control.normal);
    if (control.look) control.look(*control.picture, pressed);
}

static void perform(const Control& control) {
    if (!control.sound.empty()) sounds::play(control.sound);
    // The list may change, and the screen go, while the function runs.
    if (const auto tapped = control.tapped) tapped();
}

Control& Controls::add(Control control) {
    controls_.push_back(std::move(control));
    return controls_.back();
}

void Controls::remove(const Node* picture) {
    std::erase_if(controls_, [&](const Control& control) { return control.picture == picture; });
}

void Controls::clear() { controls_.clear(); }

Control* Controls::at(Vec2 place) {
    std::erase_if(controls_,
                  [](const Control& control) { return !control.picture || control.picture->gone(); });
    // Where controls overlap, the one added first gets the touch.
    for (Control& control : controls_)
        if (control.picture->inScene() && (!control.enabled || control.enabled()) &&
            showsAt(*control.picture, place))
            return &control;
    return nullptr;
}

bool Controls::began(const Touch& touch) {
    // A press left over from before is shown released, since only one is remembered.
    cancelled();
    const Control* control = at(touch.at());
    if (!control || touch.byWheel()) return false;
    pressed_ = control->picture.get();
    show(*control, true);
    // Comes last, because the function may change the list and leave `control` dangling.
    if (control->acts == Acts::onPress) perform(*control);
    return true;
}

bool Controls::ended(const Touch& touch) {
    // Taken before cancelled() forgets it, for the comparison below.
    const Node* pressed = pressed_.get();
    cancelled();
    const Control* control = at(touch.at());
    if (!control || control->acts == Acts::onPress) return false;
    // A tap must end on the control where it began. Without onTap, a finger that slid there from
    // elsewhere counts as well.
    if (control->acts == Acts::onTap && control->picture != pressed) return false;
    // A limit of 0 allows any distance.
    if (control->tapLimit > 0 && !stayedWithin(touch, control->tapLimit)) return false;
    perform(*control);
    return true;
}

void Controls::cancelled() {
    // Matched by picture, so controls may be added or removed while one is held.
    for (const Control& control : controls_)
        if (control.picture && control.picture == pressed_.get()) show(control, false);
    pressed_ = nullptr;
}
