#pragma once

#include "server/Rows.h"
#include "server/world/Calendar.h"

namespace server {

// The state of the events that the calendar has for this time; 0 for none.
inline int seasonOf(double time) {
    constexpr struct {
        int month, firstDay, lastDay, state;
    } seasons[] = {
        {1, 1, 21, 5},   // the New Year clean-up
        {3, 1, 21, 3},   // the wreath, around White Day
        {4, 1, 1, 6},    // April Fools' Day
        {10, 18, 31, 1}, // Halloween
        {12, 10, 31, 4}, // Christmas
    };
    const std::tm date = calendarOf(time);
    for (const auto& [month, firstDay, lastDay, state] : seasons)
        if (date.tm_mon + 1 == month && date.tm_mday >= firstDay && date.tm_mday <= lastDay) return state;
    return 0;
}

// The one that is on: what was set, or the calendar's.
inline int eventState(const Call& call) {
    const auto& state = call.world.figures["event_state"];
    return state == "calendar" ? seasonOf(call.now) : std::stoi(state);
}

} // namespace server
