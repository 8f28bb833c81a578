// What of the ground shop no touch leads to.

#include "Classes/Menu/parts/PrizePicture.h"
#include "Classes/StoreVal.h"
#include "Classes/data/Hooks.h"
#include "Classes/data/Singleton.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/floors/ShopLayer.h"
#include "Classes/floors/Storeys.h"
#include "Classes/ui/Screens.h"
#include "desktop/Player.h"

#include <gtest/gtest.h>

namespace {

// Each test starts the whole program without a window and goes on from the state after "arrive".
struct InGroundShop : testing::Test {
    InGroundShop() {
        play("arrive", [this] { program.launch(); });
    }
    ~InGroundShop() override {
        // Runs while the program and the player still exist, as members are destroyed after this
        // body. Singletons and hooks outlive a test, so they would otherwise leak into the next.
        endSingletons();
        hooks() = {};
    }
    void play(
        const std::string& lines, const std::function<void()>& launch = [] {}) {
        // The player gives back an empty text when a script went through; anything else shows up
        // as the failure.
        EXPECT_EQ(player.play(desktop::readScript("ground", lines), launch), "");
    }

    // Declared before the player, which holds on to it; the fixed seed makes runs repeatable.
    desktop::Program program{{.headless = true, .seed = 1, .country = "us", .player = "veteran"}};
    desktop::Player player{program};
};

} // namespace

TEST_F(InGroundShop, TheShopClosesOverTheSalonAndLeavesItWorking) {
    Building& building = *runningBuilding();
    building.screens().open(screen::Beauty{.fromAfar = true});
    building.screens().open(screen::Shop{.page = ShopPageId::charge});
    play("wait 0.5\nkey back\nwait 0.2");
    EXPECT_FALSE(building.screens().find<screen::Shop>());
    // The salon beneath is still open, so the mode must not fall back to that of the plain
    // building yet.
    EXPECT_EQ(building.mode(), modePopup);

    play("tap 686 424\ntap 265 140\ntap \"OK\"\nwait 5\nexpect server hair_color 2\nexpect agreed");
    EXPECT_EQ(building.mode(), modeBuilding);
    EXPECT_FALSE(building.storeys().playerFigure());
}

TEST_F(InGroundShop, APurchaseFromTheSaleListJoinsTheInventoryAndIsShown) {
    ItemDataManager& items = *ItemDataManager::shared();
    for (const auto& [tag, category, num] : {std::tuple{"top_004", StoreVal::shared()->gender, 1},
                                             {"normal_floor_flower005", categoryFloor, 2}}) {
        ItemData bought = *items.getItemData_All(tag);
        // An id of its own lets the copy be found in the inventory again.
        bought.uuid = std::string("bought_") + tag;
        // Whatever its name says, the bought item is in the inventory after this call, as the next
        // lookup shows.
        SaleList::getUniqueIdOfItem(bought);
        const ItemData* owned = items.getItemData_inven_uuid(bought.uuid);
        ASSERT_TRUE(owned) << tag;
        EXPECT_EQ(std::tie(owned->category, owned->num), std::tie(category, num));

        SaleList::call_resultInfoBox(*runningBuilding(), bought, prizePicture(category, bought));
        // Closes the box with OK, so that the next round starts without one.
        play("expect \"" + bought.nick + "\"\ntap \"OK\"\nwait 0.5");
    }
    SaleList::call_resultInfoBox_Overlap(*runningBuilding(), false);
    // The number set here is the one the server has been told once OK is tapped.
    SaleList::setrefreshnum(3);
    play("until \"60000\"\ntap \"OK\"\nwait 0.2\nexpect server new_refresh_shop 3");
    EXPECT_EQ(runningBuilding()->mode(), modeBuilding);
}

TEST(GroundShop, TheSaleListKeepsWholeRecordsOfItsFourCategories) {
    SaleList list;
    // A record is five lines, with the category in the second and tag, flag and value after it.
    // "x, 4, chair, 2, 70" lands in list 4, where the flag 2 reads as true; "x, 1" breaks off and
    // leaves list 1 empty.
    list.read("x\n3\nnone\n0\n0\nx\n4\nchair\n2\n70\nx\n1\n");
    // Four lists exist although the text names fewer categories, and they are reached by category
    // number, so 4 is a valid key.
    ASSERT_EQ(list.saleLists.size(), 4u);
    EXPECT_TRUE(list.saleLists[1].empty());
    ASSERT_EQ(list.saleLists[4].size(), 1u);
    const myshopItemData& chair = list.saleLists[4].front();
    EXPECT_EQ(std::tie(chair.tag, chair.flag, chair.value), std::tuple("chair", true, 70));
}
