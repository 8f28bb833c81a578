#pragma once

// Inside the actions: the plan that all runs share, and the steps that each run makes of it.
//
// A step is set to any time within its length, so that an easing can bend the time of whatever it wraps: such
// a time may run backwards, below 0 and beyond the end.

#include "engine/actions/Action.h"
#include "engine/scene/Node.h"

#include <cmath>
#include <memory>

namespace engine {

// Sums of frame times miss a length by rounding; whatever is this close to an end has reached it.
inline constexpr double slack = 1e-5;
inline bool reached(double time, double end) { return time > end - slack; }
inline double snapped(double time, double length) {
    if (std::abs(time) < slack) return 0;
    return std::abs(time - length) < slack ? length : time;
}

// One coordinate of a node, finer than the node itself holds it. So nothing is lost to rounding when moves go
// there and back, or run side by side.
class Coordinate {
public:
    // The node's own value wins when someone else has set it.
    double read(float shown) {
        if (shown != shown_) fine_ = shown_ = shown;
        return fine_;
    }
    float add(float shown, double way) {
        fine_ = read(shown) + way;
        return shown_ = static_cast<float>(fine_);
    }

private:
    float shown_ = 0;
    double fine_ = 0;
};

struct Place {
    Coordinate x, y;
};

// One action on one node, as its steps see it.
struct Run {
    Node& node;
    Place& place; // shared by all runs of the node
    bool over = false;
    bool paused = false;
    bool acted = false; // has just done a step without duration: a call, above all

    // To be asked after each step: a call may have stopped the action, paused it or removed the node.
    bool goesOn() const { return !over && !paused && node.inScene(); }
};

class Step {
public:
    virtual ~Step() = default;
    // The first time after a reset reads the starting values. The same time again changes nothing.
    virtual void to(Run& run, double time) = 0;
    virtual void reset() = 0;
    // Does what sets a value at the very beginning, once; true when nothing is left to do. When the run
    // `begins`, the step behind that reads its starting values: those that begin together start from the
    // same. Until it is set to a time, it reads them anew each time.
    virtual bool lead(Run& run, bool begins) = 0;
};

class Action::Plan {
public:
    explicit Plan(double seconds) : seconds_(seconds > slack ? seconds : 0) {}
    virtual ~Plan() = default;
    double seconds() const { return seconds_; }
    // The steps refer to the plan. Only those for bent time can go back.
    virtual std::unique_ptr<Step> start(bool bent) const = 0;
    // `self` is the action of this plan.
    virtual Action reversed(const Action& self) const = 0;

private:
    double seconds_;
};

} // namespace engine
