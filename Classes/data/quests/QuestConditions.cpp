/*
 * Hands reports on to the shared Cabinet, as an amount to add or as a value reached.
 */
#include "Classes/data/quests/QuestConditions.h"

#include "Classes/data/cache/Cabinet.h"

void quests::count(int condition, int amount) {
    if (condition) Cabinet::shared()->update_quest_data(condition, amount, true);
}

void quests::reach(int condition, int value) {
    Cabinet::shared()->update_quest_data(condition, value, false);
}
