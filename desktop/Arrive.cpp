#include "desktop/Arrive.h"

#include "Classes/BuildingScene.h"
#include "Classes/StoreVal.h"
#include "Classes/avatar/Visit.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/data/quests/QuestDataManager.h"
#include "Classes/data/records/FriendDataManager.h"
#include "Classes/data/rules/Session.h"
#include "Classes/tutorials/Tutorials.h"
#include "Classes/ui/Popups.h"
#include "Classes/ui/UpperLayer.h"
#include "Classes/ui/widgets/DebugBox.h"
#include "desktop/Player.h"
#include "desktop/Screen.h"

using namespace engine;

namespace desktop {

namespace {

constexpr double calm = 5, patience = 120;

Building* standing() {
    need(!DebugBox::isOpen(), "the error box is open");
    return standingBuilding();
}

bool isWithin(const Node* node, const Node* ancestor) {
    while (node && node != ancestor) node = node->parent();
    return node;
}

// The middle of a popup's topmost picture that has this in its name, or of its topmost text that reads so.
std::optional<Vec2> placeOf(const Node* popup, Shown::Kind kind, std::string_view word) {
    std::optional<Vec2> place;
    for (const Shown& shown : onScreen()) {
        const bool named = kind == Shown::text ? shown.name == word : shown.name.find(word) != word.npos;
        if (shown.kind == kind && named && isWithin(shown.node, popup)) place = shown.box.middle();
    }
    return place;
}

std::optional<Vec2> captioned(const Node* popup, const char* tag) {
    const std::string caption = textOf(tag);
    // After a garbled table of texts many captions read the same.
    return caption == "No Match TEXT" ? std::nullopt : placeOf(popup, Shown::text, caption);
}

// Of a popup that the back key doesn't close. A pack's cards must be turned up first; "OK" goes before a
// button that offers to play or buy again.
std::optional<Vec2> wayOut(const Node* popup) {
    for (const char* word :
         {"Gacha/Card_Basic", "Gacha/Card_Bonus", "Close", "close", "Exit", "Cancel", "Skip"})
        if (const auto place = placeOf(popup, Shown::picture, word)) return place;
    for (const char* tag : {"event_exit", "general_confirm"})
        if (const auto place = captioned(popup, tag)) return place;
    for (const char* word : {"Button", "button"})
        if (const auto place = placeOf(popup, Shown::picture, word)) return place;
    return {};
}

// In a game's pause the back key would only play on.
bool quitGame(Player& player) {
    const auto quit = captioned(popups().top(), "vozazi_quit");
    if (!quit) return false;
    player.tap(*quit);
    player.wait(0.2);
    if (const auto yes = captioned(popups().top(), "general_confirm")) player.tap(*yes);
    return true;
}

void stopDecorating(Player& player) {
    if (const auto done = findPicture("Button_Enter.png")) player.tap(done->box.middle());
    player.wait(0.5);
}

} // namespace

Building* standingBuilding() {
    Building* building = runningBuilding();
    return building && building->gate().state == TouchGate::State::standing ? building : nullptr;
}

void dismiss(Player& player, const std::string& unless) {
    if (quitGame(player)) return;
    const Weak<UpperLayer> popup = popups().top();
    bool hadButton = false;
    // The first press may only close a box within it.
    for (int presses = 0; presses < 2 && popup && popups().top() == popup.get(); ++presses) {
        hadButton = wayOut(popup.get()).has_value();
        player.key(Events::Key::Back);
        player.wait(0.5);
        if (!unless.empty() && findText(unless)) return;
    }
    if (popup.blank() || (popup && popups().top() == popup.get())) {
        const auto button = wayOut(popup.get());
        // It has been loading, and has yet to hear the key: its "OK" may do more than close it.
        if (button && !hadButton) return;
        player.tap(button.value_or(Vec2{640, 150})); // a talk goes on with any tap
    }
    player.wait(0.2);
}

void stepBack(Player& player) {
    if (popups().top())
        dismiss(player);
    else if (runningBuilding()->gate().mode() == modeInterior)
        stopDecorating(player);
}

void arrive(Player& player) {
    const double begun = player.program().time();
    for (double disturbed = begun; player.program().time() - disturbed < calm; player.frame()) {
        Building* building = standing();
        if (building && building->gate().tutorialStep) return;
        if (building && building->gate().idle()) continue;
        need(player.program().time() - begun < patience,
             building ? "the building does not come to rest" : "the building does not stand");
        if (building) stepBack(player);
        disturbed = player.program().time();
    }
}

void arriveAt(Player& player, const std::string& text) {
    for (const double begun = player.program().time(); !findText(text);) {
        need(player.program().time() - begun < patience, "it did not come");
        const Weak<UpperLayer> popup = popups().top();
        player.wait(0.5); // it may still be loading
        if (!findText(text) && standing() && popup && popups().top() == popup.get()) dismiss(player, text);
    }
}

void succeed() {
    need(standing(), "the building does not stand");
    QuestDataManager& table = *QuestDataManager::shared();
    const auto underWay = std::ranges::find_if(table.questDataVector, [](const QuestData& quest) {
        return quest.npcCode != NoNpc && quest.state == questAccepted;
    });
    if (underWay != table.questDataVector.end())
        for (size_t slot = 0; slot < underWay->condId.size(); ++slot)
            quests::reach(underWay->condId[slot], underWay->condTarget[slot]);
    StoreVal::shared()->takeExp(StoreVal::shared()->NeedExp + 1);
    session().recordChanged();
}

void visit(Player& player, const std::string& name) {
    Building* building = standing();
    need(building, "the building does not stand");
    // The list's order tells whom the arrows lead to.
    FriendDataManager& users = *FriendDataManager::shared();
    users.sort_Friend(FriendDataManager::byLevel);
    const FriendData* known = users.getFriendData(name);
    building->goTo({.userId = name, .look = known ? Look(*known) : Look(), .checksUser = true});
    player.settle();
}

static Tutorials* tutorials() {
    auto* scene = dynamic_cast<BuildingScene*>(standing());
    return scene ? &scene->tutorials() : nullptr;
}

static bool guideTakesTaps() { return tutorials() && tutorials()->target() && events().enabled(); }

void tapGuide(Player& player, double seconds) {
    player.until(guideTakesTaps, seconds, "no highlight takes taps");
    player.tap(tutorials()->target()->middle());
}

void followGuide(Player& player) {
    const auto over = [] { return tutorials() && !tutorials()->running(); };
    do {
        tapGuide(player, 30);
        player.until([&] { return over() || guideTakesTaps(); }, 30, "the tutorial does not go on");
    } while (!over());
}

void startTutorial(Player& player, int id) {
    need(tutorials() && tutorials()->start(id), "this tutorial can't begin");
    player.settle();
}

} // namespace desktop
