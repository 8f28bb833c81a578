/*
 * Plays a heart and five twinkles as one show on the given stage. The tracks of a part run side by
 * side and the steps within a track one after another, so the timings must be changed together.
 */
#include "Classes/floors/HeartBurst.h"

#include "Classes/ui/shows/Timeline.h"

using namespace engine;

void burstHeart(Node& stage, Vec2 place) {
    // Both tracks last 20_f: the heart grows to its full size during the same last 10_f in which
    // it fades.
    std::vector<ShowPart> parts{{.picture = "Effect/HeartBar_Icon.png",
                                 .place = place,
                                 .scale = 1.75f,
                                 .z = 50,
                                 .tracks = {{act::scaleTo(2_f, 1.25f), act::scaleTo(4_f, 1.5f),
                                             act::delay(4_f), act::scaleTo(10_f, 2)},
                                            {act::delay(10_f), act::fadeOut(10_f), act::removeSelf()}}}};

    constexpr struct {
        float seconds; // of the first way; both take a third of a second
        Vec2 first, second;
        bool pulses;
    } twinkles[] = {
        {5_f, {-22, 25.5f}, {-6, 5}, true},
        {4_f, {23, 20}, {6, 7}, true},
        {5_f, {22, -17}, {5, -6}, true},
        {2_f, {-26, -11.3f}, {-9, -5}, false},
        {3_f, {-23, -27.5f}, {-3.3f, -5.2f}, false},
    };
    for (const auto& [seconds, first, second, pulses] : twinkles) {
        // The twinkles wait 10_f, until the heart starts to fade. The two ways share the next
        // 10_f, for example 2_f and 8_f, and the fade ends last, at 25_f, so removeSelf cuts
        // nothing off.
        parts.push_back(
            {.picture = "Effect/EF_Twinkle_4.png",
             .place = place,
             .scale = 0.15f,
             .z = 450,
             .tracks = {{act::delay(10_f), act::moveBy(seconds, first), act::moveBy(10_f - seconds, second)},
                        {act::hide(), act::delay(10_f), act::show(), act::delay(8_f), act::fadeOut(7_f),
                         act::removeSelf()}}});
        if (pulses) parts.back().tracks.push_back({act::scaleTo(5_f, 0.3f), act::scaleTo(5_f, 0.15f)});
    }
    playShow(stage, parts);
}
