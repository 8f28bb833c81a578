/*
 * Plays the building for UI tests: one object is the scene node, the Building and the Screens at
 * once, and hands out its own display and gate. Calls that would change the game are recorded in
 * public fields or ignored, so a test can read them afterwards.
 */
#pragma once

// A building with a display and nothing else, for what stands on one.

#include "Classes/ui/Building.h"
#include "Classes/ui/Screens.h"
#include "engine/scene/Layer.h"

#include <vector>

struct FakeBuilding : engine::Layer, Building, Screens {
    engine::Node* hud = engine::make<engine::Layer>();
    TouchGate touchGate;
    std::vector<int> modes; // set so far
    std::vector<Destination> opened;
    bool frozen = false, left = false;

    FakeBuilding() {
        setName(Building::name);
        add(hud, 100);
        touchGate.state = TouchGate::State::standing;
    }
    Node* node() override { return this; }
    int mode() const override { return modes.empty() ? modeBuilding : modes.back(); }
    // Only records the number for mode() to return. The gate doesn't learn of it, so a test that
    // wants touches shut off calls touchGate.setMode() itself.
    void setMode(int mode) override { modes.push_back(mode); }
    void mainMenuAction(bool) override {}
    Hold hold(Wait) override { return nullptr; }
    TouchGate& gate() override { return touchGate; }
    Node* display() override { return hud; }
    Storeys& storeys() override { throw std::logic_error("this building has no storeys"); }
    Screens& screens() override { return *this; }
    Guide* guide() override { return nullptr; }
    void goTo(const Visit&) override {}
    void freeze() override { frozen = true; }
    void goStartScene() override { left = true; }

    // Notes the destination and opens nothing; the callback is dropped without being run.
    UpperLayer* open(const Destination& destination, std::function<void()>) override {
        return opened.push_back(destination), nullptr;
    }
    UpperLayer* find(size_t) const override { return nullptr; }
};
