#pragma once

#include <array>
#include <string_view>

// Where the foods stand that a card lists on its back: a row for each, the icon of their kind beside them,
// and a dotted line where another kind begins. Heights count from the card's foot.
struct FoodRow {
    int food = 0; // its id; 0 leaves the row out
    int y = 0;
    int lineY = 0; // 0 without a line
    std::string_view icon;
    float iconScale = 1;
    int iconY = 0;

    bool operator==(const FoodRow&) const = default;
};

// A copy moves a list of three foods up as well.
std::array<FoodRow, 7> foodRows(const std::array<int, 7>& foods, bool isCopy);
