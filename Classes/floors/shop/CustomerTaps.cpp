/*
 * Finds the customer under a tap and carries out what the tapped bubble asked for. tapCustomer()
 * goes through the customers in order of arrival and stops at the first who takes the tap, so one
 * tap serves one customer. What follows is read from `outcomes`: the new status, the line, the
 * gesture, the pay and the step a second later. serve() works through such a row in the same way
 * for each kind of bubble, then tells the quests.
 */
#include "Classes/floors/shop/CustomerTaps.h"

#include "Classes/avatar/Person.h"
#include "Classes/data/design/Foods.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/Bubbles.h"
#include "Classes/floors/Storeys.h"
#include "Classes/floors/shop/CounterQueue.h"
#include "Classes/floors/shop/CustomerReports.h"
#include "Classes/floors/shop/Customers.h"
#include "Classes/floors/shop/Regulars.h"
#include "Classes/floors/shop/Skills.h"
#include "Classes/floors/shop/VozaziFloor.h"

using namespace engine;

namespace {

using Status = Customer::Status;
using Mood = Customer::Mood;
using Timer = Customer::Timer;

struct Bill {
    int gold = 0, exp = 0;
    float height = 0; // over its feet, where the coins start
};

// The multiplier raises the gold but not the exp: spending 10 with a multiplier of 2 hands 20 to
// withSalesman() and gives 10 exp.
Bill tipOf(const Customer& customer) {
    const int spending = customer.figure->spending;
    return {customer.shop.withSalesman(spending * customer.shop.skills().tipMultiplier()), spending};
}

// Pays the profit: a price of 30 and a cost of 10 hand 20 to withSalesman(). Without a food row
// the bill is all zeros.
Bill saleTo(const Customer& customer) {
    const Food* food = foodAt(customer.orderFood);
    return food ? Bill{customer.shop.withSalesman(food->price - food->cost), food->exp, 18} : Bill{};
}

constexpr std::string_view tipLines[] = {"mumble_20", "mumble_21", "mumble_22", "mumble_23", "mumble_24",
                                         "mumble_25", "mumble_26", "mumble_27", "mumble_28", "mumble_29"};
constexpr std::string_view returnLines[] = {"customer_talk1", "customer_talk2", "customer_talk3",
                                            "customer_talk4"};
constexpr std::string_view orderLines[] = {"cafe_talk3", "cafe_talk4", "cafe_talk5"};

struct Outcome {
    Customer::Bubble bubble;
    Occasion occasion;
    Status status;
    std::span<const std::string_view> lines;
    std::optional<Mood> mood;
    Bill (*bill)(const Customer&);
    // A second later
    Timer timer;
    void (*next)(Customer&);
};
// Tried from top to bottom, so a tip goes before anger and anger before an order. A row without a
// bill earns nothing and reports 0 gold.
constexpr Outcome outcomes[] = {
    {Customer::tipBubble, Occasion::tip, Status::tipOK, tipLines, {}, tipOf, Timer::leave, moveOut},
    {Customer::angryBubble, Occasion::caught, Status::waitingCheck, returnLines, Mood::returning, nullptr,
     Timer::decide, waitingCheck},
    {Customer::orderBox, Occasion::order, Status::waiting, orderLines, Mood::pleased, saleTo, Timer::leave,
     moveOut},
};

void serve(Customer& customer, const Outcome& outcome) {
    VozaziFloor& shop = customer.shop;
    Person& figure = *customer.figure;
    shop.building()->storeys().player.moveAvatar(shop, customer.place() + Vec2{50, 0}, figure.z() + 2);
    tapFlash(figure, overHead, figure.z() + 2);
    // Gone at once, so a second tap during the coming second finds nothing to be paid for again.
    customer.removeBubble(outcome.bubble);

    customer.setStatus(outcome.status);
    const int line = customer.sayOneOf(outcome.lines);
    if (outcome.mood) customer.gesture(*outcome.mood);
    // Also calls off whatever the customer still had planned. The status must be set before
    // moveOut runs, which goes by it: tipOK rises from the chair, waiting lets the queue move up.
    customer.onlyAfter(outcome.timer, 1, outcome.next);

    const Bill bill = outcome.bill ? outcome.bill(customer) : Bill{};
    if (outcome.bill) shop.earn(bill.gold, bill.exp, customer.place() + Vec2{0, bill.height});
    report(outcome.occasion, customer, line, bill.gold);
}

bool tap(Customer& customer, Vec2 place) {
    const auto [x, y] = customer.place();
    // A regular is tapped on its body, not on a bubble. Standing at (300, 50), it takes taps from
    // x 240 to 340 and from y 50 to 230.
    if (customer.inSpotlight() && Rect{x - 60, y, 100, 180}.contains(place)) {
        greetRegular(customer);
        return true;
    }
    for (const Outcome& outcome : outcomes) {
        const Node* bubble = customer.bubble(outcome.bubble);
        // A bubble that is hidden for the moment takes no tap. The pointer may be null, so
        // visible() is read after bubbleHolds() has said yes.
        if (!bubbleHolds(bubble, place) || !bubble->visible()) continue;
        serve(customer, outcome);
        return true;
    }
    return false;
}

} // namespace

bool tapCustomer(VozaziFloor& shop, Vec2 place) {
    for (Customer& customer : shop.customers().all())
        if (tap(customer, place)) return true;
    return false;
}
