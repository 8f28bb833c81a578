#pragma once

#include "Classes/floors/GameFloor.h"

// A storey for baseball, swimming, golf or bowling.
class SportFloor : public GameFloor {
public:
    explicit SportFloor(const FloorData& record);
};
