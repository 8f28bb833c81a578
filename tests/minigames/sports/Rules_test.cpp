/*
 * Checks the arithmetic of the sports without a scene: plain calls into the rules are compared
 * with tables of expected results. Pay, hits and pins are numbers in and numbers out, while the
 * report functions turn a card or a result into lists of quest numbers. Many rows stand on both
 * sides of a border, so a limit that moves by one shows up in a neighbouring pair.
 */
#include "Classes/data/records/Card.h"
#include "Classes/minigames/sports/QuestReports.h"
#include "Classes/minigames/sports/Rules.h"

#include <gmock/gmock.h>

using namespace sports;
using namespace testing;

TEST(SportRules, TheHobbyRaisesTheGoldAndAtATeeTheExperienceToo) {
    // Where the hobby raises the gold alone, it is half as much again with the fraction dropped:
    // 51 gives 76, 31 gives 46, 53 gives 79 and 15 gives 22.
    const std::pair<Pay, Pay> cases[] = {
        {teePay(4, 30, false), {70, 70}},         {teePay(0, 21, true), {61, 61}},
        {machinePay(3, 100, true), {76, 51}},     {ownBattingPay(6, 300, 7), {237, 237}},
        {bowlingPay(2, 6, 8, true), {46, 31}},    {ownBowlingPay(2, 6, 41, 7), {317, 317}},
        {ownBowlingPay(6, 0, 41, 7), {107, 107}}, {golfPay(2, 30, true), {79, 53}},
        {swimPay(0, 10, true), {22, 15}}};
    for (const auto& [paid, due] : cases) EXPECT_EQ(paid, due) << due.gold;
}

TEST(SportRules, TheGaugeDecidesTheHit) {
    // The borders are not alike: 40 still misses, but 87 already scores 200. An empty result
    // counts as a score of 0 through value_or.
    const std::pair<float, int> cases[] = {{0, 0},     {40, 0},       {40.5f, 100},  {86.9f, 100},
                                           {87, 200},  {100, 300},    {111.9f, 300}, {112, 200},
                                           {129, 100}, {139.9f, 100}, {140, 0}};
    for (const auto& [gauge, score] : cases)
        EXPECT_EQ(ownHit(gauge, 0).value_or(Hit{}).score, score) << gauge;

    const Hit weak = *ownHit(60.7f, 50), lucky = visitorHit(2, 1);
    EXPECT_THAT(weak, FieldsAre(100, 2.5f, 360, engine::Vec2{-550, -45}));
    EXPECT_THAT(lucky, FieldsAre(300, 0.6f, 320, engine::Vec2{-1200, 0}));
}

TEST(SportRules, TheAngleDecidesThePins) {
    // The zones mirror each other about 90: 0 to 16 and 164 to 180 are both zone 1, and beyond
    // either end lies zone 0.
    const std::pair<float, int> zones[] = {{-1, 0}, {0, 1},  {16, 1}, {17, 2}, {33, 3},  {60, 4},  {70, 5},
                                           {81, 5}, {82, 6}, {98, 6}, {99, 5}, {164, 1}, {180, 1}, {181, 0}};
    for (const auto& [angle, zone] : zones) EXPECT_EQ(zoneOf(angle), zone) << angle;

    EXPECT_THAT(fallingPins(10, 0, true), IsEmpty());
    EXPECT_THAT(fallingPins(3, 3, false), ElementsAre(0));
    EXPECT_THAT(fallingPins(6, 5, false), ElementsAre(0, 1, 2, 4, 5));
    // The flag picks the side. With the pins numbered row by row from 0, the two lists are mirror
    // images that share pin 4.
    EXPECT_THAT(fallingPins(10, 3, true), ElementsAre(1, 3, 4, 6, 7));
    EXPECT_THAT(fallingPins(10, 3, false), ElementsAre(2, 4, 5, 8, 9));
    EXPECT_THAT(fallingPins(10, 6, false), SizeIs(10));
}

TEST(SportRules, QuestsHearOfTheGuestsLooks) {
    const Card man{.gender = 1, .hair = "hair_003", .grade = 103};
    const Card woman{.gender = 2, .hair = "hair_103", .skinColor = 7, .grade = 5, .titleAttribute2 = 1003001};
    EXPECT_EQ(bowlerReports(man),
              (QuestReports{557557, 557550, 557554, 557572, 557573, 557561, 557566, 557576}));
    EXPECT_EQ(visitorThrowReports(man, 6, 10), (QuestReports{{557582, 10}, 557587, 557583, 557574}));
    EXPECT_EQ(ownThrowReports("hair_102", 0, 0), (QuestReports{557591, 557585, 557584}));
    EXPECT_EQ(bowlingResultReports(4), (QuestReports{551022, 551021, 553420}));
    EXPECT_EQ(
        golferReports(woman),
        (QuestReports{{551041, 200}, 553430, 557450, 557460, {557461, 0, false}, 557456, 557462, 557459}));
    EXPECT_EQ(
        swimmerReports(woman),
        (QuestReports{
            {551031, 200}, 553440, 557501, 557506, 557521, 557529, 557522, 557512, 557515, 557517, 557519}));
}
