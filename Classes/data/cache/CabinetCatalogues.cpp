// The tables of other players, and of what the game is made of.

#include "Classes/StoreVal.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/cache/Tables.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/records/FriendDataManager.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/data/records/RankingDataManager.h"
#include "engine/system/Log.h"

// --- Other players

static void addFriend(const FriendData& user) {
    engine::log("get Friend Name ,key = %s %s", user.userName.c_str(), user.recordKey.c_str());
    FriendDataManager::shared()->addFriendData_All(user);
}

void Cabinet::set_friend_data(std::string_view answer) {
    // Loading, rebuilding and inserting share addFriend, so a user enters memory the same way from
    // the server and from the cache.
    loadTable(tables::friends, store_, answer, addFriend);
}
void Cabinet::get_friend_data() { rebuildTable(tables::friends, store_, addFriend); }

void Cabinet::update_friend_data(const FriendData& user) {
    storeRecord(tables::friends, store_, user);
    FriendDataManager::shared()->updateFriendData(user);
}

void Cabinet::insert_friend_data(const FriendData& user) {
    storeRecord(tables::friends, store_, user);
    addFriend(user);
}

// Takes a copy, because the user passed may be the manager's own, which is gone after the erasing.
// The cache loses the one record under this key, while memory is searched by name.
void Cabinet::delete_friend_data(FriendData user) {
    store_.remove(tables::friends.key(user));
    FriendDataManager::shared()->eraseFriendData_name(user.userName);
}

// --- The ranking

static void addRow(const RankingData& row) { RankingDataManager::shared()->addData(row); }

void Cabinet::set_ranking_data(std::string_view answer) {
    loadTable(tables::ranking, store_, answer, addRow);
}
void Cabinet::get_ranking_data() { rebuildTable(tables::ranking, store_, addRow); }

void Cabinet::update_ranking_data(const RankingData& row) {
    storeRecord(tables::ranking, store_, row);
    RankingDataManager::shared()->updateData(row);
}

void Cabinet::insert_ranking_data(const RankingData& row) {
    storeRecord(tables::ranking, store_, row);
    addRow(row);
}

void Cabinet::delete_ranking_data(int key) {
    // Only the number is known here, so the key is put together by hand; it has to match the one
    // under which the table stores its rows.
    store_.remove("ranking_key_" + std::to_string(key));
    RankingDataManager::shared()->eraseData(key);
}

// --- The shop

static void emptyShop() {
    // The catalogues of clothes are filled from the same table as the common list, so both are
    // emptied together; otherwise a second load would add to the first.
    for (const ClothingKind kind : clothingKinds) catalogueOf(kind).clearItem();
    ItemDataManager::shared()->clearItemData_All();
}

static void addToShop(ItemData item) {
    // Worked out from the player's level at loading: at level 5 an item of level 5 is unlocked and
    // one of level 6 is not. Level has to be set before, and the rebuild from the cache works it
    // out again.
    item.unlocked = StoreVal::shared()->Level >= item.level;
    for (const ClothingKind kind : clothingKinds)
        if (catalogueOf(kind).takes(item.tag, item.atlas)) {
            // The first catalogue that takes the item gets it, and the break keeps it out of the
            // others.
            catalogueOf(kind).setData({item.tag, item.atlas, item.cash_price, item.gold_price, item.width,
                                       item.attraction, item.spending, item.nick});
            break;
        }
    // Clothes go into the common list as well. This comes last, as the item is moved away and its
    // fields can't be read afterwards.
    ItemDataManager::shared()->addItemData_All(std::move(item));
}

void Cabinet::set_shop_data(std::string_view answer) {
    emptyShop();
    loadTable(tables::shop, store_, answer, addToShop);
    // Sorted after the last item, once for the whole shop.
    ItemDataManager::shared()->sortShopItem();
}

void Cabinet::get_shop_data() {
    emptyShop();
    rebuildTable(tables::shop, store_, addToShop);
    ItemDataManager::shared()->sortShopItem();
}

// --- What cards refer to, and the cards of the collection book

static void addAttribute(CardAttribute attribute) {
    CardManager::shared()->addCardAttributeData(std::move(attribute));
}

void Cabinet::set_card_attribute_data(std::string_view answer) {
    // Emptied first, so that entries of an earlier load, perhaps in another language, don't stay
    // beside the new ones.
    CardManager::shared()->attributes.clear();
    loadTable(tables::cardAttributes, store_, answer, addAttribute);
}

void Cabinet::get_card_attribute_data() {
    CardManager::shared()->attributes.clear();
    rebuildTable(tables::cardAttributes, store_, addAttribute);
}

static void addCollectionCard(Card card) {
    // As with the player's own cards, the name is looked up by card id, so the nicknames have to
    // be in StoreVal by now. This holds for a rebuild from the cache, too.
    card.name = StoreVal::shared()->getCardNickById(std::to_string(card.cardId));
    CardManager::shared()->addCollectionCard(std::move(card));
}

void Cabinet::set_collection_card_data(std::string_view answer) {
    CardManager::shared()->collection_cards.clear();
    loadTable(tables::collection, store_, answer, addCollectionCard);
}

void Cabinet::get_collection_card_data() {
    // The book is built from nothing each time, so calling this twice doesn't double its cards.
    CardManager::shared()->collection_cards.clear();
    rebuildTable(tables::collection, store_, addCollectionCard);
}
