/*
 * Checks the shop's catalogue: the order of offers, the sale text, the price on a tile, the event
 * lock and selling from the inventory. Levels, the event and the gold live in the shared StoreVal,
 * which the tests set and read directly.
 */
#include "Classes/Menu/shop/Catalogue.h"

#include "Classes/Menu/shop/ItemTile.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/design/FloorKinds.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/records/ItemDataManager.h"
#include "tests/data/Game.h"

namespace {

struct Catalogue : OnlineTest {
    StoreVal& store = *StoreVal::shared();
    ItemDataManager& items = *ItemDataManager::shared();
};

TEST_F(Catalogue, WhatIsNewOrReducedComesFirst) {
    const auto order = [] {
        Stacks offers = {{{.tag = "a", .level = 11}},
                         {{.tag = "b", .level = 12}},
                         {{.tag = "c", .sell_base = 5, .level = 30}}};
        catalogue::putNewsFirst(offers);
        return offers[0].item.tag + offers[1].item.tag + offers[2].item.tag;
    };
    // With the shop's news at level 12, b is new and leads, followed by c, which is reduced. With
    // the check at 0 nothing counts as new: c leads, and a and b keep their order.
    store.Level = store.New_shop_check = 12;
    EXPECT_EQ(order(), "bca");
    store.New_shop_check = 0;
    EXPECT_EQ(order(), "cab");
}

TEST_F(Catalogue, ASaleIsToldInWholePercent) {
    // The sale is measured against the gold price where there is one: 700 of 1000 is 30%.
    // Percentages are rounded, 37.5 to 38. Without a price there is nothing to divide by, so there
    // is no text.
    const std::pair<ItemData, const char*> cases[] = {
        {{.gold_price = 1000, .cash_price = 5, .sell_base = 700}, "30% Sale !!"},
        {{.cash_price = 8, .sell_base = 5}, "38% Sale !!"},
        {{.cash_price = 30, .sell_base = 20}, "33% Sale !!"},
        {{.sell_base = 5}, ""},
    };
    for (const auto& [offer, text] : cases) EXPECT_EQ(catalogue::saleText(offer), text);
}

TEST_F(Catalogue, ATileNamesThePriceThatIsTaken) {
    // A cash price goes before a gold one, and the 700 stays off the tile. A reduced cash price is
    // shown unless the offer is locked: at level 99 the full 8 stands.
    const std::pair<ItemData, const char*> cases[] = {
        {{.tag = "both", .gold_price = 1000, .cash_price = 7, .sell_base = 700}, "7"},
        {{.tag = "gold", .gold_price = 1000}, "1000"},
        {{.tag = "reduced", .cash_price = 8, .sell_base = 5}, "5"},
        {{.tag = "locked", .cash_price = 8, .sell_base = 5, .level = 99}, "8"},
    };
    for (const auto& [offer, price] : cases) {
        items.addItemData_All(offer);
        const engine::Ref<ItemTile> tile = ItemTile::offer(offer);
        std::vector<std::string> texts;
        for (const auto& child : tile->children()) texts.emplace_back(child->text());
        EXPECT_THAT(texts, testing::Contains(price)) << offer.tag;
    }
}

TEST_F(Catalogue, TheChristmasCoveringsAreLockedOutsideTheirEvent) {
    const ItemData wallpaper{.tag = "christmas_wallpaper_basic001"};
    EXPECT_EQ(catalogue::lockText(wallpaper), textOf("limited_item"));
    store.eventState = 4;
    EXPECT_EQ(catalogue::lockText(wallpaper), "");
}

TEST_F(Catalogue, ASaleTakesTheFirstCopiesAndNoMoreThanThereAre) {
    const std::string tube = "m_swimming_tube001";
    items.addItemData_All({.tag = tube, .cash_price = 2});
    for (const char* uuid : {"1", "2", "3"})
        Cabinet::shared()->insert_furniture_data({.tag = tube, .uuid = uuid, .num = numFurniture});
    const int gold = store.TotalMoney;

    // The copies that arrived first go first, so 3 remains. Each quest event carries the number
    // sold, here 2.
    catalogue::sell(tube, 2);
    ASSERT_EQ(items.invenList.size(), 1u);
    EXPECT_EQ(items.invenList[0].uuid, "3");
    EXPECT_THAT(questEvents(), testing::IsSupersetOf({"558251+2", "558040+2", "558144+2"}));

    // Only one copy is left, so asking for five sells one: three copies in all bring 3000, which
    // is 1000 each.
    catalogue::sell(tube, 5);
    EXPECT_EQ(store.TotalMoney - gold, 3000);
}

} // namespace
