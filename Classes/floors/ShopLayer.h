#pragma once

#include "Classes/floors/Floor.h"

// The luxury shop on the ground floor.
class ShopLayer : public Floor {
public:
    ShopLayer();

    // The player's figure has gone to a storey above.
    void playerLeft() {}

    static bool isAdCached(); // a rewarded video is ready
    // Whether the sign of its stand offers one; told once a second.
    void setAdvertisement(bool) {}
};
