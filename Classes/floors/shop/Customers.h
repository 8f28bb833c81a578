#pragma once

#include "Classes/floors/shop/Arrivals.h"
#include "Classes/floors/shop/Customer.h"

#include <list>

// Who is in one cooking shop, from coming in to going out. The queue's length and the taken chairs are
// counted from them, so neither can outlast a customer.
class Customers {
public:
    explicit Customers(VozaziFloor& shop);

    // In the order in which they came.
    std::list<Customer>& all() { return all_; }
    int waitingCount() const;
    // All that they decide by chance: a number below the one given.
    std::function<int(int)> roll;
    // One who has not been tapped; until it is, or has left, no other comes.
    bool regularPresent() const { return std::ranges::any_of(all_, &Customer::inSpotlight); }

    // --- Coming and going
    void saveAvatar(Guest guest);
    void saveAvatar_2(Guest guest); // who has been here for a while
    // Stands where its figure is, and does nothing by itself.
    Customer& add(Guest guest, int z);
    void remove_person(Customer& customer);
    void personVarClear(); // all of them, at once

    // --- The shop's tick
    void letIn(float dt, bool heldBack);
    void sortByDepth();
    // The first who stands about without an order.
    void sendStuckAway();

    // --- Their furniture goes
    void removeChairPersonCheck(const std::string& chairUuid);
    void removeCasherPersonCheck();

    // And the bubbles of the angry.
    void order_box_setVisable(bool visible);

private:
    int drawLane();
    void decideIn(Customer& customer, int seconds);
    bool isTimeForNext() const;
    bool isEnterableInFloor();
    bool regularIsDue() const;

    VozaziFloor& shop_;
    std::list<Customer> all_;
    AdmissionWave wave_;
    float spawnTimer_ = 0;
};

// Gives up its chair or its place in the queue, makes a last gesture, and walks out.
void moveOut(Customer& customer);
// Its patience is over: it goes without one.
void waitingfail_moveOut(Customer& customer);
