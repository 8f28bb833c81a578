/*
 * Turns the servers' list of offers into lists by category, and carries out the steps around a
 * purchase: adding the item to the inventory, showing the result and noting the refresh count.
 */
#include "Classes/floors/ground/SaleList.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/data/rules/Items.h"
#include "Classes/ui/widgets/InfoBox.h"

void SaleList::read(std::string_view answer) {
    constexpr size_t recordLines = 5;
    // Old offers are dropped first, so an empty answer leaves four empty lists.
    saleLists = {{1, {}}, {2, {}}, {categoryFloor, {}}, {categoryWall, {}}};
    const auto lines = splitLines(answer);
    // A record takes five lines, of which the first is not read. An incomplete one at the end is
    // ignored: twelve lines give two records.
    for (size_t at = 0; at + recordLines <= lines.size(); at += recordLines) {
        const myshopItemData item{toNumber(lines[at + 1]), std::string(lines[at + 2]),
                                  toNumber(lines[at + 3]) != 0, toNumber(lines[at + 4])};
        // Items of a category other than these four are left out.
        if (const auto list = saleLists.find(item.category); list != saleLists.end())
            list->second.push_back(item);
    }
}

void SaleList::getUniqueIdOfItem(const ItemData& bought) {
    // Single clothes are filed under the player's gender as avatar items; a "set_" tag keeps its
    // own category and counts as furniture.
    const bool clothes = items::isClothing(bought.tag) && !bought.tag.starts_with("set_");
    Cabinet::shared()->insert_furniture_data(
        {.tag = bought.tag,
         .atlas = bought.atlas,
         .nick = bought.nick,
         .uuid = bought.uuid,
         .category = clothes ? StoreVal::shared()->gender : bought.category,
         .width = bought.width,
         .attraction = bought.attraction,
         .spending = bought.spending,
         .num = clothes ? numAvatar : numFurniture});
    ItemDataManager::shared()->sortInvenItem();
}

void SaleList::call_resultInfoBox(Building& building, const ItemData& item, engine::Node* picture) {
    InfoBox::over(building).SetUI_MyShopResult(item, picture);
}

void SaleList::call_resultInfoBox_Overlap(Building& building, bool diamonds) {
    InfoBox::over(building).SetUI_MyShopResult_Overlap(diamonds);
}

void SaleList::setrefreshnum(int count) {
    Query("update_alarm?").user().add("new_refresh_shop", count).send({.dispensable = true});
    // The count is kept here at once, without waiting for the answer.
    StoreVal::shared()->new_refresh = count;
}
