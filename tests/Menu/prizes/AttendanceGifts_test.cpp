/*
 * Checks the attendance prizes: the random box, where a roll from 0 to 999 picks the prize, and
 * the daily check, which reads the shared list of days and returns the stamps and the gift due.
 * moveToStorage then sends that gift and reports its day, using the date that dailyCheck returned.
 */
#include "Classes/Menu/prizes/AttendanceGifts.h"

#include "tests/data/Game.h"

#include <set>

namespace {

using AttendanceGifts = OnlineTest;

TEST_F(AttendanceGifts, EveryRollOfTheBoxLandsOnItsPrize) {
    // From this roll up to the row before.
    const std::tuple<int, std::string_view, int> rows[] = {
        {885, "골드", 1000},   {830, "골드", 3000},    {805, "골드", 10000}, {690, "경험치", 1000},
        {635, "경험치", 3000}, {610, "경험치", 10000}, {585, "다이아", 1},   {570, "다이아", 3},
        {565, "다이아", 5},    {450, "재료", 30},      {395, "재료", 100},   {370, "재료", 200},
        {255, "하트", 1},      {200, "하트", 3},       {175, "하트", 4},     {150, "태닝_N", 1},
        {140, "태닝_P", 1},    {115, "염색_N", 1},     {105, "염색_P", 1},   {50, "카드_N1", 1},
        {25, "카드_N5", 1},    {10, "카드_P1", 1},     {5, "카드_P5", 1}};
    std::set<std::string> ingredients;
    int roll = 999;
    // The roll runs down once through all rows, so a shifted bound would show. The first row takes
    // 999 to 885, which is 115 rolls in 1000.
    for (const auto& [lowest, word, amount] : rows)
        for (; roll >= lowest; --roll) {
            const Reward prize = attendance::randomBoxPrize(roll);
            // The kind of ingredient isn't fixed by the roll, so the expected word comes from the
            // prize itself. Over the 195 ingredient rolls all ten kinds must turn up.
            if (word == "재료") ingredients.insert(prize.content);
            EXPECT_EQ(prize, Reward::ofWord(word == "재료" ? prize.content : word, amount)) << roll;
        }
    for (; roll >= 0; --roll)
        EXPECT_EQ(attendance::randomBoxPrize(roll), (Reward{giftItem, 1, "normal_floor_wreath001"}));
    EXPECT_EQ(ingredients.size(), 10u);
}

TEST_F(AttendanceGifts, TheGiftIsThatOfTheNumberOfDaysAttendedAndIsGivenOnce) {
    // In states, 3 is a stamped day and 2 one whose gift is open. Cells count days attended, not
    // dates: in 3133121 the sixth day is the fourth attended, so cell 4 is due. A 29th attendance
    // yields neither stamps nor a gift, and nor does the gift word 재료_빵.
    const struct {
        std::string states; // of the days from the first
        const char* gift;
        int stamps, dueCell;
    } cases[] = {{"3133121", "골드", 4, 4},
                 {"331", "골드", 2, 0},
                 {"111", "골드", 0, 0},
                 {"2", "재료_랜덤", 1, 1},
                 {"32", "재료_빵", 0, 0},
                 {std::string(27, '3') + "112", "골드", 28, 28},
                 {std::string(28, '3') + "2", "골드", 0, 0}};
    StoreVal::shared()->CurrentTime = 30 * 86400; // the 31st
    for (const auto& [states, gift, stamps, dueCell] : cases) {
        SCOPED_TRACE(states);
        auto& days = Attendance::shared()->days = {};
        for (const char state : states) days.push_back({state - '0', int(days.size()) + 1, gift, 1});
        const attendance::CheckIn first = attendance::dailyCheck(), second = attendance::dailyCheck();
        EXPECT_EQ(first.stamps, stamps);
        EXPECT_EQ(first.due ? first.due->day : 0, dueCell);
        EXPECT_EQ(second.stamps, stamps);
        EXPECT_FALSE(second.due);
    }
}

TEST_F(AttendanceGifts, TheGiftGoesOutBeforeItIsReportedForItsOwnDayAlsoAfterMidnight) {
    const std::string report = "update_attend_check? user_id=7 A30=3";
    // Day 31 of the clock is 31 January and day 32 is 1 February: the gift still goes out then,
    // but the 30th is no longer reported.
    for (const int today : {31, 32}) {
        StoreVal::shared()->CurrentTime = (today - 1) * 86400;
        auto& days = Attendance::shared()->days = {};
        while (days.size() < 30) days.push_back({.day = int(days.size()) + 1, .gift = "하트"});
        days.back().state = Attendance::giftOpen;
        const auto [stamps, due, date] = attendance::dailyCheck();
        attendance::moveToStorage({interactionHearts, 1}, date);
        auto requests = sent();
        ASSERT_FALSE(requests.empty());
        EXPECT_TRUE(requests[0].starts_with("insert_interaction?")) << requests[0];
        requests.erase(requests.begin());
        EXPECT_EQ(requests, today == 31 ? std::vector{report} : std::vector<std::string>{});
    }
}

} // namespace
