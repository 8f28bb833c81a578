#pragma once

// What follows from a look, without a figure to wear it.

#include "Classes/avatar/Look.h"

#include <string_view>

// What clothes add to attraction and purchasing power.
struct OutfitWorth {
    int pulling = 0, spending = 0;
    bool operator==(const OutfitWorth&) const = default;
};
// A set counts in place of its pieces, and what is not sold counts nothing.
OutfitWorth worthOf(const Look& look);

// Who wears the shoes of a set wears the set; empty for any other shoes.
std::string setOf(const Look& look);
// No hair can be tried on with such a set.
bool coversHair(std::string_view set);
