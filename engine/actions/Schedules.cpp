#include "engine/actions/Schedules.h"

#include "engine/Loop.h"

namespace engine {

struct Schedules::Entry {
    const void* owner = nullptr;
    std::string name;
    Weak<const Node> node; // blank for other owners
    float interval = 0;
    std::shared_ptr<const Tick> tick; // shared with the running call, which may replace or remove it
    double since = 0;                 // the loop's time when it was scheduled
    double waited = 0;
    bool paused = false;

    bool running() const { return !paused && (node.blank() || (node && node->inScene())); }
    void pass(float dt);
};

// Frames add up to an interval only within the rounding of their sum.
static constexpr double rounding = 1e-4;

void Schedules::Entry::pass(float dt) {
    waited += dt;
    if (waited + rounding < interval) return;
    const float passed = std::max(static_cast<float>(waited), interval);
    waited = 0;
    const auto call = tick;
    (*call)(passed);
}

Schedules::Schedules() = default;
Schedules::~Schedules() = default;

Schedules::Entry& Schedules::put(const void* owner, std::string_view name, float interval, Tick tick) {
    Entry* entry = find(owner, name);
    if (!entry) {
        entry = entries_.emplace_back(std::make_shared<Entry>()).get();
        entry->owner = owner;
        entry->name = name;
        entry->since = loop().time();
    }
    entry->interval = interval > Loop::frameTime ? interval : 0;
    entry->tick = std::make_shared<const Tick>(std::move(tick));
    entry->paused = false;
    return *entry;
}

void Schedules::add(const void* owner, std::string_view name, float interval, Tick tick) {
    put(owner, name, interval, std::move(tick));
}

void Schedules::add(const Node& node, std::string_view name, float interval, Tick tick) {
    put(&node, name, interval, std::move(tick)).node = &node;
}

Schedules::Entry* Schedules::find(const void* owner, std::string_view name) const {
    for (const auto& entry : entries_) {
        if (entry && entry->owner == owner && entry->name == name) return entry.get();
    }
    return nullptr;
}

bool Schedules::has(const void* owner, std::string_view name) const { return find(owner, name); }

void Schedules::remove(const void* owner, std::string_view name) {
    for (auto& entry : entries_) {
        if (entry && entry->owner == owner && entry->name == name) return entry.reset();
    }
}

void Schedules::removeAll(const void* owner) {
    // By index: what a function holds may schedule others when it goes.
    for (size_t i = 0; i < entries_.size(); ++i) {
        if (entries_[i] && entries_[i]->owner == owner) entries_[i].reset();
    }
}

void Schedules::pause(const void* owner) {
    for (const auto& entry : entries_) {
        if (entry && entry->owner == owner) entry->paused = true;
    }
}

void Schedules::resume(const void* owner) {
    for (const auto& entry : entries_) {
        if (entry && entry->owner == owner) entry->paused = false;
    }
}

void Schedules::step(float dt) {
    std::erase(entries_, nullptr);
    // The frame's calls may schedule more, here and before this step: those begin with the next frame.
    for (size_t i = 0; i < entries_.size(); ++i) {
        const auto entry = entries_[i];
        if (entry && entry->running() && entry->since < loop().time()) entry->pass(dt);
    }
}

} // namespace engine
