#pragma once

#include "Classes/ui/UpperLayer.h"

// Announces the game of a kind of storey that can be had now. No screen opens it.
class OpenFloor : public UpperLayer {
public:
    explicit OpenFloor(int kind);
};
