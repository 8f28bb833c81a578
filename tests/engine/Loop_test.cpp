/*
 * Drives the loop by hand, frame by frame, and checks what runs in which frame: input, posted
 * functions, actions, schedules, frame ends and the change of scene. Callbacks leave a trace in
 * local variables, which the test reads between frames. The last tests post from other threads and
 * end the engine while nodes are still held.
 */
#include "engine/Engine.h"
#include "engine/Loop.h"
#include "engine/actions/Action.h"
#include "engine/actions/Schedules.h"

#include <gmock/gmock.h>

using namespace engine;

namespace {

TEST(Loop, TakesTheStepsOfAFrameInOrder) {
    Engine engine;
    Scene* scene = make<Scene>();
    loop().show(scene);
    std::string calls;
    scene->schedule("it", 0, [&](float) { calls += "schedule "; });
    scene->run(act::call([&] { calls += "action "; }));
    scene->listenBack([&] {
        calls += "input ";
        loop().post([&] { calls += "later "; });
    });
    loop().post([&] { calls += "posted "; });
    events().key(Events::Key::Back);
    loop().frame();
    // The key comes after the post and is still served first. What its callback posts waits for
    // the next frame, while the action is over after one.
    EXPECT_EQ(calls, "input posted action schedule ");
    calls.clear();
    loop().frame();
    EXPECT_EQ(calls, "later schedule ");
}

TEST(Loop, ChangesTheSceneAfterTheCallbacksOfTheFrame) {
    Engine engine;
    Ref<Scene> first = make<Scene>(), second = make<Scene>();
    loop().show(first);
    EXPECT_TRUE(first->inScene());
    bool stillFirst = false;
    int ticks = 0;
    // Posted functions run before the schedules, so the tick of the same frame can tell that the
    // old scene is still in place.
    loop().post([&] { loop().show(second); });
    first->schedule("it", 0, [&](float) {
        stillFirst = loop().scene() == first && first->inScene();
        ++ticks;
    });
    second->setPosition(5, 5);
    second->run(act::place({70, 80}));
    loop().step(Loop::frameTime);
    EXPECT_TRUE(stillFirst);
    EXPECT_EQ(loop().scene(), second);
    EXPECT_TRUE(first->gone());
    EXPECT_EQ(second->position(), (Vec2{70, 80})); // in force before the first drawing
    loop().frame();
    EXPECT_EQ(ticks, 1);
}

TEST(Loop, GivesTheTimeOfAStopToNobody) {
    Engine engine;
    Scene* scene = make<Scene>();
    loop().show(scene);
    float passed = 0;
    bool posted = false, ended = false;
    scene->schedule("it", 0, [&](float dt) { passed += dt; });
    scene->run(act::moveBy(1, {60, 0}));
    loop().frame();
    loop().stop();
    loop().post([&] { posted = true; });
    loop().atFrameEnd([&] { ended = true; });
    // While stopped, the frame runs neither posts nor schedules, however long it is, but it does
    // run the frame ends.
    loop().frame(100);
    EXPECT_FALSE(posted);
    EXPECT_TRUE(ended); // what changed on the way to the background is still written
    loop().start();
    loop().frame(100); // measured since before the stop
    EXPECT_TRUE(posted);
    // Of all the time given, only the frame before the stop and one normal frame after the start
    // count. At 60 units a second these two move the scene by 2.
    EXPECT_FLOAT_EQ(passed, 2 * Loop::frameTime);
    EXPECT_NEAR(scene->position().x, 2, 1e-3);
    EXPECT_NEAR(loop().time(), passed, 1e-6);
}

TEST(Loop, RunsWhatOtherThreadsPost) {
    Engine engine;
    int calls = 0;
    // Declared after the engine, so the threads are joined before the engine is destroyed.
    std::vector<std::jthread> threads;
    for (int i = 0; i < 4; ++i) {
        threads.emplace_back([&] {
            // The threads only post; the counting happens within frame() on the test's thread, so
            // a plain int is enough.
            for (int n = 0; n < 1000; ++n) loop().post([&] { ++calls; });
        });
    }
    while (calls < 4000) loop().frame();
    EXPECT_EQ(calls, 4000);
}

// As the game's singletons do.
TEST(Engine, MayEndBeforeTheNodesThatOthersHold) {
    Ref<Node> held;
    {
        Engine engine;
        Scene* scene = make<Scene>();
        loop().show(scene);
        held = make<Node>();
        scene->add(held);
        // This action, the schedule below and the waiting node make circles of references, which
        // the end of the engine has to break.
        held->run(act::forever(act::call([scene = Ref<Scene>(scene)] {})));
        held->schedule("it", 0, [held](float) {});
        held->listenBack([] {});
        Ref<Node> waiting = make<Node>();
        waiting->run(act::call([waiting] {}));
        loop().post([waiting] {});
        loop().frame();
    }
    EXPECT_TRUE(held->gone());
    held->add(make<Node>());
    held = nullptr;
    releaseUnheld();
}

} // namespace
