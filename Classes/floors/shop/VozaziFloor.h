#pragma once

#include "Classes/floors/GameFloor.h"

// A cooking shop.
class VozaziFloor : public GameFloor {
public:
    explicit VozaziFloor(const FloorData& record);
};
