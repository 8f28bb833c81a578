/*
 * Finds chairs for customers, walks them there, seats them and plans how long they stay.
 * chairCheck picks a free chair and starts a timed walk; afterSitAction ends it, and starts the
 * search again if the chair has been taken meanwhile. The customer's `chairUuid` and the chair's
 * `in_use` carry the seat through these steps, until releaseChair gives it back.
 */
#include "Classes/floors/shop/Seating.h"

#include "Classes/avatar/Person.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/furniture/Furnishing.h"
#include "Classes/floors/shop/Complaints.h"
#include "Classes/floors/shop/Customers.h"
#include "Classes/floors/shop/Stands.h"
#include "Classes/floors/shop/VozaziFloor.h"
#include "engine/actions/Action.h"
#include "engine/system/Log.h"

#include <algorithm>

using namespace engine;
using Status = Customer::Status;
using Timer = Customer::Timer;

// Only seated customers count: one who is still walking does not reserve its chair, so two may
// head for the same one and the first to sit gets it.
static bool isFree(VozaziFloor& shop, const ItemData& chair) {
    return shop.furniture().spriteOf(chair.uuid) && shop.furniture().isUsable(chair) &&
           std::ranges::none_of(shop.customers().all(), [&](const Customer& customer) {
               return customer.isSeated() && customer.chairUuid == chair.uuid;
           });
}

std::vector<ItemData*> freeChairs(VozaziFloor& shop) {
    auto chairs = shop.furniture().pieces(PieceKind::chair);
    std::erase_if(chairs, [&](const ItemData* chair) { return !isFree(shop, *chair); });
    return chairs;
}

void releaseChair(Customer& customer) {
    // The uuid is cleared in any case, but the flag only for one who sat: a walker never set it,
    // and someone else may be sitting there.
    ItemData* chair = placedItem(std::exchange(customer.chairUuid, {}));
    if (chair && customer.isSeated()) chair->in_use = false;
}

// --- Finding one

static void walkToChair(Customer& customer, const ItemData& chair) {
    constexpr float pause = 2, speed = 100;
    const Vec2 from = customer.place(), to{basePoint(chair).x, from.y};
    // Only x changes on the way. From x 600 to 350 the walk takes 2.5 s, and the arrival timer is
    // set to 2 + 2.5 + 0.5 = 5 s.
    const float seconds = std::abs(from.x - to.x) / speed;
    customer.exclaim();
    customer.faceLeft(from.x > to.x);
    customer.chairUuid = chair.uuid;
    customer.onlyAfter(Timer::walk, pause, &Customer::startWalkAction);
    customer.figure->run(act::sequence({act::delay(pause), act::moveTo(seconds, to)}));
    customer.after(Timer::arrive, pause + seconds + 0.5f, afterSitAction);
}

void chairCheck(Customer& customer) {
    VozaziFloor& shop = customer.shop;
    customer.figure->setStopAnim();
    if (shop.stands().running().empty()) return complain(customer, Complaint::nothingToEat);
    if (shop.furniture().pieces(PieceKind::chair).empty()) return complain(customer, Complaint::noChairs);
    const auto chairs = freeChairs(shop);
    if (chairs.empty()) return complain(customer, Complaint::chairsTaken);
    walkToChair(customer, *chairs[customer.roll(int(chairs.size()))]);
}

// --- Sitting

static void sitDown(Customer& customer, ItemData& chair, const Node& sprite) {
    Person& figure = *customer.figure;
    chair.in_use = true;
    figure.setStopAnim();
    customer.setStatus(Status::sit);
    figure.person_random_sitAction();
    customer.faceLeft(!chair.flip);
    figure.setPosition(sprite.position() + Vec2{chair.flip ? sprite.size().w / 2 - 30 : -10.5f, 0});
    figure.setZ(cellOf(chair).depth() + 1);
}

// A long queue keeps those who sit longer.
static void planStay(Customer& customer) {
    const bool tips = customer.roll(100) < 71;
    // This is 20 to 40 s, and 10 more for each one waiting. With a roll of 5 and 3 waiting it is
    // 55: a tipper's coins are due at 45 and it leaves at 75, while one without tips leaves at 55.
    const auto seconds = float(20 + customer.roll(21) + 10 * customer.shop.customers().waitingCount());
    customer.onlyAfter(Timer::leave, tips ? seconds + 20 : seconds, moveOut);
    if (!tips) return;
    customer.after(Timer::tip, seconds - 10, getTip);
    customer.setStatus(Status::getTip);
}

void afterSitAction(Customer& customer) {
    ItemData* chair = placedItem(customer.chairUuid);
    if (!chair) {
        log(" 의자가없음! ");
        return customer.onlyAfter(Timer::leave, 2, moveOut);
    }
    if (!isFree(customer.shop, *chair)) {
        chairCheck(customer);
        return customer.setStatus(Status::chairCheck);
    }
    sitDown(customer, *chair, *customer.shop.furniture().spriteOf(chair->uuid));
    // On a visit to someone else's shop no stay is planned here.
    if (session().isOwner) planStay(customer);
}

void getTip(Customer& customer) {
    if (!customer.shop.stands().displays().empty()) customer.showTip();
}

void login_chair_sit_person(VozaziFloor& shop) {
    const bool food = session().isOwner ? !shop.stands().running().empty() : !allWork<Display>().empty();
    const int chairs = int(shop.furniture().pieces(PieceKind::chair).size());
    if (!food || !chairs) return;
    // A quarter of 4 + getExtending() + chairs, rounded up: with 2 and 7 that is 13 / 4, so 4
    // guests.
    const int guests = (4 + shop.getExtending() + chairs + 3) / 4;
    for (int i = 0; i < guests; ++i) shop.createPerson();
    for (Customer& customer : shop.customers().all()) {
        // Asked anew for each customer, as the one before may have just taken a chair. These
        // customers are seated at once, without the walk.
        const auto free = freeChairs(shop);
        if (free.empty()) break;
        if (customer.isSeated()) continue;
        customer.chairUuid = free.front()->uuid;
        afterSitAction(customer);
    }
    for (int i = 0; i < guests; ++i) shop.createPerson_2();
}
