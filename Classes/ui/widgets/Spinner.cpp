/*
 * Shows itself while anyone holds the token from turn(), which it watches through a weak pointer.
 * Two events make it hold one itself.
 */
#include "Classes/ui/widgets/Spinner.h"

#include "Classes/ui/widgets/Layout.h"

using namespace engine;

Spinner::Spinner() : Sprite(pictures().file("UI/LoadingCircle.png")) {
    setPosition(screenMiddle);
    setOpacity(50);
    setVisible(false);
}

Spinner::Turn Spinner::turn() {
    Turn turn = turning_.lock();
    // While a token lives, each caller shares it; only after the last is dropped is a new one
    // made.
    if (!turn) turning_ = turn = std::make_shared<char>();
    return turn;
}

void Spinner::onEnter() {
    Sprite::onEnter();
    listen("schedule_rotate_load", [this] { requests_ = turn(); });
    listen("unschedule_rotate_load", [this] { requests_ = nullptr; });
    schedule("turn", 0, [this](float) { step(); });
}

void Spinner::step() {
    setVisible(!turning_.expired());
    // The angle runs from 30 to 360 and then starts at 30 again, so it never grows without end.
    if (visible()) setRotation(std::fmod(rotation(), 360.0f) + 30);
}
