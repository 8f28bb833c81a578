#pragma once

#include <string>

// How a span of time is written. None shows more than two units.
enum class DurationStyle {
    Countdown, // "1h 5m", "5m 0s", "59s"; the full hour is still "60m 0s"
    Narrow,    // the same without the blank
    Offer,     // as Countdown, but the full hour is "1h 0m"
    Brief,     // no seconds and no zeros: "1h", "20m "
};

// Less than nothing reads as nothing.
std::string durationText(int seconds, DurationStyle style = DurationStyle::Countdown);
