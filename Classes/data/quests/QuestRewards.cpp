// What a quest pays, and how it ends.

#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"
#include "Classes/data/quests/QuestDataManager.h"
#include "Classes/data/rules/PlayerRecord.h"
#include "Classes/data/rules/Session.h"

void QuestDataManager::rewardQuest(int quest) {
    const QuestData* record = getquestData_Num(quest);
    if (!record) return;
    StoreVal& player = *StoreVal::shared();
    // Each decimal digit of the flags switches one reward: thousands gold, hundreds experience,
    // tens diamonds. 1010 pays gold and diamonds, but no experience.
    if (record->rewardFlags / 1000 == 1) player.takeMoney(toNumber(record->rewardGold));
    if (record->rewardFlags / 100 % 10 == 1) player.takeExp(toNumber(record->rewardExp));
    if (record->rewardFlags / 10 % 10 == 1) player.takeCash(toNumber(record->rewardCash));
    // The server hears of all of it before the quest is over.
    session().recordChanged();
    playerRecord::flush();
}

void QuestDataManager::complete_Quest_Data(int quest) {
    // Changes the state in memory only; quests::markRewarded also queues the save and tells the
    // server.
    if (QuestData* record = getquestData_Num(quest)) record->state = questRewarded;
}

void QuestDataManager::sort_Complete() {
    const auto reached = [this](int quest) {
        // The ids serve as indexes into the table, and only the first condition is looked at.
        return questDataVector[quest].condCount[0] >= questDataVector[quest].condTarget[0];
    };
    auto& all = achievementQuestVector;
    // Swapping does not keep the order of the rest: with only c reached, a, b, c becomes c, b, a.
    for (size_t i = 0; i < all.size(); ++i)
        for (size_t j = i + 1; j < all.size(); ++j)
            if (!reached(all[i]) && reached(all[j])) std::swap(all[i], all[j]);
}
