// The tables of a building: cards, floors, furniture, interactions and guest slots.

#include "Classes/StoreVal.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/cache/Tables.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/records/FloorDataManager.h"
#include "Classes/data/records/InterActionDataManager.h"
#include "Classes/data/records/ItemDataManager.h"
#include "engine/system/Log.h"

using engine::log;

// --- Cards

void Cabinet::set_card_data(std::string_view answer) {
    // The filter guards memory alone: a card that CardManager already holds is not added twice.
    loadTable(tables::cards, store_, answer, [](Card card) {
        // One that was made before the game began anew may have come by its own answer.
        if (CardManager::shared()->getCard_uId(card.uuid)) return;
        // The name comes from the nicknames in StoreVal, so these have to be loaded before the
        // cards.
        card.name = StoreVal::shared()->getCardNickById(std::to_string(card.cardId));
        CardManager::shared()->addCardData(std::move(card));
    });
    // Sorted once after the whole table rather than after each card.
    CardManager::shared()->cardSortAll();
}

void Cabinet::get_card_data() {
    rebuildTable(tables::cards, store_,
                 [](Card card) { CardManager::shared()->addCardData(std::move(card)); });
    CardManager::shared()->cardSortAll();
}

// Writes the record and sorts again, but hands no card to CardManager: the caller has to have
// changed it there already.
void Cabinet::update_card_data(const Card& card) {
    storeRecord(tables::cards, store_, card);
    CardManager::shared()->cardSortAll();
}

void Cabinet::insert_card_data(const Card& card) {
    storeRecord(tables::cards, store_, card);
    const std::string key = tables::cards.key(card);
    log("key, ss_value = %s, %s", key.c_str(), getValue_Cabinet(key).c_str());
    Card added = card;
    // The mark is set on the copy for memory; the record in the cache was written before from
    // `card` as it came.
    added.newMark = true;
    CardManager::shared()->addCardData(std::move(added));
    CardManager::shared()->cardSortAll();
}

// The uuid is a copy, so a caller may pass the one inside the card that is erased; a reference
// would dangle after eraseCardData and couldn't be used later.
void Cabinet::delete_card_data(std::string uuid) {
    log("ss_uuid = %s", uuid.c_str());
    store_.remove("card_key_" + uuid);
    CardManager::shared()->eraseCardData(uuid);
    CardManager::shared()->cardSortAll();
}

// --- Floors: the building takes them from the server each time

void Cabinet::update_floor_data(const FloorData& floor) {
    storeRecord(FloorDataManager::floorTable(), store_, floor);
}

void Cabinet::set_floor_shop_data(std::string_view answer) {
    // The records go into the cache only; no manager takes them here.
    loadTable(tables::floorShops, store_, answer, [](const std::string&) {});
}

// --- Furniture and clothes

// What the catalogue knows of an item that someone owns.
static void addDefinition(ItemData& item) {
    // Looked up by tag in the shop's catalogue, which therefore has to be loaded before the
    // furniture. An item with an unknown tag keeps the values it came with.
    const ItemData* definition = ItemDataManager::shared()->getItemData_All(item.tag);
    if (!definition) return;
    item.theme = definition->theme;
    // A cashier gets 0 whatever the catalogue says.
    item.anim = item.isCashier() ? 0 : definition->anim;
    item.on_sale = definition->on_sale;
}

static void addItem(ItemData item, bool placed) {
    if (placed)
        ItemDataManager::shared()->addItemData_Floor(item);
    else
        ItemDataManager::shared()->addItemData_Inven(item);
}

void Cabinet::set_furniture_data(std::string_view answer) {
    loadTable(tables::furniture, store_, answer, [](ItemData item) {
        addDefinition(item);
        // Being placed takes both a stage other than 0 and the number for furniture. An item with
        // another number goes to the inventory even at stage 3.
        addItem(item, item.num == numFurniture && item.stage != 0);
    });
    ItemDataManager::shared()->sortInvenItem();
}

void Cabinet::get_furniture_data() {
    rebuildTable(tables::furniture, store_, [](ItemData item) {
        addDefinition(item);
        addItem(item, item.stage != 0);
    });
    ItemDataManager::shared()->sortInvenItem();
}

// The stage tells which list holds the item: 0 is the inventory, anything else the floor. Only the
// inventory is sorted again, so the floor returns early.
void Cabinet::update_furniture_data(const ItemData& item) {
    storeRecord(tables::furniture, store_, item);
    if (item.stage != 0) return ItemDataManager::shared()->updateItemData_Floor(item);
    ItemDataManager::shared()->updateItemData_Inven(item);
    ItemDataManager::shared()->sortInvenItem();
}

void Cabinet::insert_furniture_data(ItemData item) {
    // Completed first, so that the cache and the manager are both given the same item.
    addDefinition(item);
    storeRecord(tables::furniture, store_, item);
    addItem(item, item.stage != 0);
    if (item.stage == 0) ItemDataManager::shared()->sortInvenItem();
}

// The caller names the stage, because the record is already gone when the list is chosen. It has
// to be the one the item is listed under, as only that list is searched.
void Cabinet::delete_furniture_data(std::string uuid, int stage) {
    store_.remove("furniture_key_" + uuid);
    if (stage != 0) return ItemDataManager::shared()->eraseItemData_Floor(uuid);
    ItemDataManager::shared()->eraseItemData_Inven(uuid);
    ItemDataManager::shared()->sortInvenItem(); // its positions have moved
}

// --- Interactions

void Cabinet::set_interaction_data(std::string_view answer) {
    // Parsed by hand rather than with loadTable, since a row may be left out or must not replace
    // its record. A removed interaction reaches neither memory nor cache, even when the server
    // still sends it.
    tables::interactions.parse(answer, [&](const InterActionData& record, auto row) {
        if (RemovedInteractions::contain(record.uuid)) return;
        InterActionDataManager::shared()->addData(record);
        // What the game has changed in the cache stays.
        const std::string key = tables::interactions.key(record);
        // Memory gets the row from the server, while a record already in the cache is not
        // overwritten.
        if (!store_.has(key)) store_.put(key, tables::interactions.cached(row));
    });
    // Replaces the -1 that stands for interactions not loaded yet.
    friend_help_count = Friends_InterActionDataManager::shared()->first_set_friend_help_count();
}

void Cabinet::get_interaction_data() {
    rebuildTable(tables::interactions, store_,
                 [](const InterActionData& record) { InterActionDataManager::shared()->addData(record); });
}

void Cabinet::update_interaction_data(const InterActionData& record) {
    storeRecord(tables::interactions, store_, record);
    InterActionDataManager::shared()->updateData(record);
}

void Cabinet::insert_interaction_data(const InterActionData& record) {
    // Checked before storing, or a removed interaction would come back into the cache.
    if (RemovedInteractions::contain(record.uuid)) return;
    storeRecord(tables::interactions, store_, record);
    InterActionDataManager::shared()->addData(record);
}

void Cabinet::delete_interaction_data(std::string uuid) {
    store_.remove("interaction_key_" + uuid);
    InterActionDataManager::shared()->eraseData(uuid);
}

// --- Guest slots

static ConsumerManager& emptySlots() {
    // Clearing comes first and setConsumer then makes the slots anew, so no guest of the building
    // shown before stays in one.
    ConsumerManager& manager = *ConsumerManager::sharedManager();
    manager.slots.clear();
    manager.setConsumer();
    return manager;
}

void Cabinet::set_consumer_data(std::string_view answer) {
    static constexpr size_t head = 3;
    ConsumerManager& manager = emptySlots();
    const auto lines = splitLines(answer);
    // Ends with the shorter of the two: lines beyond the slots are ignored, and slots without a
    // line stay as setConsumer made them, unstored.
    for (size_t i = 0; i < manager.slots.size() && head + i < lines.size(); ++i) {
        Consumer& slot = manager.slots[i];
        slot.cardUuid = lines[head + i];
        // One slot more than there are floors is open: with maxfloor at 4, those with a slotIndex
        // up to 5.
        slot.open = slot.slotIndex <= StoreVal::shared()->maxfloor + 1;
        update_consumer_data(slot);
    }
}

void Cabinet::get_consumer_data() {
    ConsumerManager& manager = emptySlots();
    // Each record updates a slot that emptySlots has prepared.
    rebuildTable(tables::consumers, store_, [&](const Consumer& slot) { manager.update_Consumer(slot); });
}

void Cabinet::update_consumer_data(const Consumer& slot) { storeRecord(tables::consumers, store_, slot); }
