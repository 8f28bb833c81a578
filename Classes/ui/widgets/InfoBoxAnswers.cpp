// What the buttons of the notices do.

#include "Classes/data/rules/PlayerRecord.h"
#include "Classes/data/rules/TimedWork.h"
#include "Classes/ui/Screens.h"
#include "Classes/ui/widgets/InfoBox.h"
#include "engine/Loop.h"

using namespace engine;

namespace {

// A marker in the table below, not a mode: answer() replaces it with restoreMode before closing.
// It must differ from every real mode.
constexpr int restored = -1;
struct Endings {
    int tag;
    int confirmed, cancelled; // the modes in which it leaves the building
};
// All others go back to the building.
constexpr Endings endings[] = {
    {InfoBox::leaveGame, modeKept, modeKept},
    {InfoBox::plainNotice, modeKept, modeBuilding},
    {InfoBox::lackOfIngredients, modeBuilding, modeKept},
    {InfoBox::cardsFull, restored, modeBuilding},
    {InfoBox::lackOfDiamonds, modeBuilding, restored},
    {InfoBox::lackOfGold, modeBuilding, restored},
};

// A kind that isn't open is found as null and skipped. Closing with modeKept leaves the building
// in the mode that answer() has chosen.
template<class... Kinds> void closeAll(Screens& screens) {
    for (UpperLayer* open : {screens.find<Kinds>()...})
        if (open) open->close(modeKept);
}

} // namespace

void InfoBox::answer(bool yes) {
    if (yes && tag_ == leaveGame) {
        playerRecord::flush();
        return loop().quit();
    }
    if (yes && tag_ == payToFinish) return payForWork();

    const auto* ending = std::ranges::find(endings, tag_, &Endings::tag);
    // For lackOfGold a yes gives modeBuilding, while a no gives the marker and so restoreMode, or
    // modeKept if that is modeFull. A tag without a row gives modeBuilding.
    int mode = ending == std::end(endings) ? modeBuilding : yes ? ending->confirmed : ending->cancelled;
    if (mode == restored) mode = restoreMode == modeFull ? modeKept : restoreMode;
    // Fetched before close(), after which the box may no longer be on a building. The callback
    // follows the closing, and the next screen opens last.
    Building* stage = building();
    close(mode);
    if (const auto& answered = yes ? confirmed : cancelled) answered();
    if (yes && stage) goOn(stage->screens());
}

// To where the player can get what is lacking.
void InfoBox::goOn(Screens& screens) const {
    using namespace screen;
    const auto charge = [&](Shop::ChargeTab tab) {
        screens.open(Shop{.page = ShopPageId::charge, .tab = tab});
    };
    // Screens that may stand in the way are closed before the new one opens. Other tags lead
    // nowhere.
    switch (tag_) {
    case lackOfHearts:
        return charge(Shop::hearts);
    case lackOfDiamonds:
        closeAll<Beauty, Quests>(screens);
        return charge(Shop::diamonds);
    case lackOfGold:
        closeAll<Beauty, Ingredients, Cards>(screens);
        return charge(Shop::gold);
    case lackOfIngredients:
        closeAll<DisplayList>(screens);
        screens.open(Ingredients{});
        return;
    case cardPlacement:
        // Cards that are already open are left as they are.
        if (!screens.find<Cards>()) screens.open(Cards{.view = Cards::placement, .floor = floor_});
        return;
    }
}

void InfoBox::payForWork() {
    const InterActionData* work = buildingWork(floor_);
    if (!work) return;
    if (finishWork(*work, price_)) return close(modeBuilding);
    // The same box now asks about the lack of diamonds. restoreMode is set so that an ending
    // marked as restored goes back to the building.
    SetUI_Cash();
    restoreMode = modeBuilding;
}
