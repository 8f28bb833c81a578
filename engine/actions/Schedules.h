#pragma once

// Functions that the loop calls every frame or every so often.

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Node;

// A schedule is known by its owner and a name: the same name again is the same schedule with a new interval
// and function. The first call comes after a full interval; a long frame makes one call, which is told the
// time that really passed. An interval of a frame or less is every frame. Nodes schedule through
// Node::schedule; other owners use this and stop it themselves.
class Schedules {
public:
    using Tick = std::function<void(float dt)>;

    Schedules();
    ~Schedules();
    void add(const void* owner, std::string_view name, float interval, Tick tick);
    // One of a node waits while the node is outside the running scene.
    void add(const Node& node, std::string_view name, float interval, Tick tick);
    void remove(const void* owner, std::string_view name);
    void removeAll(const void* owner);
    bool has(const void* owner, std::string_view name) const;
    void pause(const void* owner);
    void resume(const void* owner);

    void step(float dt);

private:
    struct Entry;
    Entry& put(const void* owner, std::string_view name, float interval, Tick tick);
    Entry* find(const void* owner, std::string_view name) const;

    // In the order of their scheduling. A removed one leaves its place empty until the next step.
    std::vector<std::shared_ptr<Entry>> entries_;
};

Schedules& schedules();

} // namespace engine
