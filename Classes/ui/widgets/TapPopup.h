#pragma once

#include "Classes/ui/widgets/CaptionedButton.h"
#include "Classes/ui/widgets/ClickingLayer.h"

// A popup on which every release clicks, and a finger that has dragged taps nothing.
class TapPopup : public ClickingLayer {
public:
    using ClickingLayer::ClickingLayer;
    using Tapped = std::function<void()>;

protected:
    void touchEnded(const engine::Touch& touch) override;
    virtual void tapped(const engine::Touch& touch) { controls.ended(touch); }

    // A `captionedButton` and a `closingCross` among its controls.
    engine::Sprite* addButton(engine::Node& on, const std::string& pictures, engine::Label* caption,
                              const engine::Placing& placing, Tapped tapped);
    void addCross(engine::Node& on, const engine::Placing& placing, uint8_t grey, Tapped tapped);
    // Darkens all that lies behind a picture as large as the screen.
    static void shadeBehind(engine::Node& picture) { picture.add(makeShade(), -1); }
};
