/*
 * Keeps the things on the floors, the inventory and the catalogue with its shop, and finds items
 * in each. The floors and the inventory belong to the building on show and are emptied when it
 * changes, while the catalogue stays. The catalogue's tag index and the shop list hold positions
 * in allList, so the three are filled and cleared together. Searches return pointers into the
 * lists, or null.
 */
#include "Classes/data/records/ItemDataManager.h"

#include "Classes/StoreVal.h"
#include "Classes/data/design/Foods.h"
#include "engine/system/Log.h"

// The catalogue is left alone, since it is the same for every building.
void ItemDataManager::deleteInstance_to_friend() {
    shared()->placedList.clear();
    shared()->invenList.clear();
    shared()->invenIndex = {};
}

// --- On the floors

ItemData* ItemDataManager::getItemData_Floor(std::string_view tag, int floor) {
    return placedList.first(floor, [&](const ItemData& item) { return item.tag == tag; });
}

ItemData* ItemDataManager::getItemData_FloorTouuid(std::string_view uuid) {
    // "0" is the uuid of items that were given none, so searching for it would return some
    // unrelated thing.
    return uuid == "0" ? nullptr : placedList.find(uuid);
}

int ItemDataManager::getItemCount(std::string_view tagStart, int floor) const {
    return int(std::ranges::count_if(placedList.all(), [&](const ItemData& item) {
        return item.stage == floor && item.tag.starts_with(tagStart);
    }));
}

int ItemDataManager::difCount(const ItemData& item) const {
    return int(std::ranges::count_if(placedList.all(), [&](const ItemData& other) {
        // Counts what shares the item's floor and category but has another tag; copies of the item
        // itself don't count.
        return other.stage == item.stage && other.category == item.category && other.tag != item.tag;
    }));
}

// Compares the anchor only and not the width: an item 3 wide at column 2 is found at column 2, but
// not at 3 or 4. The callers below differ only in fits, which picks among things at the same cell
// and category.
static ItemData* at(PlacedList& list, ItemCell cell, auto fits) {
    return list.first(cell.floor, [&](const ItemData& item) {
        return item.posx == cell.column && item.posy == cell.row && item.category == cell.category &&
               fits(item);
    });
}

// Without skip, whatever comes first at the cell is taken; with it, food stands and cashiers are
// passed over.
ItemData* ItemDataManager::getItemaForVozazi_Floor(ItemCell cell, bool skip) {
    return at(placedList, cell,
              [&](const ItemData& item) { return !skip || !(item.isFoodStand() || item.isCashier()); });
}
ItemData* ItemDataManager::getItemaForVozazi_Floor_SellDisplay(ItemCell cell) {
    return at(placedList, cell, [](const ItemData& item) { return item.isFoodStand(); });
}
ItemData* ItemDataManager::getItemaForVozazi_Floor_Casher(ItemCell cell) {
    return at(placedList, cell, [](const ItemData& item) { return item.isCashier(); });
}
ItemData* ItemDataManager::getItemaForVozazi_Floor_exclude_SellDisplay(ItemCell cell) {
    return at(placedList, cell, [](const ItemData& item) { return !item.isFoodStand(); });
}
ItemData* ItemDataManager::getItemaForVozazi_Floor_exclude_Casher(ItemCell cell) {
    return at(placedList, cell, [](const ItemData& item) { return !item.isCashier(); });
}
ItemData* ItemDataManager::getItemaForVozazi_Floor_UnderDisplay(ItemCell cell, std::string_view tag) {
    return at(placedList, cell,
              [&](const ItemData& item) { return item.isDisplayStand() && item.tag != tag; });
}
ItemData* ItemDataManager::getItemaForVozazi_Floor_Tile(ItemCell cell, std::string_view tag) {
    return at(placedList, cell, [&](const ItemData& item) { return item.tag != tag; });
}
ItemData* ItemDataManager::getItemaForVozazi_Floor_exclude_Tag(ItemCell cell, std::string_view uuid,
                                                               std::string_view atlas) {
    // Both must differ, so another thing from the same atlas is passed over even though its uuid
    // is not the given one.
    return at(placedList, cell,
              [&](const ItemData& item) { return item.uuid != uuid && item.atlas != atlas; });
}

// --- The inventory

void ItemDataManager::addItemData_Inven(ItemData item) {
    StoreVal& store = *StoreVal::shared();
    // During a visit, which a filled visited.kakaoId tells, the inventory being loaded is the
    // other player's, so the clothes to complete are theirs.
    UserData& owner = store.visited.kakaoId.empty() ? store : store.visited;
    // The avatar's piece with the same tag learns which owned thing it is. This has to come before
    // the push_back, which moves the item away.
    if (item.isWorn())
        if (auto* worn = firstWhere(owner.avatar, [&](const auto& piece) { return piece.tag == item.tag; }))
            worn->uuid = item.uuid;
    invenList.push_back(std::move(item));
}

ItemData* ItemDataManager::getItemData_Inven(std::string_view tag) {
    return firstWith(invenList, &ItemData::tag, tag);
}

// "normal_floor_doughnut_1" for each stand of that line, any other tag as it is.
static std::string_view stock(std::string_view tag) {
    static constexpr std::string_view start = "normal_floor_";
    if (!tag.starts_with(start)) return tag;
    // If a food's line is "doughnut", the tag is cut to 13 + 8 = 21 characters,
    // "normal_floor_doughnut". The result is a view into the caller's tag, and the first food that
    // fits decides.
    for (const Food& food : foods)
        if (tag.substr(start.size()).starts_with(food.line()))
            return tag.substr(0, start.size() + food.line().size());
    return tag;
}

// With the tag shortened by stock, all stands of one food line are counted together, whatever
// their ending.
int ItemDataManager::getItemCount_Inven(std::string_view tag) const { return countInven(stock(tag)); }

// Counts by the beginning of the tag, so a tag that merely continues the given one is included.
int ItemDataManager::countInven(std::string_view tagStart) const {
    return int(std::ranges::count_if(invenList,
                                     [&](const ItemData& item) { return item.tag.starts_with(tagStart); }));
}

// --- The catalogue and the shop

void ItemDataManager::addItemData_All(ItemData item) {
    // Taken before the item is appended, so it is the place that the item is about to get.
    // Positions stay right while the list grows, where pointers might not.
    const int position = int(allList.size());
    positions_.emplace(item.tag, position);
    // Categories 1 and 2 remain in the catalogue, where getItemData_All finds them, but are kept
    // out of the shop.
    if (item.on_sale && item.category != 1 && item.category != 2) shopList.push_back(position);
    allList.push_back(std::move(item));
}

// Positions left over from an old catalogue would point to wrong items in the next one, or past
// its end.
void ItemDataManager::clearItemData_All() {
    allList.clear();
    positions_.clear();
    shopList.clear();
}

ItemData* ItemDataManager::getItemData_All(std::string_view tag) {
    // Goes through the tag index instead of walking the catalogue, unlike the search by nick
    // below.
    const auto found = positions_.find(tag);
    if (found == positions_.end()) return nullptr;
    engine::log("Item Tag = %s", found->first.c_str());
    return &allList[found->second];
}

ItemData* ItemDataManager::getItemData_All_Nick(std::string_view nick) {
    return firstWith(allList, &ItemData::nick, nick);
}

ItemData* ItemDataManager::getItemData_Shop(std::string_view tag) {
    // firstWhere gives a pointer to an entry of shopList, which is itself a position and still has
    // to be looked up in allList.
    const auto* found = firstWhere(shopList, [&](int position) { return allList[position].tag == tag; });
    return found ? &allList[*found] : nullptr;
}

int ItemDataManager::getIndex_Shop(const ItemData& item) const {
    const auto found = std::ranges::find_if(shopList, [&](int at) { return allList[at].tag == item.tag; });
    // The result is a place in the shop list, not in the catalogue. An item that is not in the
    // shop gives 0, the same as the first one there.
    return found == shopList.end() ? 0 : int(found - shopList.begin());
}
