#include "server/Home.h"
#include "server/Lists.h"
#include "server/Rows.h"
#include "server/operations/Rooms.h"

#include <ctime>

namespace server {

std::string attendanceGifts(Call&) {
    std::string answer;
    for (const Record& gift : records("server/attendance.txt")) answer += row(gift, {"gift", "count"});
    return answer;
}

// A figure for each day of this month, as the game names it: A7 is 1 for not attended, 2 with the gift still
// to come, 3 for all done.
static Record& attendance(Call& call) {
    Record& figures = home(call).figures;
    const auto seconds = std::time_t(call.now);
    const std::string month = std::to_string(std::gmtime(&seconds)->tm_mon + 1);
    if (figures["attendance_month"] == month) return figures;
    figures["attendance_month"] = month;
    for (size_t day = 1; day <= 31; ++day) figures.erase("A" + std::to_string(day));
    return figures;
}

static const Answers check{Kind::Game, "get_attend_check", [](Call& call) {
                               std::string answer = "0\n0\n";
                               const Record& figures = attendance(call);
                               for (size_t day = 1; day <= records("server/attendance.txt").size(); ++day) {
                                   const auto state = figures.find("A" + std::to_string(day));
                                   answer += (state == figures.end() ? "1" : state->second) + "\n";
                               }
                               return answer;
                           }};

static const Answers update{Kind::Game, "update_attend_check", [](Call& call) {
                                put(attendance(call), call.arguments);
                                return "OK";
                            }};

} // namespace server
