/*
 * Follows deliveries from the order to the stock. An order takes the gold and creates a record,
 * in() finds it by its courier, and finish(), receive() or cancel() work on what was found. The
 * fixture gives the player one card in the first slot and exactly the gold for one order of meat,
 * so a second payment or a wrong price would show.
 */
#include "Classes/data/records/CardManager.h"
#include "Classes/data/rules/Deliveries.h"
#include "Classes/data/rules/Stock.h"
#include "tests/data/rules/Rules.h"

using namespace testing;
using namespace deliveries;

struct Deliveries : RulesTest {
    static constexpr int meat = 6;
    Deliveries() {
        CardManager::shared()->addCardData({.uuid = "9", .strengthenNum = 2, .grade = 103});
        player.m_Ingredient.cardSlots[0] = "9";
        player.TotalMoney = 2800;
    }
};

TEST_F(Deliveries, AnOrderIsPaidOnceOrNotAtAll) {
    player.TotalMoney = 2799;
    EXPECT_EQ(order(1, meat), Ordered::lackOfGold);
    player.TotalMoney = 2800;
    // Courier 2 belongs to the second slot, which has no card.
    EXPECT_EQ(order(2, meat), Ordered::no);
    EXPECT_EQ(order(Courier::anna, meat), Ordered::no);
    EXPECT_EQ(order(1, meat), Ordered::yes);
    EXPECT_EQ(order(1, meat), Ordered::no);
    EXPECT_EQ(player.TotalMoney, 0);
    EXPECT_EQ(in(1)->remaining(), 3600);
    // The message names card 9, then courier 1, kind 06 and the amount 0280.
    EXPECT_THAT(sentTo("insert_interaction?"), ElementsAre(HasSubstr("message=9_1060280")));
}

TEST_F(Deliveries, TheStockStopsAtItsLimitAlsoForALockedKind) {
    // The loss is what exceeds 9999: 9990 and 280 make 10270, so 271 are lost. With 12000 already
    // held, the loss is the whole delivery and no more.
    const std::pair<int, int> cases[] = {{9999 - 280, 0}, {9990, 271}, {9999, 280}, {12000, 280}};
    order(1, meat);
    for (const auto& [held, lost] : cases) {
        player.m_Ingredient.counts[meat] = held;
        EXPECT_EQ(overflowOf(*in(1)), lost) << held;
    }
    player.m_Ingredient.counts[meat] = 9990;
    EXPECT_FALSE(isUnlocked(meat));
    EXPECT_TRUE(receive(*in(1)));
    EXPECT_EQ(stock::count(meat), 9999);
    EXPECT_FALSE(in(1));
    // The server is told the 9 that fitted, not the 280 that were delivered.
    EXPECT_THAT(sentTo("update_ingredient_count?"), ElementsAre("user_id=7 meat=9"));
}

TEST_F(Deliveries, AHeldOneArrivesOnlyWhenItIsFinished) {
    player.ethan_grade = player.ethan_time = 1;
    player.Cash = 1;
    order(Courier::ethan, meat, true);
    // Time alone doesn't end a held delivery, however much of it passes.
    player.CurrentTime += 99999;
    EXPECT_FALSE(finish(*in(Courier::ethan), 2));
    EXPECT_FALSE(in(Courier::ethan)->isOver());
    EXPECT_TRUE(finish(*in(Courier::ethan), 1));
    EXPECT_TRUE(in(Courier::ethan)->isOver());
    EXPECT_THAT(sentTo("update_interaction?"), ElementsAre(EndsWith("content=-16000")));
}

TEST_F(Deliveries, NothingIsGivenForOneThatTheCacheLacks) {
    // Built by hand, so no record "5" is in the cache. Both calls must refuse and log an error
    // instead of giving out goods.
    const Delivery lost{{.uuid = "5"}, Courier::anna, meat, 10};
    EXPECT_FALSE(receive(lost));
    EXPECT_FALSE(cancel(lost));
    EXPECT_EQ(stock::count(meat), 0);
    EXPECT_THAT(errors, SizeIs(2));
    EXPECT_THAT(sentTo("update_npc_counts_plus?"), IsEmpty());
}

TEST_F(Deliveries, ASlotWhoseCardHasGoneIsEmptied) {
    CardManager::shared()->eraseCardData("9");
    repairSlots();
    // The second call finds the slot already empty and sends nothing.
    repairSlots();
    EXPECT_THAT(sentTo("update_ingredient_card?"), ElementsAre("user_id=7 card_slot_1=0"));
}
