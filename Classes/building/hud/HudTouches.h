#pragma once

// What a finger does on the head-up display, and the panels that it opens there.

#include "Classes/building/hud/InfoPanels.h"

class Building;
class CustomUIView;
class HudButtons;
class StatusCorner;
class VisitControls;
struct HudControl;

class HudTouches {
public:
    struct Parts {
        StatusCorner& status;
        HudButtons& buttons;
        engine::Sprite* heartBar; // at home
        VisitControls* visit;     // or else
    };
    HudTouches(Building& building, CustomUIView& display, Parts parts)
        : building_(building), display_(display), parts_(parts) {}

    void listen();

private:
    void pressed(engine::Vec2 place);
    void released(const engine::Touch& touch);
    void letGo();

    bool pressBubble(engine::Vec2 place);
    bool pressHeartPanel(engine::Vec2 place);
    bool releaseHearts(engine::Vec2 place, bool stayed);
    const HudControl* controlAt(engine::Vec2 place) const;
    void tap(const HudControl& control);

    Building& building_;
    CustomUIView& display_;
    Parts parts_;
    engine::Ref<engine::Sprite> bubble_; // the experience, or on a visit the owner's introduction
    engine::Ref<HeartPanel> heartPanel_;
};
