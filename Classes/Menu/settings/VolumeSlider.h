#pragma once

#include "Classes/Menu/settings/Options.h"
#include "engine/scene/Events.h"
#include "engine/scene/Sprite.h"

// One of the volumes, as a knob on a track. It stands by the track's left end.
class VolumeSlider : public engine::Node {
public:
    explicit VolumeSlider(options::Volume which);

    // True when the press is on the knob, which then follows the finger. The volume is set when it lets go.
    bool grab(const engine::Touch& touch);
    void drag(const engine::Touch& touch);
    void letGo();

private:
    void showAt(float x);

    options::Volume which_;
    int percent_;
    engine::Sprite *bar_, *knob_;
};
