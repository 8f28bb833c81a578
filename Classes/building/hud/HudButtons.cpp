/*
 * Builds the sprites of the display's controls from the table in hudControls() and keeps them in
 * an array indexed by control name. An empty slot means that this display lacks the control. Touch
 * handling finds a control with at(), shrinks it with press() and restores it with release().
 * Visibility changes by group, by the sliding main menu, or separately for the buttons of an
 * event. The event's data arrives later through callbacks, which act only while the display is in
 * the scene.
 */
#include "Classes/building/hud/HudButtons.h"

#include "Classes/StoreVal.h"
#include "Classes/building/load/Loaders.h"
#include "Classes/data/rules/SeasonalEvents.h"
#include "Classes/ui/Popups.h"
#include "Classes/ui/shows/Timeline.h"
#include "Classes/ui/widgets/Layout.h"
#include "Classes/ui/widgets/Style.h"
#include "engine/actions/Action.h"
#include "engine/scene/Particles.h"

using namespace engine;

static constexpr int menuZ = 100, badgeTag = 1000;
// Separate tags let a press effect or a slide be replaced on a sprite without stopping the other.
enum { pressing = 1, sliding }; // the tags of actions
static constexpr Vec2 foot{0.5f, 0};

static void addCaption(Sprite& button, std::string_view name, float y, Vec2 anchor) {
    button.put(Sprite::file(inLanguage(std::string(name))),
               {.at = {button.size().w / 2, y}, .anchor = anchor});
}

static Label* addCount(Sprite& button, float y) {
    return button.put(styledLabel("0", {.size = 24, .color = white, .outlineWidth = 2}),
                      {.at = {button.size().w / 2, y}, .z = 3});
}

static Node* addSparkle(Sprite& button) {
    Particles* sparkle = Particles::file("UI/Dialog/Event/Event_wreath2.plist");
    sparkle->setDuration(-1);
    return button.put(sparkle, {.at = {button.size().w / 2 + 5, button.size().h / 2 + 20}, .z = 5});
}

HudButtons::HudButtons(Node& display, bool own) : display_(display) {
    // A visit gets just these two. The bars, the package parts and the event stay null, which the
    // methods below test for.
    if (!own) {
        for (const auto name : {HudControl::friendListButton, HudControl::homeButton})
            add(hudControls()[name]);
        return;
    }
    menuBar_ = display.put(Sprite::file("UI/MainUI/MenuBar_Small.png"),
                           {.at = {65, 0}, .anchor = byCorner, .z = menuZ});
    furnitureBar_ =
        display.put(Sprite::file("Furniture/UI/MenuBar_DPVer.png"), {.at = {640, 0}, .anchor = foot, .z = 3});
    // A control without a picture in the table is left out here; its slot stays null unless
    // adopt() or addEvent() fills it.
    for (const HudControl& control : hudControls())
        if (control.picture && control.group != HudControl::visit) add(control);
    // Hiding comes after the loop, as show() reaches only sprites that exist already.
    menuBar_->setVisible(false);
    show(HudControl::mainMenu, false);
    showFurnitureBar(false);

    Sprite& package = *pictures_[HudControl::packageButton];
    packageDays_ = addCount(package, -20);
    packageSparkle_ = addSparkle(package);
    packagePlate_ = package.put(Sprite::file("UI/MainUI/Button_PackageDday.png"),
                                {.at = packageDays_->position(), .z = 2});
    showPackageDays(StoreVal::shared()->d_dayMonthlyPackage);
    if (const SeasonalEvent* event = runningEvent()) addEvent(*event);
}

void HudButtons::add(const HudControl& control) {
    Sprite* button = pictures_[control.name] =
        display_.put(Sprite::file(control.picture),
                     {.at = control.at, .z = control.group == HudControl::mainMenu ? menuZ : 3});
    if (control.caption)
        addCaption(*button, control.caption, control.captionY,
                   control.group == HudControl::furnitureBar ? Vec2{0.5f, 0.5f} : foot);
}

void HudButtons::addEvent(const SeasonalEvent& event) {
    // The address is kept, so the event must outlive the display.
    event_ = &event;
    Sprite* button = pictures_[HudControl::eventButton] =
        display_.put(Sprite::file(event.button), {.at = {1210, event.buttonY}, .z = 3});
    if (!event.caption.empty()) addCaption(*button, event.caption, button->size().h / 2 - 27.5f, foot);
    if (!event.rewardsButton.empty())
        pictures_[HudControl::eventRewardsButton] =
            display_.put(Sprite::file(event.rewardsButton),
                         {.at = hudControls()[HudControl::eventRewardsButton].at, .z = 3});
    addSparkle(*button);
    // Set before loading starts, because the answer writes into this label.
    eventCounter_ = addCount(*button, 20);
    loadEvent(aMoment);
}

// Until the counters have come the button can't open anything. The pause is the one after a failure.
void HudButtons::loadEvent(float pause) {
    // An answer can come after the display has gone. The weak reference is tested before `this` is
    // touched, since these buttons live inside the display.
    const auto whileShown = [this, alive = Weak(&display_)](auto then) {
        return [=, this] {
            if (alive && alive->inScene()) then();
        };
    };
    // The first failure is followed by a new attempt after aMoment, each later one by an attempt
    // after aWhile. A failure reported while the display is out of the scene ends the attempts.
    event_->load(whileShown([this] { showEventCounter(); }),
                 whileShown([this, pause] { display_.run(later(pause, [this] { loadEvent(aWhile); })); }));
}

const HudControl* HudButtons::at(Vec2 place) const {
    for (const HudControl& control : hudControls()) {
        const Sprite* picture = pictures_[control.name];
        if (picture && picture->visible() && picture->box().contains(place)) return &control;
    }
    return nullptr;
}

static void scale(Sprite& button, float to) {
    button.stopAction(pressing);
    button.run(act::scaleTo(0.1f, to), pressing);
}

// The sprite is remembered so that release() can restore it wherever the finger is lifted. The
// named control must have a picture.
void HudButtons::press(HudControl::Name name) { scale(*pressed_.emplace_back(pictures_[name]), 0.9f); }

void HudButtons::release() {
    // The exchange empties the list, so a second release changes nothing.
    for (Sprite* button : std::exchange(pressed_, {})) scale(*button, 1);
}

void HudButtons::show(HudControl::Group group, bool shown) {
    for (const HudControl& control : hudControls())
        if (control.group == group && pictures_[control.name]) pictures_[control.name]->setVisible(shown);
}

void HudButtons::showSides(bool shown) {
    show(HudControl::side, shown);
    // Tested after the group is shown, so that the buttons of an event that has ended in the
    // meantime do not come back with it.
    if (event_ && !event_->running()) hideEvent();
}

void HudButtons::hideEvent() {
    for (const auto name : {HudControl::eventButton, HudControl::eventRewardsButton})
        if (pictures_[name]) pictures_[name]->setVisible(false);
}

void HudButtons::showFurnitureBar(bool shown) {
    if (furnitureBar_) furnitureBar_->setVisible(shown);
    show(HudControl::furnitureBar, shown);
}

void HudButtons::mainMenuAction(bool open) {
    using namespace act;
    // The bar serves as the lock: a call while it moves, or one that asks for the present state,
    // is dropped.
    if (!menuBar_ || menuBar_->acting() || open == menuOpened_) return;
    menuOpened_ = open;
    popups().guardFromSecondTap();
    const auto slide = [open](Sprite& picture, Vec2 from, const Action& way) {
        picture.stopAction(sliding);
        if (open) picture.setPosition(from), picture.setVisible(true);
        // On the way out the sprite is hidden only at the end; from then on at() no longer finds
        // it.
        picture.run(open ? way : sequence({way, hide()}), sliding);
    };
    // Closing takes the bar 0.1 + 0.1, the delay keeping it busy for the 0.2 that the buttons
    // need. Opening frees it after 0.1 while the buttons move for 0.3, so an early close replaces
    // their slide by its tag.
    slide(*menuBar_, {130, -50},
          open ? moveTo(0.1f, {130, -10}) : sequence({moveTo(0.1f, {130, -100}), delay(0.1f)}));
    for (const HudControl& control : hudControls())
        if (control.group == HudControl::mainMenu)
            slide(*pictures_[control.name], {control.at.x, 14},
                  open ? ease::backOut(moveTo(0.3f, control.at))
                       : ease::sineOut(moveTo(0.2f, {control.at.x, -80})));
}

void HudButtons::showBadges() {
    for (const HudControl& control : hudControls()) {
        Sprite* button = pictures_[control.name];
        if (!button) continue;
        const bool marked = control.name == HudControl::menuButton
                                ? badges::onMainMenu()
                                : control.badge && badges::has(*control.badge);
        // A badge is added only where none hangs yet, so repeated calls do not pile them up.
        if (!marked)
            button->removeAllTagged(badgeTag);
        else if (!button->child(badgeTag))
            button->put(Sprite::file("UI/MainUI/Info_New.png"), {.at = {30, 100}, .z = 10, .tag = badgeTag});
    }
}

void HudButtons::showPackageDays(int days) {
    if (!packageDays_) return;
    // 3 days give "D-3" on its plate without the sparkle; 0 or less gives neither text nor plate,
    // but the sparkle.
    packageDays_->setText(days > 0 ? "D-" + std::to_string(days) : "");
    packagePlate_->setVisible(days > 0);
    packageSparkle_->setVisible(days <= 0);
}

void HudButtons::showEventCounter() {
    if (event_) eventCounter_->setText(std::to_string(event_->counter()));
}

void HudButtons::closeEvent(const SeasonalEvent& event) {
    // An event of another kind can be closed here too, but then the buttons on this display stay.
    // Their visibility is read before they are hidden, as close() is told of it.
    const bool its = event_ && event_->kind == event.kind;
    event.close(its && pictures_[HudControl::eventButton]->visible());
    if (its) hideEvent();
}
