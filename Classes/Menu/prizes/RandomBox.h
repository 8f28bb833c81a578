#pragma once

// The random boxes that come by mail: what they hold, and the opening of one.

#include "Classes/data/rules/Reward.h"

#include <vector>

class Storeys;

namespace randomBox {

struct Prize {
    int weight; // of a hundred
    std::string_view word;
    int amount;
    std::string_view nameTag = {};                  // where it isn't the reward's own name
    std::string_view message = occasion::randomBox; // of what goes by mail
};

// clang-format off
inline constexpr Prize prizes[] = {
    {20, "골드",      200}, {5, "골드",      1000}, {2, "골드",      3000},
    {20, "경험치",    200}, {5, "경험치",    1000}, {2, "경험치",    3000},
    { 2, "다이아",      1}, {1, "다이아",       2},
    {20, "재료_랜덤",  10}, {5, "재료_랜덤",   30}, {2, "재료_랜덤",  100},
    { 5, "하트",        1}, {2, "하트",         2}, {1, "하트",         3},
    { 2, "태닝_N",      1, "", occasion::boxedTanning},
    { 2, "염색_N",      1},
    { 3, "카드_N1",     1, "randombox_card"},
    { 1, "카드_P1",     1, "randombox_card"},
};
// clang-format on

// The uuids of the player's boxes.
std::vector<std::string> unopened();
// Which ingredient it is depends on the building's shops.
Reward rewardOf(const Prize& prize, const Storeys& storeys);
// Uses the box up, and hands over what it held: hearts, tickets and cards by mail. False, with the error box,
// when the cache has no such box.
bool open(const std::string& uuid, const Prize& prize, const Reward& reward);

} // namespace randomBox
