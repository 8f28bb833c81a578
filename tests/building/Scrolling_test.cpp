/*
 * Drives the scrolling of the building with made-up fingers and a wheel. Touches enter through
 * events(), reach the listener of a fake building in the next frame and are passed on to
 * Scrolling, which moves and scales the view and reports the storey in view through its callback.
 * The tests then compare the position, scale and storey with numbers worked out by hand.
 */
#include "Classes/building/Scrolling.h"

#include "Classes/ui/CustomScrollView.h"
#include "engine/draw/Wheel.h"
#include "tests/data/Game.h"
#include "tests/ui/FakeBuilding.h"

using namespace engine;
using Phase = Events::Phase;

namespace {

// Six storeys at their full size, with the third at the lower edge of the screen.
struct Scrolled : GameTest {
    Ref<FakeBuilding> building = make<FakeBuilding>();
    Ref<CustomScrollView> view = make<CustomScrollView>();
    int inView = 0;
    // Declared after what it is built from: it takes the view, the gate and a callback that writes
    // inView, so those must come first.
    Scrolling scrolling{*view, building->gate(), [this](int number) { inView = number; }};
    const Vec2 start{-460, -1440};

    Scrolled() {
        auto* scene = make<Scene>();
        scene->add(building);
        loop().show(scene);
        view->setSize({2200, 480});
        view->maxFloor = 6;
        building->put(view.get(), {.at = start});
        building->listen(
            TouchListener{.began = [this](const Touches& all) { scrolling.began(all); },
                          .moved = [this](const Touches& all) { scrolling.moved(all); },
                          .ended = [this](const Touches& all) { scrolling.ended(all); },
                          .cancelled = [this](const Touches& all) { scrolling.cancelled(all); }});
    }
    // The frame that follows keeps the events apart; a drag of five moves takes five frames, which
    // gives it a speed.
    static void touch(Phase phase, std::vector<Events::Finger> fingers) {
        events().touch(phase, std::move(fingers));
        loop().frame();
    }
    // One step a frame; gives how far the building has come when all is at rest.
    Vec2 drag(Vec2 step, int steps) {
        const Vec2 before = view->position();
        Vec2 at{640, 360};
        touch(Phase::Began, {{1, at}});
        for (int i = 0; i < steps; ++i) touch(Phase::Moved, {{1, at += step}});
        touch(Phase::Ended, {{1, at}});
        // Thirty frames without a finger let a glide run out before the way is measured.
        for (int i = 0; i < 30; ++i) loop().frame();
        return view->position() - before;
    }
    // Around (500, 300), from 200 apart to this distance.
    void pinch(float distance) {
        const auto apart = [](float by) {
            return std::vector<Events::Finger>{{1, {500 - by / 2, 300}}, {2, {500 + by / 2, 300}}};
        };
        const float before = view->scale();
        // Up to a distance of 200 the scale must not change. From there it follows the ratio, so
        // 160 gives 160 / 200 = 0.8 of the scale before.
        touch(Phase::Began, apart(190));
        for (const float by : {196.0f, 200.0f}) touch(Phase::Moved, apart(by));
        EXPECT_EQ(view->scale(), before);
        for (const float by : {200.02f, distance}) touch(Phase::Moved, apart(by));
        touch(Phase::Ended, apart(distance));
    }
};

} // namespace

TEST_F(Scrolled, FollowsADragAndGlidesOnAfterAFlick) {
    // The first three moves do not shift the view, so 23 moves of (5, -10) give 20 times the step,
    // (100, -200). A flick of five moves gives 2 * 40 = 80 and glides another 144. The cases run
    // on from each other's position, which is why drag() returns a difference.
    const struct {
        const char* what;
        int mode;
        Vec2 step;
        int steps;
        Vec2 way;
    } cases[] = {
        {"a slow drag counts from its third move", modeBuilding, {5, -10}, 23, {100, -200}},
        {"a flick", modeBuilding, {0, 40}, 5, {0, 80 + 144}},
        {"no glide in the interior", modeInterior, {0, 40}, 5, {0, 80}},
        {"a single move", modeBuilding, {0, 40}, 1, {0, 0}},
        {"under a popup", modePopup, {0, 40}, 5, {0, 0}},
    };
    for (const auto& [what, mode, step, steps, way] : cases) {
        building->gate().setMode(mode);
        EXPECT_NEAR(length(drag(step, steps) - way), 0, 0.01) << what;
    }
}

TEST_F(Scrolled, StopsAtTheEdgesOfTheScenery) {
    for (const int steps : {5, 20}) { // flicked, and dragged
        const Vec2 step = Vec2{300, 300} * (1 / float(steps));
        // Enough to cross the whole range: 20 moves of 15 count as 17, or 255 a drag, and 25 drags
        // make 6375 against a height of 4710 between the limits.
        for (int i = 0; i < 25; ++i) drag(step, steps);
        EXPECT_NEAR(length(view->position() - Vec2{1500, 450}), 0, 0.01);
        EXPECT_EQ(inView, 1);
        for (int i = 0; i < 25; ++i) drag(step * -1, steps);
        // On a screen of 1280 by 720 the right edge of the scenery lies at 3700 and the top at
        // 4980 in the view's own coordinates.
        EXPECT_NEAR(length(view->position() - Vec2{1280 - 3700, 720 - 4980}), 0, 0.01);
        EXPECT_EQ(inView, 6);
    }
    view->setPosition(start);
    // Moves by 17 * -4 = -68 to a height of -1508, still the third storey. The ten further points
    // of the next drag cross into the fourth.
    drag({0, -4}, 20);
    EXPECT_EQ(inView, 3);
    drag({0, -1}, 13);
    EXPECT_EQ(inView, 4);
}

TEST_F(Scrolled, ZoomsAboutTheFingersWithinItsLimits) {
    std::vector<bool> widget;
    building->gate().editor = {.widgetVisible = [&](bool shown) { widget.push_back(shown); }};
    // The point of the building under the middle of the fingers, which must still lie there after
    // the zoom.
    const Vec2 between = view->toNode({500, 300});
    pinch(160);
    EXPECT_NEAR(view->scale(), 0.8f, 0.001);
    EXPECT_NEAR(length(view->toWorld(between) - Vec2{500, 300}), 0, 0.5);
    // Checked before the next pinch, which would add calls of its own.
    EXPECT_THAT(widget, testing::ElementsAre(false, false, true));
    pinch(900);
    EXPECT_EQ(view->scale(), 1.35f);
    pinch(10);
    // The lower limit equals 1280 / 5200, the width of the screen over that of the scenery, from
    // -1500 to 3700.
    EXPECT_EQ(view->scale(), 0.24615385f);
}

TEST_F(Scrolled, FollowsTheWheelFromItsFirstNotchAndBeyondTheScreen) {
    const Vec2 pointer{640, 700};
    Wheel wheel;
    for (const float notches : {-1, -3}) {
        const Vec2 before = view->position();
        // A notch is worth 90, so three move the view by 270. From a pointer at 700 that ends
        // above the upper edge of the screen at 720, and the full way must count all the same.
        wheel.scroll({0, notches}, pointer);
        for (int i = 0; i < 40; ++i) wheel.step(), loop().frame();
        EXPECT_NEAR(view->position().y - before.y, -90 * notches, 0.01);
    }

    // What lies under the pointer is not pressed.
    Ref<Touch> pressed;
    building->listen(TouchListener{.began = [&](const Touches& all) { pressed = all.front(); }});
    touch(Phase::Began, {{Touch::wheelId, pointer}});
    for (const Hearer who : {Hearer::widget, Hearer::display, Hearer::storeys})
        EXPECT_FALSE(building->gate().hearsPress(who, *pressed));
}

TEST_F(Scrolled, ForgetsAFingerThatIsCancelledOrLiftedUnheard) {
    touch(Phase::Began, {{2, {100, 100}}, {3, {200, 100}}});
    touch(Phase::Cancelled, {{2, {100, 100}}});
    // With events switched off, the lifting of finger 3 goes unheard. Were it or finger 2 still
    // remembered, the finger of the next drag would be a second one and could zoom; instead the
    // drag gives its usual (13 - 3) * 10 = 100.
    events().setEnabled(false);
    touch(Phase::Ended, {{3, {200, 100}}});
    events().setEnabled(true);
    EXPECT_EQ(drag({0, 10}, 13), (Vec2{0, 100}));
    EXPECT_EQ(view->scale(), 1);
}
