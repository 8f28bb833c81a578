// What the server hears of a quest besides its counting.

#include "Classes/data/net/ServerSenderManager.h"
#include "Classes/data/quests/QuestDataManager.h"
#include "Classes/data/rules/Session.h"
#include "engine/system/Log.h"

using namespace engine;

void ServerSenderManager::update_quest(int quest) {
    const QuestData* record = QuestDataManager::shared()->getquestData_Num(quest);
    if (!record) return log("퀘스트 서버 업데이트 오류");
    // Pads the number to four digits by cutting off the leading 1: quest 41 gives 10042, then
    // 0042.
    const std::string number = std::to_string(10000 + quest + 1).substr(1);
    const Query report = Query("update_quest?").user().add("Q" + number, record->state);
    // Only the rewarded state is insisted on; the other states go out as dispensable.
    record->state == questRewarded ? report.insist() : report.send({.dispensable = true});
}

// The counters go out when the server has made a place for them, or won't; where it had one, it has them.
static void insertQuest(int quest, bool guard) {
    // Starts a fresh query each time, for the insert as well as for the counters.
    const auto place = [quest](const char* operation) {
        return Query(operation).user().add("quest_num", quest + 1);
    };
    // The record is read when this runs, so counts gained while waiting for the server are
    // included. Everything is captured by value, as the callbacks outlive this function.
    const auto sendCounters = [=] {
        const QuestData* record = QuestDataManager::shared()->getquestData_Num(quest);
        if (!record) return;
        place("update_quest_prc?")
            .add("cond1", record->condCount[0])
            .add("cond2", record->condCount[1])
            .add("cond3", record->condCount[2])
            .send({.guard = guard, .dispensable = true});
        session().questSaveQueue.push(quest);
    };
    place("insert_quest_prc?")
        .send({.guard = guard,
               .done =
                   [=](const std::string& body) {
                       // A body with "Fail" means that the place was there before, so its counters
                       // are not overwritten.
                       if (body.find("Fail") != body.npos) return log("already insert");
                       sendCounters();
                   },
               .dispensable = true,
               .refused = sendCounters});
}

// The two differ only in the guard flag, which goes to both requests.
void ServerSenderManager::insert_quest_prc(int quest) { insertQuest(quest, true); }
void ServerSenderManager::insert_quest_prc_tutorial_end(int quest) { insertQuest(quest, false); }
