/*
 * Swaps two shops in the floor-moving view by taps at fixed points, then checks that the new floor
 * numbers went to the server, that the storeys changed places and that furniture followed its
 * shop. The furniture records have to be in the cache before the taps move anything.
 */
#include "Classes/Menu/growth/MoveFloor.h"

#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/records/ItemDataManager.h"
#include "tests/floors/Storeyed.h"

using namespace testing;

using OrderOfStoreys = StoreysTest;

TEST_F(OrderOfStoreys, is_saved_with_the_furniture_of_those_that_moved) {
    for (const std::string list : {"growth.txt", "furniture.txt", "floors.txt"})
        engine::pictures().addStandIns(engine::files().read(inCheckout("resources/pictures/" + list)).value(),
                                       list);
    Storeys& storeys = build({doughnutShop, gimbapShop, sushiShop});
    // Floors 1 to 3 get the uuids 10, 20 and 30, so a request shows which shop it means: uid=30 is
    // the sushi shop, which goes from floor 3 to 2.
    for (FloorData& record : FloorDataManager::shared()->floors)
        record.uuid = std::to_string(10 * record.floor_num);
    Cabinet::shared()->insert_furniture_data(
        {.tag = "plant", .uuid = "7", .category = categoryFloor, .stage = 3});
    Cabinet::shared()->insert_furniture_data(
        {.tag = "plant", .uuid = "8", .category = categoryFloor, .stage = 1});

    auto* view = engine::make<MoveFloor>(sushiShop);
    building->add(view, 100);
    view->load_floor(makeStorey);
    tap({1185, 480}); // it is at the top already
    tap({1185, 360});
    tap({1185, 180});
    settle();

    EXPECT_THAT(sent(),
                IsSupersetOf({"update_inventory? uuid=7 stage=2", "unique_update_floor? uid=20 floor_num=3",
                              "unique_update_floor? uid=30 floor_num=2"}));
    EXPECT_EQ(storeys.at(2)->getVozazi(), sushiShop);
    EXPECT_EQ(storeys.at(3)->getVozazi(), gimbapShop);
    EXPECT_EQ(ItemDataManager::shared()->getItemData_FloorTouuid("8")->stage, 1);
}
