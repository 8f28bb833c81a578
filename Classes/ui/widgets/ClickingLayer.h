#pragma once

#include "Classes/data/player/Sounds.h"
#include "Classes/ui/UpperLayer.h"

// A popup on which every release clicks, whether or not it hits anything.
class ClickingLayer : public UpperLayer {
protected:
    void touchEnded(const engine::Touch& touch) override {
        sounds::play(sounds::click);
        UpperLayer::touchEnded(touch);
    }
};
