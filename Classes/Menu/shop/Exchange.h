#pragma once

// Gold, hearts and places for hearts for diamonds, and diamonds for real money.

#include "Classes/data/rules/Diamonds.h"
#include "Classes/data/rules/Purchase.h"

namespace exchange {

// The tabs of the charge page.
enum Kind { gold, diamondPack, hearts, heartSlots };
inline constexpr int rows = 5;

struct Product {
    int amount;
    int price = 0; // in diamonds
    int bonus = 0; // how much of the amount is thrown in
};

inline constexpr Product products[][rows] = {
    {{88000, 22}, {240000, 55}, {500000, 110}, {760000, 165}, {2500000, 550}},
    {{diamondPacks[0].diamonds},
     {diamondPacks[1].diamonds, 0, 10},
     {diamondPacks[2].diamonds, 0, 50},
     {diamondPacks[3].diamonds, 0, 150},
     {diamondPacks[4].diamonds, 0, 400}},
    {{5, 5}, {10, 10}, {20, 20}, {40, 40}, {75, 75}},
    {{1, 50}, {2, 90}, {3, 130}, {4, 170}, {5, 220}},
};

// False for more places than anyone can have hearts.
bool isOffered(Kind kind, int row);
// Tells what is lacking, or else has changed everything on the device; a pack's diamonds come when the
// phone's store reports them. Rows count from 0.
std::optional<Lack> buy(Kind kind, int row);

} // namespace exchange
