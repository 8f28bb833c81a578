/*
 * Checks what a display offers, what it earns and what it takes to start one. Amounts and takings
 * are plain calculations from time, seller and multiplier. Starting also changes the stock and
 * queues work for the store, so the test for it looks at both after a refusal and after a success.
 */
#include "Classes/data/records/Card.h"
#include "Classes/data/rules/Displays.h"
#include "Classes/data/rules/Stock.h"
#include "tests/data/rules/Rules.h"

using namespace testing;
using Displays = RulesTest;

TEST_F(Displays, TheAmountGrowsWithTimeSellerAndPurchasingPower) {
    // The last two rows differ only in spending: five times as much raises 792 to 2119, so the
    // amount grows more slowly than the spending. Without any spending there is still something to
    // sell.
    const struct {
        int time, strengthened, spending, amount;
    } cases[] = {{1, 5, 0, 3},      {1, 0, 1000, 5},  {2, 0, 1000, 39},  {3, 0, 400, 82},
                 {4, 2, 1000, 234}, {5, 5, 400, 460}, {6, 0, 1000, 792}, {6, 0, 5000, 2119}};
    for (const auto& [time, strengthened, spending, amount] : cases)
        EXPECT_EQ(displays::amount(time, {.strengthenNum = strengthened}, spending), amount) << time;

    // The seller's grade limits the time: 102 reaches 3 but not 4, and without a seller not even
    // the shortest is open.
    const Card silver{.grade = 102};
    EXPECT_TRUE(displays::isOpen(3, &silver));
    EXPECT_FALSE(displays::isOpen(4, &silver));
    EXPECT_FALSE(displays::isOpen(1, nullptr));
}

TEST_F(Displays, TakingsAreCutAfterEachFactor) {
    const Display three{.food = 5, .amount = 3};
    const Card ofTheMonth{.isCardOfMonth = true};
    player.cardOfMonthMultiplier = 1.2f;
    EXPECT_EQ(displays::takings(three, nullptr, true).gold, 85);
    // The card of the month multiplies the gold: 85 times 1.2 is 102.
    EXPECT_EQ(displays::takings(three, &ofTheMonth, true).gold, 102);
    EXPECT_EQ(displays::takings(three, &ofTheMonth, true).exp, 39);
}

TEST_F(Displays, OneStartsOnlyWithAllOfItsIngredients) {
    enum { rice = 0, bread = 1, vegetable = 4, dairy = 8 };
    // change() takes differences, so the present count is subtracted to reach 40 of each kind, and
    // 39 for dairy. That one missing piece must stop the start.
    for (const int kind : {rice, bread, vegetable, dairy})
        stock::change({{kind, (kind == dairy ? 39 : 40) - stock::count(kind)}});
    const Display gimbap{.standUuid = "55", .floorKind = 2, .time = 2, .food = 7, .amount = 40};
    EXPECT_FALSE(displays::start(gimbap));
    EXPECT_FALSE(displays::start({.food = 0, .amount = 1}));
    EXPECT_THAT(storeQueued(), IsEmpty());

    stock::change({{dairy, 1}});
    EXPECT_TRUE(displays::start(gimbap));
    // All ingredients leave in one request, and bread, which this food doesn't need, keeps its 40.
    EXPECT_THAT(sentTo("update_ingredient_count?"), Contains("user_id=7 rice=-40 dairy=-40 vegetable=-40"));
    EXPECT_THAT(storeQueued(), SizeIs(1));
    EXPECT_EQ(stock::count(bread), 40);
}
