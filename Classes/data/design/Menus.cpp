// What the guests of the cooking games order.

#include "Classes/data/design/MenuTables.h"
#include "Classes/data/records/FloorDataManager.h"
#include "engine/system/Device.h"

namespace {
// A shop's orders lie in one run, pattern after pattern, and the difficulties are starting points
// inside a pattern. For doughnuts, pattern 2 at difficulty 3 begins at 2 * 75 + 3 * 5 = 165.
struct Shop {
    std::span<const int> orders;
    int perPattern, perDifficulty; // how far on in them each begins
    std::span<const int> menus;
};
} // namespace

// By their FloorKind
static constexpr Shop shops[] = {
    {},
    {doughnutOrders, 75, 5, doughnutMenus},
    {gimbapOrders, 75, 5, gimbapMenus},
    {sushiOrders, 300, 50, sushiMenus},
    {toastOrders, 75, 5, toastMenus},
};
// At the highest difficulty, 5, the last order read is 5 * 5 + 49 = 74, or 5 * 50 + 49 = 299 for
// sushi, just inside the pattern's 75 or 300. A greater number here would run into the next
// pattern.
static constexpr int ordersInGame = 50; // then they begin again

// These outlast the game that sets them.
static int comboCount = 0;
// set_recipe fills a shop's list and get_menu_by_spending draws from it, so the recipe has to be
// set first.
static std::vector<int> allowedMenus[std::size(shops)];

static bool isShop(int kind) { return kind >= doughnutShop && kind <= toastShop; }

// Items come in threes, a digit each.
static std::array<int, 3> digits(int three) { return {three / 100 % 10, three / 10 % 10, three % 10}; }

// Whether something is both made and wanted.
static bool shares(int made, int wanted) {
    const auto m = digits(made), w = digits(wanted);
    return m[0] * w[0] + m[1] * w[1] + m[2] * w[2] > 0;
}
// Whether something is wanted that isn't made.
static bool lacks(int made, int wanted) { return shares(111 - made % 1000, wanted); }
// The mask has a digit for each of six items, item 1 at the left, so mask / 1000 holds items 1 to
// 3. With mask 110000 a gimbap menu ending in 001 wants item 3 and is not allowed.
static bool allows(int shop, int mask, int menu) {
    if (shop != doughnutShop) return !lacks(mask / 1000, menu);
    return !lacks(mask / 1000, menu / 1000) && !lacks(mask, menu);
}

// The amounts of a menu for items of which some may not be made.
static int fit(int made, int wanted) {
    std::vector<int> places;
    for (int place : {100, 10, 1})
        if (made / place % 10) places.push_back(place);
    const auto [first, second, third] = digits(wanted);
    // With two items made, the second place takes the third amount if there is one, else the
    // second: made 101 and wanted 120 give 100 * 1 + 1 * 2 = 102.
    const int later = third ? third : second;
    switch (places.size()) {
    case 0:
        return 0;
    case 1:
        return places[0] * (first ? first : second ? second : third);
    case 2:
        return places[0] * first + places[1] * later;
    default:
        return wanted;
    }
}

// Code 2102003 is item 3 of shop 2; for another shop it gives 0, which set_recipe skips.
int FloorDataManager::valid_recipe(int shop, int food) { return food / 1000 % 100 == shop ? food % 1000 : 0; }

int FloorDataManager::set_recipe(int shop, const std::array<int, 7>& foods) {
    std::array<int, 6> made{};
    if (shop == sushiShop) made = {1, 1, 1};
    for (int food : foods)
        if (const int item = valid_recipe(shop, food); item >= 1 && item <= 6) made[item - 1] = 1;
    int mask = 0;
    for (int item : made) mask = 10 * mask + item;
    if (!isShop(shop)) return mask;

    auto& allowed = allowedMenus[shop];
    allowed.clear();
    for (size_t i = 0; i < shops[shop].menus.size(); ++i) {
        const int menu = shops[shop].menus[i];
        // A toast menu hangs on the item at its own place in the list, so that list must keep the
        // order of the items and be no longer than `made`.
        if (shop == toastShop ? made[i] : allows(shop, mask, menu)) allowed.push_back(menu);
    }
    return mask;
}

void FloorDataManager::set_combo_count(int combo) { comboCount = combo; }

int FloorDataManager::get_menu_by_pattern_and_difficulty(int shop, int mask, int pattern, int difficulty,
                                                         int order) {
    if (!isShop(shop) || pattern < 0 || difficulty < 0 || difficulty > 5) return 0;
    const auto& [orders, perPattern, perDifficulty, menus] = shops[shop];
    const size_t at = pattern * perPattern + difficulty * perDifficulty + order % ordersInGame;
    if (at >= orders.size()) return 0;
    return shop == sushiShop ? orders[at] : change_pattern(shop, orders[at], mask);
}

int FloorDataManager::change_pattern(int shop, int menu, int mask) {
    const int made = mask / 1000;
    switch (shop) {
    case doughnutShop: // drinks for drinks
        return 7000000 + 1000 * fit(made, menu / 1000 % 1000) + fit(mask % 1000, menu % 1000);
    case gimbapShop:
        return 7000 + fit(made, menu % 1000);
    case toastShop:
        return shares(made, menu) ? menu : 7001;
    default:
        return 0;
    }
}

// How far on a guest chooses in the list of all menus.
static int choice(int shop, int spending) {
    engine::Dice& dice = engine::dice();
    switch (shop) {
    case gimbapShop:
        return spending >= 50 ? dice.between(3, 6) : dice.below(3);
    case sushiShop:
        return spending > 65 ? dice.between(15, 23) : spending >= 33 ? dice.between(6, 14) : dice.below(6);
    case toastShop:
        return dice.below(4);
    default:
        // Above 76 the spending falls back to 71, so that the biggest spenders still get a spread
        // of menus and not the last one alone.
        if (spending > 76) spending = 71;
        if (spending >= 10) return std::min(spending + dice.between(-8, 7), 76);
        return dice.below(std::max(spending, 4));
    }
}

int FloorDataManager::get_menu_by_spending(int shop, int spending) {
    if (!isShop(shop) || allowedMenus[shop].empty()) return 0;
    const auto& allowed = allowedMenus[shop];
    const int count = int(allowed.size()), choices = shop == toastShop ? 4 : int(shops[shop].menus.size());
    // Scales a choice among all menus down to those allowed: for toast, choice 3 with two allowed
    // gives 3 * 2 / 4 = 1, the second.
    return allowed[std::min(choice(shop, spending + 2 * comboCount) * count / choices, count - 1)];
}
