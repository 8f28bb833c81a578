/*
 * Turns a tycoon card's recipe codes into what one shop can cook. The constructor fills the codes,
 * prices and mask once; afterwards the class only answers questions, and order() looks up a table
 * entry through that mask and trims it to what has() allows.
 */
#include "Classes/minigames/cooking/Recipes.h"

#include "Classes/data/design/Foods.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/records/FloorDataManager.h"

#include <algorithm>
#include <numeric>

namespace cooking {

Recipes::Recipes(const Rules& rules, const Card* tycoon) : rules_(rules) {
    if (tycoon) slots_ = tycoon->attributeSlots;
    mask_ = FloorDataManager::set_recipe(rules.kind, slots_);
    for (const int code : slots_) {
        const int item = FloorDataManager::valid_recipe(rules.kind, code) - 1;
        if (item < 0 || getFoodTagByCode(code).empty()) continue;
        // A later slot overwrites the code and price of an earlier one for the same item, yet
        // onCard_ counts both.
        codes_[item] = code;
        prices_[item] = CardManager::shared()->getValue(code, tycoon->strengthenNum);
        ++onCard_;
    }
}

int Recipes::count() const { return mostItems - int(std::ranges::count(codes_, 0)); }

std::string Recipes::icon(int item) const {
    return has(item) ? "UI/Ingredient/Image/icon_" + getFoodTagByCode(codes_[item]) + ".png" : "";
}

int Recipes::price(const Order& order) const {
    return std::inner_product(order.begin(), order.end(), prices_.begin(), 0);
}

bool Recipes::onCard(int item, int variant) const {
    // Variant 1 of item 3 in a shop of kind 2 is code 2202004, which variant() reads back as 1.
    return std::ranges::count(slots_, 2100001 + 100000 * variant + 1000 * rules_.kind + item) > 0;
}

Order Recipes::order(int pattern, int difficulty, int number) const {
    const int menu =
        FloorDataManager::get_menu_by_pattern_and_difficulty(rules_.kind, mask_, pattern, difficulty, number);
    // In the doughnut shop 210010 splits into food 210 and drink 10: two of item 0, one each of
    // items 1 and 4.
    const int food = rules_.kind == doughnutShop ? menu / 1000 : menu, drink = menu % 1000;
    Order order{food / 100 % 10, food / 10 % 10, food % 10};
    if (rules_.kind == doughnutShop) {
        order[3] = drink == 100, order[4] = drink == 10, order[5] = drink == 1;
    } else if (rules_.kind == sushiShop) {
        // The last digit says which side dish; the other one will do.
        if (const int side = std::exchange(order[2], 0)) order[has(1 + side) ? 1 + side : 4 - side] = 1;
    }

    for (int item = 0; item < mostItems; ++item)
        if (!has(item)) order[item] = 0;
    // Stops at the first item that can be made, since the order is then no longer empty.
    for (int item = 0; item < mostItems && order == Order{}; ++item) order[item] = has(item);
    return order;
}

} // namespace cooking
