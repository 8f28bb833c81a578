#pragma once

// What coming every day is worth. Gifts go by the number of days attended in the month, not by the date.

#include "Classes/data/records/Attendance.h"
#include "Classes/data/rules/Reward.h"

class Storeys;

namespace attendance {

using Day = Attendance::attendance_struct;
inline constexpr int calendarCells = 28;
inline constexpr std::string_view randomBox = "랜덤박스";

// A single ingredient has none, like a word that the game doesn't know.
bool hasDayIcon(std::string_view gift);

struct CheckIn {
    int stamps = 0;
    std::optional<Day> due{}; // whose gift is to be handed over now
    int date = 0;             // in the month, on which it is taken
};
// Marks today's gift as taken. A cell without an icon is neither stamped nor paid.
CheckIn dailyCheck();

// Of a roll below 1000.
Reward randomBoxPrize(int roll);
// Random boxes and ingredients are drawn now. For a day that has an icon.
Reward prizeOf(const Day& day, const Storeys& storeys);

// The server hears that the gift of this date was taken once the prize is on its way.
void moveToStorage(const Reward& prize, int date);

} // namespace attendance
