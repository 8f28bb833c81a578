#include "Classes/data/rules/Stock.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Saturated.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/design/Ingredients.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/rules/Session.h"

#include <algorithm>
#include <climits>
#include <span>

namespace stock {

static void add(const char* operation, std::span<int> counts, std::string (*column)(int),
                const std::vector<Change>& changes, int most = INT_MAX) {
    Query query = Query(operation).user();
    bool any = false;
    for (const auto [type, amount] : changes) {
        if (type < 0 || type >= int(counts.size())) continue;
        counts[type] = std::min(saturatedSum(counts[type], amount), most);
        query.add(column(type), amount);
        any = true;
    }
    if (any) query.send({.refusal = Refusal::FirstLine});
}

static void addIngredients(const std::vector<Change>& changes, int most) {
    Ingredient& held = StoreVal::shared()->m_Ingredient;
    add("update_ingredient_count?", held.counts, StoreVal::getIngredientColumnName, changes, most);
    Cabinet::shared()->update_ingredient_data(held);
}

int count(int type) { return ingredientKind(type) ? StoreVal::shared()->m_Ingredient.counts[type] : 0; }

void change(const std::vector<Change>& changes) { addIngredients(changes, INT_MAX); }
void receive(int type, int amount) { addIngredients({{type, amount}}, limit); }

void changeTickets(const std::vector<Change>& changes) {
    add("update_beauty_data?", StoreVal::shared()->mi_beauty_ticket, StoreVal::get_beautyColumnName, changes);
    session().recordChanged(); // they are cached with the player's record
}

} // namespace stock
