#pragma once

// A building with a display and nothing else, for what stands on one.

#include "Classes/ui/Building.h"
#include "engine/scene/Layer.h"

#include <vector>

struct FakeBuilding : engine::Layer, Building {
    engine::Node* hud = engine::make<engine::Layer>();
    CustomScrollView* view = nullptr;
    TouchGate touchGate;
    std::vector<int> modes; // set so far
    int edited = 0;
    bool editShown = false, frozen = false, displayTouches = true, left = false, eventCounterOld = false;

    FakeBuilding() {
        setName(Building::name);
        add(hud, 100);
    }
    Node* node() override { return this; }
    void setMode(int mode) override { modes.push_back(mode); }
    void freeze() override { frozen = true; }
    void goStartScene() override { left = true; }
    Node* display() override { return hud; }
    void setDisplayTouchEnabled(bool enabled) override { displayTouches = enabled; }
    CustomScrollView* scrollView() override { return view; }
    TouchGate& gate() override { return touchGate; }
    int storeyInView() override { return 1; }
    int editedStorey() override { return edited; }
    bool editVisible() override { return editShown; }
    void refreshEventCounter() override { eventCounterOld = true; }
};
