#pragma once

// The rules of the four sports, without pictures. A width is how often the storey has been widened.

#include "engine/Geometry.h"

#include <optional>
#include <span>
#include <vector>

struct Card;

namespace sports {

struct Sport {
    int kind;
    const char* leisure; // tag of its name
    int hobby;           // the trait of guests who love it
    int row, z;          // where its visitors pace
};
const Sport& sportOf(int floorKind);
bool hasHobby(const Card& guest, int floorKind);

// --- What a play brings
struct Pay {
    int gold = 0, exp = 0;
    bool operator==(const Pay&) const = default;
};
Pay teePay(int width, int spending, bool hobby);
Pay machinePay(int width, int score, bool hobby);
Pay ownBattingPay(int width, int score, int outfit);
Pay bowlingPay(int width, int zone, int spending, bool hobby);
Pay ownBowlingPay(int width, int zone, int storeySpending, int outfit);
Pay golfPay(int width, int spending, bool hobby);
Pay swimPay(int width, int spending, bool hobby);

// --- Batting
inline constexpr int homeRun = 300;
inline constexpr float gaugeLength = 140;
struct Hit {
    int score;
    float seconds, height;
    engine::Vec2 way;
};
// By how far the gauge's arrow has come; none for a strike. The ball falls short by so much.
std::optional<Hit> ownHit(float gauge, int shortBy);
// Both are 0 to 2: how good it is, and which of three flights.
Hit visitorHit(int quality, int flight);

// --- Bowling
inline constexpr int strikeZone = 6;
// 90 degrees is the middle of the lane; 0 is a miss.
int zoneOf(float angle);
// Of 3, 6 or 10, counted from the head pin row by row.
std::vector<int> fallingPins(int pinCount, int zone, bool farSide);

} // namespace sports
