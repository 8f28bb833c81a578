#pragma once

// The four cooking games are one game with four kitchens. This is where their rules differ.

#include "Classes/data/design/FloorKinds.h"

#include <array>

namespace cooking {

inline constexpr int seatCount = 4, mostItems = 6;
inline constexpr float firstSecond = 15, lastSecond = 60, secondsWon = 5; // of the clock
// How many of each of the shop's items.
using Order = std::array<int, mostItems>;

struct Rules {
    int kind;
    const char* key; // in the names of the server's scores
    // Items from `counted` on are drinks or side dishes: an order has one of them at most.
    int items, counted;

    // --- Clock and arrivals
    bool endsAtSixty;       // otherwise only beyond it
    int firstGap, leastGap; // tenths of a second between customers; each serving takes one off
    bool gapFromArrival;    // otherwise from the last serving
    // Finished food finds its customer by itself. Nobody is chosen, and a seat is free as soon as it is
    // served, for whoever comes next; otherwise the seats are taken in turn.
    bool selfServing;
    bool tapMovesTurn;

    // --- Orders
    int (*pattern)(int recipes); // of the table of orders; below 0 there are only easy ones
    struct {
        bool order, reorder, verdict;
    } tableGoesOnWith;

    // --- Judging
    int perfectSeconds;
    bool choosingRestartsWait;
    float secondsLost; // by a wrong dish
    int payFactor;
    int (*comboBonus)(int combo, int recipes);
    int timeEvery;   // so many in a row win time
    bool countsLaid; // the result counts what lay on the dish, not what was ordered

    // --- Skills
    bool drawsSkill; // among the card's three; otherwise it is the first, whatever it is good for
    bool skillBeforePay;
    bool autoPaysOrder; // and frees the seat at once; otherwise it pays what lies there
    bool reorderMovesTurn;
    bool chargeForEachFault; // even beyond the last one

    // --- Result
    std::array<double, 8> setBonus; // by the card's recipes of this shop
    bool guardsRequests;

    // The customers of the tutorial, and what they pay for.
    struct Lesson {
        std::array<Order, seatCount> orders;
        enum { order, nothing, firstItem } pay;
        bool timed, movesTable;
        int nextSeat;
    } lesson;
};

// By the kind of a shop.
const Rules& rulesOf(int kind);

} // namespace cooking
