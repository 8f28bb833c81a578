// What the buttons of the notices do.

#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/net/ServerSenderManager.h"
#include "Classes/data/records/InterActionDataManager.h"
#include "Classes/ui/widgets/InfoBox.h"
#include "engine/Loop.h"

using namespace engine;

using Actions = std::map<std::pair<int, NoticeAction::Answer>, std::function<void(Node&)>>;
static Actions& registered() {
    static Actions all;
    return all;
}

NoticeAction::NoticeAction(int tag, Answer answer, std::function<void(Node&)> action) {
    registered()[{tag, answer}] = std::move(action);
}

namespace {

// How a box leaves the building.
struct Ending {
    int mode;             // 0 leaves the one that it has
    bool swallow = false; // whether the closing touch stays away from the storeys; goes with a mode
};
constexpr int asBefore = -1; // the box's restoreMode
constexpr Ending back{modeBuilding, true}, touchThrough{modeBuilding, false}, popup{modeFull, true}, stay{0},
    restored{asBefore};

struct Endings {
    int tag;
    Ending confirmed, cancelled;
};
// All others go back to the building.
constexpr Endings endings[] = {
    {InfoBox::leaveGame, stay, stay},
    {InfoBox::plainNotice, stay, back},
    {InfoBox::lackOfHearts, popup, back},
    {InfoBox::cardPlacement, popup, back},
    {InfoBox::refreshGoods, touchThrough, back},
    {InfoBox::openCurtain, touchThrough, back},
    {InfoBox::prize, touchThrough, back},
    {InfoBox::cookingGame, touchThrough, back},
    {InfoBox::lackOfIngredients, popup, stay},
    {InfoBox::cardsFull, restored, back},
    {InfoBox::noEvent, back, touchThrough},
    {InfoBox::event, back, touchThrough},
    {InfoBox::lackOfDiamonds, popup, restored},
    {InfoBox::lackOfGold, popup, restored},
};

Ending endingOf(int tag, NoticeAction::Answer answer) {
    const auto* found = std::ranges::find(endings, tag, &Endings::tag);
    if (found == std::end(endings)) return back;
    return answer == NoticeAction::Confirmed ? found->confirmed : found->cancelled;
}

// What the question to pay is about: the extension of a floor, or without one the new storey.
const InterActionData* workUnderWay(int floor) {
    auto* records = InterActionDataManager::shared();
    for (int i = 0; i < records->processedCount(); ++i) {
        const InterActionData& record = *records->getData(i);
        const bool asked = floor
                               ? record.type == interactionExtension && toNumber(record.message) / 10 == floor
                               : record.type == interactionNewFloor;
        if (asked && record.flag == 1) return &record;
    }
    return nullptr;
}

} // namespace

void InfoBox::answer(NoticeAction::Answer answer) {
    const bool confirmed = answer == NoticeAction::Confirmed;
    if (confirmed && tag_ == leaveGame) return loop().quit();
    if (confirmed && tag_ == payToFinish) return finishWork();

    const Ending ending = endingOf(tag_, answer);
    const bool keeps = restoreMode == 0 || restoreMode == modeFull;
    const int mode = ending.mode != asBefore ? ending.mode : keeps ? 0 : restoreMode;
    if (Building* stage = building(); stage && mode) {
        stage->setMode(mode);
        if (ending.mode != asBefore) stage->gate().popupClosed = ending.swallow;
    }
    const Ref<Node> over = parent();
    remove();
    const auto action = registered().find({tag_, answer});
    if (action != registered().end()) action->second(*over);
}

void InfoBox::finishWork() {
    const InterActionData* work = workUnderWay(floor_);
    if (!work) return;
    StoreVal& store = *StoreVal::shared();
    if (store.getStat(ePriceCash) - price_ <= 0) {
        SetUI_Cash();
        restoreMode = modeBuilding;
        return;
    }
    InterActionData finished = *work;
    finished.content = "0";
    store.takeCash(-price_);
    ServerSenderManager::shared()->HttpRequestCreate_to_AfterAction(
        Query("update_interaction?").add("uuid", finished.uuid).add("content", finished.content));
    Cabinet::shared()->update_interaction_data(finished);
    if (Building* stage = building()) {
        stage->setMode(modeBuilding);
        if (finished.type == interactionNewFloor) stage->gate().popupClosed = true;
    }
    remove();
}
