/*
 * Steps the running actions of all nodes once a frame. run() puts each one both into running_,
 * which owns it and gives the order, and into its node's Actor, whose Place the runs on that node
 * share. step() lets waiting runs read their starting values, then advances them in turn. An ended
 * run leaves its Actor at once but stays in running_, marked over, until step() has passed through
 * them all, so indices and pointers hold while calls start and stop others.
 */
#include "engine/actions/Action.h"

#include "engine/Loop.h"
#include "engine/actions/ActionPlan.h"

namespace engine {

float Action::duration() const { return plan_ ? static_cast<float>(plan_->seconds()) : 0; }

struct Actions::Running : Run {
    // The members are initialised in the order of their declaration: length is read before the
    // plan is moved away, and the step is made from the action kept here, since it refers to that
    // plan.
    Running(Node& actor, Place& at, Action plan, int ownTag)
        : Run{actor, at}, tag(ownTag), length(plan.plan()->seconds()), action(std::move(plan)),
          step(action.plan()->start(false)) {}

    void release() {
        step.reset();
        action = {};
    }

    const int tag;
    const double length;
    Action action;
    std::unique_ptr<Step> step;
    double time = 0;
    bool begun = false;
    // The loop's time at its start: within a frame it begins with the next one.
    const double since = loop().time();
};

struct Actions::Actor {
    Place place;
    std::vector<Running*> running;
};

Actions::Actions() = default;
Actions::~Actions() = default;

void Actions::run(Node& node, const Action& action, int tag) {
    if (!action) return;
    auto& actor = actors_[&node];
    if (!actor) actor = std::make_unique<Actor>();
    running_.push_back(std::make_unique<Running>(node, actor->place, action, tag));
    actor->running.push_back(running_.back().get());
}

template<class Which> void Actions::end(const Node& node, Which which) {
    const auto actor = actors_.find(&node);
    if (actor == actors_.end()) return;
    auto& all = actor->second->running;
    const auto kept = std::partition(all.begin(), all.end(), [&](Running* r) { return !which(*r); });
    const std::vector<Running*> ended(kept, all.end());
    all.erase(kept, all.end());
    // This frees the Place that the ended runs refer to, so none of them may step again.
    if (all.empty()) actors_.erase(actor);
    for (Running* run : ended) run->over = true;
    // Last, as what an action holds may start and stop others when it goes.
    for (Running* run : ended) {
        // The run in progress is still inside its own step, perhaps in a function that the step
        // holds; advance() releases it once that returns.
        if (run != stepping_) run->release();
    }
}

void Actions::stop(const Node& node) {
    end(node, [](const Running&) { return true; });
}

void Actions::stop(const Node& node, int tag) {
    end(node, [tag](const Running& run) { return run.tag == tag; });
}

const std::vector<Actions::Running*>& Actions::of(const Node& node) const {
    static const std::vector<Running*> none;
    const auto actor = actors_.find(&node);
    return actor != actors_.end() ? actor->second->running : none;
}

bool Actions::acting(const Node& node) const { return !of(node).empty(); }
bool Actions::acting(const Node& node, int tag) const {
    return std::ranges::any_of(of(node), [tag](const Running* run) { return run->tag == tag; });
}

void Actions::pause(const Node& node) {
    for (Running* run : of(node)) run->paused = true;
}

void Actions::resume(const Node& node) {
    for (Running* run : of(node)) run->paused = false;
}

// Reads the starting values of those that have not stepped yet, and tells whether there are any.
bool Actions::begin(size_t from, size_t to) {
    bool any = false;
    for (size_t i = from; i < to; ++i) {
        Running& run = *running_[i];
        if (run.time > 0 || run.since == loop().time() || !run.goesOn()) continue;
        run.step->lead(run, true);
        any = run.begun = true;
    }
    return any;
}

void Actions::step(float dt) {
    // Those that start meanwhile wait for the next frame.
    const size_t count = running_.size();
    // Those that begin in this one all start from the same, which is what a call before them leaves.
    bool waiting = begin(0, count);
    for (size_t i = 0; i < count; ++i) {
        Running& run = *running_[i];
        if (!run.begun || !run.goesOn()) continue;
        advance(run, dt);
        // A step without duration may have changed nodes, so those behind it that have not stepped
        // yet read their starting values again.
        if (std::exchange(run.acted, false) && waiting) waiting = begin(i + 1, count);
    }
    std::erase_if(running_, [](const auto& run) { return run->over; });
}

void Actions::advance(Running& run, float dt) {
    run.time += dt;
    stepping_ = &run;
    // Thirty frames of 1/60 add up to about 0.5; snapping makes that exactly 0.5, so the last step
    // gets the full share.
    run.step->to(run, snapped(std::min(run.time, run.length), run.length));
    stepping_ = nullptr;
    if (run.over) {
        run.release();
    } else if (run.goesOn() && reached(run.time, run.length)) {
        end(run.node, [&run](const Running& other) { return &other == &run; });
    }
}

void Actions::settle() {
    for (const auto& run : running_) {
        // begun stays false, so begin() still reads the starting values in the next frame.
        if (!run->begun && run->goesOn()) run->step->lead(*run, false);
    }
}

size_t Actions::running() const {
    return static_cast<size_t>(std::ranges::count_if(running_, [](const auto& run) { return !run->over; }));
}

} // namespace engine
