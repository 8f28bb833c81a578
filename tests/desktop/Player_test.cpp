/*
 * Plays short scripts against small scenes and compares the text that the player returns, which is
 * empty when each line held and otherwise names the line and the reason. The scenes are built by
 * hand, and a few test questions are added to the game server, so that touches, typing, requests,
 * Java calls and chat lines can be checked without the real game. The last tests let the player
 * wander by itself and hold the script reader to its messages.
 */
#include "Classes/ui/Building.h"
#include "desktop/Player.h"
#include "engine/Loop.h"
#include "engine/scene/Label.h"
#include "engine/scene/Menu.h"
#include "engine/scene/ScrollView.h"
#include "engine/scene/TextBox.h"
#include "engine/system/Http.h"
#include "engine/system/Java.h"

#include <arpa/inet.h>
#include <gmock/gmock.h>

using namespace desktop;
using namespace engine;
using testing::HasSubstr;
using testing::StartsWith;

namespace {

// Changes the player while answering, a level of 3 becoming 30, which a mere question must not do.
// A test below counts on the script failing for it.
std::string grow(server::Call& call) {
    call.player("settled").figures["level"] += "0";
    return "OK";
}
// Beside each question stand the names of the values it takes. That is why greet? with nmae is
// later refused as unknown, while name and size pass.
const server::Answers answers{server::Kind::Game,
                              {{"greet? name size", [](server::Call&) { return "Fail"; }}, {"grow?", grow}}};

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
    // From here on each label is out of sight for a different reason: hidden, clear, off the
    // screen, without size, or scrolled out of its list. None of them may turn up among the texts
    // that a failed line reports.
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
    // The pointers are captured by value, since the handlers run long after this function has
    // returned.
    auto send = [=](MenuItem&) {
        auto show = [=](const HttpAnswer& got) { answer->setText(got.success ? got.body : "failed"); };
        http().send({.url = server + "greet?name=" + std::string(box->text()) + "&size=2", .done = show});
    };
    scene->add(make<Menu>(std::vector{make<MenuItem>(make<Label>("Send", "", 40), nullptr, send)}));
    return scene;
}

std::string play(const std::string& lines) {
    // The script is read before the program is made, so a wrong line throws before anything has
    // started.
    const Script script = readScript("test", lines);
    Program program({.headless = true});
    return Player(program).play(script,
                                [&] { loop().show(screen(program.servers().address(server::Kind::Game))); });
}

// On an empty scene that is filled first.
std::string playOn(const std::function<void(Scene&, Program&)>& fill, const std::string& lines) {
    // The name holds the process number because wandering writes a file named after the script,
    // and tests that run side by side would otherwise share it.
    const Script script = readScript("test" + std::to_string(getpid()), lines);
    Program program({.headless = true});
    return Player(program).play(script, [&] {
        // The scene is shown before it is filled, so that fill works on the one the loop holds.
        loop().show(make<Scene>());
        fill(*loop().scene(), program);
    });
}

MenuItem* button(Node& on, Vec2 at, std::function<void()> tapped) {
    // The picture has no file behind it; the name in the frame is what lets a script find the
    // button.
    auto* face =
        make<Sprite>(Frame{make<Picture>(Size{60, 60}, nullptr), {0, 0, 60, 60}, -1, "UI/Button.png"});
    auto* item = make<MenuItem>(face, nullptr, [tapped](MenuItem&) { tapped(); });
    item->setPosition(at);
    on.put(make<Menu>(std::vector{item}), {.at = {0, 0}});
    return item;
}

} // namespace

// The two server lines are used up in order: the first Send gets the greeting, the second fails.
// Typing adds to what stands in the box, "Kim Su" and "hee" giving "Kim Suhee", until the empty
// text clears it for 김. After the mark only the second request counts, so the earlier name is no
// longer found.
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

// Each case is the second line of its script, after a short wait, hence test:2. The message is
// compared whole: place, line, reason, and the texts in sight with their line break written out.
// The unseen labels of the screen are therefore checked here too.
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
        {"tap picture \"Coin.png\"", "it does not show"},
        {"expect picture \"Coin.png\"", "it does not show"},
        {"until picture \"Coin.png\" 0.1", "it did not come"},
        {"release", "no finger is down"},
        {"expect java \"buyCash\"", "it was not called so, only nothing"},
        {"expect chat \"Hi\"", "the chat server got no such line"},
        {"chat \"Hi\"", "the game is not in the chat"},
        {"expect server country en", "it is \"kr\""},
        {"expect server contry kr", "the servers have no such figure"},
        {"shot no/such/folder.png", "the picture can't be written"},
    };
    for (auto [line, why] : cases)
        EXPECT_EQ(play(std::string("wait 0.1\n") + line),
                  std::string("test:2: ") + line + ": " + why +
                      "; on the screen: \"Hello\\nplayer\" \"no answer\" \"Send\"");

    // One tap sends a single request with size=2, and each of these lines is wrong about it: it
    // denies the request, counts two, wants a size ending in 3, or names a value that was not
    // sent.
    for (auto line : {"expect no request \"greet? size=2\"", "expect requests 2 \"greet?\"",
                      "expect request \"greet? size=*3\"", "expect request \"greet? siz=2\""})
        EXPECT_THAT(play(std::string("tap \"Send\"\n") + line), StartsWith("test:2: ")) << line;
}

TEST(Player, time_passes_in_the_background_for_the_clock_alone) {
    // The answer is due after 2 s, yet 5 s in the background do not bring it to the screen. Once
    // the game is back in front, 2.1 s leave room for the whole delay.
    EXPECT_EQ(play("server delay greet 2\ntap \"Send\"\nbackground\nwait 5\nexpect \"no "
                   "answer\"\nforeground\nuntil \"Fail\" 2.1"),
              "");
    // A silent server gives neither an answer nor a failure within the 3 s, so the label still
    // reads "no answer" in the message.
    EXPECT_THAT(play("server silent greet\ntap \"Send\"\nwait 3\nexpect \"Fail\""), HasSubstr("no answer"));
}

TEST(Player, counts_pictures_from_the_left_and_then_from_the_top) {
    std::string tapped;
    const auto fill = [&](Scene& scene, Program&) {
        // The buttons a and b are only one point apart and count as one column, in which a stands
        // higher and comes first. The numbers 1, 2 and 3 are thus a, b and c, and the tap without
        // a number reaches a again, the last one added: "abca".
        for (auto [name, at] : {std::pair('c', Vec2{500, 600}), {'b', {100, 100}}, {'a', {101, 300}}})
            button(scene, at, [&tapped, name] { tapped += name; });
        // This one lies furthest to the left and would be number 1 if hidden pictures were
        // counted.
        button(scene, {50, 500}, [] {})->setVisible(false);
    };
    EXPECT_EQ(playOn(fill, R"(
        tap picture "Button.png" 1
        tap picture "Button.png" 2
        press picture "UI/Button.png" 3
        release
        tap picture "Button.png"   # the topmost
        expect no picture "UI/Button"
    )"),
              "");
    EXPECT_EQ(tapped, "abca");
    EXPECT_THAT(playOn(fill, "tap picture \"Button.png\" 4"), HasSubstr("it does not show"));
    EXPECT_THAT(playOn(fill, "expect no picture \"Button.png\""), HasSubstr("it shows"));
}

// The only line of the script holds, so the failure comes from the check at the end. With kill the
// check has to come before the process ends, or playOn would not return here.
TEST(Player, a_picture_that_is_on_no_list_fails_the_script_at_its_end) {
    const auto fill = [](Scene&, Program&) { Sprite::file("No/Such.png"); };
    EXPECT_THAT(playOn(fill, "wait 0.1"), HasSubstr("on no list: picture No/Such.png"));
    EXPECT_THAT(playOn(fill, "kill"), HasSubstr("on no list"));
}

// A plain socket plays the part of the game in the chat. The first six lines hold, and the seventh
// fails because the mark has put the earlier chat line out of reach.
TEST(Player, sees_calls_and_chat_lines_since_the_last_mark) {
    const int line = socket(AF_INET, SOCK_STREAM, 0);
    const auto fill = [&](Scene&, Program& program) {
        java().call("Activity", "maxHeart", "", {int32_t{30}, std::string("all full")});
        const sockaddr_in to{AF_INET,
                             htons(uint16_t(program.servers().chatPort())),
                             {inet_addr(program.servers().chatHost().c_str())}};
        ASSERT_EQ(connect(line, reinterpret_cast<const sockaddr*>(&to), sizeof to), 0);
        // The 12 bytes are the four of the head and the eight of "good day", without the closing
        // zero.
        send(line, ")W#2good day", 12, 0);
    };
    EXPECT_THAT(playOn(fill, R"(expect java "maxHeart 30"
        expect java "maxHeart 30 all full"
        expect chat "good"
        chat "a#b"
        expect server country kr
        mark
        expect chat "good")"),
                HasSubstr(":7: "));
    char got[8] = "";
    // Reading at most 7 of the 8 zeroed bytes keeps a zero at the end for the comparison, and
    // MSG_DONTWAIT keeps the test from hanging when nothing came.
    recv(line, got, 7, MSG_DONTWAIT);
    EXPECT_STREQ(got, "a#b");
    close(line);

    const auto call = [](Scene&, Program&) { java().call("Activity", "maxHeart", "", {int32_t{30}}); };
    // Arguments may be left off at the end, as above, but those given must match whole: 3 does not
    // stand for 30.
    for (auto lines : {"expect java \"maxHeart 3\"", "mark\nexpect java \"maxHeart\""})
        EXPECT_THAT(playOn(call, lines), HasSubstr("it was not called so")) << lines;
}

TEST(Wander, gets_deep_never_leaves_and_its_steps_play_again_when_all_goes_dead) {
    constexpr int deepest = 12;
    int depth = 0;
    // Each button leads to one somewhere else; the back key opens and closes the question whether to leave.
    const std::function<void(Scene&)> next = [&](Scene& scene) {
        Node* page = scene.put(make<Layer>(), {});
        // The text grows by one letter with each page, so no two pages look alike.
        label(page, std::string(size_t(depth + 1), 'x'), {640, 700});
        button(*page, {100.0f + 90 * float(depth), 300}, [&, page] {
            page->remove();
            // The twelfth tap switches the events off, and from then on nothing can be touched.
            ++depth < deepest ? next(scene) : events().setEnabled(false);
        });
    };
    const auto fill = [&](Scene& scene, Program&) {
        depth = 0;
        next(scene);
        scene.listenBack([&] {
            // An open question is taken away again; otherwise one is put up whose button would
            // quit the game.
            if (Node* open = scene.child(Building::leaveQuestion)) return open->remove();
            button(*scene.put(make<Layer>(), {.tag = Building::leaveQuestion}), {640, 100},
                   [] { loop().quit(); });
        });
    };
    // The wander gets 180 s, more than the 120 s of standstill after which it gives up.
    EXPECT_THAT(playOn(fill, "wander 180"), HasSubstr("for 120 s nothing could be touched"));
    const std::string path = "test" + std::to_string(getpid()) + ".wandered.play";
    std::ifstream steps(path);
    // The steps written down by the failed wander are played as an ordinary script. The fill sets
    // depth back to 0, so the 12 below is reached by the replay alone.
    EXPECT_EQ(playOn(fill, {std::istreambuf_iterator<char>(steps), {}}), "");
    EXPECT_EQ(depth, deepest);
    // Five seconds are too short for the standstill to count, and a wander that goes well leaves
    // no file of steps behind, not even the one from before.
    EXPECT_EQ(playOn(fill, "wander 5"), "");
    EXPECT_FALSE(std::filesystem::exists(path));
}

TEST(Player, a_script_fails_on_what_the_servers_dont_know) {
    EXPECT_THAT(play("server set glod 5"), HasSubstr("no such figure"));
    Program program({.headless = true});
    const auto ask = [&] {
        http().send({.url = program.servers().address(server::Kind::Game) + "greet?nmae=x"});
    };
    // The question is sent in place of a launch, and the wait gives the server time to get it.
    EXPECT_THAT(Player(program).play(readScript("test", "wait 1"), ask), HasSubstr("don't know greet? nmae"));
}

TEST(Player, a_script_fails_when_a_question_has_changed_the_player) {
    Program program({.headless = true, .player = "settled"});
    const auto ask = [&] { http().send({.url = program.servers().address(server::Kind::Game) + "grow?"}); };
    EXPECT_THAT(Player(program).play(readScript("test", "wait 1"), ask), HasSubstr("only asks: grow?"));
}

TEST(Script, a_wrong_line_is_named_before_anything_starts) {
    const std::pair<const char*, const char*> cases[] = {
        {"tab \"OK\"", "there is no such command"},
        {"tap 12", "it is written tap guide [S] or tap X Y or tap \"TEXT\""},
        {"tap 12 high", "Y must be a number"},
        {"tap \"OK", "the closing quote is missing"},
        {"expect OK", "it is written expect \"TEXT\""},
        {"wait -1", "S must be a time"},
        {"server fail greet?", "OP must be"},
        {"expect no request \"greet? size 2\"", "REQUEST must be"},
        {"device gogle_id 7", "SERVICE must be"},
        {"device store refuses", "SERVICE must be"},
    };
    for (auto [line, why] : cases) {
        try {
            // The comment and the empty line count, so the wrong line is the third. The nonsense
            // after it is wrong too but goes unnamed, as reading stops at the first mistake.
            readScript("test", std::string("# first\n\n") + line + "\nnonsense");
            ADD_FAILURE() << line;
        } catch (const std::runtime_error& error) {
            EXPECT_THAT(error.what(), StartsWith(std::string("test:3: ") + line + ": " + why));
        }
    }
}
