/*
 * Follows displays on a stand from being set out to being sold or dropped. The tests move the
 * player's clock by hand and call refresh, which is when the stands notice that time has passed.
 * They then look at what the player paid, the quests, the stand's record and its view.
 */
#include "Classes/floors/furniture/Furnishing.h"
#include "Classes/floors/shop/StandItems.h"
#include "Classes/floors/shop/StandView.h"
#include "tests/floors/shop/Peopled.h"

using testing::AllOf, testing::Contains;

namespace {

struct StandsTest : PeopledTest {
    Stands& stands = shop.stands();
    const std::string stand = place("foodstand", {8, 9});
};

TEST_F(StandsTest, WhatSoldOutWhileTheQuestionStoodCostsNoDiamond) {
    player.Cash = 5;
    display({.standUuid = stand, .time = 1});
    stands.refresh();
    // Past the end of a display of time 1, so the sale still succeeds but there is nothing left to
    // speed up.
    player.CurrentTime = now + 61;
    stands.refresh();
    EXPECT_TRUE(stands.sellAtOnce(*stands.displayOn(stand)));
    EXPECT_EQ(player.Cash, 5);
    EXPECT_THAT(questEvents(), testing::Not(Contains("553522+1")));
    EXPECT_EQ(stands.viewOf(stand)->look(), StandView::finished);
}

// Whatever the player has chosen since, and the new seller makes.
TEST_F(StandsTest, QuestsHearOnceOfWhatIsSetOutAndOfWhatWasSold) {
    display({.standUuid = stand, .time = 1, .food = 2, .amount = 3});
    // Setting up the furniture twice must not report the same display twice.
    for (int starts = 0; starts < 2; ++starts) shop.putItems(), stands.refresh();
    player.CurrentTime = now + 61;
    stands.refresh();
    EXPECT_TRUE(stands.tap(stands.viewOf(stand)->sprite().position()));
    EXPECT_THAT(questEvents(), AllOf(Contains("557702+3").Times(1), Contains("550111+3")));
}

TEST_F(StandsTest, ADisplayIsDroppedWhenItsStandHasLeftTheShop) {
    const std::string record = display({.standUuid = stand, .amount = 3});
    stands.refresh();
    EXPECT_EQ(placedItem(stand)->cur_val, 3);
    // Items are placed with stage 1, so stage 2 takes this one out of the shop while its record
    // lives on.
    placedItem(stand)->stage = 2;
    stands.refresh();
    EXPECT_FALSE(interactions::find(record));
    EXPECT_EQ(placedItem(stand)->cur_val, 0);
    EXPECT_EQ(placedItem(stand)->comp_time, standIdle);
}

// A stranger's request can bring one into his building.
TEST_F(StandsTest, AStandWithTheUuidOfNoneStandsThereAndDoesNothing) {
    placedItem(stand)->uuid = "0";
    shop.putItems();
    // The furniture itself must be there, or the missing view below would prove nothing.
    ASSERT_TRUE(shop.furniture().spriteOf("0"));
    stands.refresh();
    stands.repair();
    EXPECT_FALSE(stands.viewOf("0"));
}

} // namespace
