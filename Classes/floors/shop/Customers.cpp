/*
 * Lets customers in, keeps them sorted by depth and sees them out. letIn() collects time and asks
 * the shop for a new guest when one is due; saveAvatar() or saveAvatar_2() puts a guest into the
 * list and gives it a first plan by the dice. From then on timed steps drive each customer, and
 * its status decides how it leaves. The ways out shown here by walkOut() end in remove_person(),
 * which takes the customer from the layer, the shop's array and the list together.
 */
#include "Classes/floors/shop/Customers.h"

#include "Classes/avatar/Person.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/GuestDraw.h"
#include "Classes/floors/Walk.h"
#include "Classes/floors/furniture/Furnishing.h"
#include "Classes/floors/shop/Complaints.h"
#include "Classes/floors/shop/CounterQueue.h"
#include "Classes/floors/shop/Seating.h"
#include "Classes/floors/shop/Skills.h"
#include "Classes/floors/shop/Stands.h"
#include "Classes/floors/shop/VozaziFloor.h"
#include "engine/actions/Action.h"
#include "engine/system/Device.h"

#include <algorithm>

using namespace engine;
using Status = Customer::Status;
using Timer = Customer::Timer;

// `roll` is a public function object, so other dice can be put in its place; customers throw
// through it too.
Customers::Customers(VozaziFloor& shop) : roll([](int below) { return dice().below(below); }), shop_(shop) {}

int Customers::waitingCount() const { return int(std::ranges::count_if(all_, &Customer::isQueued)); }

// --- Who comes when

bool Customers::isEnterableInFloor() {
    const int chairs = int(shop_.furniture().pieces(PieceKind::chair).size());
    // With a stand running, an extension of 2 and 6 chairs make room for 12; with none running it
    // is 3, whatever the furniture.
    const int room = shop_.stands().running().empty() ? 3 : shop_.getExtending() + chairs + 4;
    return wave_.admits(int(all_.size()), room);
}

bool Customers::regularIsDue() const {
    // In 101, by the number of guest slots that hold a card.
    constexpr int chances[] = {0, 2, 3, 3, 3};
    // With two cards the chance is 3 in 101, as roll() gives 0 to 100 and 0, 1 and 2 win; with no
    // card it is nil. The table ends at four cards, so more slots need more entries.
    return roll(101) < chances[regularUuids(Regulars::ofShops).size()] && !regularPresent();
}

bool Customers::isTimeForNext() const {
    const int attraction = shop_.getPulling();
    if (attraction < leastAttraction) return false;
    if (!session().isOwner) return spawnTimer_ > arrivalOnVisit(attraction, shop_.record().order_count);
    // Free chairs take long to count, and only matter between the shortest wait and the longest.
    const auto due = [&](size_t chairs) { return spawnTimer_ > arrivalAtHome(attraction, int(chairs)); };
    // Suppose the wait is 20 without free chairs and 8 with chairsThatDraw. At 25 the first test
    // lets a guest in, at 5 the second refuses, and at 12 the free chairs are really counted.
    return due(0) || (due(chairsThatDraw) && due(freeChairs(shop_).size()));
}

void Customers::letIn(float dt, bool heldBack) {
    spawnTimer_ += dt;
    // The time is added before this, so a guest who became due while held back comes as soon as
    // that ends.
    if (heldBack) return;
    bool regular = false;
    // A rush goes by its own interval alone: neither attraction nor room is asked, and no regular
    // comes.
    if (shop_.skills().groupGuestRush()) {
        if (spawnTimer_ <= arrivalInRush) return;
    } else {
        // The timer is kept when there is no room, so the next tick tries again. The wave is asked
        // last, when a guest is due.
        if (!isTimeForNext() || !isEnterableInFloor()) return;
        regular = session().isOwner && regularIsDue();
    }
    spawnTimer_ = 0;
    if (!shop_.managementState()) regular ? shop_.createConsumer() : shop_.createPerson();
}

// --- Coming

Customer& Customers::add(Guest guest, int z) {
    // Timed steps hold on to the customer's address. A list keeps it valid while others come and
    // go; a vector would not.
    Customer& customer = all_.emplace_back(shop_, std::move(guest));
    customer.figure->setVisible(shop_.objectsVisible());
    shop_.objectLayer()->add(customer.figure, z);
    shop_.avatarArray.push_back(customer.figure);
    return customer;
}

int Customers::drawLane() {
    constexpr int aisles[] = {0, 3, 4, 7, 8};
    const int lane = aisles[roll(5)];
    // The dice are thrown in a rush as well, though everyone then takes lane 0.
    return shop_.skills().groupGuestRush() ? 0 : lane;
}

// Lane 0 gives 220 and lane 8 gives 60, so higher lanes are drawn further back.
static int depthOfLane(int lane) { return 220 - 20 * lane; }

void Customers::decideIn(Customer& customer, int seconds) {
    const bool counter = roll(2);
    customer.onlyAfter(Timer::decide, float(seconds), counter ? waitingCheck : chairCheck);
    // The status already names the plan while the customer still strolls towards it.
    customer.setStatus(counter ? Status::waitingCheck : Status::chairCheck);
}

void Customers::saveAvatar(Guest guest) {
    const int lane = drawLane();
    Customer& customer = add(std::move(guest), depthOfLane(lane));
    customer.figure->startWalkAnim(shop_.getExtending(), lane, false);
    // A regular gets no timer here: it waits in its light for a tap. Others decide after 10 to 49
    // seconds, and on a visit to someone else's shop nobody does.
    if (customer.skill)
        customer.setSpotlight(true);
    else if (session().isOwner)
        decideIn(customer, 10 + roll(40));
}

void Customers::saveAvatar_2(Guest guest) {
    const int lane = drawLane(), extension = shop_.getExtending();
    // An extension of 4 gives a reach of 1 to 4. With none the dice are left alone, as there is no
    // number below 0 to draw.
    const int reach = extension ? extension - roll(extension) : 0;
    Customer& customer = add(std::move(guest), depthOfLane(lane));
    customer.figure->startWalkAnim_2(reach, lane, roll(2) == 0);
    if (session().isOwner) decideIn(customer, 3 + roll(22));
}

// --- While they are here

void Customers::sortByDepth() {
    for (Customer& customer : all_) {
        if (customer.status() == Status::patron_time) continue; // stands above the shade
        const auto [x, y] = customer.place();
        // Rows are 18 high and each is shifted 40 to the right. At (465, 90) the row is 5 and the
        // column (465 - 25 - 200) / 100 = 2, so z is (rows - 5) * 20 + 7. Higher up means further
        // back.
        const int row = int(y / 18), column = int((x - 25 - 40 * float(row)) / 100);
        const int z = (Cell::rows - row) * 20 + column + 5;
        if (customer.figure->z() != z) customer.figure->setZ(z);
    }
}

void Customers::order_box_setVisable(bool visible) {
    for (const Customer& customer : all_)
        for (const auto which : {Customer::angryBubble, Customer::orderBox})
            if (Node* bubble = customer.bubble(which)) bubble->setVisible(visible);
}

void Customers::sendStuckAway() {
    const auto stuck = std::ranges::find_if(all_, [](const Customer& customer) {
        const Status status = customer.status();
        return !customer.bubble(Customer::orderBox) &&
               (customer.isQueued() || status == Status::waitingfailbefore || status == Status::mumble ||
                status == Status::none);
    });
    if (stuck == all_.end()) return;
    // With no status moveOut() takes it neither for queued nor for seated, so it leaves without a
    // last gesture, and waitingCount() drops it at once.
    stuck->setStatus(Status::none);
    stuck->figure->setStopAnim();
    stuck->onlyAfter(Timer::leave, 2, moveOut);
}

// --- Their furniture goes

static void driveOut(Customer& customer, Customer::Bubble asking, Complaint why) {
    // Asked first, because complain() comes last and may go on to change the status.
    if (customer.isSeated()) customer.figure->setsitStopAnim();
    customer.figure->restoreAvatar();
    customer.figure->setStopAnim(); // last, as some rise with a smile
    customer.faceLeft(true);
    customer.removeBubble(asking);
    complain(customer, why);
}

void Customers::removeChairPersonCheck(const std::string& chairUuid) {
    // Customers without a chair have an empty chairUuid, so an empty one would match the wrong
    // people below.
    if (chairUuid.empty()) return;
    const auto sitsThere = [&](const Customer& one) { return one.isSeated() && one.chairUuid == chairUuid; };
    auto holder = std::ranges::find_if(all_, sitsThere);
    // Nobody sits there yet, so look for one who is on the way to it.
    if (holder == all_.end()) holder = std::ranges::find(all_, chairUuid, &Customer::chairUuid);
    if (holder != all_.end()) driveOut(*holder, Customer::tipBubble, Complaint::chairGone);
}

void Customers::removeCasherPersonCheck() {
    // Those already served (waiting) are spared; their own moveOut is pending.
    for (Customer& customer : all_)
        if (customer.status() == Status::waitingfailbefore || customer.status() == Status::waitingfail)
            driveOut(customer, Customer::orderBox, Complaint::cashierGone);
}

// --- Going

void Customers::remove_person(Customer& customer) {
    // The customer is destroyed by the last line, so all that needs it comes before. The reference
    // is dead afterwards, and a caller must not be looping over the list.
    releaseChair(customer);
    customer.figure->remove();
    std::erase(shop_.avatarArray, customer.figure);
    all_.remove_if([&](const Customer& one) { return &one == &customer; });
}

void Customers::personVarClear() {
    while (!all_.empty()) remove_person(all_.front());
}

static void walkOut(Customer& customer, float pause) {
    const auto [exit, seconds] = wayOut(customer.place(), customer.shop.getExtending());
    customer.figure->run(act::sequence({act::delay(pause), act::moveTo(seconds, exit)}));
    // The move above runs on the figure, so this does not stop it, but the removal must be set
    // after this line. With a pause of 1 and a way of 4 seconds, it walks at 1 and is removed at
    // 5.
    customer.onlyAfter(Timer::walk, pause, &Customer::startWalkAction);
    customer.after(Timer::remove, pause + seconds,
                   [](Customer& gone) { gone.shop.customers().remove_person(gone); });
}

// The tutorial still has a use for it.
static void stepAside(Customer& customer) {
    customer.figure->run(act::sequence({act::delay(1), act::moveBy(3, {-300, 0}),
                                        act::call([&customer] { customer.figure->setStopAnim(); })}));
    // No removal is set, so this customer stays in the list.
    customer.after(Timer::walk, 0, &Customer::startWalkAction);
}

void moveOut(Customer& customer) {
    Person& figure = *customer.figure;
    figure.setStopAnim();
    if (customer.isSeated()) {
        figure.setsitStopAnim();
        figure.restoreAvatar();
        customer.gesture(Customer::Mood::pleased);
    } else if (customer.status() == Status::waiting) {
        // Done while the status still says waiting; the status changes further down, after all
        // branches have read it.
        moveQueueUp(customer);
        customer.gesture(Customer::Mood::pleased);
    } else if (customer.status() == Status::waitingfail) {
        customer.gesture(Customer::Mood::grumbling);
    }
    releaseChair(customer);
    customer.faceLeft(true);
    // A scripted customer keeps its status unless it was queued, as it would otherwise go on
    // counting in the queue.
    if (!customer.scripted || customer.isQueued()) customer.setStatus(Status::moveout);
    customer.scripted ? stepAside(customer) : walkOut(customer, 1);
}

void waitingfail_moveOut(Customer& customer) {
    if (!customer.scripted) customer.removeBubble(Customer::orderBox);
    customer.figure->setStopAnim();
    // Leaves the queue's count at once, though the figure is still walking out.
    customer.setStatus(Status::none);
    customer.faceLeft(true);
    walkOut(customer, 0);
}
