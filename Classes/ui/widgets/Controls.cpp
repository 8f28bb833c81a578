#include "Classes/ui/widgets/Controls.h"

#include "Classes/StoreVal.h"

using namespace engine;

static bool hits(const Control& control, Vec2 place) {
    const Sprite& picture = *control.picture;
    const Size size = picture.size();
    if (control.hit == HitBox::own) return Rect{0, 0, size.w, size.h}.contains(picture.toNode(place));
    const Vec2 corner = picture.parent()->box().corner() + picture.box().corner();
    return Rect{corner.x, corner.y, size.w, size.h}.contains(place);
}

static bool isTap(const Control& control, const Touch& touch) {
    const Vec2 way = touch.at() - touch.start();
    return control.tapLimit <= 0 || std::max(std::abs(way.x), std::abs(way.y)) <= control.tapLimit;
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
    for (Control& control : controls_) {
        const bool on =
            control.picture && control.picture->shown() && (!control.enabled || control.enabled());
        if (on && hits(control, place)) return &control;
    }
    return nullptr;
}

void Controls::began(const Touch& touch) {
    Control* control = at(touch.at());
    pressed_ = control ? control->picture.get() : nullptr;
    if (control && !control->pressed.empty()) control->picture->setFile(control->pressed);
}

bool Controls::ended(const Touch& touch) {
    const Sprite* pressed = pressed_.get();
    cancelled();
    Control* control = at(touch.at());
    if (!pressed || !control || control->picture != pressed || !isTap(*control, touch)) return false;
    if (!control->sound.empty()) StoreVal::playEffect(control->sound);
    // The list may change, and the screen go, while the function runs.
    if (const auto tapped = control->tapped) tapped();
    return true;
}

void Controls::cancelled() {
    for (Control& control : controls_)
        if (control.picture == pressed_.get() && !control.pressed.empty())
            control.picture->setFile(control.normal);
    pressed_ = nullptr;
}
