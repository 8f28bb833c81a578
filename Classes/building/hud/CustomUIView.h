#pragma once

#include "Classes/ui/Building.h"
#include "engine/scene/Layer.h"

// The head-up display: every fixed control of the main screen, or those of a visit. Popups stand on it.
class CustomUIView : public engine::Layer {
public:
    explicit CustomUIView(Building& building) : building_(building) {}

    // The buttons and bars that belong to a mode of the building.
    void showMode(int) {}
    void mainMenuAction(bool) {}
    // The player's record has been loaded: the counters begin at its values, with its portrait.
    void showPlayer() {}

private:
    Building& building_;
};
