/*
 * Opens the popups that come unasked, one per call at most. Each call looks at a single type, the
 * one whose turn it is in the session, and opens it if it is on the session's list. Level-up has
 * its own path because it also restores hearts and updates the storeys.
 */
#include "Classes/building/StartPopups.h"

#include "Classes/Menu/offers/OfferBox.h"
#include "Classes/StoreVal.h"
#include "Classes/data/player/Sounds.h"
#include "Classes/data/rules/Hearts.h"
#include "Classes/floors/Storeys.h"
#include "Classes/ui/Popups.h"
#include "Classes/ui/Screens.h"
#include "Classes/ui/UpperLayer.h"
#include "engine/system/Log.h"

bool StartPopups::tick_CheckStartPopup() {
    if (!mayOpenByItself(building_) || building_.gate().talkShowing) return false;
    // A granted offer goes first and leaves the turn where it was.
    if (OfferBox::showIfGranted(*building_.display())) {
        building_.setMode(modePopup);
        return true;
    }
    const auto type = eStartPopupType(session().startPopupTurn);
    session().startPopupTurn = type == startLevelUp ? 0 : type + 1;
    // The entry is used up here, even if open then finds that the popup is no longer wanted.
    if (std::erase(session().startPopupList, type) == 0) return false;
    open(type);
    return true;
}

bool startUpPackageWanted() {
    const StoreVal& store = *StoreVal::shared();
    return !store.isStartUpNoMoreShow && !store.is_startPackage_buy_all() &&
           store.isPossiblePurchaseStartUp();
}

void StartPopups::open(eStartPopupType type) {
    if (type == startLevelUp) return create_LevelUpLayer();
    const StoreVal& store = *StoreVal::shared();
    const struct {
        eStartPopupType type;
        Destination screen;
        bool stillWanted = true;
    } rows[] = {
        {startEventNotice, screen::EventNotice{}, !store.isEventNoMoreShow},
        {startRanking, screen::Ranking{}},
        {startDiamondShop, screen::DiamondShop{}},
        {startStartUpPackage, screen::StartUpPackage{}, startUpPackageWanted()},
        {startAttendance, screen::Attendance{}},
        {startLastWeekRanking, screen::LastWeekRanking{}, store.Ranking_Complete == 0},
        {startMonthlyPackage, screen::MonthlyPackage{}},
    };
    for (const auto& row : rows) {
        if (row.type != type || !row.stillWanted || !building_.screens().open(row.screen)) continue;
        // The mark goes to the topmost popup, so it has to follow the successful opening directly.
        if (UpperLayer* popup = popups().top()) popup->cameByItself = true;
    }
}

void StartPopups::create_LevelUpLayer() {
    StoreVal& store = *StoreVal::shared();
    // The exchange stores the level and compares the old one in a single step: the first call at
    // level 7 celebrates, a second at 7 just resets the level-up state.
    if (std::exchange(levelUpShownLevel, store.Level) == store.Level) {
        engine::log("똑같은 레벨업 안뜨게 막음처리.");
        return store.setLevelUpState(false);
    }
    sounds::play(sounds::levelUp);
    building_.screens().open(screen::LevelUp{store.Level});
    hearts::restore();
    session().recordChanged();
    building_.storeys().levelChanged();
}
