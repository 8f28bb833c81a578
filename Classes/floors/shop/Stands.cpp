// How the stands follow their records.

#include "Classes/floors/shop/Stands.h"

#include "Classes/StoreVal.h"
#include "Classes/avatar/Portrait.h"
#include "Classes/avatar/Speech.h"
#include "Classes/data/design/StandFoods.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/data/records/FloorDataManager.h"
#include "Classes/data/records/FriendDataManager.h"
#include "Classes/data/records/InterActionDataManager.h"
#include "Classes/data/rules/Displays.h"
#include "Classes/data/rules/FriendHelp.h"
#include "Classes/data/rules/Interactions.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/Bubbles.h"
#include "Classes/floors/furniture/Furnishing.h"
#include "Classes/floors/shop/StandItems.h"
#include "Classes/floors/shop/StandView.h"
#include "Classes/floors/shop/VozaziFloor.h"
#include "Classes/ui/shows/Timeline.h"
#include "engine/actions/Action.h"
#include "engine/system/Log.h"

using namespace engine;

Stands::Stands(VozaziFloor& shop) : shop_(shop) {}
// It is defined here because the header only declares StandView, and destroying the map's
// unique_ptrs needs the whole type.
Stands::~Stands() = default;

// --- What there is

std::vector<Display> Stands::displays() const {
    // The list is a fresh copy, so erasing from it leaves the records alone. It is matched by kind
    // of shop and not by storey.
    auto all = allWork<Display>();
    std::erase_if(all, [&](const Display& display) { return display.floorKind != shop_.getVozazi(); });
    return all;
}

std::vector<Display> Stands::running() const {
    auto all = displays();
    std::erase_if(all, [](const Display& display) { return display.isOver(); });
    return all;
}

// An unfinished display is only remembered while the search goes on, and a finished one ends the
// search at once. With a running record first and a finished one second on the same stand, the
// second is returned.
std::optional<Display> Stands::displayOn(std::string_view standUuid) const {
    std::optional<Display> found;
    for (const Display& display : displays()) {
        if (display.standUuid != standUuid) continue;
        if (display.isOver()) return display;
        if (!found) found = display;
    }
    return found;
}

Node* Stands::spriteOf(const Display& display) const { return shop_.furniture().spriteOf(display.standUuid); }

std::vector<std::string> Stands::uuids() const {
    std::vector<std::string> all;
    // A stand counts only when it has both a sprite and a placed item. Callers that loop over this
    // list rely on that when they dereference viewOf and placedItem without asking.
    for (const ItemData* stand : shop_.furniture().pieces(PieceKind::stand))
        if (shop_.furniture().spriteOf(stand->uuid) && placedItem(stand->uuid)) all.push_back(stand->uuid);
    return all;
}

StandView* Stands::viewOf(const std::string& standUuid) {
    Sprite* sprite = shop_.furniture().spriteOf(standUuid);
    if (!sprite || !placedItem(standUuid)) return nullptr;
    // This is a reference into the map, so the assignment below replaces the stored view. A
    // StandView pointer from an earlier call is dead after that; fetch it again instead of keeping
    // it.
    auto& view = views_[standUuid];
    // A stand that was stored and has come back has a new sprite.
    if (!view || &view->sprite() != sprite) view = std::make_unique<StandView>(*sprite);
    return view.get();
}

// --- The tick

void Stands::refresh() {
    // The order matters: stray records go first, then the helpers are put up, and only then does
    // the loop look at each stand, because a helper makes a stand count as not free.
    if (shop_.managementState()) return;
    if (!shop_.displayState()) dropStrayDisplay();
    refreshHelpers();
    if (!session().isOwner) animFoodStandNotOwner();

    Furnishing& furniture = shop_.furniture();
    for (const std::string& uuid : uuids()) {
        StandView& view = *viewOf(uuid);
        if (session().isOwner)
            follow(uuid, view);
        else if (!session().canHelp || !session().helpCount)
            view.showCoins(false);
        view.keepClear();
        // A bubble is only taken back here. Giving one is left to invite, which tests the same
        // look and helper along with the stage of the stand.
        const bool free = view.look() == StandView::bare && !view.helper();
        if (!free && furniture.readyBubble(uuid)) furniture.setReadyBubble(uuid, false);
        view.mark(shop_.displayModeOn() && furniture.readyBubble(uuid) && !placedItem(uuid)->cur_val);
    }
}

// One a tick: a record that names no stand, or one that has gone to another kind of storey.
void Stands::dropStrayDisplay() {
    // It returns after the first stray whether or not the record could be ended, so a refused one
    // is tried again with the next tick.
    for (const Display& display : allWork<Display>()) {
        // A message that is empty or holds nothing but underscores names no stand: "__" is
        // nameless, "_a_" is not.
        const bool nameless =
            interactions::find(display.uuid)->message.find_first_not_of('_') == std::string::npos;
        // The stand is looked up only for records of this shop's kind. Those of other kinds are
        // left to their own shops unless they are nameless.
        ItemData* stand = display.floorKind == shop_.getVozazi() ? placedItem(display.standUuid) : nullptr;
        const FloorData* home =
            stand ? FloorDataManager::shared()->getFloorData_level(stand->stage) : nullptr;
        // Astray means that the stand exists, but the storey it is on is gone or is now of another
        // kind than the display.
        const bool astray = stand && (!home || home->floor_kind != display.floorKind);
        if (!nameless && !astray) continue;
        if (interactions::end(display.uuid) && astray) displays::emptyStand(*stand);
        return;
    }
}

// Brings stage and picture up to the record. A running display has work to do here only while the
// picture is bare; a finished one is carried through selling to finished, even if it ran out while
// nobody was looking.
void Stands::follow(const std::string& uuid, StandView& view) {
    const auto display = displayOn(uuid);
    if (!display || view.look() == StandView::loading || view.look() == StandView::finished) return;
    // The last second still sells.
    const bool over = display->remaining() < 0;
    if (!over && view.look() != StandView::bare) return;

    // An idle stage beside a live record means that the stand's own data has fallen behind, so the
    // food is put on it before any later stage is set.
    if (placedItem(uuid)->comp_time == standIdle) displayFood(*placedItem(uuid), display->amount);
    // The comparison relies on the stages being numbered in order. A display that ran out before
    // it was ever sold still passes through startSelling, so its quest is counted; one already at
    // selling or beyond goes straight to the end.
    if (!over || placedItem(uuid)->comp_time < standSelling) startSelling(*display);
    if (!over) return;
    if (placedItem(uuid)->comp_time != standFinished) setStage(*placedItem(uuid), standFinished);
    view.finish();
}

void Stands::startSelling(const Display& display) {
    ItemData& stand = *placedItem(display.standUuid);
    // Food that is not found gives null, in which case no quest is counted but the stage and the
    // picture still change.
    const StandFood* food = standFood(display.food);
    // Each start of the game comes by here, too.
    if (stand.comp_time < standSelling && food && food->onSale) quests::count(food->onSale, display.amount);
    // This must follow the quest count above, which tells a first sale by the stage still being
    // lower.
    setStage(stand, standSelling);
    viewOf(display.standUuid)->sell(display.food);
}

void Stands::repair() {
    for (const std::string& uuid : uuids()) repair(uuid);
}

void Stands::repair(const std::string& uuid) {
    ItemData& stand = *placedItem(uuid);
    const StandView& view = *viewOf(uuid);
    // Nothing is done for a stand that is idle and empty, or that has a picture, a helper or a
    // display. What remains is one that holds a stage or a value with nothing to explain it.
    if ((stand.comp_time == standIdle && !stand.cur_val) || view.look() != StandView::bare || view.helper() ||
        displayOn(uuid))
        return;
    log("인터렉션이 안들어온 경우 ... 버그를 수정하였습니다 . 이조리대는 이제 사용가능합니다.");
    // Emptying comes before the invitation, since invite turns away a stand whose stage is not
    // idle.
    displays::emptyStand(stand);
    invite(uuid);
}

void Stands::invite(const std::string& uuid) {
    Furnishing& furniture = shop_.furniture();
    const StandView* view = viewOf(uuid);
    // The null test matters for the delayed call from click_bubble_remove_display, by which time
    // the stand may be gone.
    if (!view || view->look() != StandView::bare || view->helper() || furniture.readyBubble(uuid)) return;
    if (shop_.interiorState() || placedItem(uuid)->comp_time != standIdle ||
        !furniture.isUsable(*placedItem(uuid)))
        return;
    furniture.setReadyBubble(uuid, true);
    popIn(furniture.readyBubble(uuid));
}

void Stands::click_bubble_remove_display(const std::string& standUuid) {
    StandView* view = viewOf(standUuid);
    if (!view) return;
    view->clear();
    view->flash();
    // The action keeps the uuid and not the view, because the view may be rebuilt within the
    // second and a half. invite looks everything up anew.
    view->sprite().run(later(1.5f, [this, standUuid] { invite(standUuid); }));
}

// --- Friends

// Each stand shows the first help at it that waits for thanks.
void Stands::refreshHelpers() {
    // While the senders are unknown every friend would look like a stranger, and the owner's
    // branch below would drop good records.
    if (friendHelp::sendersUnknown()) return;
    constexpr int day = 86400;
    // The helps are copied out first, because the loop below ends and drops records.
    std::vector<InterActionData> helps;
    for (const InterActionData& record : InterActionDataManager::shared()->all()) {
        if (record.type == interactionHelpStand && record.flag < friendHelp::answered)
            helps.push_back(record);
    }
    for (const InterActionData& help : helps) {
        // When the stand is gone viewOf gives null, so the next test skips the record just
        // dropped.
        if (!placedItem(help.message)) interactions::drop(help.uuid);
        StandView* view = viewOf(help.message);
        if (!view || view->helper()) continue;
        const bool own = help.from_id == StoreVal::shared()->kakaoId;
        const FriendData* helper = own ? nullptr : FriendDataManager::shared()->getFriendData(help.from_id);
        // A help lasts one day: at 86400 seconds it is still shown, at 86401 it is ended. If
        // ending fails, the rest wait for the next tick.
        if (interactions::age(help) > day) {
            if (!interactions::end(help.uuid)) return;
        } else if (!helper && session().isOwner) {
            interactions::drop(help.uuid);
        } else {
            // Only a visitor gets here without a helper, and then sees his own face.
            Node* face = helper ? profile_Avatar(*helper) : profile_my_Avatar();
            view->showHelper(friendBubble(face, own ? "" : help.from_id), help.uuid);
        }
    }
}

// Once a visit: coins over the stands at which the player can help.
void Stands::animFoodStandNotOwner() {
    // The flag stays up until some display has a sprite, so ticks before the stands are drawn do
    // not use up the visit's one pass. Having no helps left does use it up.
    if (!friendStandsPending_) return;
    const auto all = displays();
    if (std::ranges::none_of(all, [&](const Display& display) { return spriteOf(display); })) return;
    friendStandsPending_ = false;
    if (!session().helpCount) return;

    for (const Display& display : all) {
        if (!placedItem(display.standUuid) && !interactions::end(display.uuid)) return;
        StandView* view = viewOf(display.standUuid);
        if (!view || view->helper()) continue;
        // To a visitor a display lasts as long as its servings take one by one.
        const int length = display.amount * FloorDataManager::get_selling_to_food_time(display.food);
        const int left = TimedWork{.start = display.start, .seconds = length}.remaining();
        const int stage = placedItem(display.standUuid)->comp_time;
        // A stage of cooking counts as running only while time is left; cooked and selling count
        // whatever the clock says.
        const bool running =
            stage == standCooked || stage == standSelling || (stage == standCooking && left > 0);
        // What is neither running nor finished gets coins only once its time is past, so with
        // exactly 0 seconds left it is passed over.
        if (!running && stage != standFinished && left >= 0) continue;
        // Only the picture is changed. The stage belongs to the owner's data and is left as it is.
        if (!running) view->sell(display.food);
        view->showCoins(true);
    }
}
