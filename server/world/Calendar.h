#pragma once

// The servers' days begin at midnight in Greenwich, as the game counts them.

#include <ctime>
#include <string>

namespace server {

inline constexpr long long day = 24 * 60 * 60;

inline std::string secondsOf(double time) { return std::to_string(static_cast<long long>(time)); }
inline std::string dayOf(double time) { return std::to_string(static_cast<long long>(time) / day); }

inline std::tm calendarOf(double time) {
    const auto seconds = std::time_t(time);
    std::tm calendar{};
    gmtime_r(&seconds, &calendar);
    return calendar;
}

inline std::string dateOf(double time, const char* form) {
    const std::tm calendar = calendarOf(time);
    char text[32];
    return {text, std::strftime(text, sizeof text, form, &calendar)};
}

} // namespace server
