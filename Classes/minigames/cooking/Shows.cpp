/*
 * Draws the short effects of a round: rings, coins, marks, skills, won time and the combo. Each
 * function puts its pictures on a node it is given and leaves them to an action or to the shared
 * Effect, so nothing is handed back for the caller to clear away. Fixed tables choose the pictures
 * for marks and skills. Where a speed is passed, it multiplies durations, so 0.5 makes an effect
 * twice as fast.
 */
#include "Classes/minigames/cooking/Shows.h"

#include "Classes/StoreVal.h"
#include "Classes/ui/shows/Effect.h"
#include "Classes/ui/shows/Timeline.h"
#include "engine/scene/Label.h"

using namespace engine;

namespace cooking {

Sprite* putPicture(Node& on, std::string_view name, const Placing& placing) {
    // An empty name gives a sprite with an empty frame and skips the look-up.
    return on.put(make<Sprite>(name.empty() ? Frame{} : pictureNamed(name)), placing);
}

Action pulse(float factor, float seconds) {
    const Action grow = act::scaleBy(seconds, factor);
    // The second half undoes the first, so the node ends at the scale it began with, after twice
    // the given seconds.
    return act::sequence({grow, act::reverse(grow)});
}

void showRing(Node& on, Vec2 at, int z) {
    Effect::shared()->createTouch1Effect(*putPicture(on, "select1_1.png", {.at = at, .z = z, .scale = 1.3f}));
}

void showCoins(Node& on, float x) {
    const auto coin = [&](float y) { return putPicture(on, "CoinEffect_1.png", {.at = {x, y}, .z = 20}); };
    Sprite *first = coin(522.5f), *second = coin(532.5f), *third = coin(542.5f);
    Effect::shared()->takeMoneyByCustomer(*first, *second, *third);
}

void showMark(Node& customer, Mark mark, float y, float speed) {
    // Indexed by the value of Mark, so the rows must stay in the order perfect, good, bad.
    static constexpr struct {
        const char *word, *burst;
        void (Effect::*play)(Sprite&);
        Vec2 at;
        float shrinking;
    } marks[] = {
        {"Effect/UI/Success_Perfect.png", "success_1.png", &Effect::createPangEffect, {-38, 0}, 0.35f},
        {"Effect/UI/Success_Good.png", "HeartEffect_1_1.png", &Effect::createPangEffect2, {-48, 0}, 0.45f},
        {"Effect/UI/bad.png", "fail_1.png", &Effect::createPang2Effect, {-48, 10}, 0.45f},
    };
    const auto& look = marks[int(mark)];
    // The y passed in is added to the row's own offset: a bad mark with y 100 has its word at
    // (-48, 110).
    const Vec2 at = look.at + Vec2{0, y};
    if (mark != Mark::bad)
        putPicture(customer, "Effect/Vozazi/BG_Circle3.png", {.at = at, .z = 10})
            ->run(act::sequence({act::turnBy(0.5f * speed, 130), act::hide()}));
    (Effect::shared()->*look.play)(*putPicture(customer, look.burst, {.z = 20}));
    // Over the burst, or it could not be read.
    putPicture(customer, look.word, {.at = at, .z = 21})
        ->run(act::sequence(
            {act::scaleTo(0.15f * speed, 1.3f), act::scaleTo(look.shrinking * speed, 1), act::hide()}));
}

void showSkill(Node& on, const Node& customer, Skill skill, bool around) {
    // Here withCustomer is no depth but a sign that the customer's own z is to be used, so that
    // the layer keeps his place among the others.
    enum { behind = 1, front = 200, withCustomer = 0 };
    // A skill may have several rows, and each one that matches is played. A pair of skill and
    // around without a row shows nothing; of the rows for others around, all belong to skillAuto.
    static constexpr struct {
        Skill skill;
        bool around;
        const char *sequence, *file;
        float up;
        int z;
        bool midScreen = false;
    } layers[] = {
        {skillTime, false, "1Time", "1Time_Middle", 240, behind},
        {skillTime, false, "1Time", "1Time_Front", 240, front},
        {skillScore5, false, "2Score5", "2Score5_Front", 240, front},
        {skillScore10, false, "3Score10", "3Score10_Front", 240, front},
        {skillScore10, false, "3Score10", "3Score10_Back", 200, behind},
        {skillFast, false, "4Fast", "4Fast_Front", 240, front},
        {skillAuto, false, "5Auto", "5Auto_Front2", 240, front, true},
        {skillAuto, false, "5Auto", "5Auto_Middle", 240, withCustomer},
        {skillAuto, false, "5Auto", "5Auto_Front1", 240, front},
        {skillAuto, true, "5Auto_etc", "5Auto_around_Middle", 240, withCustomer},
        {skillAuto, true, "5Auto_etc", "5Auto_around_Front", 240, front},
        {skillMenu, false, "6Menu", "6Menu_Middle", 240, withCustomer},
        {skillSuccess, false, "7Success", "7Success_Middle", 200, withCustomer},
        {skillSuccess, false, "7Success", "7Success_Front", 200, front},
        {skillSuccess, false, "7Success", "7Success_Back", 200, behind},
    };
    // The position is used on the other node without conversion, so both must share the same
    // coordinates.
    const auto [x, y] = customer.position();
    for (const auto& layer : layers) {
        if (layer.skill != skill || layer.around != around) continue;
        const std::string file = std::string("Effect/Guest/") + layer.file;
        // Only the carrier's own effects go through the choice of a file by language; those around
        // him use the plain name.
        playSceneOnce(on, around ? file : StoreVal::shared()->getSceneFileLanguage(file), layer.sequence,
                      {layer.midScreen ? 640 : x, y + layer.up},
                      layer.z == withCustomer ? customer.z() : layer.z);
    }
}

void showTimeWon(Node& on, float speed) {
    flash(on, "TimeUp_", "23456", 0.19f * speed, {.at = {100, 600}, .z = 10});
}

void set_combo(Node& on, int combo, const ComboPlaces& places, float speed) {
    const float seconds = 0.5f * speed;
    // Ends by removing its node, so the words and digits of quick combos don't pile up.
    const Action fade = act::sequence({act::fadeTo(seconds, 0), act::removeSelf()});
    // Goes from the units to the left, 55 apart. A combo of 0 shows the word alone.
    for (int digit = 0, rest = combo; digit < places.digits && rest > 0; ++digit, rest /= 10) {
        // The last place takes all that is left, so no digit is lost: 1234 in three places is
        // drawn as 4, 3 and then 12.
        const int shown = digit == places.digits - 1 ? rest : rest % 10;
        on.put(make<DigitLabel>(std::to_string(shown), "Effect/UI/Combo_Nummber.png", Size{62, 77}),
               {.at = places.units - Vec2{55.0f * float(digit), 0}, .anchor = places.anchor, .z = 11})
            ->run(act::together({fade, act::scaleTo(seconds, 1.3f)}));
    }
    putPicture(on, "Effect/UI/Combo.png", {.at = places.word, .z = 11})->run(fade);
}

} // namespace cooking
