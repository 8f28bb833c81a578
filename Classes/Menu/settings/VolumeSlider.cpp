/*
 * Shows a volume as a knob and a coloured bar, and turns the place of the finger into percent.
 * While it is dragged only the picture and `percent_` change; the setting itself changes in
 * `letGo`.
 */
#include "Classes/Menu/settings/VolumeSlider.h"

#include "Classes/ui/widgets/Controls.h"
#include "Classes/ui/widgets/Layout.h"

using namespace engine;

// The knob's way in the slider's own units: 0 is silent and 239 is 100 percent.
static constexpr float track = 239;
static const std::string folder = "UI/Dialog/Option/";

VolumeSlider::VolumeSlider(options::Volume which) : which_(which), percent_(options::volume(which)) {
    constexpr Placing fromLeft{.anchor = byLeft};
    put(sprite(folder + "Frame_Bottom.png"), fromLeft);
    bar_ = put(sprite(folder + "Frame_ColorBar.png"), fromLeft);
    put(sprite(folder + "Frame_Top.png"), fromLeft);
    knob_ = put(sprite(folder + "Button_Sound_1.png"), {});
    showAt(track * float(std::clamp(percent_, 0, 100)) / 100);
}

bool VolumeSlider::grab(const Touch& touch) {
    if (touch.byWheel() || !showsAt(*knob_, touch.at())) return false;
    knob_->setFile(folder + "Button_Sound_2.png");
    return true;
}

void VolumeSlider::drag(const Touch& touch) {
    // Or the place of a whole number may come out a hair below it, and count as the one before.
    constexpr float tolerance = 0.001f;
    const float x = std::clamp(toNode(touch.at()).x, 0.0f, track);
    // Cuts off the fraction: x = 119.5 gives 50, and x = 200, at 83.68, gives 83.
    percent_ = int(x / track * 100 + tolerance);
    showAt(x);
}

void VolumeSlider::letGo() {
    knob_->setFile(folder + "Button_Sound_1.png");
    options::setVolume(which_, percent_);
}

void VolumeSlider::showAt(float x) {
    knob_->setPosition(x, 0);
    // The bar is anchored at its left end, so scaling makes it reach from there to the knob.
    bar_->setScaleX(x / track);
}
