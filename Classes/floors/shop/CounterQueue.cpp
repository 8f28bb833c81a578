/*
 * Takes a customer from the wish to buy to a place in the queue. waitingCheck sends it walking and
 * sets a timer; when that runs out, afterWaitingAction lets it order and takePlace moves it behind
 * the others. The status links the steps: waitingfailbefore while walking, waitingfail once it
 * stands in the queue. The shop can change during the walk, so the cashier, the length of the
 * queue and the food are looked at again on arrival. Whoever can't go on is handed to complain.
 */
#include "Classes/floors/shop/CounterQueue.h"

#include "Classes/avatar/Person.h"
#include "Classes/floors/furniture/Furnishing.h"
#include "Classes/floors/shop/Complaints.h"
#include "Classes/floors/shop/Customers.h"
#include "Classes/floors/shop/Stands.h"
#include "Classes/floors/shop/VozaziFloor.h"
#include "engine/actions/Action.h"
#include "engine/system/Log.h"

#include <algorithm>
#include <cmath>

using namespace engine;
using Status = Customer::Status;
using Timer = Customer::Timer;

namespace {

constexpr int longestQueue = 4;
constexpr float spacing = 90;

struct Till {
    Cell cell;
    // In which direction the queue grows: 1 is to the right.
    int back() const { return cell.column < Cell::columns / 2 ? 1 : -1; }
    // The cell beside the cashier on the side where the queue grows.
    Cell head() const { return {cell.column + back(), cell.row}; }
    bool hasRoom(int waiting, int extension) const {
        // For a queue growing to the right from column 2 with three waiting, column 5 must be
        // open.
        const int end = cell.column + back() * waiting;
        return back() > 0 ? end <= Cell::lastOpen(extension) : end >= Cell::firstOpen(extension);
    }
};

// Empty when the shop has no cashier, which each caller has to handle.
std::optional<Till> tillOf(const VozaziFloor& shop) {
    const ItemData* cashier = shop.furniture().cashier();
    return cashier ? std::optional(Till{cellOf(*cashier)}) : std::nullopt;
}

// Slides the figure sideways while it plays its walk, with its order hidden for the same time. The
// closing call refers to the customer, so the customer must outlive the move. An empty `then` is
// allowed.
void shuffleAlong(Customer& customer, float way, float seconds, std::function<void()> then) {
    customer.figure->run(act::sequence({act::moveBy(seconds, {way, 0}), act::call([&customer, then] {
                                            customer.figure->setStopAnim();
                                            if (then) then();
                                        })}));
    customer.after(Timer::walk, 0, &Customer::startWalkAction);
    customer.hideOrderFor(seconds);
}

// All walk to the head of the queue; who finds somebody there goes to its end.
void takePlace(Customer& customer, Till till) {
    Customers& customers = customer.shop.customers();
    // Somebody else who is already waiting within 10 units sideways means that the head is
    // occupied.
    const bool taken = std::ranges::any_of(customers.all(), [&](const Customer& other) {
        return &other != &customer && other.status() == Status::waitingfail &&
               std::abs(other.place().x - customer.place().x) <= 10;
    });
    const bool cashierIsLeft = till.back() > 0;
    // A customer that stays faces the cashier; one that must go to the end faces away, and turns
    // round when it gets there.
    customer.faceLeft(cashierIsLeft != taken);
    if (!taken) return;
    // The count includes this customer, whose status is set before the call, hence the 1 taken
    // off. With two ahead it walks 180 units in 2 seconds.
    const float ahead = float(customers.waitingCount() - 1);
    shuffleAlong(customer, spacing * float(till.back()) * ahead, ahead, [&customer, cashierIsLeft] {
        customer.faceLeft(cashierIsLeft);
        customer.gesture(Customer::Mood::ordering);
    });
}

} // namespace

void waitingCheck(Customer& customer) {
    VozaziFloor& shop = customer.shop;
    const int waiting = shop.customers().waitingCount();
    customer.figure->setStopAnim();
    if (shop.stands().running().empty()) return complain(customer, Complaint::nothingToBuy);
    if (waiting >= longestQueue) return complain(customer, Complaint::queueFull);
    const auto till = tillOf(shop);
    if (!till) return complain(customer, Complaint::noWay);

    customer.faceLeft(customer.place().x > till->cell.corner().x - 40 * float(waiting));
    if (till->cell.column >= Cell::columns) return log("캐셔위치 버그");
    if (!till->hasRoom(waiting, shop.getExtending())) return complain(customer, Complaint::queueFull);
    const float walkTime = shop.clickedAndMoveAvatar2(till->head(), *customer.figure);
    if (walkTime <= 0) return complain(customer, Complaint::noWay);
    customer.setStatus(Status::waitingfailbefore);
    // Rounds up to a whole number, and a whole one goes up by 1: 2.3 and 2.0 both become 3. The
    // timer thus never runs out before the walk is over.
    customer.onlyAfter(Timer::arrive, std::round(walkTime + 0.5f), afterWaitingAction);
}

void afterWaitingAction(Customer& customer) {
    VozaziFloor& shop = customer.shop;
    customer.figure->setStopAnim();
    // One whose status has changed on the way, for instance by a complaint, no longer queues.
    if (customer.status() != Status::waitingfailbefore) return;
    const auto till = tillOf(shop);
    if (!till) return log("return afterwating");
    if (shop.customers().waitingCount() >= longestQueue)
        return complain(customer, Complaint::queueFullOnArrival);

    customer.figure->setZ(till->cell.depth() + 1);
    customer.faceLeft(false);
    // What has sold out meanwhile can still be had.
    const std::vector<Display> offered = shop.stands().displays();
    if (offered.empty()) return complain(customer, Complaint::nothingOnArrival);
    const int choice = offered.size() > 1 ? customer.roll(int(offered.size())) : 0;
    customer.showOrder(offered[choice].food, 100 + choice);
    // Must precede takePlace, which counts on this customer being among those waiting.
    customer.setStatus(Status::waitingfail);
    log("주문 손님 추가 count %i", shop.customers().waitingCount());
    // Its patience lasts from 50 to 70, drawn anew for each customer.
    customer.onlyAfter(Timer::leave, float(50 + customer.roll(21)), waitingfail_moveOut);
    customer.figure->setWinkFace();
    takePlace(customer, *till);
}

void moveQueueUp(const Customer& served) {
    const auto till = tillOf(served.shop);
    if (!till) return;
    const float back = float(till->back());
    // Multiplying by the direction makes one test serve both sides. With the queue growing to the
    // left and the served one at 300, another at 210 gives -90 * -1 = 90 and moves 90 to the
    // right. The served customer passes the test too if its status is still waitingfail.
    for (Customer& other : served.shop.customers().all())
        if (other.status() == Status::waitingfail && (other.place().x - served.place().x) * back >= 0)
            shuffleAlong(other, -spacing * back, 1, nullptr);
}
