/*
 * Drags the content of a scroll view with simulated fingers and checks where it goes during the
 * touch, after it and when the game moves it. show() puts a view of 200 x 100 into the scene,
 * touch() sends one event and runs one frame, and wait() lets further frames pass. Speed therefore
 * comes from the way between two touch() calls. The offset is the position of the content within
 * the view, so it is negative once the content is scrolled.
 */
#include "engine/scene/ScrollView.h"

#include "engine/Engine.h"
#include "engine/Loop.h"

#include <gmock/gmock.h>

using namespace engine;
using Axis = ScrollView::Axis;
using enum Events::Phase;

namespace {

class ScrollView_ : public testing::Test {
protected:
    // The members are made before this body runs, so the engine is there for loop() although it is
    // declared further down.
    ScrollView_() { loop().show(scene); }

    // 200 x 100 at (100, 100).
    ScrollView* show(Size content, Axis axis = Axis::Vertical) {
        Node* node = make<Layer>();
        node->setSize(content);
        view = make<ScrollView>(Size{200, 100}, node, axis);
        view->setPosition(100, 100);
        scene->add(view);
        return view;
    }
    void touch(Events::Phase phase, Vec2 at, int finger = 1) {
        events().touch(phase, {{finger, at}});
        loop().frame();
    }
    static void wait(float seconds) {
        for (; seconds > 0; seconds -= Loop::frameTime) loop().frame();
    }

    Engine engine;
    Ref<Scene> scene = make<Scene>();
    Ref<ScrollView> view;
};

} // namespace

TEST_F(ScrollView_, MovesItsContentWithTheFingerAndRunsBackToCoverTheView) {
    // Content of 300 in a view of 100 may rest from -200 to 0: 40 runs back to 0, and -280 to
    // -200. Content that is too short rests at the upper edge, 100 - 40 = 60, and content that is
    // too narrow at the left, 0. The direction outside of the axis keeps its start, as the 7 does
    // in "sideways".
    const struct {
        const char* what;
        Axis axis;
        Size content;
        Vec2 start, way, held, rest;
    } cases[] = {
        {"within", Axis::Vertical, {200, 300}, {0, -200}, {50, 80}, {0, -120}, {0, -120}},
        {"beyond the end", Axis::Vertical, {200, 300}, {0, -50}, {0, 90}, {0, 40}, {0, 0}},
        {"beyond the top", Axis::Vertical, {200, 300}, {0, -200}, {0, -80}, {0, -280}, {0, -200}},
        {"too short", Axis::Vertical, {200, 40}, {0, 60}, {0, -50}, {0, 10}, {0, 60}},
        {"sideways", Axis::Horizontal, {500, 100}, {-100, 7}, {-90, 50}, {-190, 7}, {-190, 7}},
        {"too narrow", Axis::Horizontal, {50, 100}, {0, 0}, {80, 0}, {80, 0}, {0, 0}},
        {"both", Axis::Both, {500, 300}, {-100, -100}, {-90, 50}, {-190, -50}, {-190, -50}},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.what);
        show(c.content, c.axis)->setOffset(c.start);
        // The middle of the view. A way of 90 upwards ends at 240, outside of the view, and the
        // content still follows.
        const Vec2 finger{200, 150};
        touch(Began, finger), touch(Moved, finger + c.way);
        EXPECT_EQ(view->content()->position(), c.held);
        wait(0.5f); // the finger rests before it lifts
        // After the rest the lifting is no fling, so the content moves on only if it has to cover
        // the view again.
        touch(Ended, finger + c.way);
        wait(0.5f);
        EXPECT_EQ(view->content()->position(), c.rest);
        scene->removeAll();
    }
}

TEST_F(ScrollView_, GoesOnALittleAfterAFling) {
    // The start lies far from both ends, -2900 and 0, so neither can stop the fling early.
    show({200, 3000})->setOffset({0, -2000});
    touch(Began, {200, 110});
    for (float y = 120; y <= 180; y += 10) touch(Moved, {200, y});
    touch(Ended, {200, 180});
    // Read after the finger has lifted, so the limits below measure just the way that the content
    // goes by itself.
    const float released = view->offset().y;
    wait(3);
    EXPECT_GT(view->offset().y, released + 50);
    EXPECT_LT(view->offset().y, released + 400);

    // A tap that trembles moves nothing on.
    touch(Began, {200, 110}), touch(Moved, {200, 115}), touch(Ended, {200, 115});
    const float tapped = view->offset().y;
    wait(1);
    EXPECT_EQ(view->offset().y, tapped);
}

TEST_F(ScrollView_, StaysWithinItsContentWithoutBounces) {
    show({200, 300})->setBounces(false);
    // The finger stays down: 80 beyond the end must not show even during the drag.
    touch(Began, {200, 110}), touch(Moved, {200, 190});
    EXPECT_EQ(view->offset(), Vec2(0, 0));
}

TEST_F(ScrollView_, LeavesTheContentWhereTheGamePutsIt) {
    // 500 lies far outside of what a finger could leave behind, yet nothing runs back without a
    // touch.
    show({200, 300})->setOffset({0, 500});
    wait(1);
    EXPECT_EQ(view->content()->position(), Vec2(0, 500));
    view->setContentSize({200, 900});
    view->setOffset({0, -700}, 0.5f);
    // Half of the time. An even way from 500 to -700 would be at -100 here.
    wait(0.25f);
    EXPECT_LT(view->offset().y, 0);
    EXPECT_GT(view->offset().y, -700);
    wait(0.5f);
    EXPECT_EQ(view->offset(), Vec2(0, -700));

    // Also while it runs back.
    touch(Began, {200, 150}), touch(Moved, {200, 0}), touch(Ended, {200, 0});
    view->content()->setPosition(0, -300);
    wait(1);
    EXPECT_EQ(view->offset(), Vec2(0, -300));
}

TEST_F(ScrollView_, TakesNoTouchWhenItsTouchesAreOffOrItIsHidden) {
    show({200, 300});
    int heard = 0;
    scene->listen(TouchListener{.began = [&](const Touches&) { ++heard; }});
    const auto moves = [&](Vec2 from) {
        view->setOffset({0, -100});
        touch(Began, from), touch(Moved, from + Vec2{0, 20});
        // Asked before the Cancelled, which frees the finger for the next try.
        const bool moved = view->offset() != Vec2{0, -100};
        touch(Cancelled, from);
        return moved;
    };
    // The scene's own listener hears this touch too, though the view scrolls by it. That is why
    // four touches are counted in the end.
    EXPECT_TRUE(moves({150, 150}));
    EXPECT_FALSE(moves({150, 90})); // the content reaches there, the view does not
    view->setTouchEnabled(false);
    EXPECT_FALSE(moves({150, 150}));
    view->setTouchEnabled(true);
    scene->setVisible(false);
    EXPECT_FALSE(moves({150, 150}));
    EXPECT_EQ(heard, 4); // it keeps no touch for itself
}

TEST_F(ScrollView_, FollowsASecondFingerOnlyWhileTheFirstRests) {
    // The first finger takes the offset from -100 to -95, so adding 95 leaves the share of the
    // second: nothing after a rest of 0.2 seconds, its full 30 after 0.4.
    const auto moved = [&](float held) {
        show({200, 300})->setOffset({0, -100});
        touch(Began, {110, 110}), touch(Moved, {110, 115});
        wait(held);
        touch(Began, {200, 150}, 2), touch(Moved, {200, 180}, 2);
        touch(Ended, {200, 180}, 2), touch(Ended, {110, 115});
        return view->offset().y + 95;
    };
    EXPECT_EQ(moved(0.2f), 0);
    EXPECT_EQ(moved(0.4f), 30);
}

TEST_F(ScrollView_, LetsGoOfAFingerThatLiftedWhileEventsWereOff) {
    show({200, 300});
    touch(Began, {200, 110}), touch(Moved, {200, 190});
    events().setEnabled(false);
    // The view doesn't hear this Ended. Without noticing that the finger is gone it would hold the
    // content at 80 instead of letting it run back.
    touch(Ended, {200, 190});
    wait(1);
    EXPECT_EQ(view->offset(), Vec2(0, 0));
}
