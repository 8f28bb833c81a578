// The tutorials of a shop's daily work: ingredients, the display, customers and trash, selling at once.

#include "Classes/Menu/food/CourierPanels.h"
#include "Classes/Menu/food/DisplayListLayer.h"
#include "Classes/Menu/food/IngredientStorage.h"
#include "Classes/StoreVal.h"
#include "Classes/avatar/Person.h"
#include "Classes/data/design/Couriers.h"
#include "Classes/data/design/StandFoods.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/records/FloorDataManager.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/data/rules/Cards.h"
#include "Classes/data/rules/Session.h"
#include "Classes/data/rules/Stock.h"
#include "Classes/data/rules/TimedWork.h"
#include "Classes/floors/GuestDraw.h"
#include "Classes/floors/Storeys.h"
#include "Classes/floors/furniture/Furnishing.h"
#include "Classes/floors/shop/Customers.h"
#include "Classes/floors/shop/DiamondFlight.h"
#include "Classes/floors/shop/Seating.h"
#include "Classes/floors/shop/StandView.h"
#include "Classes/floors/shop/Stands.h"
#include "Classes/floors/shop/Trash.h"
#include "Classes/floors/shop/VozaziFloor.h"
#include "Classes/tutorials/Tutorials.h"
#include "engine/actions/Action.h"

using namespace engine;

namespace tutorial {

namespace {

// The same number in two different lists: bread counts in the stock, the doughnut is a food on a
// stand. They can't stand in for each other.
constexpr int bread = 1, sugarDoughnut = 1;

// --- Ingredients

using Store = IngredientStorage;
template<auto operation, auto... values>
constexpr auto inStore = onScreen<Store, screen::Ingredients, operation, values...>;
// The same tap serves three steps: before the order, before asking to finish it, and once it has
// been confirmed.
constexpr auto tapEthan = inStore<&Store::tapSlot, Courier::ethan>;

// The courier gets a card and an upgrade before he is sent for bread, and the order is then
// finished at once so that the lesson needn't wait for it.
constexpr Step ingredients[] = {
    {.nudge = low},
    {[](Lesson& lesson) { lesson.building.screens().open(screen::Ingredients{true}); }},
    {inStore<&Store::card_change_state>, fromRight},
    {},
    {onTop<CourierCards, &CourierCards::selectCard, size_t{0}>},
    {.act = onTop<CourierCards, &CourierCards::apply>, .arrow = diagonal},
    {inStore<&Store::remove_change_UI>, fromRight},
    right,
    {},
    {inStore<&Store::NPC_Upgrade, Courier::ethan>},
    {inStore<&Store::remove_npc_upgrade_frame>, fromRight},
    {},
    {tapEthan},
    {inStore<&Store::order, bread>, fromRight},
    {},
    {tapEthan},
    {inStore<&Store::askToFinish>},
    {.act =
         [](Lesson& lesson) {
             // A positive amount adds to the cash, so a player with nothing gets the 1 that
             // confirming needs.
             if (StoreVal::shared()->Cash < 1) StoreVal::shared()->takeCash(1);
             inStore<&Store::confirm>(lesson);
         },
     .block = 2},
    {.act = tapEthan, .arrow = diagonal},
    {[](Lesson& lesson) {
        inStore<&UpperLayer::close, int(modeBuilding)>(lesson), reach(condition::ingredientOrdered(bread), 1);
    }},
};

// --- The first stand

std::string standOf(const VozaziFloor& shop) {
    // Without a stand at standPlace the result is "0" and not an empty string.
    const ItemData* stand = ItemDataManager::shared()->getItemaForVozazi_Floor_SellDisplay(
        {shop.getLevel(), categoryFloor, standPlace.column, standPlace.row});
    return stand ? stand->uuid : "0";
}

// Looked up anew on each use. It can be null, so callers check it before they touch the stand.
StandView* viewOf(VozaziFloor& shop) { return shop.stands().viewOf(standOf(shop)); }

// Closes the list, fixes the bread at the amount left after cooking, then chains loading, cooking
// and selling.
void cook(Lesson& lesson) {
    onTop<DisplayListLayer, &DisplayListLayer::Exit_displayLayer>(lesson);
    setBread(breadAfterCooking);
    // Each stage starts in the callback of the one before. The callbacks keep the bare view
    // pointer, so the view must live until the last has run.
    if (StandView* view = viewOf(lesson.shop))
        view->load([view] { view->cook(sugarDoughnut, [view] { view->sell(sugarDoughnut); }); });
    // Counted at once, without waiting for the chain above.
    count(condition::sugarDoughnutSetOut);
}

// The first step sets the bread to the amount before cooking and the last to the amount after, so
// the lesson runs the same whatever the player had in stock.
constexpr Step display[] = {
    {.act = [](Lesson&) { setBread(breadBeforeCooking); }, .nudge = low},
    {[](Lesson& lesson) {
         lesson.building.screens().open(
             screen::DisplayList{lesson.shop.getLevel(), standOf(lesson.shop), true});
     },
     fromRight},
    right,
    right,
    right,
    {},
    {onTop<DisplayListLayer, &DisplayListLayer::check_time_visible, 1>},
    {cook},
};

// The price is used twice, to top up the cash and to charge it, and the two must agree.
constexpr int salePrice = 10, servings = 15;

void prepareSale(Lesson& lesson) {
    StoreVal& player = *StoreVal::shared();
    // Tops up only what is lacking: with 3 in cash it adds 7, and sellAtOnce later takes the whole
    // 10.
    if (player.Cash < salePrice) player.takeCash(salePrice - player.Cash);
    lesson.shop.customers().personVarClear();
    // The sale needs a stand that is selling, so one in another state is brought there first.
    showDoughnuts(lesson.shop);
}

void sellAtOnce(Lesson& lesson) {
    // The popup may already be gone, in which case there is nothing to close.
    if (UpperLayer* popup = lesson.building.screens().find<screen::FoodStand>()) popup->close(modeKept);
    if (StandView* view = viewOf(lesson.shop)) {
        instant_complete_display(lesson.shop, view->sprite());
        view->finish();
    }
    StoreVal::shared()->takeCash(-salePrice);
}

void collect(Lesson& lesson) {
    // All 15 servings are paid for together: at a price of 4 each this would be 60 gold.
    const int gold = servings * FloorDataManager::get_selling_to_food_price(sugarDoughnut);
    session().updateLabel(gold, gold);
    // The stand's position is read before the display is removed below.
    if (const StandView* view = viewOf(lesson.shop))
        lesson.shop.showEarned(gold, gold, view->sprite().position() - Vec2{0, 40});
    lesson.shop.stands().click_bubble_remove_display(standOf(lesson.shop));
    count(condition::foodSoldAtOnce);
}

constexpr Step sale[] = {
    {prepareSale},
    {.act =
         [](Lesson& lesson) {
             lesson.building.screens().open(screen::FoodStand{standOf(lesson.shop), true, true});
         },
     .arrow = {{-10, 95}}},
    {sellAtOnce},
    {collect},
};

// --- Three customers, each alone in the shop, and their trash

using Status = Customer::Status;

// At the counter. None for a player without cards.
Customer* enter(Lesson& lesson) {
    Customers& customers = lesson.shop.customers();
    // Clears the shop first, so that the newcomer is the only customer in it.
    customers.personVarClear();
    std::vector<const Card*> guests;
    for (const Card& card : CardManager::shared()->cards)
        if (cards::isGuest(card)) guests.push_back(&card);
    const ItemData* cashier = lesson.shop.furniture().cashier();
    // Without a guest card or a cashier there is nobody to show, and the steps that call this
    // simply return.
    if (guests.empty() || !cashier) return nullptr;
    Customer& customer =
        customers.add(guestOf(*guests[customers.roll(int(guests.size()))]), cashier->posx + 200);
    // This mark is how attend finds the customer again in a later step, since no pointer is kept
    // between steps.
    customer.scripted = true;
    // Places the figure by the cashier's cell: at column 3 and row 2 it stands at x 380 (300 + 80)
    // and y 17 (36 - 19).
    customer.figure->setPosition(float(cashier->posx * 100 + cashier->posy * 40),
                                 float(cashier->posy * 18 - 19));
    return &customer;
}

// The player comes over, and its bubble goes.
Customer* attend(Lesson& lesson, Customer::Bubble bubble) {
    // Counted before the search, so the quest moves on even when enter found no guest to bring in.
    count(condition::customerServed);
    for (Customer& customer : lesson.shop.customers().all()) {
        if (!customer.scripted) continue;
        // The player stands 50 to the right of the customer and is drawn in front.
        lesson.building.storeys().player.moveAvatar(lesson.shop, customer.place() + Vec2{50, 0},
                                                    customer.figure->z() + 2);
        customer.removeBubble(bubble);
        return &customer;
    }
    return nullptr;
}

void orders(Lesson& lesson) {
    Customer* customer = enter(lesson);
    if (!customer) return;
    customer->showOrder(sugarDoughnut, 101);
    // Holds the customer in this state until serve sets it to waiting.
    customer->setStatus(Status::waitingfail);
}

void serve(Lesson& lesson) {
    Customer* customer = attend(lesson, Customer::orderBox);
    if (!customer) return;
    customer->setStatus(Status::waiting);
    customer->figure->setHappyAction();
    // Leaves the happy gesture a moment before the customer goes.
    customer->onlyAfter(Customer::Timer::leave, 1, moveOut);
}

void tips(Lesson& lesson) {
    Customer* customer = enter(lesson);
    // The chair bought in the furniture tutorial, found by the same cell. Without it no tip is
    // shown.
    const ItemData* chair = ItemDataManager::shared()->getItemaForVozazi_Floor(
        {lesson.shop.getLevel(), categoryFloor, chairPlaces[0].column, chairPlaces[0].row});
    if (!customer || !chair) return;
    // Must be set before afterSitAction, which is given nothing but the customer.
    customer->chairUuid = chair->uuid;
    afterSitAction(*customer);
    customer->person_ActionStop();
    customer->showTip();
}

void takeTip(Lesson& lesson) {
    Customer* customer = attend(lesson, Customer::tipBubble);
    if (!customer) return;
    // A guest with a spending value of 15 leaves 15 * 5 + 100 = 175 gold.
    const int gold = customer->figure->spending * 5 + 100;
    session().updateLabel(gold, gold);
    lesson.shop.showEarned(gold, 100, customer->place());
    customer->onlyAfter(Customer::Timer::leave, 1, moveOut);
}

void grumbles(Lesson& lesson) {
    // Static, so the lines outlast this call.
    static constexpr std::string_view lines[] = {"mumble_10", "mumble_14", "mumble_1", "mumble_16"};
    Customer* customer = enter(lesson);
    if (!customer) return;
    customer->setStatus(Status::angryaction);
    customer->sayOneOf(lines);
    customer->showAnger();
    moveOut(*customer);
    // The customer is already walking out, so the highlight goes along: after a delay of 1 it
    // moves 250 to the left over 3.
    lesson.guide.slideHighlight({175, -5}, {175, 95},
                                act::sequence({act::delay(1), act::moveBy(3, {-250, 0})}));
}

void callBack(Lesson& lesson) {
    static constexpr std::string_view lines[] = {"customer_talk1", "customer_talk2", "customer_talk3",
                                                 "customer_talk4"};
    Customer* customer = attend(lesson, Customer::angryBubble);
    if (!customer) return;
    // Halts the walk that grumbles began. No timer follows, as the next step clears the customer
    // away.
    customer->person_ActionStop();
    customer->figure->setStopAnim();
    customer->sayOneOf(lines);
}

void litter(Lesson& lesson) {
    // Old trash goes first, so exactly two pieces lie there for the two sweep steps.
    lesson.shop.TrashClear();
    for (const int column : {7, 9}) lesson.shop.trash().lay({column, 0});
}

template<int swept> void sweep(Lesson& lesson) {
    Trash& trash = lesson.shop.trash();
    // With nothing left to clean the step still reports its progress.
    if (!trash.pieces().empty()) trash.clean(trash.pieces().front(), 20);
    // Reports the total so far and not one more piece, hence 1 in the first step and 2 in the
    // second.
    reach(condition::cleaned(doughnutShop), swept);
}

// Each customer enters in one step and is attended to in a later one. That order matters, because
// the next to enter clears the shop of the one before.
constexpr Step customers[] = {
    {orders, fromLeft},
    left,
    {},
    {serve, fromLeft},
    left,
    left,
    {tips},
    {takeTip, fromLeft},
    left,
    left,
    {grumbles},
    {callBack, fromRight},
    {[](Lesson& lesson) { lesson.shop.customers().personVarClear(); }, fromRight},
    right,
    right,
    right,
    {litter},
    {sweep<1>},
    {sweep<2>},
};

constexpr Script scripts[] = {{2504, doughnutShop, ingredients},
                              {2505, doughnutShop, display},
                              {2507, doughnutShop, customers},
                              {2508, doughnutShop, sale}};

} // namespace

void setBread(int amount) {
    // Only the difference is booked: to reach 10 from 4 it adds 6, from 12 it takes 2 away, and at
    // 10 it changes nothing.
    if (const int difference = amount - stock::count(bread)) stock::change({{bread, difference}});
}

void showDoughnuts(VozaziFloor& shop) {
    // Does nothing without a stand or when it is selling already, so lessons and rollbacks can
    // call it repeatedly.
    if (StandView* view = viewOf(shop); view && view->look() != StandView::selling) view->sell(sugarDoughnut);
}

std::span<const Script> shopScripts() { return scripts; }

} // namespace tutorial
