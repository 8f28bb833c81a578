/*
 * Collects input, hands it to listeners in the scene, and carries named events and notifications.
 * touch, key and typed only queue; deliver runs the queue, and deliverTouch keeps one Press for
 * each finger that is down and offers it to the listeners from the topmost node to the lowest.
 * Dispatches work on copies of the lists, so what a callback adds or removes can't upset the loop,
 * and the flag `over` silences entries taken back meanwhile. Only the observers are guarded by a
 * lock.
 */
#include "engine/scene/Events.h"

#include "engine/Loop.h"
#include "engine/scene/Node.h"
#include "engine/scene/TextBox.h"

#include <atomic>

namespace engine {

// Held by shared pointers, so an entry that removes itself lives until its dispatch is done.
struct Events::Listening {
    ListenerId id;
    Node* node;
    Listener listener;
    bool over = false; // taken back: a running dispatch passes it over

    void hear(TouchListener& all, Phase phase, const std::vector<Press*>& changed) const;
    void hear(SingleTouchListener& single, Phase phase, const std::vector<Press*>& changed) const;
    bool follows(const Press& press) const { return std::ranges::count(press.heardBy, id) > 0; }
};

struct Events::Observer {
    Weak<const Counted> owner;
    std::string name;
    std::function<void(const std::any&)> heard;
    // Atomic, as takeOut sets it under the lock while hears reads it without, maybe on another
    // thread.
    std::atomic<bool> over = false;

    bool orphan() const { return !owner.blank() && !owner; }
    bool hears() const {
        const Counted* object = owner.get();
        return !over && (owner.blank() || (object && !object->gone()));
    }
};

Touch::Touch(int id, Vec2 at)
    : id_(id), start_(at), last_(at), at_(at), still_(at), stillSince_(loop().time()) {}
bool Touch::rests() const { return loop().time() - stillSince_ >= 0.4; }

Events::Events() = default;
Events::~Events() = default;

// Takes what matches out of a list. The functions go with the result, not before: what they hold may come
// back to the list when it goes.
template<class Entry, class Match>
static std::vector<std::shared_ptr<Entry>> takeOut(std::vector<std::shared_ptr<Entry>>& list, Match match) {
    std::vector<std::shared_ptr<Entry>> taken;
    std::erase_if(list, [&](const auto& entry) {
        if (!match(*entry)) return false;
        entry->over = true;
        taken.push_back(entry);
        return true;
    });
    return taken;
}

// --- Listeners

ListenerId Events::add(Node* node, Listener listener) {
    listeners_.push_back(std::make_shared<Listening>(++lastId_, node, std::move(listener)));
    return lastId_;
}

void Events::remove(const Node* node, ListenerId id) {
    takeOut(listeners_, [&](const Listening& l) { return l.id == id && l.node == node; });
}

void Events::removeAll(const Node* node) {
    takeOut(listeners_, [&](const Listening& l) { return l.node == node; });
}

// The nodes from the root down to one.
using Way = std::vector<const Node*>;

static Way wayTo(const Node* node) {
    Way way;
    for (; node; node = node->parent()) way.push_back(node);
    std::ranges::reverse(way);
    return way;
}

static bool drawnOver(const Way& a, const Way& b) {
    const float globalA = a.back()->globalZ(), globalB = b.back()->globalZ();
    if (globalA != globalB) return globalA > globalB;
    // The first place where the ways part: below a common root both nodes there are children of
    // one parent, and their order decides. For a node and itself both ways end and the answer is
    // false, as a sort needs.
    const auto [inA, inB] = std::ranges::mismatch(a, b);
    // One is above the other in the tree: only children of a negative order are drawn under their parent.
    if (inA == a.end()) return inB != b.end() && (*inB)->z() < 0;
    if (inB == b.end()) return (*inA)->z() >= 0;
    return (*inA)->order() > (*inB)->order();
}

template<class... Kinds> std::vector<std::shared_ptr<Events::Listening>> Events::topDown() const {
    std::vector<std::pair<Way, std::shared_ptr<Listening>>> found;
    for (const auto& l : listeners_) {
        const bool wanted = (std::holds_alternative<Kinds>(l->listener) || ...);
        if (wanted && l->node->inScene()) found.emplace_back(wayTo(l->node), l);
    }
    // Stable, so that listeners on one node keep the order in which they were added.
    std::ranges::stable_sort(found, drawnOver, [](const auto& entry) -> const Way& { return entry.first; });
    std::vector<std::shared_ptr<Listening>> sorted;
    for (auto& [way, l] : found) sorted.push_back(std::move(l));
    return sorted;
}

// --- Input

void Events::touch(Phase phase, std::vector<Finger> fingers) {
    // enabled_ is noted as the input arrives, and deliver asks for it again. A touch is passed on
    // even when it isn't to be heard, so that its release can clear the press.
    waiting_.push_back({enabled_, [=, this](bool heard) { deliverTouch(phase, fingers, heard); }});
}

void Events::key(Key key) {
    waiting_.push_back({enabled_, [=, this](bool heard) {
                            if (heard) deliverKey(key);
                        }});
}

void Events::typed(std::string text) {
    waiting_.push_back({enabled_, [=, this](bool heard) {
                            if (TextBox* box = focused(); box && heard) box->typed(text);
                        }});
}

void Events::deliver() {
    // What a callback queues meanwhile waits for the next deliver.
    for (const auto& input : std::exchange(waiting_, {})) {
        // Nobody sees what a hidden box would take.
        if (TextBox* box = focused(); box && !box->shown()) box->closeKeyboard();
        input.deliver(input.heard && enabled_);
    }
}

// None for an unknown finger, and for one that stays where it was.
Events::Press* Events::follow(Phase phase, const Finger& finger) {
    if (phase == Phase::Began) return &(presses_[finger.id] = {.touch = make<Touch>(finger.id, finger.at)});
    const auto known = presses_.find(finger.id);
    if (known == presses_.end()) return nullptr;
    Touch& touch = *known->second.touch;
    if (phase == Phase::Moved && touch.at_ == finger.at) return nullptr;
    touch.last_ = std::exchange(touch.at_, finger.at);
    // Trembling within 10 of still_ leaves the clock running; a slow drift restarts it once it has
    // come further than that. So a touch can rest without standing perfectly still.
    if (length(touch.at_ - touch.still_) > 10) touch.still_ = touch.at_, touch.stillSince_ = loop().time();
    touch.down_ = phase == Phase::Moved;
    return &known->second;
}

void Events::lift(const std::vector<Finger>& fingers) {
    for (const auto& finger : fingers) {
        const auto known = presses_.find(finger.id);
        if (known == presses_.end()) continue;
        known->second.touch->down_ = false;
        presses_.erase(known);
    }
}

template<class L> static const auto& afterPress(const L& listener, Events::Phase phase) {
    using enum Events::Phase;
    // Not for Began, which would give `cancelled`. The three members must be of one type, or the
    // condition would give a temporary and the reference would dangle.
    return phase == Moved ? listener.moved : phase == Ended ? listener.ended : listener.cancelled;
}

void Events::Listening::hear(TouchListener& all, Phase phase, const std::vector<Press*>& changed) const {
    Touches touches;
    for (Press* press : changed) {
        // A kept press is only for those that already follow it. One that nobody keeps goes to
        // each listener of this kind, even one added after the press began.
        if (press->kept && !follows(*press)) continue;
        // Noted even without a `began`, or a listener further down that keeps the press would cut
        // this one off from its moves.
        if (phase == Phase::Began) press->heardBy.push_back(id);
        touches.push_back(press->touch);
    }
    const auto& call = phase == Phase::Began ? all.began : afterPress(all, phase);
    if (call && !touches.empty()) call(touches);
}

void Events::Listening::hear(SingleTouchListener& single, Phase phase,
                             const std::vector<Press*>& changed) const {
    for (Press* press : changed) {
        // The callback for one finger may have removed this listener before the next.
        if (over) return;
        if (phase != Phase::Began) {
            const auto& call = afterPress(single, phase);
            if (call && follows(*press)) call(*press->touch);
        } else if (!press->kept && single.began && single.began(*press->touch)) {
            // `began` said yes, so this listener will hear the finger's moves and its end. With
            // `swallows`, listeners further down get nothing of it.
            press->heardBy.push_back(id);
            press->kept = single.swallows;
        }
    }
}

void Events::deliverTouch(Phase phase, const std::vector<Finger>& fingers, bool heard) {
    // Only real fingers count as presses here, not the wheel's, whose ids start at wheelId. The
    // last two are kept with place and time.
    if (phase == Phase::Began && !fingers.empty() && fingers.front().id < Touch::wheelId)
        pressBefore_ = std::exchange(lastPress_, {fingers.front().at, loop().time()});
    // Also when nobody hears of it, a release ends a touch, and a press is never the same touch as before.
    if (phase == Phase::Began || (!heard && phase != Phase::Moved)) lift(fingers);
    if (!heard) return;
    // Not by a listener of the box, as a menu above may keep the press from it.
    TextBox* const box = focused();
    const auto onBox = [box](const Finger& finger) { return box->holds(finger.at); };
    // A press beside the box closes the keyboard, and still goes on to the listeners.
    if (box && phase == Phase::Began && std::ranges::none_of(fingers, onBox)) box->closeKeyboard();
    std::vector<Press*> changed;
    for (const auto& finger : fingers) {
        if (Press* press = follow(phase, finger)) changed.push_back(press);
    }
    if (changed.empty()) return;
    for (const auto& l : topDown<TouchListener, SingleTouchListener>()) {
        if (l->over) continue;
        if (auto* all = std::get_if<TouchListener>(&l->listener)) l->hear(*all, phase, changed);
        if (auto* single = std::get_if<SingleTouchListener>(&l->listener)) l->hear(*single, phase, changed);
    }
    // Not sooner, as `changed` points into presses_.
    if (phase == Phase::Ended || phase == Phase::Cancelled) lift(fingers);
}

void Events::deliverKey(Key key) {
    // A box with the focus takes every key, Back too, and the back listeners hear nothing. Without
    // one only Back counts, and it goes through the listeners from the topmost down without
    // stopping at the first.
    if (TextBox* box = focused()) return box->keyed(key);
    if (key != Key::Back) return;
    for (const auto& l : topDown<BackListener>()) {
        if (!l->over) std::get<BackListener>(l->listener).pressed();
    }
}

void Events::focus(TextBox* box) { focused_ = box; }
TextBox* Events::focused() const { return static_cast<TextBox*>(focused_.get()); }

// --- Custom events and notifications

void Events::send(std::string_view event) {
    if (enabled_) announce(event);
}

void Events::announce(std::string_view event) {
    // In the order in which they were added, not by what is on top.
    std::vector<std::shared_ptr<Listening>> listening;
    std::ranges::copy_if(listeners_, std::back_inserter(listening), [&](const auto& l) {
        const auto* wanted = std::get_if<EventListener>(&l->listener);
        return wanted && wanted->event == event && l->node->inScene();
    });
    for (const auto& l : listening) {
        if (!l->over) std::get<EventListener>(l->listener).heard();
    }
}

void Events::observe(const Counted* owner, std::string name, std::function<void(const std::any&)> heard) {
    auto observer = std::make_shared<Observer>(owner, std::move(name), std::move(heard));
    std::unique_lock lock(observersLock_);
    const auto forgotten = takeOut(observers_, [](const Observer& o) { return o.orphan(); });
    observers_.push_back(std::move(observer));
    // By hand, as `forgotten` is destroyed before `lock`: its functions may free objects that call
    // stopObserving, which would wait for a lock that this thread holds.
    lock.unlock();
}

void Events::stopObserving(const Counted* owner, std::string_view name) {
    std::unique_lock lock(observersLock_);
    const auto forgotten =
        takeOut(observers_, [&](const Observer& o) { return o.owner.get() == owner && o.name == name; });
    lock.unlock();
}

void Events::notify(std::string_view name, const std::any& object) {
    std::vector<std::shared_ptr<Observer>> named;
    std::unique_lock lock(observersLock_);
    std::ranges::copy_if(observers_, std::back_inserter(named),
                         [&](const auto& o) { return o->name == name; });
    // The callbacks run without the lock, so they may observe, stop observing or notify.
    lock.unlock();
    for (const auto& observer : named) {
        // Asked just before each call, as an earlier one may have stopped this observer or ended
        // its owner.
        if (observer->hears()) observer->heard(object);
    }
}

} // namespace engine
