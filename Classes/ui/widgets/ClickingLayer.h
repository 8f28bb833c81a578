#pragma once

#include "Classes/data/player/Sounds.h"
#include "Classes/ui/UpperLayer.h"

// A popup on which every release clicks, whether or not it hits anything. So do the questions that it asks.
class ClickingLayer : public UpperLayer {
public:
    explicit ClickingLayer(sounds::File sound = sounds::click) : sound_(sound) {}
    void click() const { sounds::play(sound_); }

protected:
    void touchEnded(const engine::Touch& touch) override {
        click();
        UpperLayer::touchEnded(touch);
    }

private:
    const sounds::File sound_;
};
