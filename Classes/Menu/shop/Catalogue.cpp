/*
 * Turns positions in the item records into stacks for the shop's row, decides their order, badges
 * and lock texts, and carries out a sale. The stacks hold copies of the items, so a row made from
 * them outlives later changes to the inventory. The level in StoreVal decides both what counts as
 * new and what is still locked.
 */
#include "Classes/Menu/shop/Catalogue.h"

#include "Classes/StoreVal.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/design/Foods.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/data/rules/Items.h"
#include "Classes/data/rules/Purchase.h"
#include "Classes/data/rules/Seasons.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/furniture/FurniturePurchase.h"
#include "Classes/floors/furniture/Placing.h"
#include "engine/system/Log.h"

#include <algorithm>
#include <cmath>

namespace catalogue {

Stacks offers(std::span<const int> positions) {
    Stacks stacks;
    for (const int position : positions)
        stacks.push_back({*ItemDataManager::shared()->getItemData_Shop(position)});
    return stacks;
}

Stacks owned(std::span<const int> positions) {
    Stacks stacks;
    for (const int position : positions) {
        const ItemData& item = ItemDataManager::shared()->invenList[position];
        // Tags a, b, a give two stacks in order of first appearance: a with a count of 2, then b
        // with 1.
        const auto same =
            std::ranges::find(stacks, item.tag, [](const StackedItem& of) { return of.item.tag; });
        if (same == stacks.end())
            stacks.push_back({item});
        else
            ++same->count;
    }
    return stacks;
}

bool isNew(const ItemData& item) {
    const StoreVal& store = *StoreVal::shared();
    return store.New_shop_check == store.Level && item.level == store.Level;
}

void putNewsFirst(Stacks& offers) {
    std::ranges::stable_partition(
        offers, [](const StackedItem& offer) { return isNew(offer.item) || offer.item.sell_base > 0; });
}

bool standFits(std::string_view tag, int floorKind, bool offered) {
    const int code = getFoodCode(tag);
    if (code == -1) return true;
    // The sixth digit from the right: 1234567 / 100000 is 12, and 12 % 10 is 2. A tag without a
    // food code has left above and fits any storey.
    const int recipeSet = code / 100000 % 10;
    return Food{.code = code}.shop() == floorKind && (!offered || recipeSet == 1);
}

std::string lockText(const ItemData& offer) {
    const StoreVal& store = *StoreVal::shared();
    if (store.Level < offer.level) return "Lv." + std::to_string(offer.level) + " " + textOf("general_over");
    const bool limited =
        offer.tag == "christmas_tile_basic001" || offer.tag == "christmas_wallpaper_basic001";
    return limited && season().event != SeasonalEvent::Christmas ? textOf("limited_item") : "";
}

std::string saleText(const ItemData& offer) {
    // Listed at 200 and reduced to 140 gives 60 / 200, so "30% Sale !!". Meant for reduced items:
    // a sell_base of 0 would read as 100%. The early return also keeps the division from a zero
    // price.
    const int listed = listPriceOf(offer).amount;
    if (listed < 1) return "";
    return std::to_string(std::lround(float(listed - offer.sell_base) / float(listed) * 100)) + "% Sale !!";
}

// 25 pieces go as 10, 10 and 5; the loop leaves 1 to 10 for the part below.
void sell(const std::string& tag, int count) {
    // Each ten are paid before the next go: whoever leaves isn't heard to the end of hundreds.
    for (; count > 10; count -= 10) sell(tag, 10);
    ItemDataManager& records = *ItemDataManager::shared();
    // Collected before the first removal, because removing changes the list that is being walked.
    std::vector<ItemData> copies;
    for (const ItemData& item : records.invenList)
        if (item.tag == tag && int(copies.size()) < count) copies.push_back(item);
    // Only the pieces that were really removed are paid for and reported.
    const int sold =
        int(std::ranges::count_if(copies, [](const ItemData& item) { return items::remove(item); }));
    if (sold == 0) return;
    session().updateLabel(resaleOf(tag, SoldFrom::Inventory, sold));
    reportSale(tag, sold);
}

} // namespace catalogue
