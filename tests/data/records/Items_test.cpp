/*
 * Checks the item lists of the game: what is placed in the building, what the shop offers and what
 * the player owns, together with the food, achievement and animation names that go with them.
 * Placed items are found by uuid, by storey or by cell, while the shop and the inventory are split
 * into tabs by their sort calls, which must run after items are added. The manager is shared and
 * is used through one reference, even after it has been emptied in the middle of a test.
 */
#include "Classes/data/design/Collection.h"
#include "Classes/data/design/Foods.h"
#include "Classes/data/records/AchievementSingleton.h"
#include "Classes/data/records/ItemDataManager.h"
#include "tests/data/Game.h"

using testing::ElementsAre;
using testing::IsEmpty;

struct ItemsTest : GameTest {
    ItemDataManager& items = *ItemDataManager::shared();
};

TEST_F(ItemsTest, OfTwoRecordsWithTheSameUuidTheFirstIsFoundAndTheLastIsChanged) {
    // Adds same, other, same at the columns 1, 2 and 3, so each record can be told by its posx.
    for (int column : {1, 2, 3})
        items.addItemData_Floor({.uuid = column == 2 ? "other" : "same", .posx = column});
    // The change goes to the last match, so column 3 becomes 7 while the lookup still returns
    // column 1. The update for an unknown uuid below adds no record.
    items.updateItemData_Floor({.uuid = "same", .posx = 7});
    items.updateItemData_Floor({.uuid = "unknown"});
    EXPECT_EQ(items.getItemData_FloorTouuid("same")->posx, 1);
    ASSERT_EQ(items.placedList.all().size(), 3);
    EXPECT_EQ(items.placedList.all()[2].posx, 7);

    // Erasing takes the last match too: the record at 7 goes and the one at 1 stays.
    items.eraseItemData_Floor("same");
    EXPECT_EQ(items.placedList.all().size(), 2);
    EXPECT_EQ(items.getItemData_FloorTouuid("same")->posx, 1);
}

TEST_F(ItemsTest, WhatWasFoundBeforeIsFoundWhereItIsNow) {
    // Lists the uuids of a storey and looks each one up again. Doing so after every change shows
    // whether either way of finding still leads to where an item was before.
    const auto on = [&](int floor) {
        std::string uuids;
        for (const ItemData* item : items.placedList.on(floor)) uuids += item->uuid;
        for (const char uuid : uuids) EXPECT_EQ(items.getItemData_FloorTouuid({&uuid, 1})->uuid[0], uuid);
        return uuids;
    };
    const auto storeys = [&] { return on(1) + "|" + on(2); };
    for (const char* uuid : {"a", "b", "c"}) items.addItemData_Floor({.uuid = uuid, .stage = 1});
    EXPECT_EQ(storeys(), "abc|");
    items.addItemData_Floor({.uuid = "d", .stage = 2});
    EXPECT_EQ(storeys(), "abc|d");
    items.updateItemData_Floor({.uuid = "b", .stage = 2});
    // b moves to storey 2 and is listed before d, because it keeps its place in the whole list.
    EXPECT_EQ(storeys(), "ac|bd");
    items.eraseItemData_Floor("a");
    EXPECT_EQ(storeys(), "c|bd");
    ItemDataManager::deleteInstance_to_friend();
    EXPECT_EQ(storeys(), "|");
}

TEST_F(ItemsTest, AFoodStandAndTheStandBelowItAreToldApart) {
    // The cell names the same values differently from the item: floor is matched with stage,
    // column with posx and row with posy.
    const ItemCell cell{.floor = 2, .category = categoryFloor, .column = 5, .row = 3};
    const ItemData below{.tag = "below",
                         .atlas = "Furniture/underdisplay_atlas",
                         .category = 4,
                         .stage = 2,
                         .posx = 5,
                         .posy = 3};
    ItemData stand = below;
    stand.tag = "stand";
    stand.atlas = "Furniture/foodstand_atlas";
    // Both items lie in one cell, and each order of placing is tried. Only the plain lookup may
    // depend on that order; the others have to tell the two apart by their atlas or tag.
    for (const auto& [first, second] : {std::pair(below, stand), std::pair(stand, below)}) {
        items.placedList.clear();
        items.addItemData_Floor(first);
        items.addItemData_Floor(second);
        EXPECT_EQ(*items.getItemaForVozazi_Floor(cell), first);
        EXPECT_EQ(*items.getItemaForVozazi_Floor(cell, true), below);
        EXPECT_EQ(*items.getItemaForVozazi_Floor_SellDisplay(cell), stand);
        // The tag names the item to leave out, so passing the lower stand's own tag finds nothing.
        EXPECT_EQ(*items.getItemaForVozazi_Floor_UnderDisplay(cell, "stand"), below);
        EXPECT_EQ(items.getItemaForVozazi_Floor_UnderDisplay(cell, "below"), nullptr);
        EXPECT_EQ(*items.getItemaForVozazi_Floor_exclude_SellDisplay(cell), below);
        EXPECT_EQ(*items.getItemaForVozazi_Floor_Tile(cell, "below"), stand);
        EXPECT_EQ(items.getItemaForVozazi_Floor_Casher(cell), nullptr);
    }
    // Each of these three differs from the cell in one value only: column, category or storey. All
    // of them have to match.
    EXPECT_EQ(items.getItemaForVozazi_Floor({2, categoryFloor, 6, 3}), nullptr);
    EXPECT_EQ(items.getItemaForVozazi_Floor({2, categoryWall, 5, 3}), nullptr);
    EXPECT_EQ(items.getItemaForVozazi_Floor({1, categoryFloor, 5, 3}), nullptr);
}

// The tabs on which the one item of a list shows.
static std::vector<int> shown(const auto& index) {
    std::vector<int> tabs;
    // Walks the tabs upwards, so a case in the next test has to name its tabs in ascending order,
    // or the comparison fails.
    for (int tab = 0; tab < int(index.size()); ++tab)
        if (!index[tab].empty()) tabs.push_back(tab);
    return tabs;
}

TEST_F(ItemsTest, TheShopShowsEachItemOnItsPages) {
    struct Case {
        const char *tag, *atlas;
        int category;
        std::vector<int> tabs;
    };
    // A special rule can override the atlas: the golf bag has the chair atlas but goes to the golf
    // tab. Casher is kept out of the shop by its exact tag, since Casher2 is shown. An item can
    // also be on two special tabs, as a chair of the wall category is.
    const Case cases[] = {
        {"normal_floor_chair004", "Furniture/chair_atlas", 4, {tabChair, tabFurniture}},
        {"normal_floor_flower001", "Furniture/etc_atlas", 4, {tabFloor, tabFurniture}},
        {"normal_wall_clock001", "Furniture/wall_atlas", 5, {tabWall, tabFurniture}},
        {"odd_wall_chair", "Furniture/chair_atlas", 5, {tabWall, tabChair, tabFurniture}},
        {"odd_stand", "Furniture/underdisplay_atlas", 6, {tabDisplay, tabFurniture}},
        {"m_golf_bag001", "Furniture/chair_atlas", 4, {tabGolf, tabFurniture}},
        {"m_chess_board001", "Furniture/chair_atlas", 4, {tabFurniture}},
        {"Casher", "Furniture/etc_atlas", 4, {}},
        {"Casher2", "Furniture/etc_atlas", 4, {tabFloor, tabFurniture}},
        {"event", "", 3, {tabOther}},
        {"box", "", 10, {}},
        {"hair_001", "Avatar/hair_atlas", 1, {}},
    };
    for (const auto& [tag, atlas, category, tabs] : cases) {
        ItemDataManager::deleteInstance();
        items.addItemData_All(
            {.tag = tag, .atlas = atlas, .category = category, .theme = eModern, .on_sale = 1});
        items.sortShopItem();
        // Sorting again must start from nothing. If the counts were carried over, the theme below
        // would have 2 items and not 1.
        items.sortShopItem();
        EXPECT_EQ(shown(items.shopIndex), tabs) << tag;
        // The condition is compared as 1 or 0. An item counts for its theme only if it is shown
        // and has a category of 4 or more, so the event item, which is shown, does not count.
        EXPECT_EQ(items.getCountTheme(eModern), category >= 4 && !tabs.empty()) << tag;
    }
}

TEST_F(ItemsTest, TheFirstDefinitionOfATagCounts) {
    items.addItemData_All({.tag = "a", .nick = "not for sale"});
    items.addItemData_All({.tag = "b", .nick = "for sale", .category = 4, .on_sale = 1});
    items.addItemData_All({.tag = "a", .nick = "later", .category = 4, .on_sale = 1});
    EXPECT_EQ(items.getItemData_All("a")->nick, "not for sale");
    // The first definition of a is not for sale and never enters the shop list, so there the later
    // one is the first.
    EXPECT_EQ(items.getItemData_Shop("a")->nick, "later");
    EXPECT_EQ(items.getItemData_Shop(0)->nick, "for sale");
    // The record passed in is the one that is not for sale, yet its place in the shop is found, so
    // the two are matched by tag.
    EXPECT_EQ(items.getIndex_Shop(*items.getItemData_All("a")), 1);
    EXPECT_EQ(items.getItemData_All("c"), nullptr);

    // A visit takes what belongs to the building, and leaves the catalogue.
    items.addItemData_Floor({});
    items.addItemData_Inven({});
    ItemDataManager::deleteInstance_to_friend();
    EXPECT_THAT(items.placedList.all(), IsEmpty());
    EXPECT_THAT(items.invenList, IsEmpty());
    EXPECT_NE(items.getItemData_All("a"), nullptr);
}

TEST_F(ItemsTest, WornClothesAreMarkedForTheirOwner) {
    StoreVal& store = *StoreVal::shared();
    store.avatar[slotTop].tag = "top_001";
    // Fills the inventory with a worn top, a spare one with the same tag and a set item whose tag
    // is the given text. The worn pieces differ from the spare by a max_val of 100, and that is
    // what sortInvenItem goes by when it fills in the avatar's uuid.
    auto wear = [&](const char* uuid) {
        items.invenList.clear();
        items.addItemData_Inven(
            {.tag = "top_001", .atlas = "Avatar/top_atlas", .uuid = uuid, .num = 1, .max_val = "100"});
        items.addItemData_Inven({.tag = "top_001", .atlas = "Avatar/top_atlas", .uuid = "spare", .num = 1});
        items.addItemData_Inven({.tag = uuid, .atlas = "Avatar/set_atlas", .num = 1, .max_val = "100"});
        items.sortInvenItem();
    };
    wear("own");
    EXPECT_EQ(store.avatar[slotTop].uuid, "own");
    EXPECT_EQ(store.setItemTag, "own");
    EXPECT_TRUE(store.equippedSetItem);
    EXPECT_THAT(items.invenIndex[tabTop], ElementsAre(0, 1));
    EXPECT_THAT(items.invenIndex[tabClothes], ElementsAre(0, 1, 2));

    // With an id in visited, the inventory counts as that player's. The worn top is then written
    // to the visited avatar, and the player's own avatar and set stay untouched.
    store.visited.kakaoId = "8";
    store.visited.avatar[slotTop].tag = "top_001";
    wear("visited");
    EXPECT_EQ(store.avatar[slotTop].uuid, "own");
    EXPECT_EQ(store.visited.avatar[slotTop].uuid, "visited");
    EXPECT_EQ(store.setItemTag, "own");
}

TEST_F(ItemsTest, FoodStandsOfALineCountTogether) {
    for (const char* tag :
         {"normal_floor_doughnut_1_sugardoughnut", "normal_floor_doughnut_1_bearshapedoughnut",
          "normal_floor_doughnut_2_bananadoughnut", "normal_floor_chair001"})
        items.addItemData_Inven({.tag = tag});
    // The asked stand is not in the inventory itself. It counts 2 because both stands of the line
    // doughnut_1 are taken together, while chairs are counted by their full tag.
    EXPECT_EQ(items.getItemCount_Inven("normal_floor_doughnut_1_starshapedoughnut"), 2);
    EXPECT_EQ(items.getItemCount_Inven("normal_floor_doughnut_2"), 1);
    EXPECT_EQ(items.getItemCount_Inven("normal_floor_chair001"), 1);
    EXPECT_EQ(items.getItemCount_Inven("normal_floor_chair002"), 0);
    EXPECT_EQ(items.getItemCount_Inven(""), 4);
}

TEST(ItemScenes, DependOnWhereAnItemIs) {
    struct Case {
        const char* tag;
        bool placed, started;
        const char* sequence;
    };
    // Items that are not placed get the prefix Store_, and animated ones end in _Ready or _Start.
    // flower009 stays at _Ready even when started, and the trophy loses normal_floor_ instead of
    // getting the prefix.
    const Case cases[] = {
        {"normal_floor_chair008", true, false, "normal_floor_chair008_Ready"},
        {"normal_floor_chair008", true, true, "normal_floor_chair008_Start"},
        {"normal_floor_flower009", false, false, "Store_normal_floor_flower009_Ready"},
        {"normal_floor_flower009", true, true, "normal_floor_flower009_Ready"},
        {"romantic_floor_displaycase010", false, true, "Store_romantic_floor_displaycase010_Start"},
        {"normal_floor_wreath001", false, false, "Store_normal_floor_wreath001"},
        {"normal_floor_Trophy_December_1", false, false, "Trophy_December_1"},
        {"normal_floor_Trophy_December_1", true, false, "normal_floor_Trophy_December_1"},
        {"an_event_christmas_7", true, true, "an_event_christmas_7"},
    };
    for (const auto& [tag, placed, started, sequence] : cases) {
        EXPECT_EQ(ItemDataManager::getSceneSeqName(tag, placed, started), sequence);
        EXPECT_EQ(ItemDataManager::getSceneFileName(tag, placed, started),
                  "Furniture/Anim/" + std::string(sequence));
    }
}

TEST(Foods, AreFoundByTheirStandTheirCodeAndTheirRow) {
    EXPECT_EQ(getFoodCode("normal_floor_doughnut_1_sugardoughnut"), 2101001);
    // The food is found inside a longer tag, whatever stands around it. The code has 04 where the
    // tag says toast_3, so a code cannot be put together from the number in the tag.
    EXPECT_EQ(getFoodCode("any_where_toast_3_onion_more"), 2304003);
    // In the second tag both parts exist, but sugardoughnut does not belong to toast_3, so the
    // pair has to match as a whole.
    for (const char* other : {"normal_floor_chair008", "normal_floor_toast_3_sugardoughnut", ""})
        EXPECT_EQ(getFoodCode(other), -1);
    EXPECT_EQ(getFoodTagByCode(2203002), "sushi_2_eel");
    EXPECT_EQ(getFoodTagByCode(2105001), "");
    EXPECT_EQ(getFoodTagByIndex(48), "toast_3_onion");
    EXPECT_EQ(getFoodTagByIndex(49), "");
    EXPECT_EQ(getFoodTagByIndex_Type(17), 2201001);
    // A row past the end gives 0 here, while getFoodCode answers -1 for an unknown food. Callers
    // need a different check for each.
    EXPECT_EQ(getFoodTagByIndex_Type(49), 0);
}

TEST(Achievements, HaveAPlaceholderForWhatIsUnknown) {
    AchievementSingleton achievements;
    EXPECT_EQ(achievements.getAchievementTitle(2, 1), "라면의 달인");
    // The placeholder title depends on the group, as group 4 has a text of its own. Money and
    // experience come back as text as well, so a caller has to convert them before counting.
    EXPECT_EQ(achievements.getAchievementTitle(4, 1), "(타이쿤)업적 이름");
    EXPECT_EQ(achievements.getAchievementTitle(1, 3), "업적 이름");
    EXPECT_EQ(achievements.getAchievementResultMoney(3, 0), "10000");
    EXPECT_EQ(achievements.getAchievementResultExp(9, 9), "1000");
}
