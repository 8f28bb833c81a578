#pragma once

#include "Classes/building/AdTimer.h"
#include "Classes/building/StartPopups.h"
#include "Classes/ui/Building.h"

class BuildingQuests;
class CustomUIView;

// All that the building does by itself, in its order.
class BuildingTick {
public:
    BuildingTick(Building& building, CustomUIView& display, const engine::Node& spinner,
                 BuildingQuests& quests)
        : building_(building), display_(display), spinner_(spinner), quests_(quests), startPopups_(building) {
    }

    // Every 1/30 s, once the building stands.
    void tick(float dt);

private:
    // Time adds up also while its work has to wait; the work is then done once.
    struct Every {
        float period, passed = 0;
        bool due() { return passed >= period && (passed = 0, true); }
    };

    // Each is true when it has opened or ended something, and the rest waits for the next tick.
    bool tickCheckSunDay_Kick();
    bool tickAtHome(float dt);
    bool tick_loadChatData(float dt);

    // Shows and stores what has changed, a record at a time.
    void tick_Cabinet_check(float dt);
    void update_user_data();
    void checkQuests();
    void showQuestBubble();

    void tick_checkUI_event();
    void tick_check_alert_message();
    void checkNews();
    // The player is looking at the own building, and no tutorial points at anything.
    bool atLeisure() const;

    Building& building_;
    CustomUIView& display_;
    const engine::Node& spinner_;
    BuildingQuests& quests_;
    StartPopups startPopups_;
    AdTimer ads_;
    float cabinet_time = 0;
    Every alert_time{0.5f}, alarm_time{3}, arrival_time{20}, quest_time{1};
    Every quest_all_time{.period = 300, .passed = 300};
};

// The servers are checked in the first half hour of a Korean week.
bool inWeeklyCheck(int64_t time);
