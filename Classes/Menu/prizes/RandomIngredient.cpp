/*
 * Picks an ingredient gift that suits the storeys in the building. randomIngredient collects their
 * kinds, offeredIngredients filters a fixed table by them, and one even draw from what is left
 * becomes the Reward.
 */
#include "Classes/Menu/prizes/RandomIngredient.h"

#include "Classes/data/design/Ingredients.h"
#include "Classes/floors/GameFloor.h"
#include "Classes/floors/Storeys.h"
#include "engine/system/Device.h"

#include <algorithm>

std::vector<int> offeredIngredients(std::span<const int> kinds) {
    // Not quite the shops that open them in the storage.
    static const struct {
        std::string_view word;
        std::vector<int> shops;
    } slots[] = {{"재료_빵", {doughnutShop}},
                 {"재료_계란", {toastShop}},
                 {"재료_해산물", {gimbapShop, sushiShop}},
                 {"재료_쌀", {gimbapShop, sushiShop}},
                 {"재료_커피", {doughnutShop}},
                 {"재료_야채", {gimbapShop, sushiShop, toastShop}},
                 {"재료_과일", {doughnutShop}},
                 {"재료_고기", {gimbapShop, toastShop}},
                 {"재료_소스", {sushiShop}},
                 {"재료_유제품", {gimbapShop, sushiShop, toastShop}}};
    std::vector<int> all, used;
    for (const auto& [word, shops] : slots) {
        all.push_back(ingredientNamedIn(word)->type);
        // all.back() is the type this row has just added, so a matching row lands in both lists
        // and used keeps the table's order.
        if (std::ranges::find_first_of(shops, kinds) != shops.end()) used.push_back(all.back());
    }
    // With a doughnut shop alone, 재료_빵, 재료_커피 and 재료_과일 match, so each has a chance of one in
    // three. The fallback keeps the result from being empty, which the draw by its size relies on.
    return used.empty() ? all : used;
}

Reward randomIngredient(const Storeys& storeys, int amount) {
    std::vector<int> kinds;
    for (const GameFloor* storey : storeys.all()) kinds.push_back(storey->getVozazi());
    const std::vector<int> offered = offeredIngredients(kinds);
    return Reward::ingredient(offered[engine::dice().below(int(offered.size()))], amount);
}
