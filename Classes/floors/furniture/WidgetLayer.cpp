/*
 * Draws the ring of buttons around the edited piece and follows one finger at a time. setUI
 * rebuilds the buttons from their looks. A touch that the gate lets through and that hits a button
 * or the ring is claimed in began, and inside the ring it also grabs the piece. Moves go on to the
 * editor, and ended settles whether the release was a tap or closes the edit step. finger_ ties
 * these together and is set only from the claim to the end.
 */
#include "Classes/floors/furniture/WidgetLayer.h"

#include "Classes/floors/Floor.h"
#include "Classes/floors/furniture/FurnitureEditor.h"
#include "Classes/ui/widgets/Layout.h"

#include <cmath>
#include <numbers>

using namespace engine;

WidgetLayer::WidgetLayer(FurnitureEditor& editor, TouchGate& gate, std::function<void(WidgetButton)> pressed)
    : editor_(editor), gate_(gate), pressed_(std::move(pressed)),
      ring_(put(sprite("Furniture/UI/Item_DP_BG.png"), {})), buttonNode_(put(make<Node>(), {})) {}

// --- The buttons

void WidgetLayer::setUI(Vec2 place, const WidgetButtons& buttons) {
    setPosition(place);
    // The new looks are stored before any button is built, since addButton and placeOf read
    // buttons_. With equal looks the ring only moves, and its controls stay as they are.
    if (std::exchange(buttons_, buttons) == buttons) return;
    controls_.clear();
    buttonNode_->removeAll();
    for (int which = 0; which < widgetButtons; ++which)
        if (buttons.looks[which] != WidgetButtons::absent) addButton(WidgetButton(which));
}

Sprite* WidgetLayer::button(WidgetButton which) const { return buttonNode_->child<Sprite>(int(which)); }

Vec2 WidgetLayer::placeOf(WidgetButton which) const {
    // Degrees from the right, by button. A chair that stands here already has six, which move closer.
    constexpr float usual[] = {230, 310, 90, 90, 90, 165, 15, 310},
                    ofSix[] = {230, 310, 90, 50, 130, 180, 0, 310};
    // A look counts here unless it is absent, so a dimmed store button brings the closer layout
    // too.
    const bool six = buttons_[WidgetButton::flip] && buttons_[WidgetButton::store];
    const float degrees = (six ? ofSix : usual)[int(which)],
                angle = degrees * std::numbers::pi_v<float> / 180;
    // Straight up uses half the ring's height, the rest half its width: cancel at 230 degrees lies
    // at about (-0.64, -0.77) times that radius.
    if (degrees == 90) return {0, ring_->size().h / 2};
    return Vec2{std::cos(angle), std::sin(angle)} * (ring_->size().w / 2);
}

void WidgetLayer::addButton(WidgetButton which) {
    constexpr const char* names[] = {"Cancel", "Enter", "All", "Turn", "Inven", "Sell", "Buy", "Enter"};
    const bool usable = buttons_[which] == WidgetButtons::usable;
    // The button for the whole storey lies over the store button, which answers only while that is dimmed.
    const bool covers = which == WidgetButton::all;
    Sprite* picture =
        buttonNode_->put(sprite(std::string("Furniture/UI/Item_DP_") + names[int(which)] + ".png"),
                         {.at = placeOf(which), .z = covers, .tag = int(which)});
    picture->setOpacity(usable ? 255 : 100);
    // The dimmed picture is already drawn at this point; without a control it takes no tap, which
    // leaves the one below reachable.
    if (covers && !usable && buttons_[WidgetButton::store]) return;
    controls_.add({.picture = picture,
                   .tapped = usable ? [this, which] { pressed_(which); } : std::function<void()>(),
                   .tapLimit = 100,
                   .look = [](Node& node, bool down) {
                       node.setColor(down ? Color{125, 125, 125} : white);
                   }});
}

// --- Touches

void WidgetLayer::onEnter() {
    const auto hasFinger = [this](const Touches& touches) {
        return std::ranges::count(touches, finger_) > 0;
    };
    listen(TouchListener{
        .began = [this](const Touches& touches) { began(*touches.front()); },
        .moved =
            [=, this](const Touches& touches) {
                if (hasFinger(touches) && gate_.hears(Hearer::widget, *finger_)) editor_.drag(finger_->at());
            },
        .ended =
            [=, this](const Touches& touches) {
                if (hasFinger(touches)) ended(gate_.hears(Hearer::widget, *finger_) && touches.size() == 1);
            },
        .cancelled =
            [=, this](const Touches& touches) {
                if (hasFinger(touches)) ended(false);
            },
    });
}

void WidgetLayer::began(Touch& touch) {
    if (finger_ && !finger_->down()) ended(false); // its release went unheard
    if (!gate_.hearsPress(Hearer::widget, touch) || !gate_.isAlone(touch)) return;
    const bool onButton = controls_.began(touch), inRing = showsAt(*ring_, touch.at());
    if (!onButton && !inRing) return;
    finger_ = &touch;
    gate_.takeTouch(Hearer::widget);
    editor_.letGo(); // another finger may rest there
    if (inRing) editor_.grab(touch.at());
}

void WidgetLayer::ended(bool heard) {
    // The member is emptied before any callback runs, while the local reference still holds the
    // touch for the controls.
    const Ref<Touch> touch = std::exchange(finger_, nullptr);
    // letGo comes first so that it runs on every release, heard or not. If it returns true, no
    // button is pressed. Only a tap that a control accepts skips the two calls below.
    if (!editor_.letGo() && heard && controls_.ended(*touch)) return;
    controls_.cancelled();
    editor_.moveEndedFurniture();
}
