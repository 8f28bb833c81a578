#pragma once

#include "Classes/ui/TouchGate.h"

class CustomScrollView;

// Moves the building under the player's fingers: one drags it, and lets it glide on after a flick; two zoom.
class Scrolling {
public:
    // `inView` is told the storey in view whenever the building has moved.
    Scrolling(CustomScrollView& view, TouchGate& gate, std::function<void(int)> inView)
        : view_(view), gate_(gate), inView_(std::move(inView)) {}

    void began(const engine::Touches& touches);
    void moved(const engine::Touches& touches);
    void ended(const engine::Touches& touches);
    void cancelled(const engine::Touches& touches);
    // Those that are down move the building no more.
    void dropFingers();

private:
    using Vec2 = engine::Vec2;
    struct Drag {
        Vec2 from;
        std::vector<Vec2> samples = {};
        double since = 0; // of the first sample
        Vec2 grip = {};   // the view's position less the finger's
    };
    struct Pinch {
        float scale, distance; // from which it zooms
        Vec2 position;
        Vec2 centre; // between the fingers, from the middle of the view
        int count = 0;
        std::optional<Vec2> grip = {};
    };
    // How far the view may still move in each direction; below 0 it has gone too far.
    struct Room {
        float left, right, down, up;
    };

    bool lift(const engine::Touches& touches);
    // Another set of fingers is another gesture.
    void regrip();
    void drag(Vec2 place);
    void pinch(int movements);
    void glide();
    Room room(bool zooming) const;
    bool restsAtTop() const;
    void moveTo(Vec2 position, bool zooming);
    void cur_floor_level_check() const;
    void widgetVisible(bool visible) const;

    CustomScrollView& view_;
    TouchGate& gate_;
    std::function<void(int)> inView_;
    engine::Touches fingers_; // in the order of their presses
    Drag drag_{};
    Pinch pinch_{};
};
