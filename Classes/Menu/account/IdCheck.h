#pragma once

#include "Classes/ui/widgets/Controls.h"
#include "engine/scene/Layer.h"

class AvatarMaker;

// Where somebody without an account becomes a player: by consent, a figure and a nickname, or by taking over
// the account of another device. It lies on the start-up screen, and ends at the door of the building.
class IdCheck : public engine::Layer {
public:
    // The function puts the player's building below the start-up screen.
    static IdCheck* create(std::function<void()> openBuilding) {
        return engine::make<IdCheck>(std::move(openBuilding));
    }
    explicit IdCheck(std::function<void()> openBuilding);

protected:
    void onEnter() override;

private:
    void addScreen();
    void policy_check_UI();
    void askNickname();
    void changeDevice();
    // While a popup is up, it alone hears of touches; without one the screen does.
    void open(engine::Node* popup, int z, Controls& controls);
    void close();

    void touchEnded(const engine::Touch& touch);
    void makeID(const std::string& nickname);
    void goChangeUser();
    void goBuilding();

    AvatarMaker* avatar_;
    engine::Ref<engine::Node> popup_;
    Controls controls_, *heard_ = &controls_; // none while the account is made
    std::function<void()> openBuilding_;
};
