#pragma once

// The banner that slides in from above the screen with one alert at a time.

#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"

class AlertBanner : public engine::Sprite {
public:
    AlertBanner();

    bool atRest() const { return !acting(); }
    // An alert that comes while the banner is out is not shown.
    void show(std::string text);

private:
    engine::Label* label_;
};
