// What of the ground shop no touch leads to.

#include "Classes/data/Hooks.h"
#include "Classes/data/Singleton.h"
#include "Classes/floors/ShopLayer.h"
#include "Classes/floors/Storeys.h"
#include "Classes/ui/Screens.h"
#include "desktop/Player.h"

#include <gtest/gtest.h>

TEST(GroundShop, TheShopClosesOverTheSalonAndLeavesItWorking) {
    desktop::Program program{{.headless = true, .seed = 1, .country = "us", .player = "veteran"}};
    desktop::Player player{program};
    const auto play = [&](
                          const std::string& lines, const std::function<void()>& launch = [] {}) {
        const auto script = desktop::readScript("salon", lines);
        EXPECT_EQ(player.play(script, launch), "");
    };
    play("arrive", [&] { program.launch(); });
    Building& building = *runningBuilding();
    building.screens().open(screen::Beauty{.fromAfar = true});
    building.screens().open(screen::Shop{.page = ShopPageId::charge});
    play("wait 0.5\nkey back\nwait 0.2");
    EXPECT_FALSE(building.screens().find<screen::Shop>());
    EXPECT_EQ(building.mode(), modePopup);

    play("tap 686 424\ntap 265 140\ntap \"OK\"\nwait 5\nexpect server hair_color 2\nexpect agreed");
    EXPECT_EQ(building.mode(), modeBuilding);
    EXPECT_FALSE(building.storeys().playerFigure());
    endSingletons();
    hooks() = {};
}

TEST(GroundShop, TheSaleListKeepsWholeRecordsOfItsFourCategories) {
    SaleList list;
    list.read("x\n3\nnone\n0\n0\nx\n4\nchair\n2\n70\nx\n1\n");
    ASSERT_EQ(list.saleLists.size(), 4u);
    EXPECT_TRUE(list.saleLists[1].empty());
    ASSERT_EQ(list.saleLists[4].size(), 1u);
    const myshopItemData& chair = list.saleLists[4].front();
    EXPECT_EQ(std::tie(chair.tag, chair.flag, chair.value), std::tuple("chair", true, 70));
}
