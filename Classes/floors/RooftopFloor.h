#pragma once

#include "Classes/floors/Floor.h"

// The roof. It is a building site at first, and becomes a garden in ten stages as its owner's level grows.
class RooftopFloor : public Floor {
public:
    explicit RooftopFloor(int level);

    // Everything anew, for the level that the owner has now.
    void createRooftopItem();
};

// 1 to 10.
int roofStage(int level);
