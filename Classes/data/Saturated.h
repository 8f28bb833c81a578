#pragma once

// Amounts that come from outside stay at the end of the range rather than run over it.

#include <algorithm>
#include <climits>
#include <cstdint>

constexpr int saturated(int64_t value) { return int(std::clamp<int64_t>(value, INT_MIN, INT_MAX)); }
constexpr int saturatedSum(int a, int b) { return saturated(int64_t{a} + b); }
