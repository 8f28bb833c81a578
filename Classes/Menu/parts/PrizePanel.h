#pragma once

#include "Classes/ui/widgets/Controls.h"

#include <string>

// What a machine or a box has given. The picture is as large as the screen and stands in its middle; how it
// comes in is left to whoever shows it.
class PrizePanel : public engine::Sprite {
public:
    struct Prize {
        engine::Node* icon;    // or none
        std::string amount;    // "x3", "+200"
        std::string name = {}; // above the icon
    };
    PrizePanel(const Prize& prize, const std::string& captionTag);

    // Its one button, for the popup's controls.
    Control button(std::function<void()> tapped) const;

private:
    Control button_;
};
