#pragma once

// Pressed pictures: what nearly every popup tests its touches against.

#include "engine/scene/Sprite.h"

#include <functional>
#include <string>
#include <vector>

// How a control's place on the screen is counted.
enum class HitBox {
    own,   // its own box, through all its ancestors
    panel, // the corner of its panel's box plus that of its own, with its unscaled size
};

struct Control {
    engine::Ref<engine::Sprite> picture;
    std::string normal, pressed; // picture files; empty for one that doesn't change
    std::function<void()> tapped;
    HitBox hit = HitBox::own;
    float tapLimit = 0; // how far the finger may have moved on either axis; 0 is no limit
    std::string sound;  // played when it is tapped
    std::function<bool()> enabled = nullptr;
};

// Tested in order at the start of a touch and at its end; the first that is hit takes it. A control acts when
// the touch began and ended on it.
class Controls {
public:
    Control& add(Control control);
    void remove(const engine::Node* picture);
    void clear();

    void began(const engine::Touch& touch);
    // Shows the normal pictures again. True when a control was tapped.
    bool ended(const engine::Touch& touch);
    void cancelled();

private:
    Control* at(engine::Vec2 place);

    std::vector<Control> controls_;
    engine::Weak<engine::Sprite> pressed_;
};
