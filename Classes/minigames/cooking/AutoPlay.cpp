/*
 * Works out what a cooking game earns when it plays by itself, and starts such a play.
 * planAutoPlay tells the quests and prices the orders of a random number of customers;
 * beginAutoPlay writes an amount into the record it sends, so the pay is settled at the start.
 */
#include "Classes/minigames/cooking/AutoPlay.h"

#include "Classes/StoreVal.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/data/quests/QuestReport.h"
#include "Classes/data/records/Card.h"
#include "Classes/data/rules/Interactions.h"
#include "Classes/minigames/cooking/Recipes.h"
#include "Classes/minigames/cooking/Result.h"
#include "engine/system/Device.h"

#include <algorithm>

namespace cooking {

// For gimbap and toast not the one that the player would get.
static int patternOf(const Rules& rules, const Recipes& recipes) {
    // The comparison becomes a number: 0 with exactly three recipes, otherwise 1.
    if (rules.kind == toastShop) return recipes.count() != 3;
    if (rules.kind == gimbapShop) return recipes.has(1) && recipes.has(2);
    // A negative pattern is raised to 0.
    return std::max(rules.pattern(recipes.count()), 0);
}

int autoPlayAmount(const Rules& rules, const Card& tycoon, int customers) {
    const Recipes recipes(rules, &tycoon);
    const int pattern = patternOf(rules, recipes);
    int sum = 0;
    for (int i = 0; i < customers; ++i) sum += recipes.price(recipes.order(pattern, 0, i));
    const float month = tycoon.isCardOfMonth ? StoreVal::shared()->cardOfMonthMultiplier : 1;
    // Seven tenths of the sum, with the fraction cut off: 1005 gives 703 before finalMoney applies
    // the month's factor.
    return finalMoney(int(float(sum) * 0.7f), {.month = month});
}

int planAutoPlay(const Rules& rules, const Card& tycoon) {
    tellQuests({condition::gamePlayed(rules.kind) + 1, condition::anyGameLeftToPlay});
    // Between 40 and 50 customers.
    return autoPlayAmount(rules, tycoon, 50 - engine::dice().below(11));
}

void beginAutoPlay(const Rules& rules, int amount, std::function<void()> stored) {
    // Kind, underscore, amount, as in "3_250"; the start button splits it the same way to pay out.
    const std::string message = std::to_string(rules.kind) + "_" + std::to_string(amount);
    // When the play is refused, one heart is sent back, unless the refusal is marked in the store
    // as one of the report.
    const auto heartBack = [] {
        if (!StoreVal::shared()->reportRefused)
            interactions::send(interactions::own(interactionHearts, 1, occasion::bought), Keep::OnSuccess);
    };
    interactions::send(interactions::own(interactionAutoCooking, 1, message), Keep::Now,
                       {.guard = true,
                        .done = [stored = std::move(stored)](const std::string&) { stored(); },
                        .refused = heartBack});
}

} // namespace cooking
