/*
 * Builds small trees of nodes and checks what they hear, where they stand and in which order they
 * are drawn. Tests that need a running scene make an Engine, show a Scene through loop() and step
 * it by hand with loop().frame(), so game time goes no further than the test says. The drawing
 * tests call visit() on a tree that was never shown, and those of places and boxes ask the nodes
 * directly. Witness nodes share one list of notes with their test, so that entering, leaving and
 * drawing can be compared as a single sequence.
 */
#include "engine/Engine.h"
#include "engine/Loop.h"
#include "engine/actions/Action.h"
#include "engine/draw/Canvas.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;

namespace {

// Writes down what happens to it under its name.
class Witness : public Node {
public:
    // The list belongs to the test and is held by reference, so it has to be declared before the
    // nodes that write to it.
    Witness(std::string name, std::vector<std::string>& notes) : notes_(notes) { setName(std::move(name)); }

    // Starts as a hook that does nothing, because onEnter() calls it without asking and an empty
    // std::function would throw.
    std::function<void()> entering = [] {};
    Color drawnIn;

protected:
    // The note is taken before the hook runs, so whatever the hook sets off in the tree comes
    // after it in the list.
    void onEnter() override {
        notes_.push_back(name() + " enters");
        entering();
    }
    void onExit() override { notes_.push_back(name() + " exits"); }
    // drawnIn keeps the tint of the latest draw, so a test has to read it before it visits the
    // tree again.
    void draw(Canvas&) override {
        notes_.push_back(name());
        drawnIn = tint();
    }

private:
    std::vector<std::string>& notes_;
};

// The tolerance takes up the rounding that turning and scaling leave in float coordinates.
void expectNear(const Rect& box, const Rect& wanted) {
    EXPECT_NEAR(box.x, wanted.x, 1e-3);
    EXPECT_NEAR(box.y, wanted.y, 1e-3);
    EXPECT_NEAR(box.w, wanted.w, 1e-3);
    EXPECT_NEAR(box.h, wanted.h, 1e-3);
}

void expectNear(Vec2 place, Vec2 wanted) { expectNear(Rect{place.x, place.y}, Rect{wanted.x, wanted.y}); }

// In every callback that a node can get, it removes every child of the running scene.
TEST(Node, ThatRemovesAllOfTheSceneInACallbackSilencesItAndLivesToTheEndOfTheFrame) {
    using Start = std::function<void(Node&, std::function<void()>)>;
    // Each entry ties the given call to a node by another route, so one test body can run over all
    // five.
    const std::map<std::string, Start> callbacks{
        {"action", [](Node& node, auto call) { node.run(act::call(call)); }},
        {"schedule", [](Node& node, auto call) { node.schedule("it", 0, [=](float) { call(); }); }},
        {"touch", [](Node& node, auto call) { node.listen(TouchListener{.began = [=](auto&) { call(); }}); }},
        {"back key", [](Node& node, auto call) { node.listenBack(call); }},
        {"event", [](Node& node, auto call) { node.listen("it", call); }},
    };
    for (const auto& [name, start] : callbacks) {
        SCOPED_TRACE(name);
        bool removed = false;
        int callsAfterwards = 0;
        Weak<Node> deepest;
        // Declared after the flag and the counter that the callbacks refer to, so in each round
        // the engine is destroyed before them.
        Engine engine;
        Scene* scene = make<Scene>();
        loop().show(scene);
        // Whichever of the three is called first removes all of them.
        for (int i = 0; i < 3; ++i) {
            Node* parent = make<Node>();
            Node* child = make<Node>();
            parent->add(child);
            scene->add(parent);
            deepest = child;
            // Besides the route under test, each child listens by all five. The flag counts as 0
            // or 1, so these calls add nothing before the removal and one apiece after it.
            for (const auto& [any, startAny] : callbacks) {
                startAny(*child, [&, any] { callsAfterwards += removed; });
            }
            // The child is captured by value because its variable ends with this loop, while the
            // callback runs in the frames further down.
            start(*child, [&, child] {
                callsAfterwards += removed;
                scene->removeAll();
                removed = true;
                // The removal shows at once in gone(), but the removed branch stays whole while
                // the callback runs: the parent still holds its one child.
                EXPECT_TRUE(child->gone());
                EXPECT_EQ(child->parent()->childCount(), 1u);
            });
        }
        for (int frame = 0; frame < 3; ++frame) {
            // The frame number serves as the finger number, so each Began belongs to a new finger
            // and not to one that is already down.
            events().touch(Events::Phase::Began, {{frame, {10, 10}}});
            events().key(Events::Key::Back);
            loop().post([] { events().send("it"); });
            loop().frame();
        }
        EXPECT_TRUE(removed);
        EXPECT_EQ(callsAfterwards, 0);
        // The weak pointer is empty, so nothing has held on to the last child past the frames.
        EXPECT_FALSE(deepest);
    }
}

// Entering goes from the parent down and leaving from the child up. gone() tells that a node has
// left the running scene, not that it is outside of it: it is false for a node that never entered,
// true for a child whose parent was detached, and false again after the return.
TEST(Node, HearsAtOnceThatItEntersOrLeavesTheRunningScene) {
    std::vector<std::string> notes;
    Engine engine;
    Ref<Witness> parent = make<Witness>("parent", notes), child = make<Witness>("child", notes);
    parent->add(child);
    EXPECT_FALSE(parent->gone());
    Scene* scene = make<Scene>();
    scene->add(parent);
    // Being added to a scene that isn't shown yet is no entering, so nothing is noted.
    EXPECT_THAT(notes, ElementsAre());

    loop().show(scene);
    EXPECT_THAT(notes, ElementsAre("parent enters", "child enters"));
    parent->detach();
    EXPECT_THAT(notes, ElementsAre("parent enters", "child enters", "child exits", "parent exits"));
    EXPECT_TRUE(child->gone());
    scene->add(parent);
    EXPECT_FALSE(child->gone());
}

// The hook of the first node changes the list of children while the scene is still going through
// it. The second is removed before its turn and so notes neither entering nor leaving. The added
// one enters inside the hook, ahead of the third, although it stands behind it among the children.
TEST(Node, MayChangeTheTreeWhileItEnters) {
    std::vector<std::string> notes;
    Engine engine;
    Ref<Witness> first = make<Witness>("first", notes), second = make<Witness>("second", notes),
                 third = make<Witness>("third", notes), added = make<Witness>("added", notes);
    Scene* scene = make<Scene>();
    for (Node* node : {first, second, third}) scene->add(node);
    first->entering = [&] {
        first->remove();
        second->remove();
        scene->add(added);
    };
    loop().show(scene);
    EXPECT_THAT(notes, ElementsAre("first enters", "first exits", "added enters", "third enters"));
    EXPECT_THAT(scene->children(), ElementsAre(third, added));
}

// Detaching keeps the action and the schedule for a later return, while removing ends them for
// good. Both nodes get the same work, so the difference shows after both are added again.
TEST(Node, ThatIsDetachedKeepsItsActionsAndSchedulesWaiting) {
    Engine engine;
    Scene* scene = make<Scene>();
    Ref<Node> detached = make<Node>(), removed = make<Node>();
    loop().show(scene);
    int calls = 0;
    for (Node* node : {detached, removed}) {
        scene->add(node);
        node->run(act::moveBy(1, {60, 0}));
        node->schedule("tick", 0, [&](float) { ++calls; });
    }
    detached->detach();
    removed->remove();
    for (int i = 0; i < 10; ++i) loop().frame();
    EXPECT_EQ(detached->position(), Vec2{});
    EXPECT_EQ(calls, 0);

    scene->add(detached);
    scene->add(removed);
    // Thirty frames are half of the one second that the move takes, so 60 becomes 30. The count is
    // 30 and not 60 because only the detached node still has its schedule.
    for (int i = 0; i < 30; ++i) loop().frame();
    expectNear(detached->position(), {30, 0});
    EXPECT_EQ(removed->position(), Vec2{});
    EXPECT_EQ(calls, 30);
}

TEST(Node, DrawsByOrderThenArrivalAndIsLookedUpInThatOrder) {
    std::vector<std::string> notes;
    Engine engine;
    Ref<Node> root = make<Witness>("root", notes);
    const auto add = [&](const char* name, int z) {
        Node* node = make<Witness>(name, notes);
        // The order is set before the node is added, so it has its place in the drawing order from
        // the start.
        node->setZ(z);
        node->setTag(7);
        root->add(node);
        return node;
    };
    add("b", 0);
    Node* c = add("c", 0);
    add("top", 5);
    add("behind", -1);
    add("d", 0);
    const auto draw = [&] {
        notes.clear();
        root->visit(canvas(), {}, white);
        return notes;
    };
    // A child below 0 is drawn before its parent, the others after it, and those of equal order as
    // they arrived.
    EXPECT_THAT(draw(), ElementsAre("behind", "root", "b", "c", "d", "top"));
    // Several children carry tag 7. The one drawn first is found, not "b", which was added first.
    EXPECT_EQ(root->child(7)->name(), "behind");
    EXPECT_EQ(root->child("c"), c);
    EXPECT_EQ(root->child(0), nullptr);

    c->setZ(9);
    EXPECT_THAT(draw(), ElementsAre("behind", "root", "b", "d", "top", "c"));
    // Coming back to 0 counts as a new arrival, so "c" now stands behind "d".
    c->setZ(0);
    EXPECT_THAT(draw(), ElementsAre("behind", "root", "b", "d", "c", "top"));
    c->setVisible(false);
    // The new tag spares "c" from removeAllTagged(7). Hidden as it is, it remains a child.
    c->setTag(8);
    EXPECT_THAT(draw(), ElementsAre("behind", "root", "b", "d", "top"));
    root->removeAllTagged(7);
    EXPECT_THAT(root->children(), ElementsAre(c));
}

TEST(Node, PassesOnItsOpacityAndColourOnlyWhenTold) {
    std::vector<std::string> notes;
    Engine engine;
    Ref<Witness> parent = make<Witness>("parent", notes), child = make<Witness>("child", notes);
    parent->add(child);
    parent->setOpacity(51);
    parent->setColor({255, 0, 255});
    child->setOpacity(100);

    parent->visit(canvas(), {}, white);
    EXPECT_EQ(parent->drawnIn, (Color{255, 0, 255, 51}));
    EXPECT_EQ(child->drawnIn, (Color{255, 255, 255, 100}));
    parent->passOpacity(true);
    parent->passColor(true);
    parent->visit(canvas(), {}, white);
    // 51 is a fifth of 255, so the child's 100 is drawn as 20. The product serves the drawing
    // alone; its own opacity stays 100.
    EXPECT_EQ(child->drawnIn, (Color{255, 0, 255, 20}));
    EXPECT_EQ(child->opacity(), 100);
}

TEST(Node, StandsByItsAnchorAndALayerByItsCorner) {
    struct Case {
        const char* what;
        Node* node;
        std::function<void(Node&)> change;
        Rect box;
    };
    // All start as 100 x 50 at (100, 50), with y pointing up. The anchor (0.5, 1) shifts a plain
    // node by 50 in both directions, but leaves a layer where it is. Scaling does use the layer's
    // anchor: about its middle at (150, 75) the doubled box begins at (50, 25). The lean of 45
    // degrees moves the top edge right by the height, so the width becomes 100 + 50.
    const Case cases[] = {
        {"a node by its anchor", make<Node>(), [](Node& n) { n.setAnchor(0.5f, 1); }, {50, 0, 100, 50}},
        {"a layer by its corner", make<Layer>(), [](Node& n) { n.setAnchor(0.5f, 1); }, {100, 50, 100, 50}},
        {"scaled about its middle", make<Layer>(), [](Node& n) { n.setScale(2); }, {50, 25, 200, 100}},
        {"scaled about its anchor",
         make<Layer>(),
         [](Node& n) { n.setAnchor(0, 0), n.setScale(2); },
         {100, 50, 200, 100}},
        {"mirrored", make<Node>(), [](Node& n) { n.setScaleX(-1); }, {0, 50, 100, 50}},
        {"turned clockwise", make<Node>(), [](Node& n) { n.setRotation(90); }, {100, -50, 50, 100}},
        {"leaning clockwise",
         make<Node>(),
         [](Node& n) {
             n.setSkew({45, 0});
         },
         {100, 50, 150, 50}},
    };
    for (const auto& [what, node, change, box] : cases) {
        SCOPED_TRACE(what);
        node->setSize({100, 50});
        node->setPosition(100, 50);
        change(*node);
        expectNear(node->box(), box);
        EXPECT_EQ(node->size(), (Size{100, 50}));
    }
    EXPECT_EQ(make<Layer>()->size(), (Size{1280, 720}));
}

TEST(Node, ConvertsPlacesThroughEveryAncestor) {
    Ref<Node> root = make<Layer>();
    Node *middle = make<Node>(), *leaf = make<Node>();
    root->setScale(0.5f); // about the middle of the screen: its corner is at 320, 180
    root->add(middle);
    middle->setPosition(100, 200);
    middle->setRotation(90);
    middle->setScale(2, -1);
    middle->add(leaf);
    leaf->setPosition(10, 20);

    // The place is (15, 20) in the middle node. Scaling comes before turning: (30, -20), then a
    // quarter turn clockwise to (-20, -30). Moved by (100, 200) that is (80, 170), and the root
    // halves it to (40, 85).
    expectNear(leaf->toWorld({5, 0}), {320 + 40, 180 + 85});
    expectNear(leaf->toNode(leaf->toWorld({-3, 12})), {-3, 12});
    // A scale of 0 can't be undone. What toNode() gives then must not fall into the node's area as
    // if it were a real place.
    leaf->setScale(0);
    EXPECT_FALSE((Rect{0, 0, 100, 100}.contains(leaf->toNode({360, 265}))));
}

} // namespace
