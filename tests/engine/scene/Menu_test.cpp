/*
 * Checks which item a menu chooses and which touches it keeps from the scene beneath. Each touch
 * is sent and delivered by a frame of its own, and two kinds of notes go into one list: an item's
 * name when it is chosen, and a sign for each phase that gets through to the scene. An empty list
 * thus means that the menu took the touch and chose nothing. The later tests change the menu, its
 * items or the event state between a press and its release.
 */
#include "engine/scene/Menu.h"

#include "engine/Engine.h"
#include "engine/Loop.h"
#include "engine/scene/ScrollView.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;
using enum Events::Phase;

namespace {

Node* picture(Size size) {
    Node* node = make<Node>();
    node->setSize(size);
    return node;
}

// Two items of 100 x 50 over a scene that notes what the menu lets through: "shop" in the middle of (100,
// 100), "card" in that of (300, 100).
class Menu_ : public testing::Test {
protected:
    Menu_() {
        // With the menu at the origin, the positions of its items are also those in the scene.
        menu->setPosition(0, 0);
        scene->add(menu);
        loop().show(scene);
        const auto below = [this](const char* text) {
            return [=, this](const Touches&) { notes.push_back(text); };
        };
        scene->listen(TouchListener{below("+"), below("~"), below("-"), below("x")});
    }
    MenuItem* item(std::string name, float x) {
        auto* made = make<MenuItem>(picture({100, 50}), picture({100, 50}), [=, this](MenuItem&) {
            notes.push_back(name);
            // Looked up when the item is chosen, so a test can set it after the items are made.
            if (onChosen) onChosen();
        });
        made->setPosition(x, 100);
        return made;
    }
    void touch(Events::Phase phase, Vec2 at) {
        events().touch(phase, {{1, at}});
        loop().frame();
    }
    std::vector<std::string> noted() { return std::exchange(notes, {}); }

    Engine engine;
    std::vector<std::string> notes;
    std::function<void()> onChosen;
    Ref<Scene> scene = make<Scene>();
    // The items come before the menu that takes them, and after the engine and the notes that they
    // use.
    Ref<MenuItem> shop = item("shop", 100), card = item("card", 300);
    Ref<Menu> menu = make<Menu>(std::vector<MenuItem*>{shop, card});
};

// The shop covers 50 to 150 by 75 to 125 and the card 250 to 350 by the same height. The first two
// points lie one unit inside opposite corners, which would show an item that is placed or measured
// wrongly, and the third lies in the gap.
constexpr Vec2 onShop{51, 76}, onCard{349, 124}, beside{200, 100};

} // namespace

TEST_F(Menu_, ChoosesTheItemOnWhichTheFingerLifts) {
    const struct {
        const char* what;
        std::vector<std::pair<Events::Phase, Vec2>> touches;
        std::vector<std::string> notes;
    } cases[] = {
        {"a tap", {{Began, onShop}, {Ended, onShop}}, {"shop"}},
        {"off and back", {{Began, onShop}, {Moved, beside}, {Moved, onShop}, {Ended, onShop}}, {"shop"}},
        {"onto another", {{Began, onShop}, {Moved, onCard}, {Ended, onCard}}, {"card"}},
        {"off", {{Began, onShop}, {Moved, beside}, {Ended, beside}}, {}},
        {"off at the end", {{Began, onShop}, {Ended, beside}}, {}},
        {"cancelled", {{Began, onShop}, {Cancelled, onShop}}, {}},
        {"begun beside", {{Began, beside}, {Moved, onShop}, {Ended, onShop}}, {"+", "~", "-"}},
    };
    for (const auto& [what, touches, expected] : cases) {
        SCOPED_TRACE(what);
        for (const auto& [phase, at] : touches) {
            touch(phase, at);
            const bool held = phase == Began || phase == Moved;
            // The item looks pressed while a finger is down on it, provided the touch began on an
            // item. In "begun beside" the finger slides onto the shop, but the menu refused that
            // press and the scene hears the whole touch.
            EXPECT_EQ(shop->isPressed(), held && at == onShop && touches[0].second == onShop);
            EXPECT_EQ(shop->pressed()->visible(), shop->isPressed());
            EXPECT_EQ(shop->normal()->visible(), !shop->isPressed());
        }
        EXPECT_EQ(noted(), expected);
    }
}

TEST_F(Menu_, TakesNoTouchForWhatIsDisabledHiddenOrRemoved) {
    // Each case names a change and its undoing, so the next case starts from a working menu. The
    // fixture's Refs keep what is removed alive until it is put back.
    const struct {
        const char* what;
        std::function<void()> change, back;
    } cases[] = {
        {"item disabled", [&] { shop->setEnabled(false); }, [&] { shop->setEnabled(true); }},
        {"item hidden", [&] { shop->setVisible(false); }, [&] { shop->setVisible(true); }},
        {"item removed", [&] { shop->remove(); }, [&] { menu->add(shop); }},
        {"menu disabled", [&] { menu->setEnabled(false); }, [&] { menu->setEnabled(true); }},
        {"parent hidden", [&] { scene->setVisible(false); }, [&] { scene->setVisible(true); }},
        {"menu removed", [&] { menu->remove(); }, [&] { scene->add(menu); }},
    };
    for (const auto& [what, change, back] : cases) {
        SCOPED_TRACE(what);
        // Changed before the press, the menu doesn't take the touch and the scene hears it.
        change();
        touch(Began, onShop), touch(Ended, onShop);
        EXPECT_THAT(noted(), ElementsAre("+", "-"));
        back();

        touch(Began, onShop);
        // Here the menu has already taken the press. The item must not be chosen any more, and the
        // scene must not hear the release of a touch whose press it never got.
        change(); // under the finger
        touch(Ended, onShop);
        EXPECT_THAT(noted(), IsEmpty());
        back();

        touch(Began, onShop), touch(Ended, onShop);
        EXPECT_THAT(noted(), ElementsAre("shop"));
    }
}

TEST_F(Menu_, MayBeRemovedByItsOwnItem) {
    // Replaces the very function that is running, empties the scene and drops the test's own Refs.
    // The menu and its item have to last until this call has returned.
    onChosen = [&] {
        shop->setChosen(nullptr);
        scene->removeAll();
        menu = nullptr;
        shop = card = nullptr;
    };
    touch(Began, onShop), touch(Ended, onShop);
    EXPECT_THAT(noted(), ElementsAre("shop"));
}

TEST_F(Menu_, LetsGoOfAFingerThatLiftedWhileEventsWereOff) {
    touch(Began, onShop);
    events().setEnabled(false);
    // The release is dropped, so the menu can't learn of it from its listener. The item must let
    // go nevertheless, and the next touch must work.
    touch(Ended, onShop);
    EXPECT_FALSE(shop->isPressed());
    events().setEnabled(true);
    touch(Began, onCard), touch(Ended, onCard);
    EXPECT_THAT(noted(), ElementsAre("card"));
}

TEST_F(Menu_, LetsTouchesThroughWhenToldTo) {
    menu->setSwallows(false);
    touch(Began, onShop), touch(Ended, onShop);
    // The menu lies above the scene and hears the release first, so the item is chosen before the
    // scene's "-".
    EXPECT_THAT(noted(), ElementsAre("+", "shop", "-"));
}

TEST_F(Menu_, TakesNoTouchWhereAScrollViewClipsItAway) {
    // The view is 200 wide: the shop's point at x 51 is inside it and the card's at 349 outside.
    // The tap on the card goes through to the scene, though the menu would swallow it if it were
    // visible there.
    auto* view = make<ScrollView>(Size{200, 720});
    scene->add(view);
    view->content()->add(menu);
    for (const Vec2 at : {onShop, onCard}) touch(Began, at), touch(Ended, at);
    EXPECT_THAT(noted(), ElementsAre("shop", "+", "-"));
}

TEST_F(Menu_, ItemIsAsLargeAsItsNormalPictureWhichLiesUnderItsCaption) {
    Node* caption = make<Node>();
    shop->add(caption);
    shop->setNormal(picture({60, 30}));
    EXPECT_EQ(shop->size(), Size(60, 30));
    // The new picture lies with its lower left corner at the item's origin.
    EXPECT_EQ(shop->normal()->box(), Rect(0, 0, 60, 30));
    // The caption stays the last child, so the picture that was set after it doesn't cover it. The
    // three children are the two pictures and the caption, which shows that the old picture was
    // taken out.
    EXPECT_EQ(shop->children().back(), caption);
    EXPECT_EQ(shop->childCount(), 3u);
    shop->setEnabled(false);
    EXPECT_TRUE(shop->normal()->visible()); // there is none for this state
}
