#pragma once

#include "Classes/floors/GameFloor.h"

#include <functional>
#include <span>

class VozaziFloor;

// Someone in a cooking shop. Its timed steps run on its figure and end with it, so they may hold on to it.
class Customer {
public:
    enum class Status {
        none,              // strolls without a plan, or has given up
        waitingCheck,      // will try the counter
        chairCheck,        // will look for a chair, or walks to one
        waitingfailbefore, // walks to the counter
        waitingfail,       // stands there with an order
        waiting,           // has been served, and still holds its place
        mumble,
        sit,
        getTip, // sits, and will leave a tip
        tipOK,  // sits, and the tip has been taken
        moveout,
        patron_time, // a regular's show
        angryaction,
    };
    // Each has room for one step, so that it can be called off alone. The numbers are the figure's holders.
    enum class Timer { leave = 1, show, arrive, remove, walk, tip, decide };
    // What asks for a tap, in the order in which they are tried.
    enum Bubble { tipBubble, angryBubble, orderBox, bubbleCount };
    enum class Mood { grumbling, pleased, returning, ordering };
    using Step = std::function<void(Customer&)>;

    Customer(VozaziFloor& in, Guest guest);
    ~Customer();

    VozaziFloor& shop;
    const engine::Ref<Person> figure;
    const int skill;       // only a regular has one
    std::string chairUuid; // that it walks to or sits on
    int orderFood = 0;     // its row in `foods`
    bool scripted = false; // a tutorial's: its bubbles wait for ever, and it never quite leaves

    Status status() const { return status_; }
    void setStatus(Status status);
    bool isSeated() const;
    bool isQueued() const { return status_ == Status::waitingfail || status_ == Status::waiting; }
    engine::Vec2 place() const;
    // The player's card of this guest, or that of the collection book, or none.
    const Card* card() const;
    // Below this number, by the dice of its shop.
    int roll(int below) const;

    // --- Timed steps
    void after(Timer timer, float seconds, Step step);
    void person_ActionStop();
    // This step, in place of all others.
    void onlyAfter(Timer timer, float seconds, Step step);

    // --- What it shows
    void faceLeft(bool left);
    void gesture(Mood mood);
    void startWalkAction();
    // One of these interface texts; gives its index.
    int sayOneOf(std::span<const std::string_view> tags, int z = 4);
    void exclaim();

    engine::Node* bubble(Bubble which) const;
    void removeBubble(Bubble which);
    void showOrder(int food, int z = 100);
    void showTip();
    void showAnger();
    // While it moves along the queue.
    void hideOrderFor(float seconds);

    bool inSpotlight() const { return spotlight_ != nullptr; }
    void setSpotlight(bool on);

private:
    void putBubble(Bubble which, engine::Node* picture, int z);

    const std::string cardName_;
    Status status_ = Status::none;
    engine::Weak<engine::Node> bubbles_[bubbleCount];
    engine::Ref<engine::Node> spotlight_;
};
