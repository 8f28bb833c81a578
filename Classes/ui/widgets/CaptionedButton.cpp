#include "Classes/ui/widgets/CaptionedButton.h"

using namespace engine;

Control captionedButton(Node& on, const std::string& name, Node* caption, const Placing& placing,
                        std::function<void()> tapped) {
    constexpr float margin = 6;
    Sprite* button = on.put(make<Sprite>(pictures().file(name + "1.png")), placing);
    const auto [w, h] = button->size();
    button->put(caption, {.at = {w / 2, h / 2}, .z = 1});
    if (const float room = w - 2 * margin; caption && room > 0 && caption->size().w > room)
        caption->setScale(room / caption->size().w);
    return {
        .picture = button, .normal = name + "1.png", .pressed = name + "2.png", .tapped = std::move(tapped)};
}
