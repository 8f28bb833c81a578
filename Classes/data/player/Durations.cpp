/*
 * Writes a number of seconds as text in one of four styles, with the unit names taken from the
 * game's texts.
 */
#include "Classes/data/player/Durations.h"

#include "Classes/data/player/Texts.h"

#include <algorithm>

static constexpr int minute = 60, hour = 3600;

static std::string hours(int seconds) { return std::to_string(seconds / hour) + textOf("general_hour"); }
static std::string minutes(int seconds) {
    return std::to_string(seconds / minute) + textOf("general_minute");
}

std::string durationText(int seconds, DurationStyle style) {
    seconds = std::max(seconds, 0);
    // 3900 gives "1h5m " and 1200 gives "20m "; less than a minute gives an empty text.
    if (style == DurationStyle::Brief)
        return (seconds >= hour ? hours(seconds) : "") +
               (seconds % hour >= minute ? minutes(seconds % hour) + " " : "");

    const char* blank = style == DurationStyle::Narrow ? "" : " ";
    // Exactly 3600 passes on as a Countdown and becomes "60m 0s", while 3661 becomes "1h 1m" and
    // loses its second.
    if (seconds > hour || (seconds == hour && style == DurationStyle::Offer))
        return hours(seconds) + blank + minutes(seconds % hour);
    const std::string rest = std::to_string(seconds % minute) + textOf("general_second");
    return seconds >= minute ? minutes(seconds) + blank + rest : rest;
}
