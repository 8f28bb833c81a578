/*
 * Watches the spinner over two pending queries, one answered late and one not at all, to see it
 * appear and finally vanish.
 */
#include "Classes/ui/widgets/Spinner.h"

#include "Classes/data/net/Request.h"
#include "tests/data/Game.h"

using namespace engine;

TEST_F(OnlineTest, TheSpinnerTurnsUntilTheLastAnswer) {
    auto* scene = make<Scene>();
    const Ref<Spinner> spinner = make<Spinner>();
    scene->add(spinner);
    loop().show(scene);
    loop().frame();
    EXPECT_FALSE(spinner->visible());

    // Input waits for one of them, and the other one is never answered.
    servers.delay("get_time", 1);
    servers.beSilent("get_attend");
    Query("get_time?").send({.guard = true});
    // The callback owns the turn, so dropping it ends the turn even if no answer ever calls it.
    Query("get_attend?").send({.done = [turn = spinner->turn()](const std::string&) {}});
    loop().frame();
    EXPECT_TRUE(spinner->visible());
    EXPECT_NE(spinner->rotation(), 0);
    settle();
    loop().frame();
    EXPECT_FALSE(spinner->visible());
}
