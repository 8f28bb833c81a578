/*
 * Checks the random box with given rolls from 0 to 99 instead of chance: each must land on its
 * prize, a box must pay once, and some prizes must arrive as mail. The fixture's open finds the
 * row for a roll and passes it on with its reward. The last test checks which ingredients a
 * building's shops offer.
 */
#include "Classes/Menu/prizes/RandomBox.h"

#include "Classes/Menu/prizes/RandomIngredient.h"
#include "Classes/data/design/Ingredients.h"
#include "Classes/data/rules/Draw.h"
#include "tests/data/rules/Rules.h"

using namespace testing;

struct RandomBoxTest : RulesTest {
    static bool open(const std::string& uuid, int roll) {
        const randomBox::Prize& prize = rowOfRoll(randomBox::prizes, roll);
        return randomBox::open(uuid, prize, *Reward::ofWord(prize.word, prize.amount));
    }
    static void boxArrives(const std::string& uuid) {
        Cabinet::shared()->insert_interaction_data({.uuid = uuid, .type = giftRandomBox});
    }
};

TEST_F(RandomBoxTest, EveryRollLandsOnItsPrize) {
    // Each number is the first roll past its row: 0 to 19 give 200 gold, and 20 already gives
    // 1000. The roll isn't reset between rows, so none is skipped.
    const std::pair<int, const char*> below[] = {
        {20, "골드 200"},     {25, "골드 1000"},    {27, "골드 3000"},     {47, "경험치 200"},
        {52, "경험치 1000"},  {54, "경험치 3000"},  {56, "다이아 1"},      {57, "다이아 2"},
        {77, "재료_랜덤 10"}, {82, "재료_랜덤 30"}, {84, "재료_랜덤 100"}, {89, "하트 1"},
        {91, "하트 2"},       {92, "하트 3"},       {94, "태닝_N 1"},      {96, "염색_N 1"},
        {99, "카드_N1 1"},    {100, "카드_P1 1"}};
    int roll = 0;
    for (const auto& [end, expected] : below) {
        for (; roll < end; ++roll) {
            const randomBox::Prize& prize = rowOfRoll(randomBox::prizes, roll);
            EXPECT_EQ(std::string(prize.word) + " " + std::to_string(prize.amount), expected) << roll;
        }
    }
    // The weights have to add up to the last bound above, or the rolls up to 99 would not match
    // the whole table.
    EXPECT_EQ(totalWeight(randomBox::prizes), 100);
}

TEST_F(RandomBoxTest, ABoxPaysOnce) {
    boxArrives("box");
    const auto gold = player.TotalMoney;
    EXPECT_TRUE(open("box", 20));
    // The first opening used up the box's mail, so the second is refused with error 3 and pays
    // nothing.
    EXPECT_FALSE(open("box", 20));
    EXPECT_EQ(player.TotalMoney, gold + 1000);
    EXPECT_THAT(sentTo("delete_interaction?"), ElementsAre("uuid=box"));
    EXPECT_THAT(errors, ElementsAre(3));
}

TEST_F(RandomBoxTest, HeartsTicketsAndCardsComeByMail) {
    // The expected text is sender, type, amount and message. Roll 91 is the first past the row of
    // two hearts, so its mail brings three.
    const std::pair<int, const char*> cases[] = {{91, "7 3 3 랜덤박스"},
                                                 {92, "7 22 1 Normal"},
                                                 {94, "7 20 1 랜덤박스"},
                                                 {96, "7 17 1 랜덤박스"},
                                                 {99, "7 15 1 랜덤박스"}};
    for (const auto& [roll, expected] : cases) {
        const std::string box = "box" + std::to_string(roll);
        boxArrives(box);
        open(box, roll);
        settle();
        const auto mails = storeQueued();
        ASSERT_EQ(mails.size(), 1u);
        const InterActionData& mail = mails.front();
        EXPECT_EQ(mail.from_id + " " + std::to_string(mail.type) + " " + std::to_string(mail.flag) + " " +
                      mail.message,
                  expected);
    }
}

TEST(RandomIngredient, IsOneThatTheBuildingCooksWith) {
    // Kinds come in one fixed order and once each, even when a shop is there twice. 102 alone
    // offers all ten.
    const std::pair<std::vector<int>, const char*> cases[] = {
        {{doughnutShop, 106}, "bread coffee fruit "},
        {{sushiShop}, "seafood rice vegetable sauce dairy "},
        {{toastShop, gimbapShop, toastShop}, "egg seafood rice vegetable meat dairy "},
        {{102}, "bread egg seafood rice coffee vegetable fruit meat sauce dairy "}};
    for (const auto& [kinds, expected] : cases) {
        std::string offered;
        for (const int type : offeredIngredients(kinds))
            offered += std::string(ingredientKind(type)->column) + " ";
        EXPECT_EQ(offered, expected);
    }
}
