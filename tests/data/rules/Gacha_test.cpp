// The answers of the ground shop's machines, and what pays in its salon.

#include "Classes/data/rules/Beauty.h"
#include "Classes/data/rules/Draw.h"
#include "Classes/data/rules/Gacha.h"
#include "tests/data/rules/Rules.h"

TEST(Gacha, PricesComeInPairs) {
    // The order decides, not the number in front: the first complete pair is the gold price, the
    // second the cash price, and a third is ignored. A section that lacks its price is passed
    // over, whereas a price of 0 is a real one.
    const std::pair<const char*, gacha::Prices> cases[] = {
        {"1\n3000\n2\n30\n3\n7\n", {Price::gold(3000), Price::cash(30)}},
        {"##\n1\n##\n2\n500\n##\n3\n40\n", {Price::gold(500), Price::cash(40)}},
        {"##1\n1\n0\n##2\n2\n", {Price::gold(0), std::nullopt}},
        {"", {}},
    };
    for (const auto& [answer, prices] : cases) EXPECT_EQ(gacha::readPrices(answer), prices) << answer;
}

TEST(Gacha, ThePickHasTheGradeOfTheFirstPrizeThatIsDescribedAlike) {
    const std::string list = "anything\n24\n-\nA^n^B\n500\n3\n##2\n27\n재료_빵\nA^n^B\n9\n4\n";
    // The pick itself ends in 4, as does the second prize. Its description fits the first prize
    // too, and that one's 3 decides. The reward is still read from the pick.
    const auto offer = gacha::readOffer(list + "##itempick\n27\n재료_빵\nA^n^B\n9\n4\n");
    ASSERT_TRUE(offer);
    ASSERT_EQ(offer->prizes.size(), 2u);
    EXPECT_EQ(offer->prizes[0].description, "A\nB");
    EXPECT_EQ(offer->pick.reward, (Reward{giftIngredients, 9, "재료_빵"}));
    EXPECT_EQ(offer->pick.grade, gacha::rare);

    // A description that no prize shares gives grade 0. A missing or cut-off pick, as below, gives
    // no offer at all.
    EXPECT_EQ(gacha::readOffer(list + "##itempick\n3\n-\nC\n1\n4\n")->pick.grade, 0);
    EXPECT_FALSE(gacha::readOffer(list));
    EXPECT_FALSE(gacha::readOffer(list + "##itempick\n27\n"));
}

TEST(Gacha, TheAdvertisementsBands) {
    // The rolls sit on the edges of the bands: 34 is the last of the first band and 35 opens the
    // next, which lasts through 69.
    const std::pair<int, int> amounts[] = {{34, 1}, {35, 1000}, {69, 1000}, {70, 5000}, {85, 10000}, {95, 1}};
    for (const auto& [roll, amount] : amounts)
        EXPECT_EQ(rowOfRoll(gacha::adPrizes, roll).amount, amount) << roll;
}

using Beauty = RulesTest;

TEST_F(Beauty, APremiumTicketServesForAnyColourOfItsTreatment) {
    using enum Treatment;
    const struct {
        beauty::Color color;
        // In the order normal dyeing, premium dyeing, normal tanning, premium tanning.
        std::array<int, 4> held;
        std::optional<int> pays;
    } cases[] = {
        {{dyeing, 4}, {1, 1, 0, 0}, eNormalDyeing},     {{dyeing, 4}, {0, 1, 0, 0}, ePremiumDyeing},
        {{dyeing, 5}, {1, 0, 1, 1}, std::nullopt},      {{tanning, 12}, {1, 1, 1, 1}, eNormalTanning},
        {{tanning, 13}, {1, 1, 1, 1}, ePremiumTanning}, {{tanning, 1}, {1, 1, 0, 0}, std::nullopt},
    };
    for (const auto& [color, held, pays] : cases) {
        player.mi_beauty_ticket = held;
        EXPECT_EQ(color.ticket(), pays) << color.number;
    }
}
