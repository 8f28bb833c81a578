/*
 * Keeps a heart icon and a lock icon at each place of a row and shows or hides them by the ticket
 * count and its limit. check_ticketUI sets the row at once, while tick_checkHeartUI compares the
 * count with mi_ticket_before and animates the places in between. The icons hang on the display
 * and not on the plate, so their positions are the display's.
 */
#include "Classes/building/hud/HeartBar.h"

#include "Classes/StoreVal.h"
#include "Classes/ui/shows/Timeline.h"
#include "Classes/ui/widgets/Layout.h"
#include "Classes/ui/widgets/Style.h"
#include "engine/actions/Action.h"

using namespace engine;
using namespace engine::act;

static constexpr const char* heartPicture = "UI/MainUI/HeartBar_Icon.png";
static constexpr Vec2 lift{0, 32.5f};

static Vec2 spotOf(int place) { return {static_cast<float>(place) * 40.55f + 728, 683}; }
static Action pop() { return sequence({scaleTo(4_f, 1.25f), scaleTo(2_f, 0.8f), scaleTo(2_f, 1)}); }

HeartBar::HeartBar(Node& display) : display_(display) {
    plate_ = display.put(Sprite::file("UI/MainUI/HeartBar.png"), {.at = {945, 681}, .z = 2});
    const auto row = [&](const char* picture, auto& icons) {
        for (int i = 0; i < places; ++i) {
            icons[i] = display.put(Sprite::file(picture), {.at = spotOf(i), .z = 3});
            icons[i]->setVisible(false);
        }
    };
    row("UI/MainUI/HeartBar_nonheart_Icon.png", locks_);
    row(heartPicture, hearts_);
    countdown_ = display.put(styledLabel("", {.size = 24, .color = white}),
                             {.at = {1124, 683}, .anchor = byLeft, .z = 3});
}

void HeartBar::check_ticketUI() {
    for (int i = 0; i < places; ++i) hearts_[i]->setVisible(i < StoreVal::shared()->ticket);
    showLockedPlaces();
}

void HeartBar::showLockedPlaces() {
    const int most = hearts::getMaxTicket();
    // With a limit of 5, places 0 to 4 are open and the locks show from place 5 on.
    for (int i = 0; i < places; ++i) locks_[i]->setVisible(i >= most);
}

void HeartBar::tick_checkHeartUI() {
    StoreVal& store = *StoreVal::shared();
    // The exchange records the new count as it reads the old, so that a change plays once.
    // Clamping keeps the indices within the row: with ten places, going from 12 to 9 takes away
    // only place 9.
    const int before = std::clamp(std::exchange(store.mi_ticket_before, store.ticket), 0, places);
    const int now = std::clamp(store.ticket, 0, places);
    for (int i = now; i < before; ++i) heart_minus(i);
    for (int i = before; i < now; ++i) heart_plus(i);
    // A level, a purchase or a gift opens places too, and spending the gift closes them.
    showLockedPlaces();
}

void HeartBar::heart_plus(int place) {
    Sprite& heart = *hearts_[place];
    const Action drop = moveBy(8_f, lift * -1);
    // An earlier drop may still be running on this sprite and would add its movement to the new
    // one.
    heart.stopActions();
    heart.setVisible(true);
    heart.setOpacity(0);
    heart.setPosition(spotOf(place) + lift);
    heart.run(together({sequence({scaleTo(8_f, 1.15f), delay(4_f), pop()}), fadeIn(10_f), drop}));
    twinkle(heart.position(), 5_f, drop);
}

void HeartBar::heart_minus(int place) {
    // The kept icon hides at once and a throwaway copy plays the exit, so the place can be filled
    // again meanwhile. Scaling (8 + 4 + 8), fading (10 + 10) and rising (12 + 8) all end together
    // at 20, when the copy removes itself.
    hearts_[place]->setVisible(false);
    const Action rise = sequence({delay(12_f), moveBy(8_f, lift)});
    display_.put(Sprite::file(heartPicture), {.at = spotOf(place), .z = 3})
        ->run(together({sequence({pop(), delay(4_f), scaleTo(8_f, 1.15f), removeSelf()}),
                        sequence({delay(10_f), fadeOut(10_f)}), rise}));
    twinkle(spotOf(place), 0, rise);
}

void HeartBar::twinkle(Vec2 heart, float after, const Action& move) {
    Sprite* star = display_.put(Sprite::file("Effect/EF_Twinkle_4.png"),
                                {.at = heart + Vec2{-11, 7}, .z = 4, .scale = 0.15f});
    star->setOpacity(0);
    star->run(sequence({delay(after), fadeIn(3_f), turnBy(7_f, -90), fadeOut(5_f), removeSelf()}));
    // Runs beside the fade, so that the star travels with its heart.
    star->run(move);
}
