/*
 * Drives popups with simulated touches and back presses and reads from strings what they heard.
 * Popup appends a mark for each touch phase before handing the touch on, and the controls' actions
 * mostly append to the same string, so "+-left" proves both who acted and in which order. Popups
 * go into the building or its hud first, since touches and the back key reach them through the
 * screen.
 */
#include "Classes/ui/widgets/ConfirmBox.h"
#include "tests/ui/Screen.h"

using namespace engine;

namespace {

// The mark is written before UpperLayer handles the touch, so whatever a control does in answer
// comes after it: "+!-" means the control acted at the press, "+-!" at the release.
struct Popup : UpperLayer {
    std::string& notes;
    explicit Popup(std::string& heard, Standing standing = popup) : UpperLayer(standing), notes(heard) {}
    void touchBegan(const Touch& touch) override { notes += "+", UpperLayer::touchBegan(touch); }
    void touchEnded(const Touch& touch) override { notes += "-", UpperLayer::touchEnded(touch); }
    void touchCancelled(const Touch& touch) override { notes += "x", UpperLayer::touchCancelled(touch); }
    using UpperLayer::controls;
};

struct PopupTest : ScreenTest {
    // Stands before popup because the popup binds a reference to it while the fixture is being
    // built.
    std::string notes;
    Ref<Popup> popup = make<Popup>(notes);

    // The position is the middle of the picture: one at x 100 reaches from 50 to 150.
    Sprite* sprite(Vec2 place) {
        auto* one = make<Sprite>();
        one->setSize({100, 50});
        one->setPosition(place);
        return one;
    }
};

} // namespace

TEST_F(PopupTest, a_control_acts_when_a_touch_begins_and_ends_on_it) {
    building->add(popup);
    Sprite *left = sprite({100, 100}), *scaled = sprite({300, 100}), *right = sprite({500, 100});
    scaled->setScale(0.5f);
    for (Sprite* one : {left, scaled, right}) popup->add(one);
    bool on = true;
    // With a tapLimit of 10, a drag from 60 to 70 still acts and one from 60 to 71 doesn't, though
    // both end on the picture. The right control has no limit and acts after a way of 80.
    popup->controls.add({.picture = left, .tapped = [&] { notes += "left"; }, .tapLimit = 10});
    // Scaling counts for the touched area: at half size the picture reaches from 275 to 325, so
    // 324 hits and 326 misses.
    popup->controls.add({.picture = scaled, .tapped = [&] { notes += "scaled"; }});
    popup->controls.add(
        {.picture = right, .tapped = [&] { notes += "right"; }, .enabled = [&] { return on; }});
    const struct {
        Vec2 from, to;
        const char* heard;
    } cases[] = {
        {{60, 100}, {70, 100}, "+-left"},     {{60, 100}, {71, 100}, "+-"},
        {{10, 100}, {60, 100}, "+-"},         {{60, 100}, {300, 100}, "+-"},
        {{324, 100}, {324, 100}, "+-scaled"}, {{326, 100}, {326, 100}, "+-"},
        {{540, 100}, {460, 100}, "+-right"},
    };
    for (const auto& [from, to, heard] : cases) {
        notes.clear();
        drag(from, to);
        EXPECT_EQ(notes, heard) << from.x << " to " << to.x;
    }
    // The control asks enabled again for a later touch, so changing the captured variable is
    // enough. A hidden picture doesn't act either, while the popup itself goes on hearing both
    // taps.
    on = false;
    left->setVisible(false);
    notes.clear();
    tap({500, 100});
    tap({100, 100});
    EXPECT_EQ(notes, "+-+-");
}

TEST_F(PopupTest, hears_one_finger_at_a_time_and_nothing_while_it_is_off) {
    building->add(popup);
    press({100, 100}, 1);
    // The second finger comes and goes while the first is down and leaves no mark; the first one's
    // release is still heard.
    press({200, 100}, 2);
    release({200, 100}, 2);
    release({100, 100}, 1);
    EXPECT_EQ(notes, "+-");

    const auto heard = [&] {
        notes.clear();
        tap({100, 100});
        return notes;
    };
    popup->setTouchEnabled(false);
    EXPECT_EQ(heard(), "");
    popup->setTouchEnabled(true);
    // A layer with this tag silences the popup just as switching it off does, and removing the
    // layer is enough to let it hear again.
    building->Layer::add(make<Layer>(), 99, Building::leaveQuestion);
    EXPECT_EQ(heard(), "");
    building->removeAllTagged(Building::leaveQuestion);
    EXPECT_EQ(heard(), "+-");
}

TEST_F(PopupTest, a_control_may_act_at_the_press_or_at_any_release_but_never_outside_its_window) {
    building->add(popup);
    // The third picture reaches from 450 to 550 but the window ends at 500, so 490 acts and 510
    // doesn't, although both are on the picture.
    auto* window = make<ClipNode>(std::vector<Vec2>{{0, 0}, {500, 0}, {500, 200}, {0, 200}});
    popup->add(window);
    for (const auto& [x, acts] :
         {std::pair{100.f, Acts::onPress}, {300.f, Acts::onRelease}, {500.f, Acts::onTap}}) {
        Sprite* one = sprite({x, 100});
        window->add(one);
        popup->controls.add({.picture = one, .tapped = [&] { notes += "!"; }, .acts = acts});
    }
    const struct {
        float from, to;
        // 200 lies between the pictures. Arriving from there at 100 is too late for onPress, while
        // arriving at 300 satisfies onRelease, which doesn't ask where the touch began.
        const char* heard;
    } cases[] = {{100, 100, "+!-"}, {200, 100, "+-"}, {200, 300, "+-!"}, {490, 490, "+-!"}, {510, 510, "+-"}};
    for (const auto& [from, to, heard] : cases) {
        notes.clear();
        drag({from, 100}, {to, 100});
        EXPECT_EQ(notes, heard) << from << " to " << to;
    }
}

TEST_F(PopupTest, only_the_top_one_hears_and_the_last_to_close_sets_the_mode) {
    std::string ofPage, ofNested;
    building->hud->add(popup);
    // A part doesn't cover the popup that holds it: once the nested popup is gone, one tap is
    // heard by both.
    popup->add(make<Popup>(ofPage, UpperLayer::part));
    const Ref<Popup> nested = make<Popup>(ofNested);
    popup->add(nested);
    tap({100, 100});
    EXPECT_EQ(notes + "|" + ofPage + "|" + ofNested, "||+-");

    // The back key isn't passed down either: while the top popup is off, neither it nor the one
    // below closes.
    nested->setTouchEnabled(false);
    back();
    EXPECT_TRUE(nested->parent() && popup->parent());
    nested->setTouchEnabled(true);
    back();
    EXPECT_TRUE(!nested->parent() && popup->parent());
    // Closing the nested popup sets no mode because another is still open. The mode follows when
    // the last one goes.
    EXPECT_TRUE(building->modes.empty());

    tap({100, 100});
    EXPECT_EQ(notes + "|" + ofPage, "+-|+-");
    bool closed = false;
    popup->closed = [&] { closed = true; };
    back();
    EXPECT_TRUE(closed && !popup->parent());
    EXPECT_EQ(building->modes, std::vector{int(modeReturn)});
}

TEST_F(PopupTest, one_that_closes_at_the_press_leaves_nothing_of_the_touch_to_the_one_below) {
    std::string ofUpper;
    auto* upper = make<Popup>(ofUpper);
    building->hud->add(popup);
    building->hud->add(upper);
    Sprite* cross = sprite({100, 100});
    upper->add(cross);
    upper->controls.add({.picture = cross, .tapped = [upper] { upper->close(); }, .acts = Acts::onPress});
    tap({100, 100});
    // The upper popup is gone before the release, so it gets no "-", and the lower one must not
    // receive a release whose press it never heard.
    EXPECT_EQ(notes + "|" + ofUpper, "|+");
}

TEST_F(PopupTest, a_question_has_the_touches_and_the_back_key_to_itself) {
    building->add(popup);
    const auto ask = [&] {
        notes.clear();
        ConfirmBox::ask(
            popup, {.title = "Sell", .text = "Really?"}, [&] { notes += "yes"; }, [&] { notes += "no"; });
    };
    ask();
    tap(confirmButton);
    EXPECT_EQ(notes, "yes");
    ask();
    tap(cancelButton);
    EXPECT_EQ(notes, "no");
    ask();
    back();
    // The back key counts as "no" and is used up by the question, so the popup below stays. No "+"
    // or "-" appears here, as its touches were held back too.
    EXPECT_EQ(notes, "no");
    EXPECT_EQ(popup->childCount(), 0u);
    EXPECT_TRUE(popup->parent());
    tap(confirmButton);
    EXPECT_EQ(notes, "no+-");
}

TEST_F(PopupTest, a_question_looks_up_its_tags_and_nothing_else) {
    building->add(popup);
    // A tag without a text leaves a line in the log, which betrays what was looked up. The
    // question contains an underscore like a tag does, yet has to be shown as it is.
    ConfirmBox::ask(popup, {.title = "Sell", .text = "sell kim_7's card?", .confirm = "card_sell"});
    EXPECT_TRUE(logged("Check Please :  card_sell"));
    EXPECT_FALSE(logged("Check Please :  Sell"));
    EXPECT_FALSE(logged("Check Please :  sell kim_7"));
}
