#include "Classes/ui/widgets/TapPopup.h"

#include "Classes/data/player/Sounds.h"
#include "Classes/ui/widgets/CaptionedButton.h"

#include <cmath>

using namespace engine;

void TapPopup::touchEnded(const Touch& touch) {
    constexpr float tapLimit = 30;
    if (touch.byWheel()) return;
    sounds::play(sounds::click);
    const Vec2 way = touch.at() - touch.start();
    if (std::hypot(way.x, way.y) <= tapLimit) tapped(touch);
    controls.cancelled();
}

Sprite* TapPopup::addButton(Node& on, const std::string& name, Label* caption, const Placing& placing,
                            Tapped tapped) {
    const Control& button = controls.add(captionedButton(on, name, caption, placing, std::move(tapped)));
    return static_cast<Sprite*>(button.picture.get());
}

void TapPopup::addCross(Node& on, const Placing& placing, uint8_t grey, Tapped tapped) {
    controls.add({.picture = on.put(Sprite::file("UI/Dialog/Button_End.png"), placing),
                  .tapped = std::move(tapped),
                  .look = [grey](Node& cross, bool pressed) {
                      cross.setColor(pressed ? Color{grey, grey, grey} : white);
                  }});
}

void TapPopup::shadeBehind(Node& picture) {
    picture.add(make<ColorLayer>(Color{0, 0, 0, 100}, Size{1300, 800}), -1);
}
