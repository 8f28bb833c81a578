/*
 * Drives the building frame by frame: it advances the timers, does the stored-up work about four
 * times a second, and then the owner's windows, chat and counters before the storeys move. Other
 * code leaves flags and queues in the session, and this code takes them from there. A window or a
 * chat command ends the tick early, so the storeys and the news wait for a later frame. The timers
 * are advanced before that can happen and lose no time.
 */
#include "Classes/building/BuildingTick.h"

#include "Classes/StoreVal.h"
#include "Classes/building/BuildingQuests.h"
#include "Classes/building/hud/CustomUIView.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/player/Calendar.h"
#include "Classes/data/player/GameClock.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/quests/QuestDataManager.h"
#include "Classes/data/records/RankingDataManager.h"
#include "Classes/data/rules/Badges.h"
#include "Classes/data/rules/Chat.h"
#include "Classes/data/rules/Hearts.h"
#include "Classes/data/rules/News.h"
#include "Classes/data/rules/PlayerRecord.h"
#include "Classes/data/rules/SeasonalEvents.h"
#include "Classes/floors/Storeys.h"
#include "Classes/ui/widgets/DebugBox.h"

void BuildingTick::tick(float dt) {
    for (Every* work : {&alert_time, &alarm_time, &arrival_time, &quest_time, &quest_all_time})
        work->passed += dt;
    ads_.pass(dt);
    gameClock().tick(dt);
    RankingDataManager::shared()->keepWeek();

    cabinet_time += dt;
    // What is due here waits up to a quarter of a second, which spreads the saving over several
    // frames.
    if (cabinet_time > 0.25f) {
        cabinet_time = 0;
        tick_Cabinet_check(dt);
    }
    // Comes before tickAtHome, so that a queued quest window can already open in this frame.
    if (building_.mode() == modeReturn) building_.setMode(modeBuilding);
    if (tickCheckSunDay_Kick()) return;
    if (session().isOwner && tickAtHome(dt)) return;
    building_.storeys().tick(dt);
    if (atLeisure()) checkNews();
}

bool BuildingTick::tickAtHome(float dt) {
    constexpr double longAgo = 10000; // the server has not told the time
    // The first that opens a window ends the tick, so the two never open one in the same frame.
    if (quests_.tick_CheckQuestPopup() || startPopups_.tick_CheckStartPopup()) return true;
    if (std::exchange(session().changed.eventCounter, false)) tick_checkUI_event();
    if (tick_loadChatData(dt)) return true;
    display_.countMoney();
    // Hearts and videos depend on the server's time. The video timer has been passing all the
    // while, so after 7.4 s of waiting its first check takes 7 seconds at once.
    if (StoreVal::shared()->CurrentTime > longAgo) {
        display_.showHeartCountdown(hearts::check_HeartNum());
        display_.tick_checkHeartUI();
        building_.storeys().showStartPossible(StoreVal::shared()->ticket > 0);
        ads_.check(building_);
    }
    if (alert_time.due()) tick_check_alert_message();
    return false;
}

bool BuildingTick::atLeisure() const {
    return session().isOwner && building_.gate().buttonsActive() && !building_.gate().tutorialStep;
}

// --- The end of play

bool inWeeklyCheck(int64_t time) {
    const std::tm utc = dateOf(time);
    // Both ends are included: 15:30:59 is still inside, 15:31:00 is not. Sunday 15:00 UTC is
    // midnight between Sunday and Monday in Korea.
    return utc.tm_wday == 0 && utc.tm_hour == 15 && utc.tm_min <= 30;
}

// The box freezes the building, and this tick with it: it shows once.
bool BuildingTick::tickCheckSunDay_Kick() {
    const StoreVal& store = *StoreVal::shared();
    if (store.country_code != "kr" || !inWeeklyCheck(int64_t(store.get_CurrentTime()))) return false;
    DebugBox::show(DebugBox::errorNotice, textOf("service_check"));
    return true;
}

bool BuildingTick::tick_loadChatData(float dt) {
    const std::optional<ChatCommand> command = chat().tick_loadChatData(dt);
    display_.showChatNews();
    if (!command) return false;
    if (command->closes) display_.closeEvent(*command->closes);
    if (command->kicks) {
        // A command without a notice of its own shows the general service text.
        DebugBox::show(DebugBox::errorNotice, command->notice.value_or(textOf("service_check")));
        Query("send_log?").raw("kick :" + StoreVal::shared()->kakaoId).send({.dispensable = true});
    }
    // Also for a command that merely closes an event, so the rest of the tick is left out then
    // too.
    return true;
}

// --- What has changed

void BuildingTick::tick_Cabinet_check(float dt) {
    Session& stay = session();
    // The flag is cleared before the work, so a change raised during the work is kept for the next
    // pass.
    if (std::exchange(stay.changed.stats, false)) update_user_data();
    if (std::exchange(stay.changed.look, false)) {
        building_.storeys().player.changeCharacter();
        if (stay.isOwner) display_.make_profile_image();
    }
    playerRecord::check(dt);
    if (!stay.questSaveQueue.empty()) {
        stay.questSaveQueue.storeNext();
        // While quests wait to be stored, the pass ends here. Interactions, quest bubbles and the
        // timed quest checks have their turn once that queue is empty.
        return quests_.questActionCheck();
    }

    // What has been placed counts as soon as the player is done.
    if (building_.storeys().modes.work() == StoreyModes::interior)
        quest_all_time.passed = quest_all_time.period;
    // A talk or a reward on screen holds the checks back, and so does a tutorial step through
    // atLeisure.
    if (atLeisure() && !quests_.windowOpen() && quest_time.due()) checkQuests();
    if (!stay.interactionSaveQueue.empty()) {
        Cabinet::shared()->insert_interaction_data(stay.interactionSaveQueue.front());
        stay.interactionSaveQueue.pop_front();
    }
    if (stay.changed.questBubbles > 0) {
        // One bubble in a pass: with a count of 3, they come in three passes.
        --stay.changed.questBubbles;
        showQuestBubble();
    }
}

void BuildingTick::update_user_data() {
    display_.showLevel();
    const TouchGate& gate = building_.gate();
    // Nothing here tries again, as the stats flag is already cleared. A level-up held back by a
    // talk relies on closeTalk, which reports a changed record.
    if (StoreVal::shared()->isLevelUp && !gate.tutorialStep && !gate.talkShowing &&
        !display_.furnitureBarShown())
        session().addStartPopup(startLevelUp);
}

void BuildingTick::checkQuests() {
    quests_.questCheck();
    // Looked at only after a regular check, so the large one can run later than its own period but
    // never between two regular ones.
    if (!quest_all_time.due()) return;
    quests_.questActionAllCheck();
    news::checkAchievements();
}

void BuildingTick::showQuestBubble() {
    QuestDataManager& quests = *QuestDataManager::shared();
    if (const QuestData* quest = quests.getquestData_Num(quests.questData_check))
        display_.quest_bubble_check(*quest);
}

void BuildingTick::tick_checkUI_event() {
    const SeasonalEvent* event = runningEvent();
    display_.showEventCounter();
    // Trash is reported by whoever sweeps it.
    if (event && event->kind != SeasonalEvent::NewYear) event->report();
}

// --- Alerts and badges

void BuildingTick::tick_check_alert_message() {
    // The queue is swapped for an empty one first. Alerts added while these are shown go into the
    // new queue and do not disturb the loop, and the texts can be moved out.
    for (auto& [text, badge] : std::exchange(session().alertQueue, {})) {
        if (badge) badges::set(Badge(badge), true);
        display_.showAlert(std::move(text));
    }
}

void BuildingTick::checkNews() {
    if (!spinner_.visible() && alarm_time.due()) {
        news::checkFriendRequests();
        display_.showBadges();
        news::checkBus();
    }
    if (arrival_time.due()) {
        news::checkMail();
        // Mail is checked either way; deliveries are left out while the banner is busy.
        if (display_.bannerAtRest()) news::checkDeliveries();
    }
}
