/*
 * Passes the reports to the Cabinet one by one, in list order.
 */
#include "Classes/data/quests/QuestReport.h"

#include "Classes/data/cache/Cabinet.h"

void tellQuests(const QuestReports& reports) {
    for (const auto& [condition, value, add] : reports)
        Cabinet::shared()->update_quest_data(condition, value, add);
}
