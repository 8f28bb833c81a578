/*
 * Turns a destination into a popup on the building's display. open lets std::visit choose the row
 * overload for the destination's type; that overload checks whether the screen makes sense now and
 * returns the popup with its mode and depth, or an empty Row as a refusal. open changes the gate,
 * the mode and the display after that check. It also remembers the popup under the destination's
 * variant index, which is how find looks it up. A new alternative in Destination needs a row
 * overload here, or the visit won't compile.
 */
#include "Classes/building/ScreenTable.h"

#include "Classes/Menu/FloorInfoLayer.h"
#include "Classes/Menu/cards/CardBasicLayer.h"
#include "Classes/Menu/collection/CollectionLayer.h"
#include "Classes/Menu/events/CountingEventLayer.h"
#include "Classes/Menu/events/EventChrismasLayer.h"
#include "Classes/Menu/food/DisplayListLayer.h"
#include "Classes/Menu/food/FoodStandLayer.h"
#include "Classes/Menu/food/IngredientStorage.h"
#include "Classes/Menu/friends/FriendLayer.h"
#include "Classes/Menu/friends/ProfileLayer.h"
#include "Classes/Menu/growth/ExtendFloorInfoLayer.h"
#include "Classes/Menu/growth/LevelUp.h"
#include "Classes/Menu/growth/SelectingStoreLayer.h"
#include "Classes/Menu/mail/MailLayer.h"
#include "Classes/Menu/offers/EventPopupLayer.h"
#include "Classes/Menu/offers/IAPPopupLayer.h"
#include "Classes/Menu/offers/MonthlyPackageLayer.h"
#include "Classes/Menu/offers/StartUpPackageLayer.h"
#include "Classes/Menu/prizes/AttendanceLayer.h"
#include "Classes/Menu/prizes/GachaLayer.h"
#include "Classes/Menu/prizes/RandomBoxLayer.h"
#include "Classes/Menu/quests/AchievementLayer.h"
#include "Classes/Menu/quests/QuestLayer.h"
#include "Classes/Menu/ranking/LastWeekRankingResultLayer.h"
#include "Classes/Menu/ranking/NewRankingLayer.h"
#include "Classes/Menu/settings/OptionLayer.h"
#include "Classes/Menu/shop/BeautyLayer.h"
#include "Classes/Menu/shop/MainShopLayer.h"
#include "Classes/building/hud/ChattingLayer.h"
#include "Classes/building/hud/CustomUIView.h"
#include "Classes/data/quests/QuestLife.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/data/rules/SeasonalEvents.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/GameFloor.h"
#include "Classes/floors/ShopLayer.h"
#include "Classes/floors/Storeys.h"
#include "Classes/floors/furniture/Pieces.h"
#include "Classes/floors/shop/VozaziFloor.h"
#include "Classes/minigames/cooking/CookingGame.h"
#include "Classes/minigames/cooking/VozaziStartUI.h"
#include "Classes/ui/CustomScrollView.h"

using namespace engine;

namespace {

// A Row without a popup means that the destination can't be shown now, and its other values are
// then ignored.
struct Row {
    UpperLayer* popup = nullptr;
    int mode = modeKept; // or left to the popup; the popups' modes close the main menu
    int z = 101;
};

// A piece that is being moved or bought goes back first.
Row row(Building& building, const screen::Shop& to) {
    for (GameFloor* storey : building.storeys().all()) storey->widgetCancel();
    return {make<MainShopLayer>(building, to), modeFull};
}

// Page, tab and item come from the last visit, but the floor from the request. Going through the
// other overload also puts back the pieces that are being moved.
Row row(Building& building, const screen::ShopAgain& to) {
    const LastShop& last = *LastShop::shared();
    return row(building,
               screen::Shop{.page = last.page, .tab = last.tab, .floor = to.floor, .search = last.item});
}

// It compares the cards with the building that is shown, and so only opens in the player's own.
Row row(Building&, const screen::Cards& to) {
    return session().isOwner ? Row{make<CardBasicLayer>(to), modeFull} : Row{};
}

// A floor that has no storey gives null here, and the popup, which takes a reference, is not made.
Row row(Building& building, const screen::FloorInfo& to) {
    const GameFloor* storey = building.storeys().at(to.floor);
    return storey ? Row{make<FloorInfoLayer>(*storey), modePopup, 100} : Row{};
}

// A guided opening keeps the building's mode instead of going to modeFull, and the same choice
// recurs in other rows that have a guided flag.
Row row(Building& building, const screen::DisplayList& to) {
    auto* shop = building.storeys().shopAt(to.floor);
    return shop ? Row{make<DisplayListLayer>(*shop, to.standUuid, to.guided), to.guided ? modeKept : modeFull}
                : Row{};
}

Row row(Building& building, const screen::FoodStand& to) {
    // The request names the stand alone, so its floor is read from the placed item. Either lookup
    // can fail: the item may not be placed, or its stage may have no shop.
    const ItemData* stand = placedItem(to.uuid);
    auto* shop = stand ? building.storeys().shopAt(stand->stage) : nullptr;
    return shop ? Row{make<FoodStandLayer>(*shop, *stand, to), to.guided ? modeKept : modePopup, 100} : Row{};
}

Row row(Building& building, const screen::CookingStart& to) {
    const GameFloor* storey = building.storeys().at(to.floor);
    // The order matters: a missing storey has to be caught before its kind is asked for.
    if (!storey || !storey->isVozaziFloor()) return {};
    return {make<cooking::VozaziStartUI>(*storey, to.guided), to.guided ? modeBuilding : modeFull, 10};
}

Row row(Building& building, const screen::Cooking& to) {
    const GameFloor* storey = building.storeys().at(to.floor);
    return storey ? Row{cooking::makeGame(*storey, to.guided), modeFull, 10} : Row{};
}

// The popup gets no floor, so the row itself makes sure that there is an empty storey to fill.
Row row(Building& building, const screen::NewFloor&) {
    return building.storeys().emptyStorey() ? Row{make<SelectingStoreLayer>(), modeFull, 10} : Row{};
}

Row row(Building& building, const screen::WorkProgress& to) {
    // The scale is read once, at the opening; zooming afterwards doesn't reach the popup through
    // this value.
    return {make<ExtendFloorInfoLayer>(to, building.storeys().view().scale()), modePopup, 100};
}

Row row(Building& building, const screen::Gacha& to) {
    ShopLayer* shop = building.storeys().groundShop();
    return shop ? Row{make<GachaLayer>(*shop, to.premium ? gachaPremium : gachaNormal), modePopup} : Row{};
}

Row row(Building& building, const screen::Beauty& to) {
    ShopLayer* shop = building.storeys().groundShop();
    // Both conditions come before comeFromAfar, so a refused opening leaves the salon as it was.
    if (!shop || !session().isOwner) return {};
    const Treatment treatment = to.tanning ? Treatment::tanning : Treatment::dyeing;
    if (to.fromAfar) shop->salon.comeFromAfar(treatment);
    return {make<BeautyLayer>(*shop, treatment), modePopup, 10};
}

Row row(Building&, const screen::Chat&) { return {make<ChattingLayer>(), modePopup, 100}; }

Row row(Building&, const screen::Profile&) {
    return session().isOwner ? Row{make<ProfileLayer>(), modeFull} : Row{};
}

Row row(Building&, const screen::Friends&) { return {make<FriendLayer>(), modePopup}; }

Row row(Building&, const screen::Quests& to) {
    // A negative number asks for the current quest: -1 gives now_quest_number, while 0 is passed
    // on as quest 0.
    return {make<QuestLayer>(to.quest < 0 ? quests::Desk::shared()->now_quest_number : to.quest), modeFull};
}

Row row(Building&, const screen::Achievements&) { return {make<AchievementLayer>(), modeFull}; }

// The player's mail is kept with the records of the own building.
Row row(Building& building, const screen::Mail&) {
    if (!session().isOwner) return {};
    // The cast is unchecked and relies on the building's display being a CustomUIView. The
    // callback keeps the bare pointer, and open adds the popup to this same display.
    auto* display = static_cast<CustomUIView*>(building.display());
    return {make<MailLayer>([display] { display->check_ticketUI(); }), modePopup};
}

Row row(Building&, const screen::RandomBoxes&) { return {make<RandomBoxLayer>(), modePopup}; }

Row row(Building&, const screen::Ingredients& to) {
    return {make<IngredientStorage>(to.guided), to.guided ? modeKept : modeFull};
}

Row row(Building&, const screen::Ranking&) { return {make<NewRankingLayer>(), modePopup}; }

Row row(Building&, const screen::Collection&) { return {make<CollectionLayer>(), modeFull}; }

Row row(Building&, const screen::Options&) { return {make<OptionLayer>(), modePopup}; }

// Counters that have not come yet would be reported as 0, and the rewards given a second time.
Row row(Building& building, const screen::SeasonalEvent& to) {
    const SeasonalEvent* event = runningEvent();
    if (!event || !event->loaded()) return {};
    // The Christmas popup needs both a Christmas event and a request without rewards. A Christmas
    // event with rewards set goes to the counting popup, as do the other kinds.
    if (to.rewards || event->kind != SeasonalEvent::Christmas)
        return {make<CountingEventLayer>(*event), modePopup};
    // The same unchecked cast as for the mail, here so that the popup can have the event counter
    // shown again.
    auto* display = static_cast<CustomUIView*>(building.display());
    return {make<EventChrismasLayer>([display] { display->showEventCounter(); }), modePopup};
}

Row row(Building&, const screen::EventNotice&) { return {make<EventPopupLayer>(), modePopup}; }

Row row(Building&, const screen::DiamondShop&) { return {make<IAPPopupLayer>(), modePopup}; }

Row row(Building&, const screen::StartUpPackage&) { return {make<StartUpPackageLayer>(), modePopup}; }

Row row(Building&, const screen::MonthlyPackage&) { return {make<MonthlyPackageLayer>(), modePopup}; }

Row row(Building&, const screen::Attendance&) { return {make<AttendanceLayer>(), modePopup}; }

Row row(Building&, const screen::LastWeekRanking&) { return {make<LastWeekRankingResultLayer>(), modePopup}; }

Row row(Building&, const screen::LevelUp& to) { return {make<LevelUp>(to.level), modePopup, 10}; }

} // namespace

// Returns null when the row refuses. The caller's closed function is then dropped without being
// called, so a caller that waits for it has to look at the result.
UpperLayer* ScreenTable::open(const Destination& destination, std::function<void()> closed) {
    const auto [popup, mode, z] =
        std::visit([this](const auto& to) { return row(building_, to); }, destination);
    if (!popup) return nullptr;
    // The index is the position in the variant, the same number that find takes as kind. A second
    // popup of one kind replaces the first here, and find then no longer sees the older one.
    open_[destination.index()] = popup;
    // Set before the popup enters the scene, so it is in place from the popup's first moment
    // there.
    popup->closed = std::move(closed);
    building_.gate().takeTouch();
    // A mode of zero leaves the building's mode alone. The mode is set before the popup is added,
    // so the popup joins a building that is already in it.
    if (mode) building_.setMode(mode);
    building_.display()->add(popup, z);
    return popup;
}

UpperLayer* ScreenTable::find(size_t kind) const {
    // The weak reference alone isn't enough: a popup can still be alive after it has left the
    // scene, and then it doesn't count as open.
    UpperLayer* popup = open_[kind].get();
    return popup && popup->inScene() ? popup : nullptr;
}
