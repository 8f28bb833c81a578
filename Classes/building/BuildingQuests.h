#pragma once

#include "Classes/ui/Building.h"

#include <map>

class QuestTalk;
class Tutorials;
struct QuestData;

// The quests in the player's own building: their offers, their checks, and the windows that come by
// themselves, one at a time and in turn.
class BuildingQuests {
public:
    BuildingQuests(Building& building, Tutorials& tutorials) : building_(building), tutorials_(tutorials) {}

    // Once the building stands.
    void begin();
    // Offers what has become available, unless a reward is waiting.
    void questGET();

    // --- For the tick
    bool tick_CheckQuestPopup(); // true when it has opened one
    bool windowOpen() const;     // a talk or a reward
    void questCheck();           // every second
    void questActionCheck();     // after a record has been stored
    void questActionAllCheck();  // every five minutes

private:
    enum eQuestPopupType { completion, firstPage, nextPage, questList, popupTypes = 5 };
    void addQuestPopup(eQuestPopupType type, int quest);
    bool mayOpen(eQuestPopupType type) const;
    void queueCompletion();
    void markNextQuest();

    void create_QuestTalkLayer(int quest);
    void showPage();
    void questGET_remove();
    void closeTalk(bool skipped);

    void questComp_popup();
    void questComp_popup_remove(int quest);

    Building& building_;
    Tutorials& tutorials_;
    std::map<int, int> mv_questPopup; // the quest that waits, by type
    int questPopupTurn = 0;
    engine::Weak<engine::Node> talk_, rewardBox_;
    int talkQuestId = 0, talkPage = 1; // that comes next
    int lastCompleted_ = 3001;
    bool marksNext_ = false;
};
