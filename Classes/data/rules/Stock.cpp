/*
 * Changes ingredients and tickets by one shared path, add(), which a Store tells the operations,
 * the column names and how to read an answer. It changes the counts in memory and sends one
 * request, and the callers then cache the result without waiting for the answer. The server is
 * sent the amounts, not the new totals.
 */
#include "Classes/data/rules/Stock.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Saturated.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/cache/Tables.h"
#include "Classes/data/design/Ingredients.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/data/rules/Session.h"

#include <algorithm>
#include <span>

namespace stock {

namespace {

using Answered = std::function<void()>;

// What differs between ingredients and tickets. `asking` and `countsIn` serve the case of doubt,
// when the server's counts have to be fetched and compared.
struct Store {
    const char* adding;
    const char* asking;
    std::string (*column)(int type);
    std::vector<int> (*countsIn)(const std::string& answer);
};

// Stays empty if the answer holds no row, which add() takes as no proof that the change was lost.
std::vector<int> ingredientsIn(const std::string& answer) {
    std::vector<int> counts;
    tables::ingredients.parse(
        answer, [&](const Ingredient& held, auto) { counts.assign(held.counts.begin(), held.counts.end()); });
    return counts;
}

std::vector<int> ticketsIn(const std::string& answer) {
    std::vector<int> counts;
    tables::users.parse(answer, [&](const UserData& user, auto) {
        counts.assign(std::begin(user.mi_beauty_ticket), std::end(user.mi_beauty_ticket));
    });
    return counts;
}

constexpr Store pantry{"update_ingredient_count?", "ingredient_info?", StoreVal::getIngredientColumnName,
                       ingredientsIn};
constexpr Store drawer{"update_beauty_data?", "user_info?lotype=1", StoreVal::get_beautyColumnName,
                       ticketsIn};

// `counts` is a view of the player's own numbers, so they change here at once, before the server
// has answered.
void add(const Store& store, std::span<int> counts, const std::vector<Change>& changes, Answered stored,
         Answered refused) {
    Query query = Query(store.adding).user();
    std::vector<Change> before;
    for (const auto [type, amount] : changes) {
        if (type < 0 || type >= int(counts.size())) continue;
        // Noted before the sum is written, as it is what the server still holds if the request
        // never reached it.
        before.push_back({type, counts[type]});
        counts[type] = saturatedSum(counts[type], amount);
        query.add(store.column(type), amount);
    }
    // With only unknown kinds there is nothing to send, and whoever waits for `stored` is answered
    // at once.
    if (before.empty()) return stored ? stored() : void();
    // If 10 were held and 5 added, a server that still says 10 hasn't booked the change. Each
    // changed kind must be back at its old count for that.
    const auto undone = [before, read = store.countsIn](const std::string& answer) {
        const std::vector<int> held = read(answer);
        return !held.empty() &&
               std::ranges::all_of(before, [&](Change was) { return held[was.type] == was.amount; });
    };
    query.send({.refusal = Refusal::FirstLine,
                .doubt = {Query(store.asking).user().text(), undone},
                .done =
                    [stored = std::move(stored)](const std::string&) {
                        if (stored) stored();
                    },
                .refused = std::move(refused)});
}

} // namespace

// A type that isn't an ingredient counts as 0 and never reaches the array.
int count(int type) { return ingredientKind(type) ? StoreVal::shared()->m_Ingredient.counts[type] : 0; }

// One report for each pair, for each kind and for the sum of all kinds, taken from memory as it is
// now.
QuestReports reports() {
    using namespace condition;
    QuestReports all{{breadAndFruitStock, count(eIngredientBread) + count(eIngredientFruit), false},
                     {riceAndVegetableStock, count(eIngredientRice) + count(eIngredientVegetable), false}};
    int sum = 0;
    for (const IngredientKind& kind : ingredientKinds) {
        all.push_back({ingredientStock(kind.type), count(kind.type), false});
        sum += count(kind.type);
    }
    all.push_back({wholeStock, sum, false});
    return all;
}

void change(const std::vector<Change>& changes, Answered stored, Answered refused) {
    Ingredient& held = StoreVal::shared()->m_Ingredient;
    // Has to run before the cache is written, which takes its counts from `held`.
    add(pantry, held.counts, changes, std::move(stored), std::move(refused));
    Cabinet::shared()->update_ingredient_data(held);
}

void changeTickets(const std::vector<Change>& changes, Answered stored, Answered refused) {
    add(drawer, StoreVal::shared()->mi_beauty_ticket, changes, std::move(stored), std::move(refused));
    session().recordChanged(); // they are cached with the player's record
}

} // namespace stock
