#pragma once

#include "Classes/data/player/GameClock.h"
#include "Classes/floors/Storeys.h"
#include "Classes/ui/Building.h"

class CustomUIView;

// All that the building does by itself, in its order.
class BuildingTick {
public:
    BuildingTick(Building& building, CustomUIView& display) : building_(building), display_(display) {}

    // Every 1/30 s, once the building stands.
    void tick(float dt) {
        gameClock().tick(dt);
        if (building_.mode() == modeReturn) building_.setMode(modeBuilding);
        building_.storeys().tick(dt);
    }

private:
    Building& building_;
    CustomUIView& display_;
};
