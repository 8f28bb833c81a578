/*
 * Starts a stay in a building and books gold and experience in it. begin() replaces the whole
 * session by a fresh one that takes over only the queues and the failed questions, so every other
 * field falls back to its default.
 */
#include "Classes/data/rules/Session.h"

#include "Classes/StoreVal.h"
#include "Classes/data/design/FloorKinds.h"
#include "Classes/data/records/FloorDataManager.h"
#include "Classes/data/rules/PlayerRecord.h"

void Session::begin(std::string owner, bool own) {
    // Comes before the replacement, since the new session starts with changed.record unset.
    playerRecord::flush();
    if (own) playerRecord::unload();
    Session next;
    next.userId = std::move(owner);
    next.isOwner = own;
    next.interactionSaveQueue = std::move(interactionSaveQueue);
    next.questSaveQueue = std::move(questSaveQueue);
    next.alertQueue = std::move(alertQueue);
    next.startPopupList = std::move(startPopupList);
    next.unanswered = std::move(unanswered);
    *this = std::move(next);
}

void Session::updateLabel(int money, int exp, int floor, bool isGameResult) {
    StoreVal& store = *StoreVal::shared();
    changed.stats = changed.record = true;
    if (floor) {
        store.setWeekMoney(money, floor);
        const FloorData* storey = FloorDataManager::shared()->getFloorData_level(floor);
        if (isGameResult || (storey && !isCookingShop(storey->floor_kind))) store.setHighMoney(money, floor);
        changed.takings.insert(floor);
    }
    if (money) store.takeMoney(money);
    if (floor && exp) store.takeExp(exp);
}

void Session::addStartPopup(eStartPopupType type) {
    if (std::ranges::find(startPopupList, type) != startPopupList.end()) return;
    startPopupList.push_back(type);
    // Looks from the first type again, or one that comes before the current turn would be passed
    // over.
    startPopupTurn = 0;
}
