#pragma once

#include "Classes/data/Singleton.h"
#include "Classes/data/quests/QuestWriteBack.h"
#include "Classes/data/records/InterActionData.h"
#include "Classes/data/rules/FriendHelp.h"

#include <deque>
#include <set>
#include <string>
#include <vector>

// The popups that open by themselves when the building is idle, in this order.
enum eStartPopupType {
    startEventNotice,
    startRanking,
    startDiamondShop,
    startStartUpPackage,
    startAttendance,
    startLastWeekRanking,
    startMonthlyPackage,
    startLevelUp,
};

// The stay in one building, as plain data. Rules and screens leave here what the building has to show, store
// or ask, and its tick drains it; so they run without a scene.
class Session : public Singleton<Session> {
public:
    // Another building is shown from now on, or the same one anew. What waits to be stored stays.
    void begin(std::string owner, bool own);

    // --- Whose building it is
    std::string userId;
    bool isOwner = true;
    bool isFirstBuildingScene = false; // of this sign-in: only then the start popups are offered
    bool canHelp = false;              // the visited one is a friend, and the day's helps aren't used up
    int helpCount = friendHelp::perBuilding; // helps that are left in this visit
    int cashPackIndex = 0;                   // the diamond pack last asked of the phone's store, from 1 up

    // --- Books gold, below 0 to spend it. Only with a storey it counts as that storey's takings, and only
    // then the experience is taken. A shop's best takings are those of a cooking game.
    void updateLabel(int money, int exp = 0, int floor = 0, bool isGameResult = false);
    // The player's record has changed in some other way.
    void recordChanged() { updateLabel(0); }

    // --- What waits for the tick
    void insert_interaction_data(InterActionData record) {
        interactionSaveQueue.push_back(std::move(record));
    }
    std::deque<InterActionData> interactionSaveQueue;
    QuestWriteBack questSaveQueue;

    struct alertStruct {
        std::string text;
        int badge = 0; // raised with it; 0 for none
    };
    void enqueue_alert_message(std::string text, int badge = 0) {
        alertQueue.push_back({std::move(text), badge});
    }
    std::deque<alertStruct> alertQueue;

    void addStartPopup(eStartPopupType type); // unless it waits already
    std::vector<eStartPopupType> startPopupList;
    int startPopupTurn = 0; // the type that is looked for next

    // The questions of the start that have failed so far, also over a visit. What they ask for is unknown,
    // not empty.
    std::set<std::string_view> unanswered;

    // Whoever shows, stores or asks for one of these clears it.
    struct Changed {
        bool record = false;       // has to be written back
        bool stats = false;        // level and experience
        bool look = false;         // of the player's figure and portrait
        bool eventCounter = false; // of the seasonal event
        bool clock = false;        // the servers have to be asked for the time
        int questBubbles = 0;      // rises of an accepted quest's counter
        std::set<int> takings;     // storeys
    };
    Changed changed;
};

inline Session& session() { return *Session::shared(); }
