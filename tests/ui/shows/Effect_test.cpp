/*
 * Runs the effects for earned gold, experience and event points frame by frame and checks what
 * stands in the view and on the display at given moments. Effects provides both in a FakeBuilding,
 * with lengths for the scenes the effects load. A test starts an effect, steps the clock with
 * until() and counts nodes; most end by checking that the effect has cleared everything away.
 */
#include "Classes/ui/shows/Effect.h"

#include "Classes/data/rules/Session.h"
#include "Classes/ui/CustomScrollView.h"
#include "engine/scene/SceneFile.h"
#include "tests/data/Game.h"
#include "tests/ui/FakeBuilding.h"

using namespace engine;

namespace {

// A building with a view in which something can be earned.
struct Effects : GameTest {
    Ref<FakeBuilding> building = make<FakeBuilding>();
    Ref<Node> view = make<Layer>();

    Effects() {
        sceneFiles().addStandIns("\"Effect/Exp\" 10x10 \"Exp\"=0.5\n"
                                 "\"Avatar/faceAnim/Face-Tired_Female\" 10x10 \"Face-Tired_Female\"=2.5",
                                 "test");
        auto* scene = make<Scene>();
        scene->add(building);
        building->add(view, 0);
        loop().show(scene);
    }
    // Frames are counted from the call; half a frame of tolerance on both sides.
    void until(double seconds) {
        while (time_ < seconds - Loop::frameTime / 2) loop().frame(), time_ += Loop::frameTime;
    }
    // Coins are the nodes at z 20 except the star, tag 109. With shown false the hidden ones count
    // too.
    size_t coins(bool shown) const {
        return std::ranges::count_if(view->children(), [&](const auto& node) {
            return node->z() == 20 && node->tag() != 109 && (node->visible() || !shown);
        });
    }

private:
    // Runs on through a test, so the times given to until() are totals: after until(0.82),
    // until(1.6) adds only 0.78 s.
    double time_ = 0;
};

} // namespace

// All seven coins are made whatever the sum, and the gold decides how many are visible: the steps
// come at 10, 100 and 1000, and -1 still shows one.
TEST_F(Effects, MoreGoldIsShownByMoreCoins) {
    const std::pair<int, size_t> cases[] = {{-1, 1}, {9, 1}, {10, 2}, {99, 2}, {100, 4}, {999, 4}, {1000, 7}};
    for (const auto& [gold, shown] : cases) {
        view->removeAll();
        Effect::shared()->getMoneyAndExp(*view, {100, 20}, 2, gold, 0);
        EXPECT_EQ(coins(true), shown) << gold;
        EXPECT_EQ(coins(false), 7);
    }
}

TEST_F(Effects, CoinsAndAStarFlyToTheCountersOneAfterAnother) {
    Effect::shared()->getMoneyAndExp_Up(*view, {100, 20}, 2, 5, 1);
    Node* coin = view->child(106);
    EXPECT_EQ(coin->position(), (Vec2{100, 1160}));
    EXPECT_EQ(view->child(102)->text(), "+1XP");
    until(0.82);
    EXPECT_EQ(coin->position(), (Vec2{100, 980}));
    // The first coin leaves at 1.15 s and takes half a second; the last one arrives at 2.65 s, the star
    // at 2.2 s.
    const struct {
        double seconds;
        size_t coins, twinkles;
        bool star;
    } cases[] = {
        {1.6, 7, 0, true}, {1.7, 6, 1, true}, {2.18, 3, 3, true}, {2.35, 2, 4, false}, {2.7, 0, 3, false}};
    // Seven coins land between 1.65 s and 2.65 s, about 0.17 s apart. By 2.18 s four have landed
    // (1.65, 1.82, 1.98, 2.15), which leaves three. Each landing puts a twinkle on the display,
    // and the first of these has already gone, hence three and not four. At 2.35 s the star's
    // twinkle is among them.
    for (const auto& [seconds, left, twinkles, star] : cases) {
        SCOPED_TRACE(seconds);
        until(seconds);
        EXPECT_EQ(coins(false), left);
        EXPECT_EQ(building->hud->childCount(), twinkles);
        EXPECT_EQ(view->child(109) != nullptr, star);
    }
    until(3.3);
    EXPECT_EQ(view->childCount() + building->hud->childCount(), 0);
}

// 150 gold shows four coins. All seven are gone by 1.05 s, while other parts of the effect may
// last until 2.25 s.
TEST_F(Effects, WhatAFriendGetsVanishesWhereItLands) {
    Effect::shared()->getMoneyAndExp_FromHelp(*view, {100, 20}, 2, 150, 30);
    until(0.95);
    EXPECT_EQ(coins(true), 4);
    until(1.05);
    EXPECT_EQ(coins(false), 0);
    until(2.25);
    EXPECT_EQ(view->childCount() + building->hud->childCount(), 0);
}

TEST_F(Effects, AnEventPointRefreshesItsCounterWithoutAScene) {
    // The effect has no display to fly to, yet it must still set the counter's flag, between 0.8 s
    // and 1 s, and remove the point.
    building->hud = nullptr;
    auto* point = make<Sprite>();
    view->add(point);
    Effect::shared()->moveFromflowerSpriteToUI(*point);
    until(0.8);
    EXPECT_FALSE(session().changed.eventCounter);
    until(1);
    EXPECT_TRUE(session().changed.eventCounter);
    EXPECT_EQ(view->childCount(), 0);
}

TEST_F(Effects, BurstsShowTheirPicturesAndGo) {
    pictures().addStandIns("atlas \"a\"\n \"fail_1.png\" 1x9\n \"fail_2.png\" 2x9\n \"fail_3.png\" 3x9\n"
                           " \"select1_*.png\" 4x9\n",
                           "test");
    pictures().loadAtlas("a");
    const struct {
        void (Effect::*burst)(Sprite&);
        const char* shown; // widths, every 0.12 s
    } cases[] = {{&Effect::createPang2Effect, "23123"}, {&Effect::createTouch2Effect, "-----444"}};
    for (const auto& [burst, expected] : cases) {
        // The reference keeps the sprite alive once the burst has taken it out of the view, as the
        // loop below still asks for its parent.
        Ref<Sprite> sprite = make<Sprite>();
        view->add(sprite);
        (Effect::shared()->*burst)(*sprite);
        std::string shown;
        // The first sample comes after half a step, away from the moments when pictures change. A
        // width becomes a digit and a hidden sprite a dash, so "-----444" is five hidden samples
        // and then three of the picture 4 wide.
        for (loop().frame(0.06f); sprite->parent(); loop().frame(0.12f))
            shown += sprite->visible() ? char('0' + int(sprite->size().w)) : '-';
        EXPECT_EQ(shown, expected);
    }
}

TEST_F(Effects, ACustomersCoinsDropInTurnAndVanishTogether) {
    Ref<Sprite> coins[] = {make<Sprite>(), make<Sprite>(), make<Sprite>()};
    for (const auto& coin : coins) view->add(coin);
    Effect::shared()->takeMoneyByCustomer(*coins[0], *coins[1], *coins[2]);
    // None is visible at 0.1 s, then one more at 0.3, 0.5 and 0.7 s.
    for (int shown = 0; shown <= 3; ++shown) {
        until(0.1 + 0.2 * shown);
        EXPECT_EQ(std::ranges::count_if(coins, [](const auto& coin) { return coin->visible(); }), shown);
    }
    until(0.78);
    EXPECT_EQ(view->childCount(), 3);
    until(0.9);
    EXPECT_EQ(view->childCount(), 0);
}

// The scene lasts 2.5 s and is reported as 2, the fraction dropped. A face without a scene gives 0
// seconds and an empty node, not a null one.
TEST_F(Effects, AFaceLastsWholeSeconds) {
    const SceneShow face = Effect::shared()->scene_person_face(2, 8);
    EXPECT_EQ(face.seconds, 2);
    EXPECT_EQ(face.node->childCount(), 1);
    const SceneShow missing = Effect::shared()->scene_person_face(1, 8);
    EXPECT_EQ(missing.seconds, 0);
    EXPECT_EQ(missing.node->childCount(), 0);
}
