// Which item shows on which page.

#include "Classes/StoreVal.h"
#include "Classes/data/records/ItemDataManager.h"

using Tabs = std::array<std::vector<int>, itemTabs>;

// Compared with the second word of a tag whose first word is "m".
static constexpr std::pair<std::string_view, ItemTab> sports[] = {
    {"baseball", tabBaseball}, {"bowling", tabBowling}, {"golf", tabGolf}, {"swimming", tabSwimming}};
// A category without a row here adds no page.
static constexpr std::pair<int, ItemTab> places[] = {{categoryFloor, tabFloor},
                                                     {categoryWall, tabWall},
                                                     {categoryTile, tabTile},
                                                     {categoryWallpaper, tabWallpaper}};
static constexpr std::pair<std::string_view, ItemTab> furniture[] = {
    {"Furniture/chair_atlas", tabChair},
    {"Furniture/table_atlas", tabTable},
    {"Furniture/underdisplay_atlas", tabDisplay},
    {"Furniture/foodstand_atlas", tabCook}};
// The whole atlas string must match, so each of the two face lists needs its own row.
static constexpr std::pair<std::string_view, ItemTab> clothes[] = {{"Avatar/hair_atlas", tabHair},
                                                                   {"Avatar/8.Face/M_Face.plist", tabFace},
                                                                   {"Avatar/8.Face/W_Face.plist", tabFace},
                                                                   {"Avatar/top_atlas", tabTop},
                                                                   {"Avatar/bottom_atlas", tabBottom},
                                                                   {"Avatar/shoes_atlas", tabShoes},
                                                                   {"Avatar/acc_atlas", tabAcc},
                                                                   {"Avatar/set_atlas", tabSet}};

// Adds it where a table says so, and tells whether one did.
static bool add(Tabs& tabs, int position, const auto& table, const auto& key) {
    // Stops at the first match, so one call puts a position on one page at most.
    for (const auto& [of, tab] : table) {
        if (of != key) continue;
        tabs[tab].push_back(position);
        return true;
    }
    return false;
}

// `position` counts in the list that the caller walks: the shop for `shopIndex`, the inventory for
// `invenIndex`.
static void addFurniture(Tabs& tabs, int position, const ItemData& item) {
    tabs[tabFurniture].push_back(position);
    const auto words = tagWords(item.tag);
    // The words "m" and "golf" lead to tabFurniture and tabGolf. The return then keeps the item
    // off the pages that go by atlas or category.
    if (!words.empty() && words[0] == "m") { // for a sport floor
        if (words.size() > 1) add(tabs, position, sports, words[1]);
        return;
    }
    const bool ownPage = add(tabs, position, furniture, item.atlas);
    // Besides tabFurniture, a floor item from the chair atlas shows under tabChair but not
    // tabFloor. A wall item from that atlas shows under both tabChair and tabWall, and a floor
    // item from an unlisted atlas under tabFloor.
    if (!ownPage || item.category != categoryFloor) add(tabs, position, places, item.category);
}

// Rebuilds all pages from nothing. They hold positions in `shopList`, which in turn holds
// positions in `allList`, so a change to either list calls for another run.
void ItemDataManager::sortShopItem() {
    shopIndex = {};
    shopIndex_Theme = {};
    for (int position = 0; position < int(shopList.size()); ++position) {
        const ItemData& item = allList[shopList[position]];
        if (item.tag == "Casher" || item.category == 10) continue;
        // Category 10 is gone by now, so 4 to 9 count as furniture. Categories 3 and 11 both end
        // up under tabOther, and on no theme page.
        if (item.category < 4 || item.category > 10) {
            shopIndex[tabOther].push_back(position);
            continue;
        }
        addFurniture(shopIndex, position, item);
        if (item.theme >= eRomantic && item.theme <= eCherryBlossom)
            shopIndex_Theme[item.theme - eRomantic].push_back(position);
    }
}

// The pages hold bare positions, so adding, removing or reordering items in `invenList` makes them
// stale until this runs again.
void ItemDataManager::sortInvenItem() {
    invenIndex = {};
    for (int position = 0; position < int(invenList.size()); ++position) {
        const ItemData& item = invenList[position];
        if (item.num == numFurniture) addFurniture(invenIndex, position, item);
        if (item.num != numAvatar) continue;
        invenIndex[tabClothes].push_back(position);
        add(invenIndex, position, clothes, item.atlas);
    }
    // A visited player's set is not the player's own.
    StoreVal& store = *StoreVal::shared();
    // The pages are complete at this point; only the note of the worn set is left out on a visit.
    if (!store.visited.kakaoId.empty()) return;
    // Were several sets worn, the last would win. With none worn, both fields keep the values they
    // had.
    for (int position : invenIndex[tabSet]) {
        if (!invenList[position].isWorn()) continue;
        store.equippedSetItem = true;
        store.setItemTag = invenList[position].tag;
    }
}
