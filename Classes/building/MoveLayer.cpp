/*
 * Builds the whole travelling scene in the constructor and then leaves it to run on actions and
 * one scheduled step per street picture. Nothing here hears how far the loading has come: the
 * marker and the shrinking bar both take the fixed travel time. back_ mirrors the scene, so the
 * street, the bar, the marker and the figure have to agree on its direction.
 */
#include "Classes/building/MoveLayer.h"

#include "Classes/StoreVal.h"
#include "Classes/avatar/Person.h"
#include "Classes/avatar/PlayerLook.h"
#include "Classes/avatar/Portrait.h"
#include "Classes/avatar/Visit.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/rules/Friendship.h"
#include "Classes/ui/shows/Timeline.h"
#include "Classes/ui/widgets/Layout.h"
#include "Classes/ui/widgets/Style.h"
#include "engine/system/Device.h"

using namespace engine;

namespace {

// Drawn from back to front. The walking figure also uses bar, so the bus passes in front of it.
enum Order { ground, bar, bus, portraits, words, icon };
constexpr float barY = 600;
constexpr float travel = 8; // seconds, whatever the loading takes

} // namespace

MoveLayer::MoveLayer(const Visit& visit) : back_(visit.isHome()) {
    setName("moveLayer");
    addTip();
    addStreet();
    addProgress();

    // On the way home the other portrait is that of the friend who is being left.
    const StoreVal& store = *StoreVal::shared();
    put(profile_my_Avatar(), {.at = {140, barY}, .z = portraits});
    put(portrait(back_ ? Look(store.visited) : visit.look, {.framed = true}),
        {.at = {1140, barY}, .z = portraits});
    const std::string caption = back_ ? textOf("building_back", {{"@@@", store.kakaoId}})
                                      : textOf("building_gone", {{"@@@", friendship::nameOf(visit.userId)}});
    put(styledLabel(caption, {.size = 35, .color = white, .align = Align::Middle}),
        {.at = {640, barY}, .z = words});

    put(dressedFigure(playerLook(), back_ ? 0.8f : -0.8f), {.at = {640, 210}, .z = bar})->setWalkAction(0.5f);
    // The bus waits a second, then crosses from x = 1680 to 1680 - 2080 = -400, in the same
    // direction on both journeys.
    playShow(*this, {{.picture = "MoveBuilding/bus_top.png",
                      .place = {1680, 0},
                      .z = bus,
                      .tracks = {{act::delay(1), act::moveBy(3, {-2080, 0})}}}});
}

void MoveLayer::addTip() {
    Sprite* frame =
        playShow(*this, {{.picture = "Temp/Frame_Lock_info.png", .place = {640, 100}, .z = words}})[0];
    frame->put(
        textLabel("move_building_" + std::to_string(dice().between(1, 12)),
                  {.size = 33, .color = white, .outlineWidth = 3, .wrap = 1200, .align = Align::Middle}),
        {.at = middleOf(*frame)});
}

// Two copies, of which the one that has passed goes behind the other.
void MoveLayer::addStreet() {
    // The scenery moves against the walk: to the right on the way home, to the left on the way
    // out.
    const float way = back_ ? 1 : -1;
    for (const float behind : {0.0f, 1.0f}) {
        Sprite* street =
            playShow(*this, {{.picture = "MoveBuilding/BG.png", .place = screenMiddle, .z = ground}})[0];
        const float width = street->size().w;
        street->setX(640 - way * behind * width);
        street->schedule("pass", 0, [=](float) {
            // Measured along the movement, so one formula serves both directions. With a width of
            // 1300, a copy at 1300 goes to 1300 - 2600 + 2.5 = -1297.5. Subtracting two widths
            // instead of setting a fixed place keeps the overshoot, and no gap opens between the
            // copies.
            const float gone = (street->position().x - 640) * way;
            street->setX(640 + ((gone >= width ? gone - 2 * width : gone) + 2.5f) * way);
        });
    }
}

void MoveLayer::addProgress() {
    // The dark bar is anchored at the end where the journey finishes and shrinks towards it,
    // uncovering the part that the marker has passed.
    playShow(*this, {{.picture = "MoveBuilding/Loadingbar_3.png", .place = {640, barY}, .z = ground},
                     {.picture = "MoveBuilding/Loadingbar_1.png", .place = {640, barY}, .z = bar},
                     {.picture = "MoveBuilding/Loadingbar_2.png", .place = {640, barY}, .z = bar},
                     {.picture = "MoveBuilding/friend_black.png",
                      .place = {back_ ? 158.0f : 1122.0f, barY},
                      .z = bar,
                      .anchor = {back_ ? 0.0f : 1.0f, 0.5f},
                      .tracks = {{act::scaleTo(travel, 0, 1)}}}});

    const Vec2 home{180, barY}, away{1100, barY};
    Node* carrier = put(make<Node>(), {.at = back_ ? away : home, .z = icon, .scale = 0.7f});
    carrier->run(act::moveTo(travel, back_ ? home : away));
    // The journey, the pulsing and the rocking each have their own node, so the two scalings
    // multiply instead of overwriting one another.
    Node* holder = carrier->put(make<Node>(), {});
    holder->run(act::forever(act::sequence({act::scaleTo(5_f, 0.7f, 0.8f), act::scaleTo(5_f, 0.8f, 0.7f)})));
    // One round turns to -10, 0, 10 and back to 0. The sum has to be zero, or the picture would
    // turn further with each repeat.
    const Action left = act::turnBy(10_f, -10), right = act::turnBy(10_f, 10);
    playShow(*holder, {{.picture = "MoveBuilding/Button_FriendList.png", .place = {}}})[0]->run(
        act::forever(act::sequence({left, right, right, left})));
}
