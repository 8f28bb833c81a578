/*
 * Checks the rules for growing the building with plain numbers alone, so no building or player is
 * set up. Each table row goes into one of the two offer functions, and the list that comes back is
 * folded into a string of letters, so that its length, order and states are compared at once.
 */
#include "Classes/floors/growth/Offers.h"

#include <gtest/gtest.h>

// A letter for each: open, locked, under way.
static std::string statesOf(const std::vector<Offer>& offers) {
    std::string states;
    // The state is used as an index: 0 must mean open, 1 locked and 2 under way, or the letters
    // lie.
    for (const Offer& offer : offers) states += "olu"[offer.state];
    return states;
}

TEST(StoreyOffers, OnlyTheNextStepOfWideningIsOpenAndAttractionLocksOnlyGold) {
    const struct {
        int width, attraction;
        bool underWay;
        // The next step is offered twice, for cash and then gold, and each later step up to 6
        // once: width 3 gives 2 + 2 letters.
        const char* states;
    } cases[] = {{0, 20, false, "oolllll"}, {0, 19, false, "ollllll"}, {3, 999, false, "ooll"},
                 {3, 70, true, "uull"},     {3, 69, true, "ulll"},     {6, 999, false, ""}};
    for (const auto& [width, attraction, underWay, states] : cases)
        EXPECT_EQ(statesOf(wideningOffers(1, width, attraction, underWay)), states)
            << width << " " << attraction;
    EXPECT_EQ(wideningOffers(5, 3, 0, false)[0].price, Price::cash(225));
    EXPECT_EQ(wideningOffers(5, 3, 0, false)[1].price, Price::gold(780000));
}

TEST(StoreyOffers, AStoreyNeedsTheLevelAndAFullyWidenedOneBelow) {
    const struct {
        TopStorey top;
        int level;
        bool underWay;
        const char* states;
    } cases[] = {{{1, 6, 150}, 10, false, "oollllll"}, {{1, 6, 149}, 10, false, "olllllll"},
                 {{1, 6, 150}, 9, false, "llllllll"},  {{1, 5, 999}, 50, false, "llllllll"},
                 {{4, 0, 0}, 1, true, "uulll"},        {{7, 6, 999}, 50, false, "ll"},
                 {{8, 6, 999}, 99, false, ""}};
    for (const auto& [top, level, underWay, states] : cases)
        EXPECT_EQ(statesOf(storeyOffers(top, level, underWay)), states) << top.number << " " << level;
}

TEST(StoreyOffers, TheEarlyKindFollowsTheLastOneThatStands) {
    EXPECT_EQ(earlyKind({}, 1), 0);
    EXPECT_EQ(earlyKind({1}, 5), 102);
    // 12 alone yields nothing here, yet 106 once 102 and 2 stand.
    EXPECT_EQ(earlyKind({1}, 12), 0);
    EXPECT_EQ(earlyKind({1, 102, 2}, 12), 106);
    EXPECT_EQ(earlyKind({1, 102, 2, 106, 3, 104, 4, 101}, 40), 101);
}
