#pragma once

// What the device tells the game as a whole: that it has started, goes to the background, comes back.

#include "engine/scene/Layer.h"

#include <functional>

class AppDelegate {
public:
    // Of the view that is made when there is none yet.
    static constexpr const char* viewTitle = "My Game";

    bool launch();
    void enterBackground();
    void enterForeground();
    // The app is about to lose the focus. Phones don't report it.
    void resignActive();

    // The building lets go of its fingers here; it is given the running scene.
    static void onResignActive(std::function<void(engine::Scene&)> call);
};
