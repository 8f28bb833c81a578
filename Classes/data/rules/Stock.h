#pragma once

// The player's ingredients and beauty tickets, changed in memory, in the cache and on the server in one call.
// `stored` runs once the server has it: what brought the goods is deleted there only then. `refused` runs
// when it surely won't have it.

#include "Classes/data/quests/QuestReport.h"

#include <functional>
#include <vector>

namespace stock {

struct Change {
    int type; // eIngredientType, or eBEAUTY_TICKET for tickets
    int amount;
};

inline constexpr int limit = 9999; // of a kind, for deliveries

int count(int type);
QuestReports reports(); // of what there is
// One request in this order; below 0 to use some up. Unknown kinds are left out.
void change(const std::vector<Change>& changes, std::function<void()> stored = {},
            std::function<void()> refused = {});

void changeTickets(const std::vector<Change>& changes, std::function<void()> stored = {},
                   std::function<void()> refused = {});

} // namespace stock
