// Actions made of others: one after another, together, repeated, reversed.

#include "engine/actions/ActionPlan.h"

namespace engine {
namespace {

// Serves as a length and as a count. Sums and comparisons work with it, but the difference of two
// is not a number.
constexpr double endless = std::numeric_limits<double>::infinity();

// One after another. Only bent time takes them backwards.
class InOrder : public Step {
public:
    InOrder(const act::Steps& steps, bool bent) {
        // Steps of 0, 0.5, 1 and 0 seconds get the starts 0, 0, 0.5 and 1.5, with first_ 1, last_
        // 2 and end_ 1.5.
        for (const Action& action : steps) {
            const double length = action.plan()->seconds();
            if (length > 0) {
                first_ = std::min(first_, parts_.size());
                last_ = parts_.size();
            }
            parts_.push_back({action.plan()->start(bent), end_, length});
            end_ += length;
        }
        first_ = std::min(first_, parts_.size());
    }

    void to(Run& run, double time) override {
        // Going back, each part is put to its start before the one ahead of it in the order takes
        // over. Instants before first_ are never undone.
        while (at_ > first_ && !reached(time, startOf(at_))) {
            if (at_ < parts_.size()) parts_[at_].step->to(run, 0);
            --at_;
        }
        // A frame may pass several parts; each is set to its exact end so that none of its way is
        // lost. With starts 0 and 0.5, going from 0.4 to 0.6 finishes the first at 0.5 and gives
        // the second 0.1. Instants before first_ run even when bent time is below 0.
        while (at_ < parts_.size() &&
               (at_ < first_ || reached(time, parts_[at_].start + parts_[at_].length))) {
            parts_[at_].step->to(run, parts_[at_].length);
            // at_ stays on this part. When the run is resumed, the part is set to the same end
            // again, which changes nothing, and the next one follows.
            if (!run.goesOn()) return;
            ++at_;
        }
        if (first_ == parts_.size()) return;
        // What lies beyond the end is the last change's, not that of the instants behind it.
        const Part& part = parts_[std::min(at_, last_)];
        part.step->to(run, snapped(time - part.start, part.length));
    }

    void reset() override {
        at_ = 0;
        for (const Part& part : parts_) part.step->reset();
    }

    // at_ moves past each part that is done, so a second call does not repeat it and goes on with
    // the first part that has something left.
    bool lead(Run& run, bool begins) override {
        while (at_ < parts_.size() && parts_[at_].step->lead(run, begins)) ++at_;
        return at_ == parts_.size();
    }

private:
    struct Part {
        std::unique_ptr<Step> step;
        double start, length;
    };
    double startOf(size_t at) const { return at < parts_.size() ? parts_[at].start : end_; }

    std::vector<Part> parts_;
    double end_ = 0;
    size_t first_ = SIZE_MAX, last_ = 0; // of those that take time
    size_t at_ = 0;
};

// All at once, from the same start.
class SideBySide : public Step {
public:
    SideBySide(const act::Steps& tracks, double length, bool bent) {
        for (const Action& track : tracks) {
            const double own = track.plan()->seconds();
            // Two endless lengths do not compare as reached, but for an endless track the smaller
            // of time and length is the time anyway.
            tracks_.push_back({track.plan()->start(bent), own, reached(own, length)});
        }
    }

    void to(Run& run, double time) override {
        // A group that is reached later in a sequence has had no lead(). All tracks must read
        // their values before the first one changes any.
        if (!begun_) lead(run, true);
        for (const Track& track : tracks_) {
            // Only the longest go on beyond the end of the group.
            track.step->to(run, snapped(track.longest ? time : std::min(time, track.length), track.length));
            if (!run.goesOn()) return;
        }
    }

    void reset() override {
        begun_ = false;
        for (const Track& track : tracks_) track.step->reset();
    }

    bool lead(Run& run, bool begins) override {
        begun_ = begins;
        bool done = true;
        // The call stands before the &&, so that every track is led even after one has something
        // left.
        for (const Track& track : tracks_) done = track.step->lead(run, begins) && done;
        return done;
    }

private:
    struct Track {
        std::unique_ptr<Step> step;
        double length;
        bool longest;
    };
    std::vector<Track> tracks_;
    bool begun_ = false;
};

// The same steps again and again. They can't go back: each pass forgets where the last one began.
class Passes : public Step {
public:
    Passes(const Action& action, double times)
        : step_(action.plan()->start(false)), length_(action.plan()->seconds()), times_(times) {}

    void to(Run& run, double time) override {
        // Three passes of 0.5 seconds, set from 0.4 to 1.1: two passes are finished at 0.5 each,
        // with a reset after each so that the next reads new starting values, and the third gets
        // 0.1. The last pass is not reset and keeps its end.
        while (pass_ < times_ && reached(time, (pass_ + 1) * length_)) {
            step_->to(run, length_);
            if (!run.goesOn()) return;
            if (++pass_ < times_) step_->reset();
            // What takes no time would go on for ever at once: it gets one pass a frame.
            if (length_ == 0 && times_ == endless) return;
        }
        if (pass_ < times_) step_->to(run, snapped(time - pass_ * length_, length_));
    }

    void reset() override {
        pass_ = 0;
        step_->reset();
    }

    bool lead(Run& run, bool begins) override {
        step_->lead(run, begins);
        // Even if the step is done, the pass has yet to be counted, which only to() does.
        return false;
    }

private:
    std::unique_ptr<Step> step_;
    double length_, times_;
    double pass_ = 0;
};

double lengthOf(const act::Steps& steps) {
    double length = 0;
    for (const Action& step : steps) length += step.plan()->seconds();
    return length;
}

double longest(const act::Steps& tracks) {
    double length = 0;
    for (const Action& track : tracks) length = std::max(length, track.plan()->seconds());
    return length;
}

class Sequence : public Action::Plan {
public:
    explicit Sequence(act::Steps steps) : Plan(lengthOf(steps)), steps_(std::move(steps)) {}
    std::unique_ptr<Step> start(bool bent) const override { return std::make_unique<InOrder>(steps_, bent); }
    Action reversed(const Action&) const override {
        act::Steps back;
        for (auto step = steps_.rbegin(); step != steps_.rend(); ++step) back.push_back(act::reverse(*step));
        return act::sequence(std::move(back));
    }

private:
    act::Steps steps_;
};

class Together : public Action::Plan {
public:
    explicit Together(act::Steps tracks) : Plan(longest(tracks)), tracks_(std::move(tracks)) {}
    std::unique_ptr<Step> start(bool bent) const override {
        return std::make_unique<SideBySide>(tracks_, seconds(), bent);
    }
    // What ended early begins late.
    Action reversed(const Action&) const override {
        act::Steps back;
        for (const Action& track : tracks_) {
            // Of tracks of 1 and 0.4 seconds, the second waits 0.6 when reversed. An endless group
            // has no end to line up with.
            const double wait = seconds() == endless ? 0 : seconds() - track.plan()->seconds();
            back.push_back(act::sequence(
                {wait > slack ? act::delay(static_cast<float>(wait)) : Action(), act::reverse(track)}));
        }
        return act::together(std::move(back));
    }

private:
    act::Steps tracks_;
};

class Repeat : public Action::Plan {
public:
    // An endless count is not multiplied, as a length of 0 would give no number.
    Repeat(Action action, double times)
        : Plan(times == endless ? endless : times * action.plan()->seconds()), action_(std::move(action)),
          times_(times) {}
    // To go back, each pass needs steps of its own.
    std::unique_ptr<Step> start(bool bent) const override {
        if (bent) return std::make_unique<InOrder>(act::Steps(static_cast<size_t>(times_), action_), bent);
        return std::make_unique<Passes>(action_, times_);
    }
    Action reversed(const Action&) const override {
        return Action(std::make_shared<Repeat>(act::reverse(action_), times_));
    }

private:
    Action action_;
    double times_;
};

// Without empty actions the groups may use each plan unchecked, and a group of one is that action
// itself.
template<class Group> Action group(act::Steps steps) {
    std::erase_if(steps, [](const Action& step) { return !step; });
    if (steps.empty()) return {};
    if (steps.size() == 1) return steps.front();
    return Action(std::make_shared<Group>(std::move(steps)));
}

} // namespace

namespace act {

Action sequence(Steps steps) { return group<Sequence>(std::move(steps)); }
Action together(Steps tracks) { return group<Together>(std::move(tracks)); }

Action repeat(Action action, int times) {
    if (!action || times < 1) return {};
    return times == 1 ? action : Action(std::make_shared<Repeat>(std::move(action), times));
}

Action forever(Action action) {
    return action ? Action(std::make_shared<Repeat>(std::move(action), endless)) : action;
}

Action reverse(const Action& action) { return action ? action.plan()->reversed(action) : action; }

} // namespace act
} // namespace engine
