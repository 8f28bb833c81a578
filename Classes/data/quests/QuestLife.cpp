/*
 * Takes quests through their states in QuestDataManager's table and passes each step on to the
 * save queue and the server. Story quests go from closed to open, accepted, met and rewarded;
 * achievements, which have NoNpc, go from closed straight to accepted and are claimed from there.
 * setState is the usual way to change a state; claimAchievement writes its own, because the reward
 * hangs on the answer to its request. Functions that take a QuestData reference change that record
 * in place.
 */
#include "Classes/data/quests/QuestLife.h"

#include "Classes/StoreVal.h"
#include "Classes/data/design/FloorKinds.h"
#include "Classes/data/net/ServerSenderManager.h"
#include "Classes/data/quests/QuestDataManager.h"
#include "Classes/data/records/FloorDataManager.h"
#include "Classes/data/rules/Purchase.h"
#include "Classes/data/rules/Session.h"
#include "Classes/platform/Platform.h"

namespace quests {

static QuestDataManager& table() { return *QuestDataManager::shared(); }
static ServerSenderManager& sender() { return *ServerSenderManager::shared(); }

QuestData* find(int quest) { return table().getquestData_Num(quest); }

bool isReal(const QuestData& quest) { return quest.requiredLevel != 999; }

bool isUnlocked(const QuestData& quest) {
    return std::ranges::all_of(quest.preQuest, [](int id) { return table().preQuestClearCheck(id); });
}

// The state is written first, since update_quest looks the record up by its id and sends what it
// finds there.
void setState(QuestData& quest, QuestState state) {
    quest.state = state;
    session().questSaveQueue.push(quest.questId);
    sender().update_quest(quest.questId);
}

// These come all at once when the tutorials end, and the player shall not wait for them.
static bool beginsLine(int quest) {
    static constexpr int firsts[] = {0,    1899, 2510, 2511, 2000, 2010, 2020, 2030, 2040, 2050, 2060,
                                     2070, 2080, 2090, 2100, 2120, 2140, 2160, 2180, 2190, 2200, 2210};
    // The count serves as a truth value: 2010 is listed once and gives true, 2011 gives false.
    return std::ranges::count(firsts, quest);
}

void acceptInTalk(QuestData& quest) {
    setState(quest, questAccepted);
    if (beginsLine(quest.questId)) sender().insert_quest_prc_tutorial_end(quest.questId);
}

void accept(QuestData& quest) {
    acceptInTalk(quest);
    // One insert goes out for each quest: 2010 has had its own in acceptInTalk, 2011 gets it here.
    if (!beginsLine(quest.questId)) sender().insert_quest_prc(quest.questId);
}

// The first quest of a line comes with its storey; the others follow what is met.
static bool isDue(const QuestData& quest) {
    // A first predecessor outside the table means that the quest has none, so the storeys decide.
    if (table().getquestData_Num(quest.preQuest[0])) return isUnlocked(quest);
    return std::ranges::any_of(FloorDataManager::shared()->floors, [&](const FloorData& floor) {
        const FloorKindData* kind = floorKind(floor.floor_kind);
        return kind && kind->openingQuest == quest.questId;
    });
}

void openDue() {
    for (QuestData& quest : table().questDataVector) {
        // Only closed quests are touched, so calling this again does not set later states back.
        if (quest.state != questClosed || !isReal(quest) || !isDue(quest)) continue;
        quest.isNew = true;
        setState(quest, questOpen);
    }
}

void questCheck(QuestData& quest) {
    if (quest.npcCode == NoNpc || quest.state != questAccepted || !quest.met()) return;
    // The new state comes before openDue, which looks for the quests that follow from it.
    setState(quest, questMet);
    openDue();
}

QuestData* firstMet() {
    for (const int id : table().processingQuestVector)
        if (QuestData* quest = find(id); quest && quest->npcCode != NoNpc && quest->state == questMet)
            return quest;
    return nullptr;
}

static void forgetCounters(int quest) {
    // The server counts quests from 1, so id 2010 goes out as 2011.
    Query("delete_quest_prc?").user().add("quest_num", quest + 1).send({.guard = true});
}

void markRewarded(QuestData& quest) {
    setState(quest, questRewarded);
    forgetCounters(quest.questId);
}

int instantPrice(const QuestData& quest, int slot) {
    const int whole = quest.instantPrice[slot], target = quest.condTarget[slot],
              count = quest.condCount[slot];
    // An untouched condition costs the whole price, without the 1 added below.
    if (count == 0) return whole;
    // With a price of 100 and 1 of 4 done, 0.75 is left, which makes 75 + 1 = 76. The count must
    // be below the target here, which clearInstantly checks beforehand.
    const float left = float(target - count) / float(target);
    return int(float(whole) * left) + 1;
}

bool clearInstantly(QuestData& quest, int slot) {
    if (quest.condCount[slot] >= quest.condTarget[slot]) return true; // met while the player was asked
    // Must be worked out before the count is raised; at the target it would come to 1.
    const int price = instantPrice(quest, slot);
    if (StoreVal::shared()->Cash < price) return false;
    quest.condCount[slot] = quest.condTarget[slot];
    session().questSaveQueue.push(quest.questId);
    StoreVal::shared()->takeCash(-price);
    RequestOptions options{.guard = true};
    // What meets the whole quest is told by its state, too.
    if (!quest.met()) options.refused = Purchase{.price = Price::cash(price)}.refundByMail();
    // Slots count from 0 here and from 1 on the server: slot 2 of quest 40 is sent as cond3 of 41.
    // The state is left alone; questCheck makes the step to met.
    Query("update_quest_prc?")
        .user()
        .add("quest_num", quest.questId + 1)
        .add("cond" + std::to_string(slot + 1), quest.condCount[slot])
        .send(std::move(options));
    return true;
}

static void reportToPhone(int achievement) {
    // By the phone's groups.
    static constexpr struct {
        int first, last, step;
    } groups[] = {{2000, 2007, 3}, {2010, 2016, 4}, {2020, 2029, 1}, {2030, 2038, 2},
                  {2040, 2048, 2}, {2070, 2076, 4}, {2080, 2086, 4}, {2090, 2096, 4},
                  {2100, 2110, 5}, {2120, 2130, 5}, {2190, 2197, 8}, {2210, 2217, 8}};
    // An achievement in none of the groups is still reported, with group -1 and step 1.
    int group = -1, step = 1;
    // The row has to be a reference, as its address gives the group: 2012 lies in the second row,
    // so it is group 1, step 4 + 2 = 6.
    for (const auto& row : groups)
        if (achievement >= row.first && achievement <= row.last)
            group = int(&row - groups), step = row.step + achievement - row.first;
    callActivity("completedAchievement", {group, step});
}

void claimAchievement(QuestData& achievement, const std::function<void()>& recount) {
    const int id = achievement.questId;
    // Not by setState, which would send a request of its own beside the one that pays the reward.
    achievement.state = questRewarded;
    session().questSaveQueue.push(id);
    const auto queryFor = [key = "Q" + std::to_string(id + 1)](QuestState state) {
        return Query("update_quest?").user().add(key, state);
    };
    // Keeps the id instead of the record, because the table may have been rebuilt by the time the
    // answer comes.
    const auto achievementComplete_Reward = [id, queryFor](const std::string&) {
        // A game that has begun anew meanwhile can't give the reward yet, so its player takes it again.
        if (!find(id)) return queryFor(questAccepted).send({.dispensable = true});
        table().rewardQuest(id);
        forgetCounters(id);
        session().recordChanged();
    };
    queryFor(questRewarded).send({.guard = true, .done = achievementComplete_Reward});
    // Runs after the claimed achievement has changed its state, so that its successors can count
    // as unlocked.
    for (QuestData& next : table().questDataVector) {
        if (next.npcCode != NoNpc || !isReal(next) || next.state != questClosed || !isUnlocked(next))
            continue;
        // A successor with the same first condition goes on from the count reached: after 50 of
        // 50, one with a target of 100 starts at 50.
        if (next.condId[0] == achievement.condId[0]) next.condCount[0] = achievement.condCount[0];
        setState(next, questAccepted);
        sender().insert_quest_prc(next.questId);
    }
    recount();
    reportToPhone(id);
    session().recordChanged();
}

} // namespace quests
