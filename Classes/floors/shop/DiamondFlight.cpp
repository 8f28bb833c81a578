/*
 * Plays a short show from plain data: each picture is a ShowPart with tracks that run side by
 * side, and one call hands them all to playShow. The diamond and its trails follow one shared
 * curve from the counter to the stand, while the ring and the sparkles wait at the stand. The ring
 * and the sparkles begin at `burst`, when the diamond goes.
 */
#include "Classes/floors/shop/DiamondFlight.h"

#include "Classes/floors/Floor.h"
#include "Classes/floors/growth/ShowParts.h"
#include "Classes/ui/shows/Timeline.h"

using namespace engine;
using namespace engine::act;

namespace {

constexpr const char* twinkle = "UI/Ingredient/Image/EF_Twinkle_1.png";
constexpr int z = 99999;
// The flight itself takes only 0.5 s; until this moment the diamond stays at the stand.
constexpr float burst = 40_f;

Action slowing(Action action) { return ease::powerOut(std::move(action), 2); }

ShowPart diamond(Vec2 start, const Action& curve) {
    const Action shiver = sequence({ease::backOut(scaleTo(2_f, 0.9f)), slowing(scaleTo(2_f, 1.1f))});
    return {.picture = "Ingredient/complete/Cash.png",
            .place = start,
            .scale = 1.15f,
            .z = z,
            .tracks = {{curve},
                       {scaleTo(0.5f, 1), repeat(shiver, 3), slowing(scaleTo(0.2f, 0.8f))},
                       {delay(1), fadeOut(7_f)},
                       {delay(burst), removeSelf()}}};
}

// Flies the diamond's own curve, `late` behind it. Each track opens with that delay, so the fades
// and sizes keep step with the flight whatever delay is given.
ShowPart trail(Vec2 start, const Action& curve, float late) {
    return {.picture = twinkle,
            .place = start,
            .scale = 0.3f,
            .z = z,
            .opacity = 0,
            .tracks = {{delay(late), curve},
                       {delay(late + 5_f), scaleTo(7_f, 0.15f), delay(13_f), scaleTo(5_f, 0.4f),
                        scaleTo(5_f, 0.25f)},
                       {delay(late), fadeIn(4_f), delay(0.9f), fadeOut(0.1f)},
                       {delay(late + burst), removeSelf()}}};
}

ShowPart ring(Vec2 end) {
    return {.picture = "circle1_cash.png",
            .place = end,
            .scale = 0.25f,
            .z = z,
            .opacity = 0,
            .tracks = {{delay(burst), flipbook("circle", "1234", 0.1f, "_cash.png"), removeSelf()},
                       {delay(burst), fadeIn(0.1f), delay(5_f), fadeOut(0.1f)}}};
}

struct Sparkle {
    float first;
    Vec2 out;
    float second;
    Vec2 on;
};
// Both moves are relative and add up: the first row ends at (-28, 30.5) from the stand's point.
constexpr Sparkle sparkles[] = {
    {8_f, {-22, 25.5f}, 0.2f, {-6, 5}},
    {8_f, {23, 20}, 0.2f, {6, 7}},
    {8_f, {22, -17}, 0.2f, {5, -6}},
    {5_f, {-26, -11.3f}, 0.3f, {-9, -5}},
    {0.2f, {-23, -27.5f}, 8_f, {-3.3f, -5.2f}},
};

// It starts opaque, unlike the ring, so hide() keeps it out of sight until the burst. Its fade
// ends at 40 + 13 + 7 = 60_f.
ShowPart sparkle(Vec2 end, const Sparkle& way) {
    return {.picture = twinkle,
            .place = end,
            .scale = 0.15f,
            .z = z,
            .tracks = {{hide(), delay(burst), show(), slowing(moveBy(way.first, way.out)),
                        slowing(moveBy(way.second, way.on))},
                       {delay(burst), scaleTo(8_f, 0.3f), scaleTo(8_f, 0.15f)},
                       {delay(burst + 13_f), fadeOut(7_f), removeSelf()}}};
}

} // namespace

void instant_complete_display(Floor& storey, const Node& stand) {
    Node& view = *storey.parent();
    const Vec2 start = view.toNode(inDiamonds.counter);
    const Vec2 end = view.toNode(storey.objectLayer()->toWorld(stand.position() + Vec2{0, 50}));
    const float third = (end.y - start.y) / 3;
    // Both control points stand in the end's column, so the flight swings over to it and then runs
    // along it. With start.y 100 and end.y 400, `third` is 100 and they lie at 200 and 300.
    const Action curve = bezierTo(0.5f, {end.x, start.y + third}, {end.x, end.y - third}, end);

    std::vector<ShowPart> parts{diamond(start, curve), ring(end)};
    for (const float late : {6_f, 8_f, 10_f, 12_f, 14_f}) parts.push_back(trail(start, curve, late));
    for (const Sparkle& way : sparkles) parts.push_back(sparkle(end, way));
    playShow(view, parts);
}
