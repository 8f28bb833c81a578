#pragma once

// A fixture for what happens on storeys.

#include "Classes/data/rules/Session.h"
#include "Classes/floors/GameFloor.h"
#include "tests/floors/StoreyedBuilding.h"
#include "tests/ui/Screen.h"

struct StoreysTest : ScreenTest {
    // In place of the building before.
    Storeys& build(const std::vector<int>& kinds, Storeys::Maker maker = makeStorey) {
        engine::Node* scene = building->parent();
        building->remove();
        building = engine::make<StoreyedBuilding>(kinds, std::move(maker));
        scene->add(building);
        return building->storeys();
    }
    static void pass(float seconds) {
        for (int frame = 0; frame < int(seconds * 60); ++frame) engine::loop().frame();
    }
};
