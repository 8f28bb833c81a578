/*
 * Collects the condition ids of the chosen quests and the present facts of each storey, and lets
 * StateCheck compare them. Results come back through quests::reach, and repair turns a storey's
 * number into a call of repairCardSlots.
 */
#include "Classes/Menu/quests/Recount.h"

#include "Classes/StoreVal.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/data/quests/QuestDataManager.h"
#include "Classes/data/quests/StateCheck.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/GameFloor.h"
#include "Classes/floors/Storeys.h"
#include "Classes/floors/shop/Clerk.h"

void questAllCheck(Storeys& storeys, const std::function<bool(const QuestData&)>& which) {
    if (!session().isOwner) return;
    std::vector<int> conditions;
    // Ids are taken from every slot of a chosen quest, and one shared by two quests appears twice.
    for (const QuestData& quest : QuestDataManager::shared()->questDataVector)
        if (which(quest)) conditions.insert(conditions.end(), quest.condId.begin(), quest.condId.end());

    std::vector<StoreyFacts> facts;
    // Filled by position, so the order must match the fields of StoreyFacts.
    for (const GameFloor* storey : storeys.all())
        facts.push_back({storey->getLevel(), storey->getVozazi(), storey->getPulling(), storey->getSpending(),
                         StoreVal::shared()->getFloorTotalMoney(storey->getLevel()), storey->getExtending()});
    const auto repair = [&](int number) { repairCardSlots(*storeys.at(number)); };
    StateCheck{facts, quests::reach, repair}.run(conditions);
}
