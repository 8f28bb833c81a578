/*
 * Makes the usual buttons, puts their pictures on a node and returns the control for the screen to
 * add to its own. Without that step the button shows but hears no touch.
 */
#include "Classes/ui/widgets/CaptionedButton.h"

using namespace engine;

Control captionedButton(Node& on, const std::string& name, Label* caption, const Placing& placing,
                        std::function<void()> tapped) {
    constexpr float margin = 10;
    Sprite* button = on.put(sprite(name + "1.png"), placing);
    // A button 200 wide leaves 180 for its caption.
    if (caption)
        button->put(fitted(caption, button->size().w - 2 * margin), {.at = middleOf(*button), .z = 1});
    return {
        .picture = button, .normal = name + "1.png", .pressed = name + "2.png", .tapped = std::move(tapped)};
}

Control closingCross(Node& on, const Placing& placing, std::function<void()> tapped, uint8_t grey) {
    const auto darken = [grey](Node& cross, bool pressed) {
        cross.setColor(pressed ? Color{grey, grey, grey} : white);
    };
    // No pressed picture is named, so the press shows through the look alone.
    return {.picture = on.put(sprite("UI/Dialog/Button_End.png"), placing),
            .tapped = std::move(tapped),
            .look = darken};
}
