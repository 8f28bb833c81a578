#include "engine/Engine.h"
#include "engine/Loop.h"
#include "engine/scene/Particles.h"
#include "engine/system/Device.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

struct ParticlesTest : testing::Test {
    // Comes before the scene, so it exists when the scene is made and is destroyed after it.
    Engine engine;
    Ref<Scene> scene = make<Scene>();
    ParticlesTest() {
        pictures().addStandIns("\"star.png\" 16x16", "test.txt");
        loop().show(scene);
    }
    void pass(float seconds) {
        // Rounds to the nearest frame, because a product just below a whole number would otherwise
        // lose one.
        for (int frames = static_cast<int>(std::lround(seconds * 60)); frames > 0; --frames) loop().frame();
    }
    Ref<Particles> add(ParticleStyle style) {
        style.picture = "star.png";
        Ref<Particles> particles = make<Particles>(style);
        scene->add(particles);
        return particles;
    }
};

} // namespace

TEST_F(ParticlesTest, TheyAreBornAtTheirRateAndRunOutAfterTheStop) {
    // After half a second 30 x 0.5 = 15 are born. Later births and deaths balance at 30 x 1.
    const auto particles = add({.rate = 30, .life = {1}});
    pass(0.5f);
    EXPECT_NEAR(particles->alive(), 15, 1);
    pass(2);
    EXPECT_NEAR(particles->alive(), 30, 1) << "each lives for a second";
    particles->stop();
    pass(0.5f);
    EXPECT_FALSE(particles->finished());
    // That makes 1.1 seconds since the stop, longer than the last born can live.
    pass(0.6f);
    EXPECT_TRUE(particles->finished());
    EXPECT_TRUE(particles->parent());
}

TEST_F(ParticlesTest, WithoutARateTheirNumberStaysAtTheMost) {
    const auto particles = add({.most = 20, .life = {2, 0.5f}});
    // Ten seconds are at least four of the longest lives of 2.5, so the dead have been replaced.
    pass(10);
    EXPECT_NEAR(particles->alive(), 19, 2);
}

TEST_F(ParticlesTest, AShowWithAnEndRemovesItselfWhenTheLastOneIsGone) {
    const auto particles = add({.duration = 0.5f, .rate = 60, .life = {0.5f}});
    particles->removeWhenFinished();
    // The last are born at 0.5 and live for 0.5, so the end lies at 1.0, between the two checks.
    pass(0.9f);
    EXPECT_TRUE(particles->parent());
    pass(0.2f);
    EXPECT_FALSE(particles->parent());
}

TEST_F(ParticlesTest, TimeStandsStillForHiddenOnes) {
    const auto particles = add({.duration = 1, .rate = 30, .life = {1}});
    pass(0.5f);
    const size_t alive = particles->alive();
    scene->setVisible(false);
    // Longer than both the show and a life, so none would be left had time gone on.
    pass(5);
    EXPECT_EQ(particles->alive(), alive);
    scene->setVisible(true);
    pass(0.4f);
    EXPECT_GT(particles->alive(), alive);
}

TEST_F(ParticlesTest, TheirStylesAreFoundByTheNamesOfTheirFiles) {
    // "1~0.5" is a value with its spread. Six digits give an opaque colour, while the last two of
    // eight are its opacity. A word in place of a number spoils the entry, and its name then
    // counts as missing.
    particleFiles().addStandIns(
        "\"Effect/*.plist\" \"star.png\" most 9 life 1~0.5 size 20~5 0 color #102030 #ff000000\n"
        "\"bad.plist\" \"star.png\" speed fast\n",
        "test.txt");
    const ParticleStyle* style = particleFiles().find("Effect/Star.plist");
    ASSERT_TRUE(style);
    EXPECT_EQ(std::tuple(style->most, style->life.spread, style->startSize.spread, style->endSize.value),
              std::tuple(9, 0.5f, 5, 0));
    EXPECT_EQ(style->start, (Color{16, 32, 48, 255}));
    EXPECT_EQ(style->end, (Color{255, 0, 0, 0}));

    Ref<Particles> sparks = Particles::file("Effect/Star.plist");
    // The births end at 0.5 and the longest life is 1.5, so 3 seconds are enough.
    sparks->setDuration(0.5f);
    scene->add(sparks);
    pass(3);
    EXPECT_TRUE(sparks->finished());
    EXPECT_FALSE(Particles::file("bad.plist"));
    EXPECT_EQ(particleFiles().missing(), std::set<std::string>{"bad.plist"});
}

TEST_F(ParticlesTest, TheyLeaveTheGamesDiceAlone) {
    add({.rate = 100, .life = {1, 0.5f}});
    pass(1);
    Dice untouched(Engine::settings().seed);
    // A hundred births with varied lives drew no number here: the next one is still the first of
    // its seed.
    EXPECT_EQ(dice().below(1'000'000), untouched.below(1'000'000));
}
