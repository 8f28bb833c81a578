#pragma once

// What can be pressed on a screen: nearly every popup tests its touches against such a list.

#include "engine/scene/Sprite.h"

#include <functional>
#include <string>
#include <vector>

// When a control acts.
enum class Acts {
    onTap,     // the finger was pressed on it, and is lifted on it
    onRelease, // it is lifted on it, wherever it was pressed
    onPress,
};

struct Control {
    engine::Ref<engine::Node> picture;
    std::string normal, pressed; // a sprite's picture files; empty for one that doesn't change
    std::function<void()> tapped;
    float tapLimit = 0; // how far the finger may have moved on either axis; 0 is no limit
    std::string sound;  // played when it acts
    std::function<bool()> enabled = nullptr;
    Acts acts = Acts::onTap;
    // Another look than a picture while it is pressed, such as a tint or a smaller size.
    std::function<void(engine::Node&, bool pressed)> look = nullptr;
};

// Whether the node shows at this place of the screen: nothing hides it, and no window clips it away there.
bool showsAt(const engine::Node& node, engine::Vec2 place);
// Whether the finger has stayed within this distance of its press, on both axes.
bool stayedWithin(const engine::Touch& touch, float limit);
// A finger that has moved further than this from its press drags.
inline constexpr float tapLimit = 30;
bool wasTap(const engine::Touch& touch);

// Tested in order at the start of a touch and at its end; the first that is hit takes it. A control goes with
// its picture.
class Controls {
public:
    Control& add(Control control);
    void remove(const engine::Node* picture);
    void clear();

    // True when the press is on a control.
    bool began(const engine::Touch& touch);
    // Shows the normal pictures again. True when a control has acted.
    bool ended(const engine::Touch& touch);
    void cancelled();

private:
    Control* at(engine::Vec2 place);

    std::vector<Control> controls_;
    engine::Weak<engine::Node> pressed_;
};
