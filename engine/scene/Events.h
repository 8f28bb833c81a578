#pragma once

// Touches, the back key, custom events and notifications, and who hears them in which order.

#include "engine/Geometry.h"
#include "engine/Ref.h"

#include <any>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace engine {

class Node;
class TextBox;

// One finger from its press to its release. Places are in the design space.
class Touch : public Counted {
public:
    Touch(int id, Vec2 at);
    int id() const { return id_; }
    Vec2 start() const { return start_; }
    Vec2 last() const { return last_; } // where it was in the event before
    Vec2 at() const { return at_; }
    // False from its release on, also when nobody heard of that because the events were switched off.
    bool down() const { return down_; }
    // It has kept within 10 points for longer than a tap takes, like a thumb that holds the phone.
    bool rests() const;
    // A mouse wheel scrolls and zooms by fingers of its own, which mean no press and end by being cancelled.
    static constexpr int wheelId = 100;
    bool byWheel() const { return id_ >= wheelId; }

private:
    friend class Events;
    int id_;
    Vec2 start_, last_, at_;
    Vec2 still_; // within 10 points of this
    double stillSince_;
    bool down_ = true;
};
using Touches = std::vector<Ref<Touch>>;

// Hears all touches that changed in an event, and leaves them to the others.
struct TouchListener {
    std::function<void(const Touches&)> began{}, moved{}, ended{}, cancelled{};
};
// Follows single touches: those for which `began` said yes. With `swallows`, nobody below hears of them.
struct SingleTouchListener {
    std::function<bool(Touch&)> began{};
    std::function<void(Touch&)> moved{}, ended{}, cancelled{};
    bool swallows = false;
};

using ListenerId = int;

class Events {
public:
    Events();
    ~Events();
    enum class Phase { Began, Moved, Ended, Cancelled };
    enum class Key { Back, Return, Backspace };
    struct Finger {
        int id;
        Vec2 at;
    };

    // --- What happens outside. It waits for the next frame.
    void touch(Phase phase, std::vector<Finger> fingers);
    void key(Key key);
    void typed(std::string text);
    // Gives what waits to the listeners; the loop calls it.
    void deliver();

    // Of the press before the one that is being heard; also when events were off and nobody heard it.
    struct Place {
        Vec2 at;
        double time;
    };
    const Place& pressBefore() const { return pressBefore_; }

    // Off drops touches, keys and custom events from the next one on; nothing is kept for later.
    void setEnabled(bool enabled) { enabled_ = enabled; }
    bool enabled() const { return enabled_; }

    // Calls the listeners of a custom event before it returns.
    void send(std::string_view event);
    // Also while events are off, for what happens to the app and not within it.
    void announce(std::string_view event);

    // --- Notifications: observers are called at once, on the caller's thread. Other threads than the game's
    // may send only those whose observers have no owner.
    void observe(const Counted* owner, std::string name, std::function<void(const std::any&)> heard);
    void stopObserving(const Counted* owner, std::string_view name);
    void notify(std::string_view name, const std::any& object = {});

    // The box that has the keyboard, or none.
    void focus(TextBox* box);
    TextBox* focused() const;

private:
    friend class Node;
    struct BackListener {
        std::function<void()> pressed;
    };
    struct EventListener {
        std::string event;
        std::function<void()> heard;
    };
    using Listener = std::variant<TouchListener, SingleTouchListener, BackListener, EventListener>;
    struct Listening;
    struct Observer;
    // Input, and whether the events were on when it came.
    struct Waiting {
        bool heard;
        std::function<void(bool heard)> deliver;
    };
    // A finger that is down. Once a listener keeps it, only those who heard its press hear more of it.
    struct Press {
        Ref<Touch> touch;
        std::vector<ListenerId> heardBy = {};
        bool kept = false;
    };

    // For nodes: a listener is called while its node is in the running scene. The node takes all of them back
    // when it leaves that scene, and when it is destroyed.
    ListenerId add(Node* node, Listener listener);
    void remove(const Node* node, ListenerId id);
    void removeAll(const Node* node);

    // The listeners of these kinds whose nodes are in the running scene, topmost first.
    template<class... Kinds> std::vector<std::shared_ptr<Listening>> topDown() const;
    void deliverTouch(Phase phase, const std::vector<Finger>& fingers, bool heard);
    void deliverKey(Key key);
    Press* follow(Phase phase, const Finger& finger);
    void lift(const std::vector<Finger>& fingers);

    std::vector<std::shared_ptr<Listening>> listeners_;
    std::vector<Waiting> waiting_;
    std::map<int, Press> presses_; // by finger
    Weak<Counted> focused_;
    std::mutex observersLock_;
    std::vector<std::shared_ptr<Observer>> observers_;
    ListenerId lastId_ = 0;
    bool enabled_ = true;
    Place lastPress_{}, pressBefore_{};
};

Events& events();

} // namespace engine
