/*
 * Checks the weekly ranking: the countdown to its end, the text of a rank, the rewards for rank
 * and friends, and the reading of the server's lines. Times are given as offsets from one fixed
 * Sunday, so the real clock plays no part.
 */
#include "Classes/Menu/ranking/Week.h"

#include "tests/data/Game.h"

using namespace ranking;
using testing::ElementsAre;

namespace {

constexpr int64_t minute = 60, hour = 60 * minute, day = 24 * hour;
constexpr int64_t sunday = 1464480000; // 29 May 2016, 0:00 UTC

using RankingWeek = GameTest;

// Each of the 38 lines of a record holds its own number.
std::string records(int count) {
    std::string lines;
    for (int line = 0; line < 38 * count; ++line) lines += std::to_string(line % 38 + 1) + "\n";
    return lines;
}

TEST_F(RankingWeek, CountsDownToSundayAtFifteen) {
    for (const auto& [tag, unit] :
         {std::pair("general_day", "d"), {"general_hour", "h"}, {"general_minute", "m"}})
        StoreVal::shared()->setUIText(tag, unit);
    // The week ends on Sunday at 15:00, and at that second the next seven days begin. A full hour
    // is told as 60 minutes of the one below, so five hours read 4h 60m. On Sunday before 15:00
    // the days are left out, while Saturday evening still shows 0d.
    const std::pair<int64_t, const char*> cases[] = {
        {10 * hour, "4h 60m "},
        {15 * hour - 1, "0h 1m "},
        {15 * hour, "6d 23h 60m "},
        {day + 15 * hour + 30 * minute, "5d 23h 30m "},
        {5 * day + 9 * hour + 5 * minute, "2d 5h 55m "},
        {6 * day + 16 * hour + 45 * minute, "0d 22h 15m "},
    };
    for (const auto& [since, text] : cases) EXPECT_EQ(countdownText(sunday + since), text);
}

TEST_F(RankingWeek, RanksBeyondFiftyAreShares) {
    EXPECT_EQ(rankText(50, 1000), "50");
    // With the limit lowered to 49, rank 50 of 1000 becomes a share, 5%. Shares are cut, not
    // rounded: 99.9 gives 99.
    EXPECT_EQ(rankText(50, 1000, true, 49), "5%");
    EXPECT_EQ(rankText(999, 1000), "99%");
    EXPECT_EQ(rankText(51, 1000, false), "100%");
    EXPECT_EQ(rankText(51, 0), "100%");
}

TEST_F(RankingWeek, FriendsPayByTheirNumberLessTheCut) {
    // With 50 friends, 80 percent still pays 10 and 81 pays nothing; one friend more ends the
    // reward even at 0 percent.
    const std::pair<Standing, int> cases[] = {{{0, 0}, 5},   {{3, 15}, 0},   {{6, 10}, 10},
                                              {{12, 5}, 15}, {{45, 70}, 10}, {{50, 80}, 10},
                                              {{50, 81}, 0}, {{51, 0}, 0},   {{-1, 0}, 10}};
    for (const auto& [standing, diamonds] : cases)
        EXPECT_EQ(friendReward(standing), diamonds) << standing.friends << " at " << standing.percent;
}

TEST_F(RankingWeek, PaysByRankWithThisMonthsTrophy) {
    const auto paid = [](int rank, int64_t now = sunday) {
        return LastWeek{.rank = rank, .games = {{{0, 100}, {0, 100}, {0, 100}}}}.rewards(now);
    };
    for (const auto& [rank, diamonds] : {std::pair(0, 20), {4, 20}, {10, 20}, {11, 10}, {50, 10}})
        EXPECT_THAT(paid(rank), ElementsAre(Reward{giftDiamonds, diamonds})) << rank;
    EXPECT_THAT(paid(51), ElementsAre());
    // Three days after Sunday 29 May is 1 June at 0:00, so a single second decides which month's
    // trophy is given.
    EXPECT_THAT(paid(1, sunday + 3 * day - 1),
                ElementsAre(Reward{giftDiamonds, 100}, Reward{giftItem, 1, "normal_floor_Trophy_May_1"}));
    EXPECT_THAT(paid(3, sunday + 3 * day),
                ElementsAre(Reward{giftDiamonds, 30}, Reward{giftItem, 1, "normal_floor_Trophy_June_3"}));
}

TEST_F(RankingWeek, ReadsWholeRecordsAndNoMoreThanItHasRoomFor) {
    const auto rows = readRankers(records(2) + "1\n2\n");
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_EQ(std::tie(rows[1].userName, rows[1].extraNumber, rows[1].scores[0], rows[1].extraTexts[3]),
              std::tuple("3", 4, 6, "38"));
    EXPECT_EQ(weekMoney(rows[1], 106), 24);

    EXPECT_FALSE(LastWeek::read("##topRankerData\n" + records(1)));
    const auto week =
        LastWeek::read("x\n##myRankingData\n7\n900\n60\n0\n12\n5\n##topRankerData\n" + records(4));
    ASSERT_TRUE(week);
    // The numbers end after the first game, so the second keeps 0 friends.
    EXPECT_EQ(std::tie(week->rank, week->score, week->ranked, week->games[0].percent, week->games[1].friends),
              std::tuple(7, 900, 60, 5, 0));
    EXPECT_EQ(week->top[2].scores[RankingData::bestOfBuilding], 18);
}

} // namespace
