// What the player does at the stands.

#include "Classes/StoreVal.h"
#include "Classes/avatar/Portrait.h"
#include "Classes/avatar/Speech.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/design/StandFoods.h"
#include "Classes/data/player/Sounds.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/data/rules/Displays.h"
#include "Classes/data/rules/FriendHelp.h"
#include "Classes/data/rules/Interactions.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/Bubbles.h"
#include "Classes/floors/Storeys.h"
#include "Classes/floors/furniture/Furnishing.h"
#include "Classes/floors/shop/DiamondFlight.h"
#include "Classes/floors/shop/Skills.h"
#include "Classes/floors/shop/StandItems.h"
#include "Classes/floors/shop/StandView.h"
#include "Classes/floors/shop/VozaziFloor.h"
#include "Classes/ui/Screens.h"
#include "Classes/ui/widgets/InfoBox.h"
#include "engine/system/Log.h"

using namespace engine;

// Where what a stand brings jumps out.
static Vec2 payPoint(const StandView& view) { return view.sprite().position() - Vec2{0, 40}; }

// --- At home

bool Stands::tap(Vec2 place) {
    // Stops at the first stand that takes the tap. One that gets as far as repair() answers false,
    // so the next ones are still asked.
    return std::ranges::any_of(uuids(), [&](const std::string& uuid) { return tap(uuid, place); });
}

// The order of the cases matters: a friend's bubble goes first, then coins of a finished sale, a
// prohibited stand, a sale under way, an empty stand, and last repair. True means that the tap is
// used up. The stand must have a view, which is dereferenced at once.
bool Stands::tap(const std::string& uuid, Vec2 place) {
    StandView& view = *viewOf(uuid);
    const Node* ready = shop_.furniture().readyBubble(uuid);
    const bool onReady = ready && ready->box().contains(place);
    // Besides the ready bubble and the stand itself, just one bubble counts: the friend's if there
    // is one, else the coins.
    if (!onReady && !view.holds(place, view.helper() ? view.helper() : view.coins())) return false;
    if (view.helper()) return thankHelper(uuid), true;
    const auto display = displayOn(uuid);
    if (display && display->isOver() && view.coins()) return collect(*display), true;
    if (shop_.furniture().spriteOf(uuid)->isProhibited()) {
        if (!view.coins()) InfoBox::over(*shop_.building(), shop_.getLevel()).SetUI_display();
        return true;
    }

    Screens& screens = shop_.building()->screens();
    if (display && !display->isOver() && !view.coins()) {
        log("판매 중");
        screens.open(screen::FoodStand{.uuid = uuid, .below = shop_.objectLayer()->toWorld(place).y > 360});
        return true;
    }
    // A `cur_val` of 0 means that no food is laid out. Without a seller the list doesn't open, and
    // the tap falls through to repair.
    if (ready && !placedItem(uuid)->cur_val && shop_.furniture().seller()) {
        screens.open(screen::DisplayList{shop_.getLevel(), uuid});
        return true;
    }
    repair(uuid);
    return false;
}

void Stands::thankHelper(const std::string& uuid) {
    log("help box clicked");
    StandView& view = *viewOf(uuid);
    // The uuid of the help must be used before showHelper empties it below.
    const int gold = friendHelp::thank(view.helpUuid(), shop_.getVozazi());
    view.showHelper(nullptr, {});
    view.flash();
    if (gold) shop_.showEarned(gold, 0, payPoint(view));
    refresh();
    invite(uuid);
}

void Stands::collect(const Display& display) {
    log("판매 완료");
    // Without a cached record nothing is emptied or paid.
    if (!interactions::cached(display.uuid)) return;
    displays::emptyStand(*placedItem(display.standUuid));
    displays::end(display.uuid);

    const auto [gold, exp] =
        displays::takings(display, shop_.furniture().seller(), shop_.skills().bornSalesmanOn());
    shop_.earn(gold, exp, payPoint(*viewOf(display.standUuid)));
    click_bubble_remove_display(display.standUuid);
    displays::reportCollection(display, gold);
}

bool Stands::sellAtOnce(const Display& display) {
    const StandView* view = viewOf(display.standUuid);
    // The stages are compared by order: before standSelling there is no sale to cut short. False
    // tells the caller that nothing was done.
    if (!view || placedItem(display.standUuid)->comp_time < standSelling) return false;
    // It may have sold out while the question stood: then there is nothing to pay for.
    if (display.isOver()) return true;
    displays::sellAtOnce(display);
    instant_complete_display(shop_, view->sprite());
    return true;
}

bool Stands::throwAway(const Display& display) {
    ItemData* stand = placedItem(display.standUuid);
    if (!stand || stand->comp_time < standSelling) return false;
    if (display.isOver()) return true; // likewise: it stays, to be collected
    // The record goes first; if that fails, the stand keeps its food and its look.
    if (!displays::throwAway(display)) return false;
    displays::emptyStand(*stand);
    click_bubble_remove_display(display.standUuid);
    return true;
}

// --- The set-up

void Stands::choose(int time) {
    const Card* seller = shop_.furniture().seller();
    if (!displays::isOpen(time, seller)) return;
    // Time and amount change together or not at all: a time that isn't open leaves the former
    // choice. set_display_check uses this pair for each stand it sets out.
    time_ = time;
    amount_ = displays::amount(time, *seller, shop_.getSpending());
}

void Stands::set_display_mode(const std::string& firstStandUuid) {
    refresh();
    if (const StandView* first = viewOf(firstStandUuid); first && first->marked())
        set_display_check(firstStandUuid);
}

bool Stands::tapToSetOut(Vec2 place) {
    // Stands without a mark are passed over. The answer is true even when set_display_check fails,
    // because the tap did hit a marked stand.
    for (const std::string& uuid : uuids())
        if (const StandView& view = *viewOf(uuid); view.marked() && view.holds(place, view.marked()))
            return set_display_check(uuid), true;
    return false;
}

bool Stands::set_display_check(const std::string& uuid) {
    const int food = foodRowOfStand(placedItem(uuid)->tag);
    // The display is started first, and the stand is changed only if that succeeds. On failure the
    // player gets the ingredient box and the stand's record stays as it was.
    if (!displays::start({.standUuid = uuid,
                          .floorKind = shop_.getVozazi(),
                          .time = time_,
                          .food = food,
                          .amount = amount_}))
        return InfoBox::over(*shop_.building()).SetUI_ingredient(), false;
    sounds::play(sounds::confirm);
    ItemData& stand = *placedItem(uuid);
    stand.cur_val = amount_;
    // Holds while the bar runs; finishedLoading clears it.
    stand.in_use = true;
    Cabinet::shared()->update_furniture_data(ItemData(stand));

    StandView& view = *viewOf(uuid);
    view.load([this, uuid, food] { finishedLoading(uuid, food); });
    view.flash();
    refresh();
    // Asked after refresh(), so that it sees the present marks. When no stand is marked any more,
    // the set-up mode ends by itself.
    if (std::ranges::none_of(uuids(), [&](const std::string& other) { return viewOf(other)->marked(); }))
        shop_.building()->storeys().modes.finish();
    return true;
}

void Stands::finishedLoading(const std::string& uuid, int food) {
    ItemData* stand = placedItem(uuid);
    // If the stand has gone while the bar ran, nothing is counted for the quests and nothing
    // cooks.
    if (!stand) return;
    quests::count(condition::foodSetOut);
    stand->in_use = false;
    displayFood(*stand, stand->cur_val);
    // The stand is looked up anew here, not reached through the pointer from before displayFood
    // wrote the record.
    setStage(*placedItem(uuid), standCooking);
    viewOf(uuid)->cook(food, [this, uuid] { removeStartAnimFoodStand(uuid); });
}

void Stands::removeStartAnimFoodStand(const std::string& uuid) {
    // An edit works on a copy, which would bring the old stage back.
    const ItemData* edited = shop_.furniture().grid().lifted;
    // The lifted piece counts as this stand if either its uuid or its `max_val` matches.
    if (edited && (edited->uuid == uuid || edited->max_val == uuid)) shop_.widgetCancel();
    // A stand that has already reached standFinished is not set back to standCooked.
    if (ItemData* stand = placedItem(uuid); stand && stand->comp_time < standFinished)
        setStage(*stand, standCooked);
}

// --- On a visit

bool Stands::tapToHelp(Vec2 place) {
    for (const std::string& uuid : uuids()) {
        StandView& view = *viewOf(uuid);
        // A tap on the stand itself is used up without giving help; that takes a tap on the coins.
        if (view.holds(place)) return true;
        if (!bubbleHolds(view.coins(), place) || session().helpCount < 1 || !displayOn(uuid)) continue;

        // The function does nothing when it is called: it owns the hold, which lasts as long as
        // the function is kept.
        const auto given = friendHelp::give({interactionHelpStand, shop_.getVozazi(), uuid,
                                             [held = shop_.building()->hold(Wait::turningAndDeaf)] {}});
        view.showCoins(false);
        view.showHelper(friendBubble(profile_my_Avatar()), given.record.uuid);
        shop_.showHelpGiven(given, payPoint(view));
        return true;
    }
    return false;
}
