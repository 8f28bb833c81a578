#pragma once

// What a wider storey and another storey cost, and when they can be had.

#include "Classes/data/design/FloorKinds.h"
#include "Classes/data/rules/Price.h"

#include <vector>

struct Offer {
    enum State { open, locked, underWay };
    int number; // the width that it leads to, 1 to 6; or the storey
    Price price;
    State state;
    int attraction = 0, level = 0; // that it asks for
};

// The next step for diamonds, and then all that are left for gold; nothing when none is left.
std::vector<Offer> wideningOffers(int storey, int width, int attraction, bool underWay);

struct TopStorey {
    int number = 0, width = 0, attraction = 0;
};
std::vector<Offer> storeyOffers(const TopStorey& top, int level, bool underWay);

// The one kind that diamonds would buy before the level opens it, given the kinds that stand; 0 for none.
int earlyKind(const std::vector<int>& built, int level);
