/*
 * Keeps the quests in a table whose index is the questId, and moves their counters when something
 * is reported. setQuest fills the table together with an index from each condition to the quests
 * that ask for it; before that, lookups find nothing. checkQuest follows this index and lets
 * count() decide for each matching slot; count() then sets the counter, tells the server and
 * queues the quest for saving. A counter that reaches its target leaves the state as it is: new
 * states come in through update_Quest_Data.
 */
#include "Classes/data/quests/QuestDataManager.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Saturated.h"
#include "Classes/data/design/FloorKinds.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/data/rules/Session.h"
#include "engine/system/Log.h"

using namespace engine;

QuestBand questBand(int quest) {
    using enum QuestBand;
    // The rows must ascend, as the first whose `last` isn't below the quest wins: 1850 passes 1799
    // and stops at 1898, None. Negative ids and those from questMax on are None, too.
    static constexpr struct {
        int last;
        QuestBand band;
    } bands[] = {{-1, None},    {1799, Story},       {1898, None},     {1949, Daily},
                 {1999, Event}, {2499, Achievement}, {2510, Tutorial}, {questMax - 1, Main}};
    for (const auto& [last, band] : bands)
        if (quest <= last) return band;
    return None;
}

// --- The quest table

void QuestDataManager::setQuest() {
    questDataVector.clear();
    questDataVector.reserve(questMax);
    quest_condition_v.clear();
    achievementQuestVector.clear();
    quest_page.assign(questMax, 0);

    for (int id = 0; id < questMax; ++id) {
        const QuestData& quest = questDataVector.emplace_back(createQuest(id));
        for (const int condition : quest.condId)
            if (condition != 0) quest_condition_v[condition].push_back(id);
        // Ids of the band that still have the default level are left out, as unfilled places.
        if (questBand(id) == QuestBand::Achievement && quest.requiredLevel != QuestData().requiredLevel)
            achievementQuestVector.push_back(id);
    }
}

QuestData* QuestDataManager::getquestData_Num(int quest) {
    return quest >= 0 && quest < int(questDataVector.size()) ? &questDataVector[quest] : nullptr;
}

bool QuestDataManager::update_Quest_Data(const QuestData& quest) {
    QuestData* held = getquestData_Num(quest.questId);
    if (!held) return false;
    const char* refusal = nullptr;
    if (held->state == questRewarded) refusal = "이미 완료된 조건 업데이트 안함";
    if (held->state == questMet && (quest.state == questClosed || quest.state == questAccepted))
        refusal = "2인데 다시 1로바꾸는 작업안함.";
    if (refusal)
        log("%s", refusal);
    else
        *held = quest;
    return !refusal;
}

// --- Progress

bool QuestDataManager::preQuestClearCheck(int quest) const {
    // These three ids stand for no condition at all. Any other id outside the table blocks the
    // quest.
    if (quest == -1 || quest == 9998 || quest == 9999) return true;
    if (quest < 0 || quest >= int(questDataVector.size())) return false;
    const int state = questDataVector[quest].state;
    return state == questMet || state == questRewarded;
}

bool QuestDataManager::checkQuest(int condition, int value, bool add) {
    log("quest condition %d%c%d", condition, add ? '+' : '=', value);
    const auto waiting = quest_condition_v.find(condition);
    if (waiting == quest_condition_v.end()) return false;
    bool counted = false;
    for (const int id : waiting->second) {
        QuestData& quest = questDataVector[id];
        if (quest.npcCode != NoNpc && quest.state != questAccepted) continue;
        quest.isNew = false; // now that it is being worked on
        for (size_t slot = 0; slot < quest.condId.size(); ++slot)
            if (quest.condId[slot] == condition && count(quest, slot, value, add)) counted = true;
    }
    return counted;
}

// What was accepted only rises. An achievement counts before that, too, and follows what there is.
bool QuestDataManager::count(QuestData& quest, size_t slot, int value, bool add) {
    const bool accepted = quest.state == questAccepted;
    int& counter = quest.condCount[slot];
    const int now = add ? saturatedSum(counter, value) : value;
    // With a counter of 5, an accepted quest ignores a reported 3 and takes a 7. An achievement
    // not yet accepted takes both, once the player has its level, and stops when rewarded.
    const bool counts = accepted ? quest.condTarget[slot] != 0 && now > counter
                                 : quest.state != questRewarded && now != counter &&
                                       StoreVal::shared()->Level >= quest.requiredLevel;
    if (!counts || !std::ranges::all_of(quest.preQuest, [this](int id) { return preQuestClearCheck(id); }))
        return false;

    counter = now;
    // The server gets the new total, not the step, and counts from 1: slot 0 of quest 0 goes out
    // as quest_num 1 and cond1.
    const Query query = Query("update_quest_prc?")
                            .user()
                            .add("quest_num", quest.questId + 1)
                            .add("cond" + std::to_string(slot + 1), counter);
    log("quest_query = %s", query.text().c_str());
    query.send({.dispensable = true});
    session().questSaveQueue.push(quest.questId);
    if (accepted && questBand(quest.questId) != QuestBand::Achievement) {
        questData_check = quest.questId;
        questData_check_cond = int(slot);
        ++session().changed.questBubbles;
    }
    return true;
}

void QuestDataManager::level_up_check() {
    checkQuest(condition::levelReached, StoreVal::shared()->Level, false);
}

void QuestDataManager::stat_check() {
    static constexpr int steps[] = {5, 10, 15, 20, 30};
    const StoreVal& player = *StoreVal::shared();
    // The lower of the two values decides. Spending 12 and pulling 18 reach the steps 5 and 10, so
    // 552110 and 552111 are set to 1; setting instead of adding lets this run repeatedly.
    for (int i = 0; i < int(std::size(steps)); ++i)
        if (std::min(player.spending, player.pulling) >= steps[i])
            checkQuest(condition::outfitWorth + i, 1, false);
}

void QuestDataManager::addProcessingVector(int quest) {
    // Keeps each quest in the list once, however often it is added.
    if (std::ranges::count(processingQuestVector, quest))
        return log("%d번 퀘스트! 동일한게 존재합니다. ", quest);
    processingQuestVector.push_back(quest);
    log("processingQuestVector Push %d. ", quest);
}

void QuestDataManager::deleteProcessingVector(int quest) { std::erase(processingQuestVector, quest); }
