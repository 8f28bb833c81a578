/*
 * Turns presses and releases on the display into button effects, panels and the actions of
 * controls. A press is offered to the bubble, then to the heart panel, then to the control
 * beneath, and it only gives feedback or opens and closes panels. The release decides what is
 * triggered: visit controls first, then hearts, then the control at that place; failing these, the
 * main menu closes. The building's gate is asked before either is handled, and takeTouch() is
 * called where the display claims the touch.
 */
#include "Classes/building/hud/HudTouches.h"

#include "Classes/building/hud/CustomUIView.h"
#include "Classes/building/hud/VisitControls.h"
#include "Classes/data/player/Sounds.h"
#include "Classes/data/records/FriendDataManager.h"
#include "Classes/data/rules/Session.h"
#include "Classes/ui/Discard.h"
#include "Classes/ui/Screens.h"
#include "Classes/ui/Strayed.h"

using namespace engine;

static constexpr int panelZ = 5;

static bool onScreen(const Touch& touch) { return Rect{0, 0, 1280, 720}.contains(touch.at()); }

void HudTouches::listen() {
    display_.listen(TouchListener{
        .began =
            [this](const Touches& touches) {
                Touch& touch = *touches.front();
                if (building_.gate().hearsPress(Hearer::display, touch) && onScreen(touch))
                    pressed(touch.at());
            },
        .ended =
            [this](const Touches& touches) {
                const Touch& touch = *touches.front();
                if (building_.gate().hears(Hearer::display, touch) && onScreen(touch)) released(touch);
                // Stands outside the test, so that pressed buttons return to full size even when
                // the gate refuses the release or it lies off the screen.
                letGo();
            },
        .cancelled = [this](const Touches&) { letGo(); },
    });
}

void HudTouches::letGo() {
    parts_.buttons.release();
    if (heartPanel_) heartPanel_->showPressed(HeartPanel::none);
}

const HudControl* HudTouches::controlAt(Vec2 place) const {
    const HudControl* control = parts_.buttons.at(place);
    if (!control || (control->name == HudControl::chattingButton && !building_.gate().chatTouchEnabled()))
        return nullptr;
    // While the buttons are inactive, the furniture bar still answers.
    return building_.gate().buttonsActive() || control->group == HudControl::furnitureBar ? control : nullptr;
}

// --- The press

void HudTouches::pressed(Vec2 place) {
    if (building_.gate().buttonsActive() && (pressBubble(place) || pressHeartPanel(place))) return;
    const HudControl* control = controlAt(place);
    // Controls have no press effect on a visit; they act on release alone.
    if (!control || parts_.visit) return;
    if (control->press != HudControl::nothing) parts_.buttons.press(control->name);
    if (control->press == HudControl::shrinksAndTakes) building_.gate().takeTouch();
}

bool HudTouches::pressBubble(Vec2 place) {
    const Sprite* opener = parts_.visit ? parts_.status.profileFrame() : parts_.status.statusOutline();
    const bool onOpener = opener->box().contains(place);
    // A press on the opener closes an open bubble and does not open another. One elsewhere outside
    // closes it as well, and one inside falls through to the heart panel and the controls.
    const bool closes = bubble_ && (onOpener || !bubble_->box().contains(place));
    if (onOpener || closes) building_.gate().takeTouch();
    if (onOpener && !parts_.visit) sounds::play(sounds::menuClick);
    if (closes) return discard(bubble_), true;
    if (!onOpener) return false;
    if (!parts_.visit)
        bubble_ = exp_info_bg();
    else if (const FriendData* owner = FriendDataManager::shared()->getFriendData(session().userId))
        bubble_ = profile_info_bg(owner->profileText);
    display_.add(bubble_, panelZ);
    return true;
}

bool HudTouches::pressHeartPanel(Vec2 place) {
    if (!heartPanel_) return false;
    // With the panel open, each press that gets here is claimed, whether it lands inside or
    // outside.
    building_.gate().takeTouch();
    if (!heartPanel_->box().contains(place)) return discard(heartPanel_), true;
    heartPanel_->showPressed(heartPanel_->wayAt(place));
    return true;
}

// --- The release. It does not ask where the press was, only how far the finger has come.

void HudTouches::released(const Touch& touch) {
    // The bar may have come up under a finger that holds a piece of furniture.
    if (const auto& editor = building_.gate().editor; editor && editor->carrying) return;
    const Vec2 place = touch.at();
    const bool stayed = !hasStrayed(touch.start(), place);
    if (parts_.visit && stayed && parts_.visit->tap(place, building_)) return;
    // An open heart panel uses up the release, even of a finger that has strayed, so it is asked
    // before the controls.
    if (parts_.heartBar && building_.gate().buttonsActive() && releaseHearts(place, stayed)) return;
    if (const HudControl* control = stayed ? controlAt(place) : nullptr) return tap(*control);
    // The tap that closes the menu is none for a storey.
    if (stayed && display_.menuOpened()) building_.gate().takeTouch();
    // Reached when the finger strayed or met no control; with the menu closed already this does
    // nothing.
    display_.mainMenuAction(false);
}

bool HudTouches::releaseHearts(Vec2 place, bool stayed) {
    if (!heartPanel_) {
        if (!stayed || !parts_.heartBar->box().contains(place)) return false;
        sounds::play(sounds::menuClick);
        display_.add(heartPanel_ = make<HeartPanel>(), panelZ);
        building_.gate().takeTouch();
        return true;
    }
    // Read before the panel is discarded. A finger that slid from one button to another gets the
    // one it was lifted on.
    const HeartPanel::Way way = heartPanel_->wayAt(place);
    const bool outside = !heartPanel_->box().contains(place);
    if (outside) sounds::play(sounds::menuClick);
    if (outside || way != HeartPanel::none) discard(heartPanel_);

    if (way == HeartPanel::shop)
        building_.screens().open(screen::Shop{.page = ShopPageId::charge, .tab = screen::Shop::hearts});
    if (way == HeartPanel::monthlyPackage) building_.screens().open(screen::MonthlyPackage{});
    if (way == HeartPanel::mailbox) {
        // Cleared before showBadges(), which reads the badges to decide what stays marked.
        badges::clear(Badge::Mail);
        display_.showBadges();
        openMailbox(building_);
    }
    return true;
}

void HudTouches::tap(const HudControl& control) {
    building_.gate().takeTouch();
    const bool marked = control.badge && badges::has(*control.badge);
    if (control.click == HudControl::always || (control.click == HudControl::whenMarked && marked))
        sounds::play(sounds::menuClick);
    // The ranking badge is the exception that a tap does not clear here.
    if (marked && control.badge != Badge::Ranking) {
        badges::clear(*control.badge);
        if (!parts_.visit) display_.showBadges();
    }
    if (control.group == HudControl::mainMenu) display_.mainMenuAction(false);
    control.tapped(building_, display_);
}
