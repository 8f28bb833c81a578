/*
 * Offers quests, leads through their talks and hands out their rewards. Windows are not opened on
 * the spot: they wait in mv_questPopup, one entry for a type, and tick_CheckQuestPopup looks at
 * one type in a call, moving questPopupTurn on. A talk goes from questGET through
 * create_QuestTalkLayer and showPage to closeTalk, which looks for offers again unless a tutorial
 * takes over. A met quest goes through questComp_popup, and closing its box calls questGET too.
 */
#include "Classes/building/BuildingQuests.h"

#include "Classes/Menu/quests/Recount.h"
#include "Classes/Menu/quests/RewardBox.h"
#include "Classes/Menu/quests/TalkPanel.h"
#include "Classes/StoreVal.h"
#include "Classes/data/player/Sounds.h"
#include "Classes/data/quests/QuestDataManager.h"
#include "Classes/data/quests/QuestLife.h"
#include "Classes/data/rules/Badges.h"
#include "Classes/data/rules/Interactions.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/Storeys.h"
#include "Classes/tutorials/Rollback.h"
#include "Classes/tutorials/Tutorials.h"
#include "Classes/ui/Screens.h"
#include "Classes/ui/shows/Timeline.h"
#include "engine/actions/Action.h"
#include "engine/system/Log.h"

using namespace engine;

static constexpr int firstQuest = 2500, lastTutorialQuest = 2508;

static QuestDataManager& table() { return *QuestDataManager::shared(); }
static quests::Desk& desk() { return *quests::Desk::shared(); }
static bool isOpen(const Weak<Node>& window) { return window && window->inScene(); }

void BuildingQuests::begin() {
    quests::openDue();
    rollBackTutorials(building_);
    // Comes last, so that the offers follow from the quest states the two calls above leave
    // behind.
    questGET();
}

// --- Offers

// The quest that follows the last completed one in its line is the new one.
void BuildingQuests::markNextQuest() {
    for (QuestData& quest : table().questDataVector) {
        using enum QuestBand;
        if (quest.npcCode == NoNpc) continue;
        // An open quest sets the mark as well as a rewarded one, and may then itself be marked as
        // new further down in the same round.
        if (quest.questId == lastCompleted_ && (quest.state == questRewarded || quest.state == questOpen))
            marksNext_ = true;
        if (quest.state != questAccepted && quest.state != questOpen) continue;
        if (StoreVal::shared()->Level < quest.requiredLevel) continue;
        // The mark is a member and outlives the call: if no follower is open or accepted yet, or
        // the level is too low, a later call can still find it. Taking the follower as
        // lastCompleted_ starts the search for the one after it.
        if (marksNext_) {
            const QuestBand band = questBand(quest.questId);
            if (band != questBand(lastCompleted_) || band == None || band == Achievement || band == Tutorial)
                continue;
            lastCompleted_ = quest.questId;
            quest.isNew = true;
            marksNext_ = false;
        }
        desk().now_quest_number = quest.questId;
    }
}

void BuildingQuests::questGET() {
    // A reward goes first. While a met quest waits nothing is offered, and the closing of its box
    // calls this again.
    if (!session().isOwner || quests::firstMet()) return;
    markNextQuest();
    for (QuestData& quest : table().questDataVector) {
        const int id = quest.questId;
        // The first quest is offered even while it is still closed; the others must be open.
        const bool available = quest.state == questOpen || (id == firstQuest && quest.state == questClosed);
        if (!available || StoreVal::shared()->Level < quest.requiredLevel) continue;
        if (questBand(id) == QuestBand::Achievement && quest.npcCode == NoNpc) {
            if (quests::isUnlocked(quest)) quests::accept(quest);
            continue;
        }
        // Without a script there is nothing to show, so the quest is accepted at once.
        if (table().getQuestTalkNum(id) == 0 || !table().getQuestScript_Bool(id, 0)) {
            desk().now_quest_number = id;
            quests::accept(quest);
        } else if (!isOpen(talk_)) {
            // The queue keeps one entry for this type, so of several quests with a talk the first
            // in the table wins. The others get their chance when closeTalk calls questGET again.
            addQuestPopup(firstPage, id);
        }
        badges::raise(Badge::Quest);
    }
}

// --- Checks

void BuildingQuests::queueCompletion() {
    const QuestData* met = quests::firstMet();
    if (met && building_.storeys().modes.work() != StoreyModes::interior &&
        !mv_questPopup.contains(completion))
        addQuestPopup(completion, met->questId);
}

void BuildingQuests::questCheck() {
    // Also what was met before the game was last closed, or while the player was decorating.
    queueCompletion();
    for (const int id : table().processingQuestVector) quests::questCheck(*quests::find(id));
}

static bool isCounted(const QuestData& quest) {
    // From 2000 on a quest counts in whatever state it is: 2500 counts before it is accepted, 1500
    // only while it is.
    return quest.state == questAccepted || quest.questId >= 2000;
}

void BuildingQuests::questActionCheck() {
    queueCompletion();
    questAllCheck(building_.storeys(), [](const QuestData& quest) {
        return quests::isReal(quest) && isCounted(quest) &&
               std::ranges::count(table().processingQuestVector, quest.questId);
    });
}

void BuildingQuests::questActionAllCheck() {
    // Met quests given by a character go back on the processing list first, which questCheck and
    // questActionCheck work from.
    for (const QuestData& quest : table().questDataVector)
        if (quest.npcCode != NoNpc && quest.state == questMet) table().addProcessingVector(quest.questId);
    questAllCheck(building_.storeys(), isCounted);
}

// --- The queue of windows

void BuildingQuests::addQuestPopup(eQuestPopupType type, int quest) {
    // emplace leaves a waiting entry of the same type as it is. A new entry starts the round again
    // at completion, so a reward is looked at before anything else.
    if (mv_questPopup.emplace(type, quest).second && quest != 0) questPopupTurn = 0;
}

bool BuildingQuests::windowOpen() const { return isOpen(talk_) || isOpen(rewardBox_); }

bool BuildingQuests::mayOpen(eQuestPopupType type) const {
    // Between the first tutorials a talk is under way, and their windows must open.
    return type == nextPage ||
           (mayOpenByItself(building_) && (type != questList || !building_.gate().talkShowing));
}

bool BuildingQuests::tick_CheckQuestPopup() {
    if (std::exchange(desk().offersDue, false)) questGET();
    // Checked before the turn moves on, so that the round stands still in other modes. modeQuest
    // has to pass, because the next page opens while its talk is showing.
    if (building_.mode() != modeBuilding && building_.mode() != modeQuest) return false;
    const auto type = eQuestPopupType(std::exchange(questPopupTurn, (questPopupTurn + 1) % popupTypes));
    // A window that may not open yet keeps its place and is tried again in the next round.
    if (!mv_questPopup.contains(type) || !mayOpen(type)) return false;
    // Taken out before it opens, since opening and closing windows can queue new entries of the
    // same type.
    const int quest = mv_questPopup.extract(type).mapped();
    if (type == completion) questComp_popup();
    if (type == firstPage) create_QuestTalkLayer(quest);
    if (type == nextPage) showPage();
    if (type == questList && building_.screens().open(screen::Quests{})) building_.setMode(modePopup);
    return true;
}

// --- Talks

void BuildingQuests::create_QuestTalkLayer(int id) {
    QuestData* quest = quests::find(id);
    // The quest may have waited in the queue for a while, so its state is checked again.
    if (!quest || (quest->state != questOpen && quest->state != questClosed)) return;
    desk().now_quest_number = talkQuestId = id;
    talkPage = 1;
    // Must be in the scene before showPage, which does nothing without an open talk.
    talk_ = building_.display()->put(
        make<QuestTalk>([this] { questGET_remove(); }, [this] { closeTalk(true); }), {.at = {}, .z = 10});
    showPage();
    quests::acceptInTalk(*quest);
    building_.setMode(modeQuest);
}

void BuildingQuests::showPage() {
    if (!isOpen(talk_)) return;
    auto page = TalkPanel::Page::ofScript(talkQuestId, talkPage - 1);
    // talkPage counts from 1 and the script from 0. The increment here leaves talkPage at the page
    // that comes next.
    page.onTheRight = QuestDataManager::getQuestTalkPos(talkQuestId, talkPage++).x == 920;
    static_cast<QuestTalk*>(talk_.get())->show(page);
}

void BuildingQuests::questGET_remove() {
    // With two pages, the first leaves talkPage at 2, which is not past the end, so the next page
    // is queued. That one leaves it at 3, and the talk closes.
    if (talkPage > table().getQuestTalkNum(talkQuestId)) return closeTalk(false);
    questPopupTurn = 0;
    addQuestPopup(nextPage, talkQuestId);
}

void BuildingQuests::closeTalk(bool skipped) {
    questPopupTurn = 0;
    // A skipped talk may still have a page waiting, which must not come up in a later talk.
    mv_questPopup.erase(nextPage);
    talk_->remove();
    building_.gate().talkShowing = false;
    building_.setMode(modeBuilding);
    // A tutorial that starts takes over from here: no further offers and no quest list.
    if (startsTutorial(talkQuestId) && tutorials_.start(talkQuestId + 1)) return;

    if (StoreVal::shared()->isLevelUp) session().recordChanged(); // its popup has waited for the talk
    const bool more = std::ranges::any_of(table().questDataVector, [](const QuestData& quest) {
        return quest.npcCode != NoNpc && quest.state == questOpen;
    });
    if (!more) return badges::lower(Badge::Quest);
    questGET();
    // After a skipped talk the list does not open by itself.
    if (!skipped) addQuestPopup(questList, 0);
}

// --- Rewards

void BuildingQuests::questComp_popup() {
    QuestData* quest = quests::firstMet();
    if (!quest) return;
    questPopupTurn = 0;
    // markNextQuest starts from this id when the box closes and questGET runs.
    lastCompleted_ = quest->questId;
    building_.setMode(modePopup);
    table().rewardQuest(quest->questId);
    giveQuestItem(*quest);
    if (quest->questId == lastTutorialQuest)
        interactions::send(interactions::make(giftDiamonds, 20,
                                              StoreVal::shared()->getUITextByTag("citizen_arrived"),
                                              StoreVal::shared()->kakaoId, sender::operators),
                           Keep::OnSuccess);
    auto* box = make<RewardBox>(*quest);
    // The id is copied, so the callback does not depend on the quest pointer when the box closes
    // later.
    box->closed = [this, id = quest->questId] { questComp_popup_remove(id); };
    rewardBox_ = building_.display()->put(box, {.at = {}, .z = 10});
    log("완료된 퀘스트 정보: %s, %d", quest->title.c_str(), quest->questId);
    quests::markRewarded(*quest);
    session().recordChanged();
    sounds::play(sounds::questComplete);
}

void BuildingQuests::questComp_popup_remove(int quest) {
    TouchGate& gate = building_.gate();
    // Between the first tutorials the building stays in their hands.
    if (startsTutorial(quest) && (quest < firstQuest || quest == lastTutorialQuest)) gate.talkShowing = false;
    questGET();
    gate.tuto_touch = true;
    // Runs a second after this method has returned. The capture refers to the building's gate
    // itself, not to the local name.
    building_.node()->run(later(1, [&gate] { gate.tuto_touch = false; }));
}
