/*
 * Finds tutorials that were broken off and takes back their effects on cards, furniture,
 * deliveries and stock. rollBackTutorials walks the quests and passes each one concerned to
 * setting_tutorial, which reopens it and looks up its undo function in a table by quest id. The
 * undo functions use the same cells, card ids and bread amounts as the lessons, so a lesson that
 * changes what it leaves behind needs its undo changed too. After an undo the shop sets out its
 * items afresh.
 */
#include "Classes/tutorials/Rollback.h"

#include "Classes/StoreVal.h"
#include "Classes/data/net/ServerSenderManager.h"
#include "Classes/data/quests/QuestDataManager.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/data/rules/CardPlaces.h"
#include "Classes/data/rules/Cards.h"
#include "Classes/data/rules/Deliveries.h"
#include "Classes/data/rules/Items.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/Storeys.h"
#include "Classes/floors/shop/VozaziFloor.h"
#include "Classes/tutorials/Tutorials.h"

using namespace tutorial;

namespace {

// Which card belongs in which slot. freeWorkers reads only the slots, placeWorkers both fields.
constexpr struct {
    cards::FloorSlot slot;
    int cardId;
} workers[] = {{cards::sellerSlot, firstSeller}, {cards::tycoonSlot, firstTycoon}};

// False, with the error box, when the cache is out of step.
bool removeAt(VozaziFloor& shop, Cell place) {
    const ItemCell cell{shop.getLevel(), categoryFloor, place.column, place.row};
    // A cell can hold several pieces, such as a display case and the stand on it, so it is looked
    // up again after each removal. The loop ends when the cell is empty or the cashier turns up,
    // which stays and still counts as success.
    while (const ItemData* item = ItemDataManager::shared()->getItemaForVozazi_Floor(cell))
        if (item->isCashier())
            break;
        else if (!items::remove(*item))
            return false;
    return true;
}

template<class Test> void deleteCards(Test test, bool onServer = true) {
    // The uuids are copied out first, because deleting changes the list of cards that the first
    // loop walks.
    std::vector<std::string> uuids;
    for (const Card& card : CardManager::shared()->cards)
        if (test(card)) uuids.push_back(card.uuid);
    for (const std::string& uuid : uuids) {
        if (onServer) ServerSenderManager::shared()->delete_card(uuid);
        Cabinet::shared()->delete_card_data(uuid);
    }
}

void returnPack(VozaziFloor&) {
    // Everything but the first two workers goes, here and on the servers.
    deleteCards([](const Card& card) { return card.cardId != firstSeller && card.cardId != firstTycoon; });
}

void freeWorkers(VozaziFloor& shop) {
    for (const auto& worker : workers) cards::takeOff(shop.getLevel(), worker.slot);
    cards::Check_used();
}

void placeWorkers(VozaziFloor& shop) {
    // A worker whose card is missing is passed over. The uuid is handed on as a copy, so it
    // doesn't refer into the card while the slot changes.
    for (const auto& [slot, cardId] : workers)
        if (const Card* card = CardManager::shared()->getCard_cId(cardId))
            cards::place(shop.getLevel(), slot, std::string(card->uuid));
}

void cancelDelivery(VozaziFloor&) {
    // An empty uuid takes the courier's card off again.
    if (deliveries::get_slotnum_Card(1)) deliveries::assignCard(1, "");
    // If a delivery can't be stopped, the time and the bread below stay as they are.
    for (const Delivery& delivery : allWork<Delivery>())
        if (!deliveries::stop(delivery)) return;
    StoreVal::shared()->ethan_time = 10;
    Query("update_user_info?").user().add("ethan_time", 10).send({.dispensable = true});
    setBread(0);
}

void removeSeats(VozaziFloor& shop) {
    // Stops at the first cell that can't be cleared; the doughnuts are shown only when all three
    // succeed.
    if (removeAt(shop, tablePlace) && removeAt(shop, chairPlaces[0]) && removeAt(shop, chairPlaces[1]))
        showDoughnuts(shop);
}

// The player may have others of her.
void returnGimbapCook(VozaziFloor& shop) {
    const Card* cook = cards::onFloor(shop.getLevel(), cards::tycoonSlot);
    if (!cook || cook->cardId != gimbapTycoon) return;
    // Copied before the card is taken off and deleted, since cook points into the stored cards.
    const std::string uuid = cook->uuid;
    cards::takeOff(shop.getLevel(), cards::tycoonSlot);
    deleteCards([&](const Card& card) { return card.uuid == uuid; });
}

// The others leave nothing behind.
constexpr struct {
    // The quest id is one lower than the number of the script it undoes: 600 takes back the cook
    // given by script 601, and 2505 the seats bought in 2506.
    int quest, shopKind;
    void (*undo)(VozaziFloor&);
} rollbacks[] = {
    {600, gimbapShop, returnGimbapCook},
    {2500, doughnutShop, [](VozaziFloor& shop) { removeAt(shop, standPlace); }},
    {2501, doughnutShop, returnPack},
    {2502, doughnutShop, freeWorkers},
    {2503, doughnutShop, cancelDelivery},
    {2504, doughnutShop, [](VozaziFloor&) { setBread(breadBeforeCooking); }},
    {2505, doughnutShop, removeSeats},
    {2506, doughnutShop, showDoughnuts},
    {2508, doughnutShop, placeWorkers},
};

// These end with a game, and what is left of it is only its result. Others are met before their last step.
bool isOver(const QuestData& quest) {
    // A met 2505 still gives false, so its seats are taken back, while a met 2508 is left alone.
    return quest.met() && (quest.questId == 300 || quest.questId == 600 || quest.questId == 2508);
}

void setting_tutorial(Storeys& storeys, QuestData& quest) {
    // The quest is reopened even when no table entry or shop is found for it below.
    quest.state = questOpen;
    quest.condCount = {};
    session().questSaveQueue.push(quest.questId);
    for (const auto& [id, kind, undo] : rollbacks) {
        auto* shop = id == quest.questId ? dynamic_cast<VozaziFloor*>(storeys.ofKind(kind)) : nullptr;
        if (!shop) continue;
        undo(*shop);
        shop->putItems();
        shop->checkUsableItem();
    }
}

} // namespace

void rollBackTutorials(Building& building) {
    // Runs on each call, whether or not a tutorial was broken off, and without telling the
    // servers.
    deleteCards([](const Card& card) { return !cards::isGuest(card); }, false);
    for (QuestData& quest : QuestDataManager::shared()->questDataVector) {
        if (quest.state != questAccepted || !startsTutorial(quest.questId) || isOver(quest)) continue;
        building.gate().talkShowing = true;
        setting_tutorial(building.storeys(), quest);
    }
}
