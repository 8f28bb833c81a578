#pragma once

#include "engine/scene/Sprite.h"

// The player's gold or diamonds on a screen that hides the display. It follows them by itself, as diamonds
// from the phone's store come at any time.
class MoneyBar : public engine::Sprite {
public:
    enum Currency { gold, diamonds };
    // The number ends `margin` before the right edge.
    MoneyBar(Currency currency, float margin);
};
