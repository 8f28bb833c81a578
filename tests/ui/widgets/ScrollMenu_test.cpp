/*
 * Sends touches to a menu with one item and counts choices and the moves that reach a listener
 * below it. A release far from the start counts as scrolling and chooses nothing.
 */
#include "Classes/ui/widgets/ScrollMenu.h"

#include "engine/Engine.h"
#include "engine/Loop.h"

#include <gmock/gmock.h>

using namespace engine;

TEST(ScrollMenu, ADragOnAnItemScrollsTheListBelowAndChoosesNothing) {
    Engine engine;
    auto* scene = make<Scene>();
    loop().show(scene);
    int chosen = 0, below = 0;
    auto* picture = make<Node>();
    // Far larger than the ways tried, so the distance decides and not whether the item was left.
    picture->setSize({400, 400});
    auto* item = make<MenuItem>(picture, nullptr, [&](MenuItem&) { ++chosen; });
    scene->add(make<ScrollMenu>(std::vector<MenuItem*>{item}));
    scene->listen(TouchListener{.moved = [&](const Touches&) { ++below; }});

    const struct {
        Vec2 way;
        bool chooses;
    } cases[] = {{{30, 0}, true}, {{30, -30}, true}, {{31, 0}, false}, {{0, -31}, false}, {{0, 40}, false}};
    for (const auto& [way, chooses] : cases) {
        SCOPED_TRACE(way.x);
        chosen = below = 0;
        constexpr Vec2 start{640, 360};
        // Out of the item and back: only the place of the release counts.
        const std::pair<Events::Phase, Vec2> touches[] = {{Events::Phase::Began, start},
                                                          {Events::Phase::Moved, {0, 0}},
                                                          {Events::Phase::Moved, start + way},
                                                          {Events::Phase::Ended, start + way}};
        for (const auto& [phase, at] : touches) {
            events().touch(phase, {{1, at}});
            loop().frame();
        }
        EXPECT_EQ(chosen, chooses);
        // Both moves get through even when the item is chosen, so the menu doesn't keep them from
        // the list.
        EXPECT_EQ(below, 2);
    }
}
