/*
 * Darkens the building around one storey that is worked on, and restores it afterwards. decorate()
 * waits for a choice, begin() works on a chosen storey, and finish() tidies up before it sets the
 * building's mode. The number of that storey is kept both in storey_ and in Storeys::touched, and
 * the two are set together here.
 */
#include "Classes/floors/StoreyModes.h"

#include "Classes/StoreVal.h"
#include "Classes/data/rules/Session.h"
#include "Classes/floors/GameFloor.h"
#include "Classes/floors/Storeys.h"
#include "Classes/ui/CustomScrollView.h"

void StoreyModes::darken(bool dark) {
    for (Floor* storey : storeys_.everything()) {
        storey->showBlackCurtain(dark);
        // Game floors keep their touch in the dark, since one of them has yet to be chosen for the
        // work.
        if (!dynamic_cast<GameFloor*>(storey)) storey->setTouch(!dark);
    }
}

void StoreyModes::decorate() {
    work_ = interior;
    storeys_.touched = storey_ = 0;
    darken(true);
    for (GameFloor* storey : storeys_.all()) storey->setVisibleObject(false);
    storeys_.building().setMode(modeInterior);
}

void StoreyModes::begin(Work work, GameFloor& chosen) {
    const auto all = storeys_.all();
    chosen.TrashClear();
    if (work == interior)
        for (GameFloor* storey : all) storey->widgetCancel();
    for (GameFloor* storey : all) storey->loadStand();

    work_ = work;
    storeys_.touched = storey_ = chosen.getLevel();
    darken(true);
    chosen.showBlackCurtain(false);
    for (GameFloor* storey : all) {
        storey->clearMode();
        if (storey->isVozaziFloor() || storey == &chosen) storey->setVisibleObject(false);
    }
    storeys_.building().setMode(work == interior ? modeInterior : modeDisplay);
}

void StoreyModes::finish() {
    // Has to precede tidyUp(), which clears touched: with 5 touched and 2 in view, current() is 5
    // here and would be 2 afterwards.
    if (work_ == interior) storeys_.setInView(storeys_.current());
    tidyUp();
    storeys_.building().setMode(modeBuilding);
    if (StoreVal::shared()->isLevelUp) session().recordChanged(); // its popup has waited for the end
}

void StoreyModes::tidyUp() {
    // Taking the work out first makes a second call return at once, as when modeBuilding is shown
    // after finish().
    const Work ended = std::exchange(work_, none);
    if (ended == none) return;
    storeys_.touched = storey_ = 0;
    storeys_.view().resetTouch();
    for (GameFloor* storey : storeys_.all()) {
        storey->clearMode();
        if (ended == interior) storey->widgetCancel();
        storey->loadStand();
    }
}

void StoreyModes::showMode(int mode) {
    if (mode == modeBuilding) {
        tidyUp();
        darken(false);
    }
    if (Floor* shop = storeys_.standingAt(0); shop && mode == modePopup) shop->showBlackCurtain(false);
    for (GameFloor* storey : storeys_.all()) {
        if (mode == modeBuilding || mode == modePopup) storey->setVisibleObject(true);
        if (mode == modeFull || mode == modeQuest) storey->setVisibleObject(false);
        if (mode == modeInterior || mode == modeDisplay) storey->setVisible(true);
    }
}
