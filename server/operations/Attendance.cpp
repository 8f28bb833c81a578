/*
 * Keeps the days of the current month on which a player attended, and the notices dismissed for
 * today. Nothing runs at midnight: the stored month or day is compared with the present one when a
 * request comes, and what is outdated is erased then. Handlers must therefore reach these figures
 * through attendance() or dismissed(), not directly.
 */
#include "server/Lists.h"
#include "server/Rows.h"
#include "server/operations/Fields.h"
#include "server/operations/Rooms.h"
#include "server/world/Calendar.h"

namespace server {

std::string attendanceGifts(Call&) {
    std::string answer;
    for (const Record& gift : records("server/attendance.txt")) answer += row(gift, "gift count");
    return answer;
}

// The exchange stores the new month and hands back the old one, so the days are erased just once,
// at the first call in another month. What is returned are all figures of the player, not only the
// days.
Record& attendance(Player& player, double now) {
    const std::string month = dateOf(now, "%Y-%m");
    if (std::exchange(player.figures["attendance_month"], month) != month)
        std::erase_if(player.figures, [](const auto& figure) { return isAmong(figure.first, "A#"); });
    return player.figures;
}

static std::string days(Call& call) {
    std::string answer = "0\n0\n";
    const Record& figures = attendance(call.player(), call.now);
    // There are 31 lines whatever the month, after two lines of "0". A day without a figure counts
    // as "1".
    for (int date = 1; date <= 31; ++date) {
        const auto state = figures.find("A" + std::to_string(date));
        answer += (state == figures.end() ? "1" : state->second) + "\n";
    }
    return answer;
}

static std::string attend(Call& call) {
    put(attendance(call.player(), call.now), call.arguments);
    return "OK";
}

// The notices that the player doesn't want to see again today.
static Record& dismissed(Call& call) {
    Record& figures = call.player().figures;
    const std::string today = dayOf(call.now);
    // With no day stored yet nothing is erased. Otherwise a notice dismissed yesterday is
    // forgotten at today's first request.
    if (const auto last = std::exchange(figures["dismissed_day"], today); !last.empty() && last != today)
        for (const std::string& notice : words(dailyFields)) figures.erase(notice);
    return figures;
}

static std::string dismissedRow(Call& call) { return row(dismissed(call), "- " + dailyFields); }

static std::string dismiss(Call& call) {
    put(dismissed(call), call.arguments);
    return "OK";
}

static const Answers answers{Kind::Game,
                             {
                                 {"get_attend_check? user_id", days},
                                 {"update_attend_check? user_id A#", attend},
                                 {"insert_daily_reset? user_id", done},
                                 {"get_daily_reset? user_id", dismissedRow},
                                 {"update_daily_reset? user_id " + dailyFields, dismiss},
                             }};

} // namespace server
