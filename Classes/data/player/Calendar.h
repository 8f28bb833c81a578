#pragma once

// The game clock as rules read it, and its dates. Days and weeks are the servers', in UTC.

#include <cstdint>
#include <ctime>

inline constexpr int secondsPerDay = 86400;

int64_t gameTime(); // whole seconds
std::tm dateOf(int64_t time);
inline std::tm gameDate() { return dateOf(gameTime()); }
// The number of the ranking's week, which ends on Sunday at midnight in Korea.
int64_t rankingWeek();
