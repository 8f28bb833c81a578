#include "Classes/data/rules/CardPlaces.h"

#include "Classes/StoreVal.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/records/Consumer.h"
#include "Classes/data/records/FloorDataManager.h"
#include "Classes/data/records/InterActionDataManager.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/data/rules/Cards.h"
#include "Classes/data/rules/Displays.h"
#include "Classes/data/rules/Interactions.h"
#include "Classes/data/rules/Items.h"
#include "Classes/data/rules/TimedWork.h"

#include <set>

namespace cards {

bool isFree(const Card& card) { return !card.isUsed() && isGuest(card); }

void Check_used() {
    const auto& couriers = StoreVal::shared()->m_Ingredient.cardSlots;
    std::set<std::string> atWork(couriers.begin(), couriers.end());
    for (const Consumer& slot : ConsumerManager::shared()->slots)
        if (slot.slotIndex < 10) atWork.insert(slot.cardUuid);
    for (const FloorData& floor : FloorDataManager::shared()->floors)
        atWork.insert({floor.shop_card_id, floor.vozazi_card_id});

    CardManager& owned = *CardManager::shared();
    std::vector<std::string> mistaken;
    for (int i = 0; i < owned.getCount(); ++i)
        if (const Card* card = owned.getCard_Index(i); card->isUsed() != atWork.contains(card->uuid))
            mistaken.push_back(card->uuid);
    for (const std::string& uuid : mistaken) setCardUsed(uuid, atWork.contains(uuid));
}

// --- Regular guests

const std::string& guestIn(int slot) { return ConsumerManager::shared()->get_Consumer(slot)->cardUuid; }

bool skillFits(const Card& card, int slot) {
    return slot < guestSlotsInRow ? card.skillId >= 1 && card.skillId <= 9 : card.skillId >= 11;
}

static void changeGuest(bool assign, int slot, std::string uuid) {
    Consumer& record = *ConsumerManager::shared()->get_Consumer(slot);
    record.cardUuid = assign ? uuid : "0";
    Cabinet::shared()->update_consumer_data(record);
    Query("update_customer?")
        .user()
        .add("s" + std::to_string(slot + 1) + "_card_id", record.cardUuid)
        .send({.guard = true});
    setCardUsed(std::move(uuid), assign);
}

void card_slot_change(bool assign, int slot, std::string uuid) {
    quests::reach(condition::regularInFirstSlot + slot, 1);
    changeGuest(assign, slot, std::move(uuid));
}

void setGuest(int slot, const std::string& uuid) {
    if (guestIn(slot) != "0") card_slot_change(false, slot, guestIn(slot));
    card_slot_change(true, slot, uuid);
}

void removeGuest(int slot) {
    if (guestIn(slot) != "0") changeGuest(false, slot, guestIn(slot));
}

// --- Storeys

// By FloorSlot.
static constexpr struct {
    std::string FloorData::*card;
    const char* key;
} floorSlots[] = {{&FloorData::shop_card_id, "card_id1"}, {&FloorData::vozazi_card_id, "card_id2"}};

static FloorData* shopAt(int floor) {
    FloorData* record = FloorDataManager::shared()->getFloorData_level(floor);
    return record && record->floor_kind != emptyFloor && isCookingShop(record->floor_kind) ? record : nullptr;
}

const Card* onFloor(int floor, FloorSlot slot) {
    const FloorData* shop = shopAt(floor);
    return shop ? CardManager::shared()->getCard_uId(shop->*floorSlots[slot].card) : nullptr;
}

static void setSlot(int floor, FloorSlot slot, const std::string& uuid) {
    Query("update_floor?")
        .user()
        .add("floor_num", floor)
        .add(floorSlots[slot].key, uuid)
        .send({.guard = true});
    shopAt(floor)->*floorSlots[slot].card = uuid;
}

bool place(int floor, FloorSlot slot, const std::string& uuid) {
    const FloorData* shop = shopAt(floor);
    const Card* card = CardManager::shared()->getCard_uId(uuid);
    if (!shop || !card || card->isUsed() || onFloor(floor, slot)) return false;
    FloorDataManager::set_recipe(shop->floor_kind, card->attributeSlots);
    setCardUsed(uuid, true);
    setSlot(floor, slot, uuid);
    return true;
}

void takeOff(int floor, FloorSlot slot) {
    const Card* card = onFloor(floor, slot);
    if (!card) return;
    setCardUsed(card->uuid, false);
    setSlot(floor, slot, "0");
}

// --- Their work, which knows its shop by the kind

// What is over needs no card, and its pay can still be collected.
static const InterActionData* automaticPlay(int kind) {
    return firstWhere(InterActionDataManager::shared()->all(), [kind](const InterActionData& record) {
        return record.type == interactionAutoCooking && record.flag == 1 &&
               toNumber(record.message) == kind && interactions::age(record) < automaticPlaySeconds;
    });
}

static ItemData* standOf(const Display& display) {
    return ItemDataManager::shared()->getItemData_FloorTouuid(display.standUuid);
}

// Those whose stand has gone are deleted on the way.
static std::vector<Display> running(int kind) {
    std::vector<Display> found;
    for (const Display& display : allWork<Display>()) {
        if (display.floorKind != kind || display.isOver()) continue;
        if (standOf(display))
            found.push_back(display);
        else
            interactions::drop(display.uuid);
    }
    return found;
}

static void throwout(int kind) {
    for (const Display& display : running(kind)) {
        if (!interactions::cached(display.uuid)) return;
        displays::emptyStand(*standOf(display));
        displays::end(display.uuid);
    }
}

bool isBusy(int floor, FloorSlot slot) {
    const FloorData* shop = shopAt(floor);
    if (!shop) return false;
    if (slot == tycoonSlot) return automaticPlay(shop->floor_kind);
    return !running(shop->floor_kind).empty();
}

void stopWork(int floor, FloorSlot slot) {
    const FloorData* shop = shopAt(floor);
    if (!shop) return;
    if (slot == sellerSlot) return throwout(shop->floor_kind);
    if (const InterActionData* play = automaticPlay(shop->floor_kind)) interactions::end(play->uuid);
}

} // namespace cards
