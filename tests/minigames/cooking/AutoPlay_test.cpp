#include "Classes/minigames/cooking/AutoPlay.h"

#include "Classes/data/records/CardManager.h"
#include "tests/data/Game.h"

using namespace cooking;
using AutoPlay = GameTest;

// The items are worth 100, 1000 and 10000, so that a sum tells what the first four customers have ordered.
TEST_F(AutoPlay, EarnsSevenTenthsOfItsOrders) {
    const struct {
        int kind, recipes;
        float month;
        int amount;
    } cases[] = {
        {doughnutShop, 3, 1, 1540},                           // two of the first, two of the second
        {doughnutShop, 1, 1, 280},                            // too few for any table: four of the first
        {gimbapShop, 2, 1, 1540},   {gimbapShop, 3, 1, 7840}, // the other table
        {toastShop, 3, 1, 1540},    {toastShop, 3, 1.5f, 2310},
        {toastShop, 3, 0, 1540}, // a factor that was never set
    };
    for (const auto& [kind, recipes, month, amount] : cases) {
        Card tycoon{.isCardOfMonth = true};
        for (int item = 0, worth = 100; item < recipes; ++item, worth *= 10) {
            tycoon.attributeSlots[item] = 2100001 + 1000 * kind + item;
            CardManager::shared()->addCardAttributeData(
                {.id = tycoon.attributeSlots[item], .baseValue = worth});
        }
        StoreVal::shared()->cardOfMonthMultiplier = month;
        EXPECT_EQ(autoPlayAmount(rulesOf(kind), tycoon, 4), amount) << kind << " " << recipes;
    }
}
