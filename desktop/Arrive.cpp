#include "desktop/Arrive.h"

#include "Classes/BuildingScene.h"
#include "Classes/avatar/Visit.h"
#include "Classes/data/records/FriendDataManager.h"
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
    Building* building = runningBuilding();
    return building && building->gate().state == TouchGate::State::standing ? building : nullptr;
}

bool isWithin(const Node* node, const Node* ancestor) {
    while (node && node != ancestor) node = node->parent();
    return node;
}

// The topmost of its buttons, best one that closes; a talk has none and goes on with any tap.
Vec2 wayOut(const Node* popup) {
    const std::vector<Shown> all = onScreen();
    for (const std::string_view word : {"Close", "close", "Exit", "Cancel", "Skip", "Button", "button"})
        for (auto shown = all.rbegin(); shown != all.rend(); ++shown)
            if (shown->kind == Shown::picture && shown->name.find(word) != shown->name.npos &&
                isWithin(shown->node, popup))
                return shown->box.middle();
    return {640, 150};
}

} // namespace

void dismiss(Player& player) {
    const Weak<UpperLayer> popup = popups().top();
    // The first press may only close a box within it.
    for (int presses = 0; presses < 2 && popup && popups().top() == popup.get(); ++presses) {
        player.key(Events::Key::Back);
        player.wait(0.5);
    }
    if (popup.blank() || (popup && popups().top() == popup.get())) player.tap(wayOut(popup.get()));
    player.wait(0.2);
}

void arrive(Player& player) {
    const double begun = player.program().time();
    for (double disturbed = begun; player.program().time() - disturbed < calm; player.frame()) {
        Building* building = standing();
        if (building && building->gate().tutorialStep) return;
        if (building && building->gate().idle()) continue;
        need(player.program().time() - begun < patience,
             building ? "the building does not come to rest" : "the building does not stand");
        if (building && popups().top()) dismiss(player);
        disturbed = player.program().time();
    }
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

void tapGuide(Player& player, double seconds) {
    player.until([] { return tutorials() && tutorials()->target() && events().enabled(); }, seconds,
                 "no highlight takes taps");
    player.tap(tutorials()->target()->middle());
}

void startTutorial(Player& player, int id) {
    need(tutorials() && tutorials()->start(id), "this tutorial can't begin");
    player.settle();
}

} // namespace desktop
