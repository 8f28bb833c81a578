#include "desktop/Player.h"
#include "engine/Loop.h"
#include "engine/scene/Label.h"
#include "engine/scene/Menu.h"
#include "engine/scene/ScrollView.h"
#include "engine/scene/TextBox.h"
#include "engine/system/Http.h"

#include <gmock/gmock.h>

using namespace desktop;
using namespace engine;
using testing::HasSubstr;
using testing::StartsWith;

namespace {

Label* label(Node* on, const std::string& text, Vec2 at) {
    auto* label = make<Label>(text, "", 30);
    label->setPosition(at);
    on->add(label);
    return label;
}

// A box to type into, a button that sends what stands there, and a label for the answer; with texts that
// can't be seen.
Scene* screen(const std::string& server) {
    auto* scene = make<Scene>();
    label(scene, "Hello\nplayer", {100, 100});
    label(scene, "hidden", {100, 200})->setVisible(false);
    label(scene, "clear", {100, 200})->setOpacity(0);
    label(scene, "outside", {2000, 200});
    label(scene, "without size", {100, 200})->setFont("", 0);
    auto* list = make<ScrollView>(Size{200, 100});
    list->setContentSize({200, 1000});
    label(list->content(), "scrolled away", {0, 500});
    scene->add(list);

    auto* box = make<TextBox>(Size{400, 60}, nullptr);
    box->setPosition(300, 600);
    scene->add(box);

    auto* answer = label(scene, "no answer", {700, 100});
    auto send = [=](MenuItem&) {
        auto show = [=](const HttpAnswer& got) { answer->setText(got.success ? got.body : "failed"); };
        http().send({.url = server + "greet?name=" + std::string(box->text()) + "&size=2",
                     .owner = answer,
                     .done = show});
    };
    scene->add(make<Menu>(std::vector{make<MenuItem>(make<Label>("Send", "", 40), nullptr, send)}));
    return scene;
}

std::string play(const std::string& lines) {
    const Script script = readScript("test", lines);
    Program program({.headless = true});
    return Player(program).play(script,
                                [&] { loop().show(screen(program.servers().address(server::Kind::Game))); });
}

} // namespace

TEST(Player, plays_a_screen_through_its_touches_and_keys) {
    EXPECT_EQ(play(R"(
        server answer greet "Hi\nthere"   # holds before the first request
        server fail greet
        tap 300 600
        type "Kim Su"
        type "hee"
        tap "Send"
        until "there" 1
        expect request "greet? size=2 name=Kim%20Suhee"
        expect request "greet? name=*hee"
        tap 300 600
        type ""
        type "김"
        mark
        tap "Send"
        until "failed" 1
        expect requests 1 "greet? name=김"
        expect no request "greet? name=*hee"
    )"),
              "");
}

TEST(Player, a_line_that_does_not_hold_fails_the_run_and_says_why) {
    const std::pair<const char*, const char*> cases[] = {
        {"expect \"hello\"", "it does not show"},
        {"expect no \"Hello\"", "it shows"},
        {"tap \"Bye\"", "it does not show"},
        {"until \"Bye\" 0.1", "it did not come"},
        {"until request \"greet?\" 0.1", "it did not come"},
        {"type \"a\"", "no text box has the keyboard"},
        {"expect request \"greet?\"", "it was not sent"},
        {"expect request \"greet? size=2 name=x\"", "it was not sent"},
        {"expect requests 1 \"greet?\"", "0 were sent"},
        {"shot no/such/folder.png", "the picture can't be written"},
    };
    for (auto [line, why] : cases)
        EXPECT_EQ(play(std::string("wait 0.1\n") + line),
                  std::string("test:2: ") + line + ": " + why +
                      "; on the screen: \"Hello\\nplayer\" \"no answer\" \"Send\"");

    for (auto line : {"expect no request \"greet? size=2\"", "expect requests 2 \"greet?\"",
                      "expect request \"greet? size=*3\"", "expect request \"greet? siz=2\""})
        EXPECT_THAT(play(std::string("tap \"Send\"\n") + line), StartsWith("test:2: ")) << line;
}

TEST(Player, time_passes_in_the_background_for_the_clock_alone) {
    EXPECT_EQ(play("server delay greet 2\ntap \"Send\"\nbackground\nwait 5\nexpect \"no "
                   "answer\"\nforeground\nuntil \"Fail\" 2.1"),
              "");
    EXPECT_THAT(play("server silent greet\ntap \"Send\"\nwait 3\nexpect \"Fail\""), HasSubstr("no answer"));
}

TEST(Script, a_wrong_line_is_named_before_anything_starts) {
    const std::pair<const char*, const char*> cases[] = {
        {"tab \"OK\"", "there is no such command"},
        {"tap 12", "it is written tap X Y or tap \"TEXT\""},
        {"tap 12 high", "Y must be a number"},
        {"tap \"OK", "the closing quote is missing"},
        {"expect OK", "it is written expect \"TEXT\""},
        {"wait -1", "S must be a time"},
        {"server fail greet?", "OP must be"},
        {"expect no request \"greet? size 2\"", "REQUEST must be"},
        {"device gogle_id 7", "SERVICE must be"},
    };
    for (auto [line, why] : cases) {
        try {
            readScript("test", std::string("# first\n\n") + line + "\nnonsense");
            ADD_FAILURE() << line;
        } catch (const std::runtime_error& error) {
            EXPECT_THAT(error.what(), StartsWith(std::string("test:3: ") + line + ": " + why));
        }
    }
}
