#pragma once

// The steps of a quest from its offer to its reward, in memory, in the cache and on the server.

#include "Classes/data/Singleton.h"
#include "Classes/data/quests/QuestData.h"

#include <functional>

namespace quests {

// What the building and its screens tell each other.
struct Desk : Singleton<Desk> {
    int now_quest_number = 0; // the quest last brought forward; the quest popup opens on it
    bool offersDue = false;   // a new level or a new storey may have opened one
};

QuestData* find(int quest); // or none
bool isReal(const QuestData& quest);
bool isUnlocked(const QuestData& quest); // by those before it
void setState(QuestData& quest, QuestState state);

// With a place for its counters on the server.
void accept(QuestData& quest);
// By its talk, which makes that place only for the first of a line.
void acceptInTalk(QuestData& quest);
// Opens what the storeys and the met quests entitle to, also where an earlier day has failed to.
void openDue();
// A story quest whose targets are reached is met, and opens those that follow it.
void questCheck(QuestData& quest);
// The first story quest that waits for its reward, or none.
QuestData* firstMet();
void markRewarded(QuestData& quest);

// Diamonds for what is left of one condition.
int instantPrice(const QuestData& quest, int slot);
bool clearInstantly(QuestData& quest, int slot); // false when they are lacking

// Its reward is paid when the server has agreed. The function runs before the phone hears of it.
void claimAchievement(QuestData& achievement, const std::function<void()>& recount);

} // namespace quests
