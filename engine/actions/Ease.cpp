// Curves that bend the time of an action.

#include "engine/actions/ActionPlan.h"

#include <numbers>

namespace engine {
namespace {

constexpr double pi = std::numbers::pi;

// Each family of curves is given by its way in. The way out is the same run backwards, and the third kind is
// one half of each.
struct Curve {
    enum Kind { In, Out, InOut };

    // Expects t from 0 to 1 and may answer with less than 0, as back and elastic do on their way
    // up.
    double (*in)(double t, double value);
    Kind kind;
    double value = 0;

    double at(double t) const {
        // An outer easing may lead beyond the ends; there the curve goes straight on.
        if (t <= 0 || t >= 1) return t;
        // With cubic, an In curve gives 0.125 at half time and an Out curve 0.875. InOut gives
        // 0.0625 at a quarter and 0.9375 at three quarters.
        if (kind == In) return in(t, value);
        if (kind == Out) return 1 - in(1 - t, value);
        return t < 0.5 ? in(2 * t, value) / 2 : 1 - in(2 - 2 * t, value) / 2;
    }
    // A run backwards follows 1 - at(1 - t). That swaps In and Out and leaves InOut as it is,
    // since its halves already mirror each other.
    Curve mirrored() const { return {in, kind == In ? Out : kind == Out ? In : InOut, value}; }
};

double sine(double t, double) { return 1 - std::cos(t * pi / 2); }
double cubic(double t, double) { return t * t * t; }
double power(double t, double rate) { return std::pow(t, rate); }
double back(double t, double overshoot) { return t * t * ((overshoot + 1) * t - overshoot); }
// Divides by the period, so that must not be zero; springy() sees to it.
double elastic(double t, double period) {
    return -std::pow(2, 10 * (t - 1)) * std::sin((t - 1 - period / 4) * 2 * pi / period);
}
// Four arcs of a falling ball, the last one first.
double bounce(double t, double) {
    constexpr double width = 2.75, steepness = 7.5625;
    const double out = 1 - t;
    // With x = 0 an arc reaches its height, 1 - floor, and it falls to 0 at both its bounds, so
    // neighbours meet without a jump. The second, for example, has x = -0.5 / 2.75 at its start,
    // which gives 1 - (0.25 + 0.75) = 0.
    const auto arc = [&](double middle, double floor) {
        const double x = out - middle / width;
        return 1 - (steepness * x * x + floor);
    };
    if (out < 1 / width) return arc(0, 0);
    if (out < 2 / width) return arc(1.5, 0.75);
    if (out < 2.5 / width) return arc(2.25, 0.9375);
    return arc(2.625, 0.984375);
}

constexpr double overshoot = 1.70158;

class Eased : public Action::Plan {
public:
    // The length is read before the action is moved away, because a base is initialised before the
    // members.
    Eased(Action action, Curve curve)
        : Plan(action.plan()->seconds()), action_(std::move(action)), curve_(curve) {}
    std::unique_ptr<Step> start(bool) const override { return std::make_unique<Bent>(*this); }
    // The inner action is reversed too, so at share s the new one stands where the old one stood
    // at 1 - s.
    Action reversed(const Action&) const override {
        return Action(std::make_shared<Eased>(act::reverse(action_), curve_.mirrored()));
    }

private:
    class Bent : public Step {
    public:
        explicit Bent(const Eased& plan) : plan_(plan), step_(plan.action_.plan()->start(true)) {}
        // For an action of 2 seconds under cubicIn, time 1 is share 0.5, bent to 0.125, so the
        // inner step is sent to 0.25 seconds. A length of zero or infinity would give no usable
        // number here, hence the check in eased().
        void to(Run& run, double time) override {
            step_->to(run, plan_.curve_.at(time / plan_.seconds()) * plan_.seconds());
        }
        void reset() override { step_->reset(); }
        bool lead(Run& run, bool begins) override { return step_->lead(run, begins); }

    private:
        // Only a reference: the plan must outlive the steps it has started.
        const Eased& plan_;
        std::unique_ptr<Step> step_;
    };

    Action action_;
    Curve curve_;
};

// What takes no time, or never ends, has no time to bend.
Action eased(Action action, Curve curve) {
    // The empty action is tested first, since the other tests read its plan.
    if (!action || action.plan()->seconds() == 0 || std::isinf(action.plan()->seconds())) return action;
    return Action(std::make_shared<Eased>(std::move(action), curve));
}

Action springy(Action action, Curve::Kind kind, float period, float usual) {
    return eased(std::move(action), {elastic, kind, period > 0 ? period : usual});
}

} // namespace

namespace ease {

Action sineIn(Action action) { return eased(std::move(action), {sine, Curve::In}); }
Action sineOut(Action action) { return eased(std::move(action), {sine, Curve::Out}); }
Action sineInOut(Action action) { return eased(std::move(action), {sine, Curve::InOut}); }
Action cubicIn(Action action) { return eased(std::move(action), {cubic, Curve::In}); }
Action cubicOut(Action action) { return eased(std::move(action), {cubic, Curve::Out}); }
Action cubicInOut(Action action) { return eased(std::move(action), {cubic, Curve::InOut}); }
Action backIn(Action action) { return eased(std::move(action), {back, Curve::In, overshoot}); }
Action backOut(Action action) { return eased(std::move(action), {back, Curve::Out, overshoot}); }
// InOut halves the curve and its dip with it. The larger overshoot makes up for that: the dip
// stays at about a tenth of the way.
Action backInOut(Action action) { return eased(std::move(action), {back, Curve::InOut, overshoot * 1.525}); }
Action bounceIn(Action action) { return eased(std::move(action), {bounce, Curve::In}); }
Action bounceOut(Action action) { return eased(std::move(action), {bounce, Curve::Out}); }
Action bounceInOut(Action action) { return eased(std::move(action), {bounce, Curve::InOut}); }
Action elasticIn(Action action, float period) { return springy(std::move(action), Curve::In, period, 0.3f); }
Action elasticOut(Action action, float period) {
    return springy(std::move(action), Curve::Out, period, 0.3f);
}
Action elasticInOut(Action action, float period) {
    return springy(std::move(action), Curve::InOut, period, 0.45f);
}
Action powerIn(Action action, float rate) { return eased(std::move(action), {power, Curve::In, rate}); }
// The root, which is not the way in run backwards.
Action powerOut(Action action, float rate) {
    // For rate 2 this gives 0.5 at a quarter of the time, where the mirrored square would give
    // 0.4375.
    return eased(std::move(action), {power, Curve::In, 1.0 / rate});
}
Action powerInOut(Action action, float rate) { return eased(std::move(action), {power, Curve::InOut, rate}); }

} // namespace ease
} // namespace engine
