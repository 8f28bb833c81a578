/*
 * Gives screen tests a shown scene with a FakeBuilding, the sizes of the UI pictures and helpers
 * that act as fingers. The pictures are registered before the scene is shown. Each helper sends
 * its event and then runs a frame, so its effect can be checked right after the call.
 */
#pragma once

// A fixture for what stands on the screen: a building, the pictures of the boxes, and fingers.

#include "engine/draw/Picture.h"
#include "engine/scene/Events.h"
#include "engine/system/Files.h"
#include "server/Checkout.h"
#include "tests/data/Game.h"
#include "tests/ui/FakeBuilding.h"

struct ScreenTest : OnlineTest {
    // The usual places of a box's buttons.
    static constexpr engine::Vec2 confirmButton{755, 245}, cancelButton{525, 245}, loneButton{640, 245};

    engine::Ref<FakeBuilding> building = engine::make<FakeBuilding>();

    ScreenTest() {
        const auto list = engine::files().read(inCheckout("resources/pictures/ui.txt"));
        engine::pictures().addStandIns(list.value(), "ui.txt");
        auto* scene = engine::make<engine::Scene>();
        scene->add(building);
        engine::loop().show(scene);
    }

    static void touch(engine::Events::Phase phase, engine::Vec2 at, int finger) {
        engine::events().touch(phase, {{finger, at}});
        engine::loop().frame();
    }
    static void press(engine::Vec2 at, int finger = 1) { touch(engine::Events::Phase::Began, at, finger); }
    static void release(engine::Vec2 at, int finger = 1) { touch(engine::Events::Phase::Ended, at, finger); }
    // Sends no move in between: the finger goes down at one point and comes up at the other, which
    // makes a tap a drag of no length.
    static void drag(engine::Vec2 from, engine::Vec2 to) { press(from), release(to); }
    static void tap(engine::Vec2 at) { drag(at, at); }
    static void back() {
        engine::events().key(engine::Events::Key::Back);
        engine::loop().frame();
    }
};
