/*
 * Looks foods up in the constant `foods` array by row, by code or by an item's tag, and answers a
 * miss with null, an empty string, 0 or -1, depending on the function.
 */
#include "Classes/data/design/Foods.h"

#include "Classes/data/records/ItemData.h"

const Food* foodAt(int row) { return row < 1 || row > int(std::size(foods)) ? nullptr : &foods[row - 1]; }

std::string getFoodTagByIndex(int row) {
    const Food* food = foodAt(row);
    return food ? std::string(food->tag) : "";
}

int getFoodTagByIndex_Type(int row) {
    const Food* food = foodAt(row);
    return food ? food->code : 0;
}

std::string getFoodTagByCode(int code) {
    const auto* food = std::ranges::find(foods, code, &Food::code);
    return food == std::end(foods) ? "" : std::string(food->tag);
}

int getFoodCode(std::string_view itemTag) {
    const auto words = tagWords(itemTag);
    if (words.size() < 5) return -1;
    // "normal_floor_doughnut_1_sugardoughnut" becomes "doughnut_1_sugardoughnut"; words after the
    // fifth are ignored.
    std::string tag(words[2]); // the first two say where the item belongs
    tag.append("_").append(words[3]).append("_").append(words[4]);
    const auto* food = std::ranges::find(foods, tag, &Food::tag);
    return food == std::end(foods) ? -1 : food->code;
}
