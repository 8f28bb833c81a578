#pragma once

// What nodes do over time. An action is a plan that costs little to copy; each run of it keeps its own state.
//
//   node->run(act::sequence({act::moveBy(0.5f, {0, 20}), act::delay(1), act::removeSelf()}));
//
// No action steps inside the call that starts it. Leading steps that only set a value are in force before the
// next drawing; everything else begins in the next frame and counts that frame's time. A step reads its
// starting values when it begins.

#include "engine/Geometry.h"

#include <functional>
#include <memory>
#include <unordered_map>
#include <vector>

namespace engine {

class Node;
struct FrameAnimation;

class Action {
public:
    class Plan;
    Action() = default; // does nothing, and adds nothing to a sequence
    explicit Action(std::shared_ptr<const Plan> plan) : plan_(std::move(plan)) {}
    float duration() const;
    explicit operator bool() const { return plan_ != nullptr; }
    const std::shared_ptr<const Plan>& plan() const { return plan_; }

private:
    std::shared_ptr<const Plan> plan_;
};

// Times are seconds, turns degrees clockwise, opacities 0 to 255.
namespace act {
using Steps = std::vector<Action>;

Action moveTo(float seconds, Vec2 place);
Action moveBy(float seconds, Vec2 way);
Action place(Vec2 place);
Action scaleTo(float seconds, float scale);
Action scaleTo(float seconds, float x, float y);
Action scaleBy(float seconds, float factor);
Action scaleBy(float seconds, float x, float y);
Action turnTo(float seconds, float degrees);
Action turnBy(float seconds, float degrees);
Action skewTo(float seconds, Vec2 degrees);
Action skewBy(float seconds, Vec2 degrees);
Action fadeTo(float seconds, int opacity);
Action fadeIn(float seconds);
Action fadeOut(float seconds);
Action tintTo(float seconds, Color color);
Action tintBy(float seconds, int r, int g, int b);
Action jumpTo(float seconds, Vec2 place, float height, int jumps);
Action jumpBy(float seconds, Vec2 way, float height, int jumps);
// With absolute control points, or with all points counted from the start.
Action bezierTo(float seconds, Vec2 control1, Vec2 control2, Vec2 end);
Action bezierBy(float seconds, Vec2 control1, Vec2 control2, Vec2 end);
Action frames(FrameAnimation animation);

Action hide();
Action show();
Action removeSelf();
Action call(std::function<void()> function);
Action call(std::function<void(Node&)> function);
Action delay(float seconds);

Action sequence(Steps steps);
Action together(Steps tracks);
Action repeat(Action action, int times);
Action forever(Action action);
// What has an absolute end stays as it is.
Action reverse(const Action& action);
} // namespace act

// Bend the time of an action, a whole sequence included.
namespace ease {
Action sineIn(Action action);
Action sineOut(Action action);
Action sineInOut(Action action);
Action cubicIn(Action action);
Action cubicOut(Action action);
Action cubicInOut(Action action);
Action backIn(Action action);
Action backOut(Action action);
Action backInOut(Action action);
Action bounceIn(Action action);
Action bounceOut(Action action);
Action bounceInOut(Action action);
// A period of 0 is the usual one.
Action elasticIn(Action action, float period = 0);
Action elasticOut(Action action, float period = 0);
Action elasticInOut(Action action, float period = 0);
// The rate is the power; 1 is linear.
Action powerIn(Action action, float rate);
Action powerOut(Action action, float rate);
Action powerInOut(Action action, float rate);
} // namespace ease

// Runs the actions of all nodes, in the order in which they were started.
class Actions {
public:
    Actions();
    ~Actions();
    void run(Node& node, const Action& action, int tag);
    void stop(const Node& node);
    void stop(const Node& node, int tag);
    bool acting(const Node& node) const;
    bool acting(const Node& node, int tag) const;
    void pause(const Node& node);
    void resume(const Node& node);

    void step(float dt);
    // Puts leading steps that only set a value in force; the loop calls it before drawing.
    void settle();
    size_t running() const;

private:
    struct Running;
    struct Actor;
    bool begin(size_t from, size_t to);
    void advance(Running& run, float dt);
    template<class Which> void end(const Node& node, Which which);
    const std::vector<Running*>& of(const Node& node) const;

    std::vector<std::unique_ptr<Running>> running_; // in the order of their starts
    std::unordered_map<const Node*, std::unique_ptr<Actor>> actors_;
    const Running* stepping_ = nullptr;
};

Actions& actions();

} // namespace engine
