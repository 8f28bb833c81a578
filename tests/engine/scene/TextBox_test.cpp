/*
 * Taps, types and presses keys on a text box and compares its text and the calls it makes with
 * what is expected. The fixture shows a scene with one box whose four calls write their names into
 * heard, so their order can be checked. tap(), type() and press() each run a frame after their
 * events. Typing reaches the box while it has the focus, which a tap or openKeyboard() gives it.
 */
#include "engine/scene/TextBox.h"

#include "engine/Engine.h"
#include "engine/Loop.h"
#include "engine/scene/Menu.h"
#include "engine/scene/ScrollView.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;
using Key = Events::Key;

struct TextBoxes : testing::Test {
    TextBoxes() {
        loop().show(scene);
        box->setPosition(640, 360);
        scene->add(box);
        const auto hear = [this](const char* call) {
            return [this, call](TextBox&) { heard.push_back(call); };
        };
        // The names follow the order in which the calls are given, so each one notes its own.
        box->setCalls({hear("began"), hear("changed"), hear("ended"), hear("returned")});
    }

    void tap(Vec2 at) {
        events().touch(Events::Phase::Began, {{0, at}});
        events().touch(Events::Phase::Ended, {{0, at}});
        loop().frame();
    }
    void type(const char* text) { events().typed(text), loop().frame(); }
    void press(Key key) { events().key(key), loop().frame(); }

    Engine engine;
    Ref<Scene> scene = make<Scene>();
    Ref<TextBox> box = make<TextBox>(Size{360, 45}, nullptr);
    std::vector<std::string> heard;
    // The box stands by its middle at 640 and reaches from 460 to 820, so 500 lies in it.
    static constexpr Vec2 inside{500, 360}, elsewhere{100, 100};
};

TEST_F(TextBoxes, TakeWhatIsTypedAndTellInOrder) {
    box->setLimit(4);
    // Nothing is being edited yet, so this is lost.
    type("밖");
    tap(inside);
    // The line break is left out and the rest cut to four characters. The limit counts characters,
    // not bytes, of which each of these has three.
    type("안녕\n하세요");
    EXPECT_EQ(box->text(), "안녕하세");
    // The box is full, so this changes nothing and isn't told. The second "changed" comes from the
    // backspace.
    type("!");
    press(Key::Backspace);
    EXPECT_EQ(box->text(), "안녕하");
    press(Key::Return);
    EXPECT_FALSE(box->editing());
    EXPECT_THAT(heard, ElementsAre("began", "changed", "changed", "ended", "returned"));
}

TEST_F(TextBoxes, KeepTheBackKeyThatEndsTheEditing) {
    int backs = 0;
    scene->listenBack([&] { ++backs; });
    box->openKeyboard();
    // The first press ends the editing and stops there; the second finds no editing and reaches
    // the scene.
    press(Key::Back);
    EXPECT_EQ(backs, 0);
    press(Key::Back);
    EXPECT_EQ(backs, 1);
    EXPECT_THAT(heard, ElementsAre("began", "ended"));
}

TEST_F(TextBoxes, EndTheirEditingWithATouchElsewhereAndWithTheScene) {
    const Ref<TextBox> other = make<TextBox>(Size{100, 45}, nullptr);
    other->setPosition(elsewhere);
    scene->add(other);
    tap(inside);
    // One tap ends the first editing and begins the other. The other box has no calls set, so its
    // beginning isn't noted.
    tap(elsewhere);
    EXPECT_EQ(events().focused(), other);
    EXPECT_THAT(heard, ElementsAre("began", "ended"));
    other->remove();
    EXPECT_EQ(events().focused(), nullptr);
}

TEST_F(TextBoxes, LetGoOfTheKeyboardForAMenuAndWhenHidden) {
    int backs = 0;
    scene->listenBack([&] { ++backs; });
    MenuItem* item = make<MenuItem>(Sprite::file(""), nullptr, nullptr);
    item->setSize({50, 50});
    Menu* menu = make<Menu>(std::vector{item});
    menu->setPosition(elsewhere);
    // The menu takes this touch for its item, and even so the box has to notice that it fell
    // elsewhere.
    scene->add(menu, 1);
    box->openKeyboard();
    tap(elsewhere);
    EXPECT_FALSE(box->editing());

    box->openKeyboard();
    box->setVisible(false);
    // Hiding has ended the editing, so the key goes to the scene.
    press(Key::Back);
    EXPECT_EQ(backs, 1);
    EXPECT_THAT(heard, ElementsAre("began", "ended", "began", "ended"));
}

TEST_F(TextBoxes, LeaveTouchesAloneWhereTheyCantBeTapped) {
    box->setVisible(false);
    tap(inside);
    box->setVisible(true);
    box->setEnabled(false);
    tap(inside);
    box->setEnabled(true);
    // The view is 100 high and the box stands at 360, so it is cut off there and the tap must not
    // reach it.
    ScrollView* list = make<ScrollView>(Size{1280, 100});
    scene->add(list);
    list->content()->add(box); // above what the view shows
    tap(inside);
    EXPECT_THAT(heard, ElementsAre());
}

TEST_F(TextBoxes, TakeTheProgramsTextSilentlyAndWhole) {
    box->setLimit(2);
    box->openKeyboard();
    // Four characters stay whole despite the limit of two, and "changed" isn't called. Typing then
    // neither adds to the text nor shortens it.
    box->setText("긴 이름");
    type("더");
    EXPECT_EQ(box->text(), "긴 이름");
    EXPECT_THAT(heard, ElementsAre("began"));
}
