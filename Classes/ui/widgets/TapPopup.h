#pragma once

#include "Classes/ui/UpperLayer.h"
#include "Classes/ui/widgets/Style.h"

// A popup on which every release clicks, and a finger that has moved more than 30 points taps nothing.
class TapPopup : public UpperLayer {
public:
    using Tapped = std::function<void()>;

protected:
    void touchEnded(const engine::Touch& touch) override;
    virtual void tapped(const engine::Touch& touch) { controls.ended(touch); }

    // Its pictures' names go on with "1.png", and with "2.png" while it is pressed.
    engine::Sprite* addButton(engine::Node& on, const std::string& pictures, engine::Label* caption,
                              const engine::Placing& placing, Tapped tapped);
    // The closing cross, which darkens to this grey while it is pressed.
    void addCross(engine::Node& on, const engine::Placing& placing, uint8_t grey, Tapped tapped);
    // Darkens all that lies behind a picture as large as the screen.
    static void shadeBehind(engine::Node& picture);
};

// White letters with a rim.
constexpr TextStyle rimmed(float size, engine::Color rim, bool bold = false) {
    return {.size = size, .color = engine::white, .bold = bold, .outline = rim, .outlineWidth = 3};
}
