#pragma once

// The money of the Christmas event: cooking earns it, diamonds buy it, and it buys the event's furniture.

#include "engine/Geometry.h"

namespace snowflakes {

struct Item {
    const char* tag;
    int price;
    engine::Vec2 corner, priceTag; // of its place in the shop's picture
};
inline constexpr Item items[] = {
    {"event_CherryBlossom_chair001", 200, {250, 120}, {330, 132}},
    {"event_CherryBlossom_table001", 500, {365, 325}, {442, 335.5f}},
    {"event_CherryBlossom_5", 10000, {575, 425}, {654, 441}},
    {"event_CherryBlossom_4", 3000, {785, 325}, {863.5f, 333.5f}},
    {"event_CherryBlossom_wall001", 5000, {895, 120}, {972.5f, 130.5f}},
};

struct Pack {
    int diamonds, flakes;
};
inline constexpr Pack packs[] = {{1, 20}, {10, 240}, {20, 600}, {50, 2000}};

int held();
// Both are false, and do nothing, when the player can't pay. An item goes to the mailbox.
bool buyItem(const Item& item);
bool buySnow(const Pack& pack);

} // namespace snowflakes
