/*
 * Runs actions on the nodes of a shown scene and reads the nodes after frames of chosen length.
 * The fixture holds the engine, a scene with two nodes and a list of notes that calls write into,
 * so both values and the order of calls can be compared. Many times are fractions such as 0.25 or
 * 0.125, which a float holds exactly, and there the results are compared exactly too. An action
 * started between frames begins with the next frame; one started within a frame waits for the one
 * after.
 */
#include "engine/actions/Action.h"

#include "engine/Engine.h"
#include "engine/Loop.h"
#include "engine/scene/Layer.h"
#include "engine/scene/Sprite.h"
#include "engine/system/Log.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;

namespace {

class ActionTest : public testing::Test {
protected:
    ActionTest() {
        loop().show(scene);
        scene->add(node);
        scene->add(other);
    }
    // A function that notes its name.
    Action note(std::string name) {
        // Nothing is noted until the action runs, and a repeated action notes the name once for
        // each pass.
        return act::call([this, name = std::move(name)] { notes.push_back(name); });
    }
    static void frames(int count) {
        while (count-- > 0) loop().frame();
    }

    // Comes first among the members, so it exists before the scene and the nodes are made and is
    // destroyed after them.
    Engine engine;
    Ref<Scene> scene = make<Scene>();
    Ref<Node> node = make<Node>();
    Ref<Node> other = make<Node>();
    std::vector<std::string> notes;
};

// Puts what the steps can change into one text, so a comparison also catches a change to a value
// the step should have left alone. The stream prints six significant digits, which hides tiny
// rounding differences.
std::string look(const Node& n) {
    std::ostringstream out;
    out << n.position().x << ',' << n.position().y << " x" << n.scaleX() << ',' << n.scaleY() << " r"
        << n.rotation() << " k" << n.skew().x << ',' << n.skew().y << " o" << n.opacity() << " c"
        << int(n.color().r) << ',' << int(n.color().g) << ',' << int(n.color().b)
        << (n.visible() ? "" : " hidden");
    return out.str();
}

} // namespace

TEST_F(ActionTest, BeginsInTheNextFrameAndCountsItsTime) {
    node->run(act::moveBy(1, {100, 0}));
    node->setPosition(10, 0); // a step reads its start when it begins
    EXPECT_EQ(node->position(), Vec2(10, 0));
    loop().frame(0.25f);
    // The move starts from the 10 set after run() and gets the whole frame: 10 + 100 * 0.25 = 35.
    EXPECT_EQ(node->position(), Vec2(35, 0));

    // What an answer, a touch, an action or a schedule starts within a frame is for the next one, too.
    const auto start = [this] { other->run(act::sequence({act::hide(), act::moveBy(1, {100, 0})})); };
    // One starter for each stage of a frame: a posted function, an action and a schedule. The
    // schedule takes itself off first, or it would start the action again in the second frame.
    const std::function<void()> starters[] = {
        [&] { loop().post(start); },
        [&] { node->run(act::call(start)); },
        [&] { node->schedule("once", 0, [&](float) { node->unschedule("once"), start(); }); },
    };
    for (const auto& starter : starters) {
        other->setPosition(0, 0);
        other->setVisible(true);
        starter();
        loop().frame(0.25f);
        EXPECT_EQ(other->position(), Vec2(0, 0));
        EXPECT_FALSE(other->visible()) << "leading steps are in force before the drawing";
        loop().frame(0.5f);
        // The frame that started the move gave it no time. Had its 0.25 counted, the node would
        // stand at 75.
        EXPECT_EQ(other->position(), Vec2(50, 0));
        other->stopActions();
    }
}

TEST_F(ActionTest, StartsFromWhatACallBeforeItHasSet) {
    other->run(act::call([this] { node->setPosition(500, 0); }));
    // The action on the other node was started first, so its call sets 500 before this move reads
    // its start. A move that took 0 as its start and added the difference of 10 would end at 510.
    node->run(act::moveTo(1, {10, 0}));
    frames(60);
    EXPECT_EQ(node->position(), Vec2(10, 0));
}

TEST_F(ActionTest, ACallThatStartsItselfRunsOnceAFrame) {
    int calls = 0;
    std::function<void()> again = [&] {
        ++calls;
        node->run(act::sequence({act::delay(0), act::call(again)}));
    };
    // The first call is made by hand and each of the ten frames adds one, hence 11. The delay of 0
    // takes no time, so only the rule that a new action waits for the next frame keeps this from
    // going round for ever.
    again();
    frames(10);
    EXPECT_EQ(calls, 11);
}

TEST_F(ActionTest, LeadingValuesAreInForceOnceBeforeTheDrawing) {
    const Action call = act::call([](Node& n) { n.setOpacity(1); });
    // The text is the look after settling, before any time has passed. Steps without duration
    // count up to the first call, delay or timed step, so a hide behind a call or behind a delay
    // of 0 doesn't show yet. Groups, repeats and easings are looked into, but a repeat gives only
    // its first pass: 3, not 6.
    const struct {
        Action action;
        std::string drawn;
    } cases[] = {
        {act::hide(), "0,0 x1,1 r0 k0,0 o255 c255,255,255 hidden"},
        {act::sequence({act::place({5, 6}), act::scaleTo(0, 2), call, act::hide()}),
         "5,6 x2,2 r0 k0,0 o255 c255,255,255"},
        {act::sequence({act::delay(0), act::hide()}), "0,0 x1,1 r0 k0,0 o255 c255,255,255"},
        {act::sequence(
             {act::together({act::turnBy(0, 9), act::sequence({act::fadeTo(0, 7), act::moveTo(1, {9, 9})})}),
              act::hide()}),
         "0,0 x1,1 r9 k0,0 o7 c255,255,255"},
        {act::repeat(act::sequence({act::moveBy(0, {3, 0}), act::delay(1)}), 2),
         "3,0 x1,1 r0 k0,0 o255 c255,255,255"},
        {act::forever(act::sequence({act::moveBy(0, {3, 0}), act::delay(1)})),
         "3,0 x1,1 r0 k0,0 o255 c255,255,255"},
        {ease::backIn(act::sequence({act::tintTo(0, {1, 2, 3}), act::moveBy(9, {90, 0})})),
         "0,0 x1,1 r0 k0,0 o255 c1,2,3"},
        {act::removeSelf(), "0,0 x1,1 r0 k0,0 o255 c255,255,255"},
    };
    for (const auto& [action, drawn] : cases) {
        const Ref<Node> fresh = make<Node>();
        scene->add(fresh);
        fresh->run(action);
        actions().settle();
        EXPECT_EQ(look(*fresh), drawn);
        const float x = fresh->position().x;
        // Short enough that the timed steps hardly move the node, while a leading moveBy of 3
        // applied again would be far outside the tolerance.
        loop().frame(0.001f);
        EXPECT_NEAR(fresh->position().x, x, 0.1f) << "not a second time";
    }
}

TEST_F(ActionTest, HandsTheRestOfAFrameOn) {
    const Action tick = act::sequence({act::delay(0.25f), note("tick")});
    // Time that a step doesn't use goes to the next one. In the first case the delay takes 0.25 of
    // the 0.5 seconds and the move gets the rest, half its duration, so x is 50. In the fourth,
    // 5.125 seconds are twenty passes of 0.25 and half of another, so x is 5. A group ends with
    // its longest member, and an empty action or a repeat of 0 uses no time.
    const struct {
        Action action;
        std::vector<float> frames;
        float x;
        size_t ticks;
    } cases[] = {
        {act::sequence({act::delay(0.25f), act::moveBy(0.5f, {100, 0})}), {0.5f}, 50, 0},
        {act::sequence({act::moveBy(0.25f, {10, 0}), act::moveTo(0.25f, {20, 0}), act::moveBy(1, {100, 0})}),
         {1},
         70,
         0},
        {act::repeat(act::moveBy(0.25f, {10, 0}), 3), {0.625f}, 25, 0},
        {act::forever(act::sequence({act::moveBy(0.25f, {10, 0}), act::place({0, 0})})), {5.125f}, 5, 0},
        {act::sequence({act::repeat(tick, 3), act::moveBy(1, {100, 0})}), {0.125f, 0.875f}, 25, 3},
        {act::forever(tick), {0.75f, 0.125f, 0.125f}, 0, 4},
        {act::sequence({act::together({act::delay(0.5f), tick}), act::moveBy(1, {100, 0})}), {0.75f}, 25, 1},
        {act::sequence({act::repeat(tick, 0), {}, act::moveBy(1, {100, 0})}), {0.5f}, 50, 0},
    };
    for (const auto& [action, times, x, ticks] : cases) {
        notes.clear();
        node->setPosition(0, 0);
        node->run(action);
        for (const float time : times) loop().frame(time);
        EXPECT_EQ(node->position().x, x);
        EXPECT_EQ(notes.size(), ticks);
        // The endless cases would otherwise go on moving the node and noting ticks in the next
        // round.
        node->stopActions();
    }
}

TEST_F(ActionTest, WaitsOfWholeFramesEndInTheirFrame) {
    // Covers each wait from one frame to ten seconds. The wait is split into two delays, so the
    // rounding of both halves and of the summed frame times must not shift the call: for 7/60 it
    // is still due after six frames and done after the seventh.
    for (int count = 1; count <= 600; ++count) {
        int ended = 0;
        const float wait = static_cast<float>(count) / 60;
        node->run(act::sequence({act::delay(wait / 2), act::delay(wait / 2), act::call([&] { ++ended; })}));
        frames(count - 1);
        ASSERT_EQ(ended, 0) << count;
        frames(1);
        ASSERT_EQ(ended, 1) << count;
        ASSERT_FALSE(node->acting());
    }
}

TEST_F(ActionTest, NothingRepeatedForEverDoesNotHang) {
    // A pass that has no duration and does nothing would repeat without end within one frame, so
    // such an action must not start at all.
    node->run(act::forever({}));
    node->run(act::forever(act::sequence({})));
    node->run(act::repeat(note("never"), 0));
    EXPECT_FALSE(node->acting());
    node->run(act::forever(note("call")));
    frames(3);
    // A call has no duration either, but repeated for ever it gets one pass a frame.
    EXPECT_EQ(notes.size(), 3);
}

TEST_F(ActionTest, MovesAtOnceAllCountAndTheLaterTurnShows) {
    node->run(act::moveTo(1, {100, 0}));
    node->run(act::moveBy(1, {0, 40}));
    node->run(act::jumpBy(1, {10, 0}, 8, 1));
    node->run(act::turnBy(1, 90));
    node->run(act::turnBy(1, -10));
    loop().frame(0.5f);
    // Halfway the moves add up: 50 and 5 make x, while y is 20 plus the jump at its full height of
    // 8.
    EXPECT_EQ(node->position(), Vec2(55, 28));
    // Turns don't add up as moves do. The one started last wins: half of -10.
    EXPECT_EQ(node->rotation(), -5);
    node->setPosition(node->position() + Vec2{1000, 0});
    loop().frame(0.5f);
    // The shift of 1000 made from outside is kept, since moves add their progress to the place the
    // node has: 100 + 10 + 1000. The jump is back at height 0.
    EXPECT_EQ(node->position(), Vec2(1110, 40));

    node->setRotation(350);
    node->run(act::turnTo(1, 0));
    loop().frame(0.5f);
    // From 350 down to 0 the middle is 175; the short way over 360 would give 355.
    EXPECT_EQ(node->rotation(), 175) << "not the short way";
    node->stopActions();
    node->run(
        act::sequence({act::turnTo(0.25f, 0), act::together({act::turnBy(1, 90), act::turnBy(1, -10)})}));
    loop().frame(0.75f);
    // The first turn uses 0.25 seconds, which leaves the group half its second, and again the
    // later of its two turns shows.
    EXPECT_EQ(node->rotation(), -5);
}

TEST_F(ActionTest, ThereAndBackEndsExactlyWhereItBegan) {
    const Vec2 start{0.1f, 333.3f}, way{777.77f, -0.007f};
    // Few of these numbers are exact as floats and the durations don't fit whole frames, so a
    // rounding error left by each pass would add up over the thousand repeats.
    const Action moves[] = {
        act::sequence({act::moveBy(0.11f, way), act::moveBy(0.07f, Vec2{} - way)}),
        act::sequence({act::moveTo(0.11f, way), act::moveTo(0.07f, start)}),
        ease::backInOut(act::sequence({act::jumpBy(0.11f, way, 50, 3), act::moveBy(0.07f, Vec2{} - way)})),
        act::sequence({act::bezierBy(0.11f, {3, 4}, {1, 7.7f}, way),
                       act::reverse(act::bezierBy(0.07f, {3, 4}, {1, 7.7f}, way))}),
    };
    for (const Action& move : moves) {
        node->setPosition(start);
        node->run(act::repeat(move, 1000));
        // The moveTo case runs alone: its targets are fixed places, so it would take back part of
        // what a second action had moved.
        if (&move != &moves[1]) node->run(act::repeat(moves[0], 1000)); // two at once as well
        while (node->acting()) loop().frame();
        EXPECT_EQ(node->position(), start);
    }
}

// The order goes by the start of each action, neither grouped by node nor sorted by z. All three
// waits of 0.1 seconds end in the sixth frame.
TEST_F(ActionTest, StepInTheOrderOfTheirStarts) {
    other->run(act::sequence({act::delay(0.1f), note("other, first")}));
    node->run(act::sequence({act::delay(0.1f), note("node, second")}));
    other->run(act::sequence({act::delay(0.1f), note("other, third")}));
    node->setZ(-1);
    frames(6);
    EXPECT_THAT(notes, ElementsAre("other, first", "node, second", "other, third"));
}

TEST_F(ActionTest, NothingFollowsACallThatEndsTheAction) {
    // Each case ends the action from a call within it and lists what may still be noted in that
    // frame and in the next. "rest", "track" and "later" stand for the next step, the parallel
    // track and a second action with the same tag; none of them may appear. Removing all takes the
    // other node along, so even its note is missing.
    const struct {
        const char* name;
        std::function<void()> end;
        std::vector<std::string> sameFrame, nextFrame;
    } cases[] = {
        {"stop all", [&] { node->stopActions(); }, {"other"}, {}},
        {"stop by tag", [&] { node->stopAction(7); }, {"other"}, {}},
        {"remove", [&] { node->remove(); }, {"other"}, {}},
        {"remove all", [&] { scene->removeAll(); }, {}, {}},
        {"start anew", [&] { node->stopActions(), node->run(note("new"), 7); }, {"other"}, {"new"}},
    };
    for (const auto& [name, end, sameFrame, nextFrame] : cases) {
        SCOPED_TRACE(name);
        // Some cases take the nodes out of the scene, so each round puts them in again.
        scene->add(node);
        scene->add(other);
        const Action ended = act::sequence({act::call(end), note("rest")});
        node->run(act::together({act::repeat(ended, 3), note("track")}), 7);
        node->run(note("later"), 7);
        other->run(note("other"));
        for (const auto& expected : {sameFrame, nextFrame}) {
            notes.clear();
            loop().frame();
            EXPECT_EQ(notes, expected);
        }
        EXPECT_EQ(actions().running(), 0);
    }
}

TEST_F(ActionTest, AStoppedActionLetsGoOfWhatItHeld) {
    const auto held = std::make_shared<int>();
    node->run(act::call([held] {}));
    // Stops the very action whose call is running, so the copy it holds has to go by the end of
    // the frame.
    node->run(act::call([held, this] { node->stopActions(); }));
    // One for the local variable and one for each of the two waiting calls.
    EXPECT_EQ(held.use_count(), 3);
    loop().frame();
    EXPECT_EQ(held.use_count(), 1);
    node->run(act::call([held] {}));
    node->stopActions();
    // An action that never began lets go at once, without waiting for a frame.
    EXPECT_EQ(held.use_count(), 1);
}

TEST_F(ActionTest, AnEasedSequenceRunsBeyondItsEndsAndCallsOnce) {
    // The way goes 100 to the right and then 100 up, in half a second each, so a point on the
    // curve maps to a known place.
    const auto inner = [&] {
        return act::sequence({note("first"), act::moveBy(0.5f, {100, 0}), note("middle"),
                              act::moveBy(0.5f, {0, 100}), note("last")});
    };
    // The corners follow from how far a curve leaves the range from 0 to 1. backIn dips to about
    // -0.1, and as the first half covers 100 in x, that is -20. elasticOut reaches about 1.37,
    // which is 0.87 into the second half of 0.5, so y comes to 174.
    const struct {
        Action action;
        Vec2 low, high;
    } cases[] = {
        {ease::backIn(inner()), {-20, 0}, {100, 100}},
        {ease::backOut(inner()), {0, 0}, {100, 120}},
        {ease::backInOut(act::repeat(inner(), 1)), {-20, 0}, {100, 120}},
        {ease::elasticOut(inner()), {0, 0}, {100, 174}},
        {ease::bounceOut(act::sequence({inner()})), {0, 0}, {100, 100}},
    };
    for (const auto& [action, low, high] : cases) {
        notes.clear();
        node->setPosition(0, 0);
        node->run(action);
        Vec2 min, max;
        while (node->acting()) {
            loop().frame();
            const Vec2 at = node->position();
            min = {std::min(min.x, at.x), std::min(min.y, at.y)};
            max = {std::max(max.x, at.x), std::max(max.y, at.y)};
        }
        EXPECT_NEAR(min.x, low.x, 1);
        EXPECT_NEAR(min.y, low.y, 1);
        EXPECT_NEAR(max.x, high.x, 1);
        EXPECT_NEAR(max.y, high.y, 1);
        EXPECT_EQ(node->position(), Vec2(100, 100));
        // The curves cross the places of the calls several times, yet each call is made once.
        EXPECT_THAT(notes, ElementsAre("first", "middle", "last"));
    }

    // Each pass goes back to its own start.
    node->setScale(1);
    // The curve overshoots and comes back. The second pass must then start from 2, the end of the
    // first, to finish at 4.
    node->run(ease::backOut(act::repeat(act::scaleBy(0.5f, 2), 2)));
    while (node->acting()) loop().frame();
    EXPECT_EQ(node->scale(), 4);
}

TEST_F(ActionTest, EasingsFollowTheirCurves) {
    // One unit in one second, so x is the value of the curve itself. For cubicIn a quarter of the
    // time gives 0.25 to the third power, 0.0156.
    const Action way = act::moveBy(1, {1, 0});
    const struct {
        const char* name;
        Action action;
        float quarter, half, threeQuarters;
    } cases[] = {
        {"sineIn", ease::sineIn(way), 0.0761f, 0.2929f, 0.6173f},
        {"sineOut", ease::sineOut(way), 0.3827f, 0.7071f, 0.9239f},
        {"sineInOut", ease::sineInOut(way), 0.1464f, 0.5f, 0.8536f},
        {"cubicIn", ease::cubicIn(way), 0.0156f, 0.125f, 0.4219f},
        {"cubicOut", ease::cubicOut(way), 0.5781f, 0.875f, 0.9844f},
        {"cubicInOut", ease::cubicInOut(way), 0.0625f, 0.5f, 0.9375f},
        {"backIn", ease::backIn(way), -0.0641f, -0.0877f, 0.1826f},
        {"backOut", ease::backOut(way), 0.8174f, 1.0877f, 1.0641f},
        {"backInOut", ease::backInOut(way), -0.0997f, 0.5f, 1.0997f},
        {"bounceIn", ease::bounceIn(way), 0.0273f, 0.2344f, 0.5273f},
        {"bounceOut", ease::bounceOut(way), 0.4727f, 0.7656f, 0.9727f},
        {"bounceInOut", ease::bounceInOut(way), 0.1172f, 0.5f, 0.8828f},
        {"elasticIn", ease::elasticIn(way), -0.0055f, -0.0156f, 0.0884f},
        {"elasticOut", ease::elasticOut(way), 0.9116f, 1.0156f, 1.0055f},
        {"elasticInOut", ease::elasticInOut(way), 0.012f, 0.5f, 0.988f},
        {"powerIn 1", ease::powerIn(way, 1), 0.25f, 0.5f, 0.75f},
        {"powerIn 2", ease::powerIn(way, 2), 0.0625f, 0.25f, 0.5625f},
        {"powerOut 1", ease::powerOut(way, 1), 0.25f, 0.5f, 0.75f},
        {"powerOut 2", ease::powerOut(way, 2), 0.5f, 0.7071f, 0.866f},
        {"powerInOut 2", ease::powerInOut(way, 2), 0.125f, 0.5f, 0.875f},
    };
    for (const auto& [name, action, quarter, half, threeQuarters] : cases) {
        node->setPosition(0, 0);
        node->run(action);
        for (const float expected : {quarter, half, threeQuarters, 1.0f}) {
            loop().frame(0.25f);
            EXPECT_NEAR(node->position().x, expected, 0.0001f) << name;
        }
        // Between the ends a small tolerance is allowed, but the end itself must be exact, with
        // nothing left over from the curve.
        EXPECT_EQ(node->position().x, 1) << name;
    }
}

TEST_F(ActionTest, ReverseUndoesRelativeSteps) {
    const Action steps[] = {
        act::moveBy(0.5f, {10, 20}),
        act::scaleBy(0.5f, 2, 4),
        act::turnBy(0.5f, 30),
        act::skewBy(0.5f, {5, 6}),
        act::tintBy(0.5f, -100, -50, -20),
        act::jumpBy(0.5f, {10, 20}, 5, 2),
        act::hide(),
        act::fadeOut(0.5f),
        act::repeat(act::moveBy(0.1f, {1, 0}), 3),
        ease::backIn(act::sequence({act::scaleBy(0.5f, 2), act::turnBy(0.5f, 9)})),
        act::together({act::moveBy(1, {7, 0}), act::sequence({act::hide(), act::moveBy(0.5f, {0, 7})})}),
    };
    const std::string before = look(*node);
    for (const Action& step : steps) {
        // Halfway back it looks as it did halfway there.
        const Action back = act::reverse(step);
        EXPECT_NEAR(back.duration(), step.duration(), 1e-6f);
        node->run(step);
        // After 0.375 of the way there and then 0.625 of the way back, the same 0.375 is left, so
        // both looks must agree. Steps without duration have no such middle and are excepted
        // below.
        loop().frame(step.duration() * 0.375f);
        const std::string there = look(*node);
        loop().frame(1);
        EXPECT_NE(look(*node), before);
        node->run(back);
        loop().frame(step.duration() * 0.625f);
        EXPECT_TRUE(step.duration() == 0 || look(*node) == there) << look(*node) << " instead of " << there;
        loop().frame(1);
        EXPECT_EQ(look(*node), before);
    }

    clearLog();
    node->run(act::reverse(act::sequence({act::moveTo(1, {5, 5}), act::scaleTo(1, 3)})));
    loop().frame(2);
    // Steps to a fixed value don't know where they came from, so they can't be undone. They run as
    // they are, and the log gets a single message for the pair.
    EXPECT_EQ(look(*node), "5,5 x3,3 r0 k0,0 o255 c255,255,255");
    EXPECT_EQ(logged().size(), 1);
}

TEST_F(ActionTest, RunsOnHiddenNodesAndWaitsOutsideTheScene) {
    node->setVisible(false);
    node->run(act::moveBy(1, {100, 0}));
    loop().frame(0.25f);
    node->detach();
    loop().frame(0.25f);
    // The frame spent outside the scene doesn't count, but the action is kept and goes on from 25
    // once the node is back.
    EXPECT_EQ(node->position(), Vec2(25, 0));
    scene->add(node);
    loop().frame(0.25f);
    EXPECT_EQ(node->position(), Vec2(50, 0));
}

TEST_F(ActionTest, APauseStopsWhatRunsAtThatMoment) {
    node->run(act::sequence({act::call([this] { node->pause(); }), note("rest")}));
    node->run(act::moveBy(1, {100, 0}));
    loop().frame(0.25f);
    node->run(act::moveBy(1, {0, 100}));
    loop().frame(0.25f);
    // The pause in the first action's call also holds the move started after it, in that same
    // frame, so x stays 0. The move begun after the pause runs on.
    EXPECT_EQ(node->position(), Vec2(0, 25));
    EXPECT_TRUE(notes.empty());
    node->resume();
    loop().frame(0.25f);
    EXPECT_EQ(node->position(), Vec2(25, 50));
    EXPECT_THAT(notes, ElementsAre("rest"));
}

TEST_F(ActionTest, FramesBringTheirOwnSizeAndTheLastOneStays) {
    const auto picture = [](Size size) {
        return Frame{make<Picture>(size, Picture::Paint()), {0, 0, size.w, size.h}};
    };
    const Ref<Sprite> sprite = make<Sprite>();
    scene->add(sprite);
    // Three pictures of 0.1 seconds, shown twice. The middle one is an empty frame, which gives
    // the sprite a width of 0.
    const Action show = act::frames({{picture({10, 20}), {}, picture({30, 40})}, 0.1f, 2});
    sprite->run(show);
    // A plain node has no picture to change, and the action must cope with that.
    node->run(show);
    std::vector<float> widths;
    for (int i = 0; i < 8; ++i) {
        // The short first frame puts each later reading in the middle of a picture's time, at
        // 0.05, 0.15 and so on, where rounding can't tip it into the neighbour. From 0.6 seconds
        // on the last picture stays.
        loop().frame(i == 0 ? 0.05f : 0.1f);
        widths.push_back(sprite->size().w);
    }
    EXPECT_THAT(widths, ElementsAre(10, 0, 30, 10, 0, 30, 30, 30));
    EXPECT_EQ(sprite->position(), Vec2());
}
