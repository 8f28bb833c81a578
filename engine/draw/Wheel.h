#pragma once

// A mouse wheel as fingers: one that drags, or two that pinch. They glide for a few frames after each notch,
// rest so that nothing is flung, and are cancelled, so that no lifting is taken for a tap.

#include "engine/scene/Events.h"

namespace engine {

class Wheel {
public:
    // Notches count to the right and away from the user; places are in the design space.
    void scroll(Vec2 notches, Vec2 pointer);
    void zoom(float notches, Vec2 pointer);
    // Once a frame.
    void step();
    // Takes the fingers away at once.
    void stop();

private:
    enum class Gesture { none, drag, pinch };
    void begin(Gesture gesture, Vec2 pointer);
    // Of the drag's finger from the pointer, or the pinch's two to either side of it.
    std::vector<Events::Finger> fingersAt(Vec2 way) const;

    Gesture gesture_ = Gesture::none;
    Vec2 pointer_, way_, goal_;
    bool sideways_ = false; // a list under the pointer scrolls only so
    int rested_ = 0;        // frames
};

} // namespace engine
