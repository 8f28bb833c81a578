/*
 * Changes the tier in a stand's tag by way of its food code: the last four digits are the dish,
 * the digits before them hold the tier, and the new code is looked up as a tag again.
 */
#include "Classes/floors/furniture/StandTags.h"

#include "Classes/data/design/Foods.h"
#include "Classes/data/records/Card.h"

#include <algorithm>

// Shop and number, without the tier.
static int dishOf(int code) { return code % 10000; }

static std::string standOf(int code, std::string_view otherwise) {
    const std::string food = getFoodTagByCode(code);
    return food.empty() ? std::string(otherwise) : "normal_floor_" + food;
}

std::string getSelldisplay(std::string_view standTag) {
    constexpr int firstTier = 2100000;
    // A code 2201003 keeps its dish 1003 and becomes 2101003.
    return standOf(firstTier + dishOf(getFoodCode(standTag)), standTag);
}

std::string displayTag(std::string_view standTag, const Card* seller) {
    const int dish = dishOf(getFoodCode(standTag));
    if (seller)
        for (const int recipe : seller->attributeSlots)
            if (dishOf(recipe) == dish) return standOf(recipe, standTag);
    return std::string(standTag);
}

bool canSell(std::string_view standTag, const Card* seller, int floorKind) {
    const int code = getFoodCode(standTag);
    // The whole code is compared, so a recipe of another tier isn't enough. Dish 1003 belongs to
    // floor kind 1.
    return seller && dishOf(code) / 1000 == floorKind && std::ranges::count(seller->attributeSlots, code);
}
