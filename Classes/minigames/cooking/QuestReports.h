#pragma once

// What the cooking games tell the quests.

#include "Classes/data/quests/QuestReport.h"
#include "Classes/minigames/cooking/Round.h"

#include <vector>

namespace cooking {

// --- Conditions that go up by one during a round
int perfectReport(const Rules& rules); // 0 for none
std::vector<int> regularReports(const Rules& rules);
// By the looks and the order of who was served; `charged` is with a fault to spare.
std::vector<int> customerReports(const Rules& rules, const Recipes& recipes, const Seat& seat, bool charged);

// --- At its end

QuestReports resultReports(const Round& round, int finalMoney);

} // namespace cooking
