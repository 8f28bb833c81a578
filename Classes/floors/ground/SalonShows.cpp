/*
 * Plays the dyeing or tanning of one guest as a timetable of frames counted from the start. The
 * furnishings get their whole movement at once from runHood or runBooth, while play hangs the
 * guest's moments on the hood's body as separate delayed calls. The two sides run next to each
 * other without signals between them, so a duration changed on one side has to be matched on the
 * other. Both shows close with flourish and then the finished callback.
 */
#include "Classes/floors/ground/SalonShows.h"

#include "Classes/StoreVal.h"
#include "Classes/avatar/HairTones.h"
#include "Classes/avatar/Person.h"
#include "Classes/avatar/PlayerLook.h"
#include "Classes/floors/ground/Boutique.h"
#include "Classes/ui/shows/Timeline.h"
#include "Classes/ui/widgets/Layout.h"
#include "engine/scene/Particles.h"

#include <algorithm>

using namespace engine;
using namespace engine::act;

namespace {

const std::string folder = "Floor/Shop/";

// --- What both have

struct Moment {
    float seconds; // from the start
    std::function<void(Person&)> happens;
};

// The furnishings keep the time, for the guest's own actions are stopped now and then.
void play(const Sitting& sitting, const std::vector<Moment>& moments) {
    // Each delayed call holds this Ref and its own copy of the function, so the guest stays alive
    // until the last moment has passed, and the Sitting itself may go as soon as play returns.
    const Ref<Person> guest = &sitting.guest;
    for (const auto& [seconds, happens] : moments)
        sitting.boutique.permBody->run(later(seconds, [guest, happens] { happens(*guest); }));
}

// The walk takes 30 frames. The timetables leave just that before the next moment that stops the
// guest: 76 to 106 after dyeing, 0 to 30 and 135 to 165 for tanning.
void walkBy(Person& guest, Vec2 way) {
    guest.run(ease::sineInOut(moveBy(30_f, way)));
    guest.setWalkAction(1);
}

// They show from one frame until another, and the last ones run out.
ShowPart sparks(const std::string& file, Vec2 place, int z, float scale, float grown, float from,
                float until) {
    Particles* effect = Particles::file(folder + file + ".plist");
    if (!effect) return {};
    // With -1 the effect goes on until the second track stops it. Both tracks count from the
    // start, so 18 until 76 gives 58 frames of new sparks; then the effect removes itself.
    effect->setDuration(-1);
    effect->removeWhenFinished();
    return {.place = place,
            .scale = scale,
            .z = z,
            .tracks = {{delay(from), show(), scaleTo(5_f, grown)},
                       {delay(until), call([effect] { effect->stop(); })}},
            .hidden = true,
            .node = effect};
}

// A cheer of five pictures in Korean and three otherwise, one after the other.
void popWords(Person& guest, const std::string& name) {
    const bool korean = StoreVal::shared()->device_language == "kr";
    const Action wordPop = together({sequence({delay(3_f), moveBy(3_f, {0, -30})}),
                                     sequence({ease::sineIn(scaleTo(3_f, 1)),
                                               ease::sineOut(scaleTo(3_f, 1.1f, 0.9f)), scaleTo(3_f, 1)})});
    for (int i = 0; i < (korean ? 5 : 3); ++i) {
        Sprite* word = guest.put(shopPicture(name + std::to_string(i + 1) + (korean ? "" : "_EN")),
                                 {.at = {0, 225}, .z = 100});
        // Without height at first, so that wordPop raises the word from a flat line.
        word->setScale(1, 0);
        word->setVisible(i == 0);
        // In Korean, picture i starts at 2i, pops for 9 frames and rests for 18 - 2i, so the five
        // fade together at frame 27. Otherwise they start 4 frames apart and fade at 27, 29 and
        // 31.
        word->run(sequence({delay(float(i) * (korean ? 2_f : 4_f)), show(), wordPop,
                            delay(18_f - float(i) * 2_f), fadeOut(10_f), removeSelf()}));
    }
}

// Stops the guest before the cheer. The flares lie behind the figure by their negative z and last
// 7 + 21 + 7 = 35 frames; both timetables leave 36 before finished is called.
void flourish(Person& guest, const std::string& words, bool premium) {
    static constexpr Vec2 chest{0, 125};
    const auto flare = [](const char* picture, float scale, int z) {
        return ShowPart{
            .picture = folder + picture,
            .place = chest,
            .scale = scale,
            .z = z,
            .tracks = {{turnTo(35_f, 90)}, {fadeIn(7_f), delay(21_f), fadeOut(7_f), removeSelf()}}};
    };
    guest.setStopAnim();
    popWords(guest, words);
    playShow(guest, {flare("EF_back1.png", 0.6f, -1)});
    if (premium)
        playShow(guest, {flare("EF_back2.png", 0.75f, -2), sparks("Cash_3", chest, -2, 0.25f, 1, 0, 30_f)});
}

// A beat of 10 frames takes 22 this way. The timings of hood and booth count on it.
Action twice(const Action& beat) { return sequence({beat, delay(2_f), beat}); }

// --- Dyeing

// One step of each layer toward its tone; false once all have arrived.
bool hairTick(Hair& hair, const Hair::Tones& tones) {
    constexpr int step = 6;
    // The result lies between the present value and the target, so it can neither overshoot nor
    // wrap in a byte: from 100 toward 200 gives 106, from 198 it gives 200.
    const auto toward = [](int now, int target) {
        return uint8_t(std::clamp(target, now - step, now + step));
    };
    bool going = false;
    for (int i = 0; i < Hair::layerCount; ++i) {
        Sprite* layer = hair.layer(Hair::Layer(i));
        // A layer that isn't there counts as arrived, or the ticking would not end.
        if (!layer) continue;
        const Color now = layer->color(), tone = tones[i];
        layer->setColor({toward(now.r, tone.r), toward(now.g, tone.g), toward(now.b, tone.b)});
        going |= layer->color() != tone;
    }
    return going;
}

// Front and back hair tick by themselves, and each stops its own schedule on arrival. At 6 of 255
// per tick the longest way takes 43 ticks, about 0.7 seconds. The number must be one that has
// tones.
void fadeHair(Person& guest, int color) {
    constexpr int yellowGreen = 8; // lighter at the back when it is fresh
    Hair::Tones tones = *hairTones(color);
    if (color == yellowGreen) tones[Hair::BackBg] = tones[Hair::FrontTone];
    for (Hair* hair : {guest.frontHair(), guest.backHair()}) {
        if (!hair) continue;
        hair->schedule("dye", 1 / 60.0f, [hair, tones](float) {
            if (!hairTick(*hair, tones)) hair->unschedule("dye");
        });
    }
}

Action wobble(float narrow, float tall) {
    return sequence({delay(18_f), twice(sequence({scaleTo(4_f, narrow, tall), scaleTo(3_f, 1.05f, 0.95f),
                                                  scaleTo(3_f, 1)}))});
}

void runHood(const Boutique& boutique, bool premium) {
    const Action bounce = sequence({moveBy(4_f, {0, 5}), moveBy(3_f, {0, 7}), moveBy(3_f, {0, -12})});
    // Down by frame 10, bouncing from 20 to 42, up again from 46 to 56. The ways add up to nothing
    // (5 + 7 - 12 in a bounce, -29 + 29 around them), so the hood is back in its place for the
    // next guest.
    const Action hoodMove = sequence({moveBy(10_f, {0, -29}), delay(10_f), twice(bounce), delay(4_f),
                                      ease::sineOut(moveBy(10_f, {0, 29}))});
    for (Sprite* half : {boutique.permFront, boutique.permBack})
        half->run(together({hoodMove, wobble(0.9f, 1.05f)}));
    boutique.permBody->run(wobble(0.85f, 1.1f));

    Sprite& hood = *boutique.permFront;
    // Two above the guest's 158 in playDyeing, so the front half covers the head.
    hood.setZ(160);
    playShow(
        hood,
        {{.picture = folder + "Perm_operate.png",
          .place = middleOf(hood) + Vec2{0, 36},
          .z = -1,
          .tracks = {{hoodMove}, {delay(10_f), fadeTo(10_f, 150), delay(15_f), fadeOut(10_f), removeSelf()}}},
         sparks(premium ? "Cash_1_Hair" : "Gamemoney_1_Hair", middleOf(hood), 2, 0.25f, 1, 18_f, 76_f)});
}

// --- Tanning

Action swingDoor(std::string_view numbers) { return flipbook(folder + "tanningdoor", numbers, 9_f); }

void runBooth(const Boutique& boutique, bool premium) {
    const Action hop = sequence({moveBy(4_f, {-2, 9}), moveBy(3_f, {2, -19}), moveBy(3_f, {0, 10})});
    const Action squash = sequence({ease::sineOut(scaleTo(4_f, 0.85f, 1.025f)),
                                    ease::backOut(scaleTo(3_f, 1.05f, 0.95f)), scaleTo(3_f, 1)});
    // Nothing moves before frame 60; the two bounces then end at 90. The first scaleTo matters for
    // the door, which waits at a width of 0.9 and has to reach 1 before it is squashed with the
    // rest.
    const Action shake = sequence(
        {delay(60_f), together({sequence({delay(8_f), twice(hop)}),
                                sequence({ease::sineIn(scaleTo(5_f, 1)), delay(3_f), twice(squash)})})});
    Sprite &body = *boutique.tanningBody, &door = *boutique.tanningDoor;
    for (Sprite* piece : {&body, boutique.tanningFront, &door}) piece->run(shake);
    playShow(body, {{.picture = folder + "Tanning_operate.png",
                     .place = middleOf(body),
                     .opacity = 0,
                     .tracks = {{fadeTo(30_f, 160), delay(86_f), fadeOut(30_f), removeSelf()}}}});

    door.setScale(0.9f, 1);
    // Three pictures of 9 frames make a swing of 27: the first lasts from 33 to 60, when the booth
    // starts to shake, and the second from 108 to 135, when the guest walks out.
    door.run(sequence({delay(33_f), swingDoor("321"), delay(48_f), swingDoor("123")}));
    playShow(door, {sparks(premium ? "Cash_2_Tanning" : "Gamemoney_2_Tanning", middleOf(body), 11, 0.5f,
                           1.25f, 60_f, 108_f)});
}

} // namespace

void playDyeing(const Sitting& sitting) {
    const beauty::Color color = sitting.color;
    runHood(sitting.boutique, color.premium());
    sitting.guest.setZ(158); // between the halves of the hood
    const auto getUp = [](Person& guest) {
        guest.setStopAnim();
        guest.restoreAvatar();
        guest.setZ(strollingZ);
        walkBy(guest, {-150, -27});
    };
    // The hair starts to change at 45, one frame before the hood rises, so the new tone comes into
    // view with the head. At 76 the sparks stop and the guest gets up. Colour and callback are
    // copied, for these calls come long after this function has returned.
    play(sitting, {{45_f, [=](Person& guest) { fadeHair(guest, color.number); }},
                   {76_f, getUp},
                   {106_f, [=](Person& guest) { flourish(guest, "Dyeing_", color.premium()); }},
                   {142_f, [finished = sitting.finished](Person&) { finished(); }}});
}

void playTanning(const Sitting& sitting) {
    static constexpr Vec2 inwards{100, 36};
    const beauty::Color color = sitting.color;
    runBooth(sitting.boutique, color.premium());
    walkBy(sitting.guest, inwards);
    // The depth is read now and kept. Two below the door puts the guest behind it from frame 30,
    // when the walk inwards is over.
    const auto standInside = [z = sitting.boutique.tanningDoor->z() - 2](Person& guest) {
        guest.rootNode()->setScaleX(storeyScale);
        guest.setStopAnim();
        guest.setZ(z);
    };
    const auto showOff = [color, z = sitting.boutique.permFront->z() + 1](Person& guest) {
        guest.setZ(z);
        flourish(guest, "Tanning_", color.premium());
    };
    // The skin changes at 60, between the two swings of the door, so the change itself isn't seen.
    // The walk at 135 is the first one reversed and leads back to where the guest stood.
    play(sitting, {{30_f, standInside},
                   {60_f, [=](Person& guest) { guest.changedSkinColor(color.number); }},
                   {135_f, [](Person& guest) { walkBy(guest, Vec2{} - inwards); }},
                   {165_f, showOff},
                   {201_f, [finished = sitting.finished](Person&) { finished(); }}});
}
