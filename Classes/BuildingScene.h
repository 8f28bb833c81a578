#pragma once

#include "Classes/ui/Building.h"
#include "engine/scene/Layer.h"

#include <memory>

class Tutorials;

// The main screen: a building in its scroll view under the head-up display. It is a front; its concerns are
// in the room "building". One scene serves the player's own building and every visit.
class BuildingScene : public engine::ColorLayer, public Building {
public:
    static BuildingScene* create(const std::string& userId, bool isOwner);
    BuildingScene();
    // Everything anew, for this player's building.
    void init(const std::string& userId, bool isOwner);

    Node* node() override { return this; }
    int mode() const override { return cur_state; }
    void setMode(int mode) override;
    void mainMenuAction(bool open) override;
    Hold hold(Wait wait) override;
    TouchGate& gate() override { return gate_; }
    Node* display() override;
    Storeys& storeys() override;
    Screens& screens() override;
    Guide* guide() override;
    Tutorials& tutorials();
    void goTo(const Visit& visit) override;
    void freeze() override;
    void goStartScene() override;

protected:
    ~BuildingScene() override;
    void onEnter() override;

private:
    // What belongs to one building, and goes when another is shown.
    struct Shown;
    void clear();
    void stand();
    void onTouchesEnded(const engine::Touches& touches);
    void Key_Released();

    std::shared_ptr<Shown> shown_;
    TouchGate gate_;
    int cur_state = modeBuilding;
};
