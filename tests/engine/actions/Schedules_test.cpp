/*
 * Checks when scheduled functions are called and which time they are given, over single frames and
 * over two hours of them. Ticks are recorded as times or letters, so both their number and their
 * order show. The later tests change or pause schedules, some from within a running call.
 */
#include "engine/Engine.h"
#include "engine/Loop.h"
#include "engine/actions/Schedules.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;
using testing::FloatEq;

namespace {

class SchedulesTest : public testing::Test {
protected:
    Engine engine;
    Ref<Scene> scene = make<Scene>();
    std::vector<float> times;
    Schedules::Tick note = [this](float dt) { times.push_back(dt); };

    void SetUp() override { loop().show(scene); }
    void frames(int n) {
        for (int i = 0; i < n; ++i) loop().frame();
    }
};

TEST_F(SchedulesTest, FireOnTheSameFramesForHours) {
    struct Case {
        float interval;
        int everyFrames;
    };
    // An interval is rounded up to whole frames of 1/60 second: 0.11 seconds are 6.6 frames, so
    // the call comes on every seventh.
    const Case cases[] = {{0, 1},    {0.01f, 1}, {1 / 60.0f, 1}, {1 / 30.0f, 2}, {0.05f, 3},
                          {0.1f, 6}, {0.11f, 7}, {0.7f, 42},     {1, 60},        {3600, 216000}};
    std::vector<int> calls(std::size(cases));
    int frame = 0;
    for (size_t i = 0; i < calls.size(); ++i) {
        const auto& c = cases[i];
        schedules().add(this, std::to_string(i), c.interval, [&, i](float dt) {
            ASSERT_EQ(frame % c.everyFrames, 0) << c.interval;
            ASSERT_GE(dt, c.interval);
            ASSERT_NEAR(dt, c.everyFrames * Loop::frameTime, 1e-3);
            ++calls[i];
        });
    }
    const int hours = 2 * 216000;
    while (frame < hours) {
        // Counted up before the frame runs, so the callbacks see the number of their own frame,
        // beginning with 1.
        ++frame;
        loop().frame();
    }
    for (size_t i = 0; i < calls.size(); ++i)
        EXPECT_EQ(calls[i], hours / cases[i].everyFrames) << cases[i].interval;
}

TEST_F(SchedulesTest, MakeOneCallAfterALongFrame) {
    scene->schedule("tick", 0.5f, note);
    // The long frame holds three intervals but brings one call with the whole 1.8 seconds. The 0.3
    // left over are dropped, so the next call is a full 30 frames away.
    loop().frame(1.8f);
    frames(29);
    EXPECT_THAT(times, ElementsAre(FloatEq(1.8f)));
    frames(1);
    EXPECT_THAT(times, ElementsAre(FloatEq(1.8f), FloatEq(0.5f)));
}

TEST_F(SchedulesTest, CountFromTheFrameAfterTheOneThatScheduledThem) {
    loop().post([&] {
        scene->schedule("every frame", 0, note);
        scene->schedule("second", 1, note);
    });
    frames(1);
    EXPECT_THAT(times, ElementsAre());
    frames(59);
    EXPECT_EQ(times.size(), 59u);
    frames(1);
    // The first frame only schedules. The sixty after it bring sixty calls of the one and a single
    // call of the other.
    EXPECT_EQ(times.size(), 61u);
}

TEST_F(SchedulesTest, MayBeChangedWithinTheirCalls) {
    std::string calls;
    // The long string belongs to the callback. Reading it after the callback has unscheduled
    // itself shows that the function lives until it returns.
    scene->schedule("a", 0, [&, big = std::string(100, 'a')](float) {
        scene->unschedule("a");
        scene->unschedule("never there");
        scene->unschedule("b");
        scene->schedule("c", 0, [&](float) { calls += 'C'; });
        scene->schedule("d", 0, [&](float) { calls += 'd'; });
        calls += big[0];
    });
    scene->schedule("b", 0, [&](float) { calls += 'b'; });
    scene->schedule("c", 0, [&](float) { calls += 'c'; });
    frames(2);
    // The first frame gives "aC": b is gone before its turn, the replaced c fires in its old
    // place, and the new d has to wait. The second gives "Cd".
    EXPECT_EQ(calls, "aCCd");
    EXPECT_FALSE(scene->scheduled("a"));
    EXPECT_TRUE(scene->scheduled("c"));
}

TEST_F(SchedulesTest, OfAPausedNodeWaitButNotWhatIsScheduledAfterwards) {
    std::string calls;
    scene->schedule("before", 0, [&](float) { calls += 'b'; });
    scene->pause();
    scene->schedule("after", 0, [&](float) { calls += 'a'; });
    frames(1);
    EXPECT_EQ(calls, "a");
    scene->resume();
    frames(1);
    EXPECT_EQ(calls, "aba");
}

} // namespace
