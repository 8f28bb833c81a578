#pragma once

#include "Classes/start/Atlases.h"
#include "Classes/start/Resources.h"
#include "Classes/start/Sequence.h"
#include "Classes/start/SignIn.h"
#include "Classes/start/StartView.h"
#include "engine/scene/Layer.h"

// The first screen. It brings the game up to date, finds out who plays, and opens the door of the building.
class StartScene : public engine::ColorLayer {
public:
    static engine::Scene* scene();
    static StartScene* create() { return engine::make<StartScene>(); }
    StartScene();

    // While off, the screen itself takes neither touches nor the back key.
    void setTouchEnabled(bool enabled) { touchEnabled_ = enabled; }

protected:
    void onEnter() override;

private:
    void tick(float dt);
    void startGame();
    void createUI();
    void returnGoogleId();
    void openAccountCreation();
    void goBuilding();
    void openBuilding();
    void touched(engine::Vec2 place) const;
    void Key_Released();

    StartView view_{*this};
    StartSequence sequence_{*this, view_};
    Resources resources_{*this, view_};
    Atlases atlases_;
    SignIn signIn_;
    enum class Step { Starting, Splashed, LoadingResources, LoadingAtlases, SigningIn };
    Step step_ = Step::Starting;
    bool touchEnabled_ = false;
};
