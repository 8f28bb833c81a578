/*
 * Works out the numbers of the sports without any state: who has the hobby, what a play pays, how
 * far a ball flies and which pins fall. In bowling, zoneOf turns the angle of a throw into a zone,
 * which then decides both the fallen pins and the pay.
 */
#include "Classes/minigames/sports/Rules.h"

#include "Classes/data/design/FloorKinds.h"
#include "Classes/data/records/Card.h"

#include <algorithm>
#include <numeric>

namespace sports {

constexpr Sport all[] = {
    {baseballFloor, "leisure_baseball", 1004001, 7, 60},
    {bowlingFloor, "leisure_bowling", 1001001, 7, 60},
    {golfFloor, "leisure_golf", 1002001, 0, 180},
    {swimmingFloor, "leisure_swimming", 1003001, 5, 130},
};

// The kind must be one of the four in the table.
const Sport& sportOf(int floorKind) { return *std::ranges::find(all, floorKind, &Sport::kind); }

bool hasHobby(const Card& guest, int floorKind) {
    const int hobby = sportOf(floorKind).hobby;
    return guest.titleAttribute == hobby || guest.titleAttribute2 == hobby;
}

// --- What a play brings

static Pay pay(int base, bool hobby = false) { return {hobby ? base * 3 / 2 : base, base}; }

// Only here the hobby raises the experience too.
Pay teePay(int width, int spending, bool hobby) { return pay(pay(5 * width + 20 + spending, hobby).gold); }
// Whole numbers throughout: a score of 250 at width 2 gives 2 + 10 + 35 = 47, and with the hobby
// 47 * 3 / 2 = 70 gold but still 47 experience.
Pay machinePay(int width, int score, bool hobby) { return pay(score / 100 + 5 * width + 35, hobby); }
Pay ownBattingPay(int width, int score, int outfit) { return pay(5 * width + score / 2 + 50 + outfit); }
Pay golfPay(int width, int spending, bool hobby) { return pay(4 * width + 15 + spending, hobby); }
Pay swimPay(int width, int spending, bool hobby) { return pay(2 * width + 5 + spending, hobby); }

Pay bowlingPay(int width, int zone, int spending, bool hobby) {
    return pay(zone + 3 * width + spending + 11, hobby);
}

Pay ownBowlingPay(int width, int zone, int storeySpending, int outfit) {
    // For the owner the zone multiplies: zone 6 at width 2 with 20 and an outfit of 7 gives 6 *
    // (10 + 10 + 5) + 107 = 257. A miss still brings 100 and the outfit.
    return pay(zone * (storeySpending / 2 + 5 * width + 5) + 100 + outfit);
}

// --- Batting

static Hit hitOf(int score, int power, int shortBy) {
    const auto back = [&](int factor) { return float(shortBy - factor * power); };
    if (score == homeRun) return {score, 0.6f, 320, {back(20), 0}};
    if (score == 200) return {score, float(power / 150) + 0.5f, float(4 * power), {back(15), -45}};
    return {score, float(4 * power / 100) + 0.5f, float(6 * power), {back(10), -45}};
}

std::optional<Hit> ownHit(float gauge, int shortBy) {
    // Each end is exclusive: 99.9 scores 200, and 100 is a home run.
    constexpr std::pair<float, int> zones[] = {
        {87, 100}, {100, 200}, {112, homeRun}, {129, 200}, {gaugeLength, 100}};
    if (gauge <= 40) return {};
    for (const auto& [end, score] : zones)
        if (gauge < end) return hitOf(score, int(gauge), shortBy);
    // Reached when the gauge is at its full length or beyond.
    return {};
}

Hit visitorHit(int quality, int flight) {
    constexpr int powers[3][3] = {{25, 15, 5}, {45, 40, 30}, {55, 60, 55}};
    // Quality 2 gives 300, which is homeRun.
    return hitOf(100 * (quality + 1), powers[quality][flight], 0);
}

// --- Bowling

int zoneOf(float angle) {
    if (angle < 0 || angle > 180) return 0;
    // Both sides of the middle fold together: 30 and 150 give 30 / 16.36 = 1.83, so zone 2, and 90
    // gives 5.5, so zone 6.
    return int(std::min(angle, 180 - angle) / (180 / 11.0f)) + 1;
}

std::vector<int> fallingPins(int pinCount, int zone, bool farSide) {
    // By zone, of a ball on the far side. One on the near side fells their mirror images.
    static const std::vector<int> ofThree[] = {{}, {1}, {1}, {0}, {0, 1}, {0, 1}};
    static const std::vector<int> ofSix[] = {{}, {3}, {1, 3}, {1, 3, 4}, {0, 1, 3, 4}, {0, 1, 2, 3, 4}};
    static const std::vector<int> ofTen[] = {
        {}, {3, 6, 7}, {1, 3, 6, 7}, {1, 3, 4, 6, 7}, {0, 1, 3, 4, 6, 7}, {0, 1, 2, 3, 4, 6, 7}};
    // Swaps the ends of each row: {1, 3} becomes {2, 5}.
    constexpr int mirrored[] = {0, 2, 1, 5, 4, 3, 9, 8, 7, 6};

    std::vector<int> pins(pinCount);
    std::iota(pins.begin(), pins.end(), 0);
    // Must come before the tables, which end at zone 5.
    if (zone == strikeZone) return pins;
    pins = (pinCount == 3 ? ofThree : pinCount == 6 ? ofSix : ofTen)[zone];
    if (!farSide)
        for (int& pin : pins) pin = mirrored[pin];
    std::ranges::sort(pins);
    return pins;
}

} // namespace sports
