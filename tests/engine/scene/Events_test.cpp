/*
 * Checks who hears an event, in which order and when. Touches and the Back key are queued and
 * delivered by the next frame, from the topmost node down, while custom events and notifications
 * call their listeners inside the call itself. Listeners write short notes, and the tests compare
 * the notes of one step at a time. Several tests change the tree, the listeners or the enabled
 * state during delivery, to fix what still applies to the running event and what waits for the
 * next one.
 */
#include "engine/scene/Events.h"

#include "engine/Engine.h"
#include "engine/Loop.h"
#include "engine/scene/TextBox.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;
using enum Events::Phase;

namespace {

class Events_ : public testing::Test {
protected:
    Events_() { loop().show(scene); }

    void note(std::string text) { notes.push_back(std::move(text)); }
    // Hands over the notes and leaves the list empty, so each check sees what came since the last
    // one.
    std::vector<std::string> noted() { return std::exchange(notes, {}); }

    // Notes its name, the phase and the fingers that it hears of: "hud+12" is a press of both.
    ListenerId hears(Node* node, std::string name) {
        const auto call = [=, this](std::string phase) {
            return [=, this](const Touches& touches) {
                std::string text = name + phase;
                for (const auto& touch : touches) text += std::to_string(touch->id());
                note(text);
            };
        };
        return node->listen(TouchListener{call("+"), call("~"), call("-"), call("x")});
    }
    // Listens to one finger at a time and takes those pressed to the right of x = 100. A refused
    // press is noted as well, because the note is written before the answer is given. Taken
    // touches are kept from the nodes below if swallows is true.
    ListenerId takes(Node* node, std::string name, bool swallows) {
        const auto call = [=, this](std::string phase) {
            return [=, this](Touch& touch) { note(name + phase + std::to_string(touch.id())); };
        };
        SingleTouchListener listener{{}, call("~"), call("-"), call("x"), swallows};
        listener.began = [began = call("+")](Touch& touch) { return began(touch), touch.at().x > 100; };
        return node->listen(std::move(listener));
    }
    // A frame with one event.
    std::vector<std::string> touch(Events::Phase phase, std::vector<Events::Finger> fingers) {
        events().touch(phase, std::move(fingers));
        loop().frame();
        return noted();
    }
    // The default x of 200 is beyond the 100 of takes(), so a plain press is one that such a
    // listener takes.
    std::vector<std::string> press(int id = 1, Vec2 at = {200, 0}) { return touch(Began, {{id, at}}); }
    std::vector<std::string> release(int id = 1, Vec2 at = {200, 0}) { return touch(Ended, {{id, at}}); }

    Node* add(Node* parent, int z) {
        Node* node = make<Node>();
        parent->add(node, z);
        return node;
    }

    // Members are built in this order, so the engine is there before the scene is made and is
    // destroyed after it.
    Engine engine;
    Ref<Scene> scene = make<Scene>();
    std::vector<std::string> notes;
};

} // namespace

TEST_F(Events_, CallListenersFromTheTopmostNodeDown) {
    Node* building = add(scene, 1);
    // Same z as building but added later, so it lies above it, together with its child behind,
    // whose -1 only puts it below hud itself.
    Node* hud = add(scene, 1);
    Node* popup = add(hud, 0);
    Node* behind = add(hud, -1);
    Node* raised = add(building, -5);
    // The global z lifts this node above all the others, although its own z of -5 puts it at the
    // bottom of its parent.
    raised->setGlobalZ(1);
    hears(behind, "behind");
    hears(building, "building");
    hears(hud, "hud");
    hears(hud, "hud again");
    hears(scene, "scene");
    hears(popup, "popup");
    hears(raised, "raised");
    // Hiding a node doesn't stop its listeners: popup is still called for the press and for Back.
    popup->setVisible(false);
    EXPECT_THAT(press(), ElementsAre("raised+1", "popup+1", "hud+1", "hud again+1", "behind+1", "building+1",
                                     "scene+1"));

    // Registered in another order than the one expected below, to show that Back follows the tree
    // too.
    for (const auto& [node, name] :
         {std::pair{building, "building"}, {popup, "popup"}, {behind, "behind"}, {hud, "hud"}}) {
        node->listenBack([=, this] { note(name); });
    }
    events().key(Events::Key::Back);
    EXPECT_THAT(notes, IsEmpty()); // input waits for the frame
    loop().frame();
    EXPECT_THAT(noted(), ElementsAre("popup", "hud", "behind", "building"));
}

TEST_F(Events_, CarryOnlyTheTouchesThatChanged) {
    hears(scene, "");
    Ref<Touch> first;
    // Keeps the Touch of the first press. The same object is updated by later events, which is
    // what the checks on start, last and at rely on.
    scene->listen(
        TouchListener{.began = [&](const Touches& touches) { first = first ? first : touches[0]; }});
    EXPECT_THAT(touch(Began, {{1, {10, 20}}, {2, {0, 0}}}), ElementsAre("+12"));
    // Finger 2 is reported where it already was, and finger 3 was never pressed. Both are left
    // out.
    EXPECT_THAT(touch(Moved, {{1, {30, 20}}, {2, {0, 0}}, {3, {5, 5}}}), ElementsAre("~1"));
    EXPECT_THAT(touch(Moved, {{1, {40, 20}}}), ElementsAre("~1"));
    EXPECT_EQ(first->start(), Vec2(10, 20));
    EXPECT_EQ(first->last(), Vec2(30, 20));
    EXPECT_EQ(first->at(), Vec2(40, 20));
    EXPECT_TRUE(first->down());
    EXPECT_THAT(touch(Cancelled, {{1, {40, 20}}}), ElementsAre("x1"));
    EXPECT_FALSE(first->down());
    // Cancelling ended finger 1, so its release has nothing left to end. Finger 2 is still down.
    EXPECT_THAT(release(1), IsEmpty());
    EXPECT_THAT(release(2), ElementsAre("-2"));
}

TEST_F(Events_, AreKeptFromThoseBelowOnlyByASwallowingListener) {
    Node* below = add(scene, 1);
    Node* menu = add(scene, 2);
    Node* above = add(scene, 3);
    hears(below, "below");
    hears(above, "above");

    const ListenerId polite = takes(menu, "menu", false);
    EXPECT_THAT(press(), ElementsAre("above+1", "menu+1", "below+1"));
    EXPECT_THAT(release(), ElementsAre("above-1", "menu-1", "below-1"));
    menu->stopListening(polite);

    takes(menu, "menu", true);
    // Finger 1 at 200 is taken and swallowed. Finger 2 at 50 is offered to the menu, refused, and
    // goes on to the node below.
    EXPECT_THAT(touch(Began, {{1, {200, 0}}, {2, {50, 0}}}),
                ElementsAre("above+12", "menu+1", "menu+2", "below+2"));
    // The fingers swap places, but the press has already decided who hears them: the menu keeps
    // finger 1 at x = 50 and doesn't get finger 2 at x = 200.
    EXPECT_THAT(touch(Moved, {{1, {50, 0}}, {2, {200, 0}}}), ElementsAre("above~12", "menu~1", "below~2"));
    // What took the touch may go before the finger lifts: it was never meant for those below.
    menu->remove();
    EXPECT_THAT(touch(Ended, {{1, {50, 0}}, {2, {200, 0}}}), ElementsAre("above-12", "below-2"));
}

TEST_F(Events_, MayAddAndRemoveListenersOnTheirWay) {
    Node* below = add(scene, 1);
    Node* lowest = add(below, -1);
    Node* top = add(scene, 3);
    const Ref<Node> late = make<Node>();
    late->setZ(2);
    hears(late, "late");
    hears(lowest, "lowest");
    const ListenerId once = hears(below, "once");
    hears(below, "below");
    // Runs first in the press and changes what comes after it. Whoever is removed or stopped is
    // skipped at once, and whoever is added waits for the next event. So of the others, just the
    // old listener of below hears this press.
    top->listen(TouchListener{.began =
                                  [&](const Touches&) {
                                      scene->add(late);
                                      hears(below, "new");
                                      below->stopListening(once);
                                      lowest->remove();
                                      note("top");
                                  },
                              .ended = [&](const Touches&) { scene->removeAll(); }});
    EXPECT_THAT(press(), ElementsAre("top", "below+1"));
    // The new listeners join in the middle of the touch and hear its move without having heard its
    // press. The empty position is 0,0, which differs from the press at 200,0 and so counts as a
    // move.
    EXPECT_THAT(touch(Moved, {{1, {}}}), ElementsAre("late~1", "below~1", "new~1"));
    // The topmost node empties the scene when the finger lifts, so nobody below is left to hear
    // it.
    EXPECT_THAT(release(), IsEmpty());
    scene->add(late);
    EXPECT_THAT(press(), IsEmpty()); // its listeners went when it left
}

TEST_F(Events_, CanBeSwitchedOffFromTheNextOneOn) {
    Node* above = add(scene, 1);
    hears(scene, "scene");
    scene->listenBack([this] { note("back"); });
    scene->listen("loaded", [this] { note("loaded"); });
    // Switches events off while the release is being delivered. The scene, which comes later in
    // the same event, must still hear it.
    above->listen(TouchListener{.ended = [](const Touches&) { events().setEnabled(false); }});
    press(1), press(2), press(3);
    EXPECT_THAT(release(1), ElementsAre("scene-1")); // the running event goes on

    events().send("loaded");
    events().key(Events::Key::Back);
    EXPECT_THAT(press(4), IsEmpty());
    EXPECT_THAT(release(2), IsEmpty());
    // Sent while events are off and followed by switching them on before the frame. It is dropped
    // all the same, so the state at the time of sending decides.
    events().key(Events::Key::Back);
    events().setEnabled(true);
    loop().frame();
    EXPECT_THAT(noted(), IsEmpty()); // what came meanwhile is not kept

    // A finger that stayed down goes on; one whose press or release was dropped begins anew.
    EXPECT_THAT(touch(Moved, {{2, {1, 1}}, {3, {1, 1}}, {4, {1, 1}}}), ElementsAre("scene~3"));
    EXPECT_THAT(press(2), ElementsAre("scene+2"));
}

TEST_F(Events_, CallCustomListenersInsideTheSend) {
    const Ref<Node> outside = make<Node>();
    // The middle node has z 0 and isn't in the scene yet. Its listener is silent until the node is
    // added, and is then called second: custom events follow the order of listening, not z.
    for (Node* node : {add(scene, 5), outside.get(), add(scene, 1)}) {
        node->listen("loaded", [=, this] { note(std::to_string(node->z())); });
    }
    events().send("nobody listens");
    events().send("loaded");
    EXPECT_THAT(noted(), ElementsAre("5", "1"));
    scene->add(outside);
    events().send("loaded");
    EXPECT_THAT(noted(), ElementsAre("5", "0", "1"));
}

TEST_F(Events_, GiveTheWholeKeyboardToTheFocusedTextBox) {
    scene->listenBack([this] { note("back"); });
    TextBox* box = make<TextBox>(Size{200, 40}, nullptr);
    scene->add(box);
    box->openKeyboard();
    events().typed("안녕");
    // Back closes the keyboard and is used up by that, so the scene's listener hears nothing. The
    // next Back, with no box focused, reaches it.
    events().key(Events::Key::Back);
    loop().frame();
    EXPECT_EQ(box->text(), "안녕");
    EXPECT_FALSE(box->editing());
    EXPECT_THAT(noted(), IsEmpty());
    events().typed("lost");
    events().key(Events::Key::Back);
    loop().frame();
    EXPECT_EQ(box->text(), "안녕");
    EXPECT_THAT(noted(), ElementsAre("back"));
}

TEST_F(Events_, NotifyObserversAtOnceOnTheCallersThread) {
    std::thread::id thread;
    events().observe(nullptr, "sale", [&](const std::any&) { thread = std::this_thread::get_id(); });
    std::thread store([] { events().notify("sale"); });
    // Has to be read before the join, after which the thread object no longer has an id.
    const auto id = store.get_id();
    store.join();
    EXPECT_EQ(thread, id);

    Ref<Node> owner = make<Node>();
    events().observe(owner, "purchase", [&](const std::any& object) {
        note(std::any_cast<std::string>(object));
        // Changes the observers while they are being notified. The one without an owner that waits
        // its turn is stopped and must not run, and the one added here runs from the next
        // notification on.
        events().stopObserving(nullptr, "purchase");
        events().observe(nullptr, "purchase", [this](const std::any&) { note("new"); });
    });
    events().observe(nullptr, "purchase", [this](const std::any&) { note("stopped"); });
    events().notify("purchase", std::string("diamonds"));
    EXPECT_THAT(noted(), ElementsAre("diamonds"));

    // The observer lives as long as its owner. Dropping the last Ref and releasing what nobody
    // holds frees the node, so just the new observer answers below.
    owner = nullptr;
    releaseUnheld();
    events().notify("purchase");
    EXPECT_THAT(noted(), ElementsAre("new"));
}
