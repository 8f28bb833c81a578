/*
 * Runs whole programs without a window and checks what outlasts a run or must not change between
 * runs: the clock and files of a home, the requests and pictures of a script, and the way the
 * process ends. Other tests cover the device's answers to Java calls and the reading of the
 * options. Tests that use a home declare its folder before the program, so the folder is removed
 * only after the program has ended.
 */
#include "desktop/Player.h"
#include "engine/scene/Events.h"
#include "engine/system/Device.h"
#include "engine/system/Files.h"
#include "engine/system/Java.h"

#include <gmock/gmock.h>

using namespace desktop;
using namespace engine;

namespace {

struct Folder {
    // The path stands below but is already set here, as members are initialized before the body
    // runs. Clearing at both ends keeps remains of an earlier process with the same number out of
    // the test.
    Folder() { std::filesystem::remove_all(path); }
    ~Folder() { std::filesystem::remove_all(path); }
    std::string path = testing::TempDir() + "velonix-home-" + std::to_string(getpid());
};

// A file that can't be opened gives an empty text, not an error.
std::string contents(const std::string& file) {
    std::ifstream stream(file, std::ios::binary);
    return {std::istreambuf_iterator<char>(stream), {}};
}

} // namespace

TEST(Program, a_used_home_goes_on_a_day_after_its_last_run_ended) {
    const Folder home;
    double end = 0;
    {
        // The block ends the first run, so that the home is free again before the second program
        // takes it.
        Program program({.headless = true, .home = home.path});
        program.launch();
        for (int i = 0; i < 600; ++i) program.frame();
        files().write("diary", "dear");
        end = deviceClock().now();
    }
    const Program program({.headless = true, .home = home.path});
    EXPECT_NEAR(deviceClock().now() - end, 24 * 60 * 60, 1);
    EXPECT_EQ(files().read("diary"), "dear");
}

TEST(Program, the_same_script_gives_the_same_requests_and_the_same_picture) {
    std::set<std::string> pictures, requests;
    for (int run = 0; run < 2; ++run) {
        // Each run gets an emptied home, so the second can't build on the first. The sets keep
        // equal contents once, and a size of 1 therefore means that both runs gave the same bytes.
        const Folder home;
        std::filesystem::create_directories(home.path);
        const std::string picture = home.path + "/a.png", sent = home.path + "/requests";
        {
            Program program({.headless = true, .home = home.path, .requests = sent});
            const Script script = readScript("test", "wait 2\nshot " + picture);
            EXPECT_EQ(Player(program).play(script, [&] { program.launch(); }), "");
        }
        pictures.insert(contents(picture));
        requests.insert(contents(sent));
    }
    EXPECT_EQ(pictures.size(), 1u);
    EXPECT_EQ(requests.size(), 1u);
    // Two pictures that were never written would be equal as well, so emptiness is ruled out.
    EXPECT_FALSE(pictures.begin()->empty());
}

TEST(Program, a_home_that_cant_be_used_gives_one_clear_line) {
    EXPECT_THROW(Program({.headless = true, .home = "/proc/nowhere"}), std::runtime_error);
}

TEST(Program, the_device_answers_the_game_and_reports_to_it) {
    Program program({.headless = true});
    const Ref<Scene> listener = make<Scene>();
    std::string heard;
    events().observe(listener, "getgmail",
                     [&](const std::any& id) { heard += std::any_cast<std::string>(id); });
    events().observe(listener, "getcash", [&](const std::any& count) {
        heard += " " + std::to_string(std::any_cast<int>(count));
    });

    const std::string activity = "com/keldor/velonix/AppActivity";
    program.device().set("google_id", "kim");
    java().call(activity, "returnGoogleId", "()V");
    java().call(activity, "buyCash", "(I)V", {int32_t{60}});
    // Nothing is heard during the calls themselves; the answers come while time passes.
    EXPECT_EQ(heard, "");
    Player player(program);
    player.wait(0.9);
    EXPECT_EQ(heard, "kim");
    // The store stops paying after 60 was asked for and before 250 is. The 60 still arrives within
    // the next 3 s, and the 250 does not.
    program.device().setStorePays(false);
    java().call(activity, "buyCash", "(I)V", {int32_t{250}});
    player.wait(3);
    EXPECT_EQ(heard, "kim 60");
}

TEST(Options, a_wrong_one_is_refused) {
    const Options options =
        readOptions({"--home", "a", "--seed", "7", "--lang", "en", "--headless", "--play", "b"});
    EXPECT_TRUE(options.headless && options.home == "a" && options.seed == 7u && options.country == "en");
    // An unknown name, a number with a letter after it, a missing value and an unknown language
    // are all refused. So is --headless by itself, though it passes above beside --play.
    for (const std::vector<std::string>& words : std::vector<std::vector<std::string>>{
             {"--sed", "7"}, {"--seed", "7x"}, {"--seed"}, {"--lang", "fr"}, {"--headless"}, {"play"}})
        EXPECT_THROW(readOptions(words), WrongOption) << words[0];
}

TEST(Program, kill_ends_the_process_well_and_the_next_day_follows) {
    const Folder home;
    const auto start = [&] {
        return std::make_unique<Program>(Options{.headless = true, .home = home.path});
    };
    // The program made by start() lives to the end of the whole expression, so the clock is read
    // while it runs, and the home is free again afterwards.
    const double first = (start(), deviceClock().now());
    // The statement runs in a child process. If play returned, abort would end the child with a
    // signal and the test would fail, so code 0 can only come from kill.
    EXPECT_EXIT((Player(*start()).play(readScript("test", "wait 5\nkill"), [] {}), std::abort()),
                testing::ExitedWithCode(0), "");
    const auto program = start();
    // Two runs have ended since the first reading, each putting the clock on by a day, and the
    // second also waited 5 s.
    EXPECT_NEAR(deviceClock().now() - first, 2 * 24 * 60 * 60 + 5, 1);
    EXPECT_THROW(Home{home.path}, std::runtime_error) << "it is in use";
}

TEST(Options, a_person_gets_the_language_and_the_data_folder_of_the_user) {
    setenv("XDG_DATA_HOME", "/data", 1);
    // Only the whole language code ko means Korean: kok_IN begins with the same letters and still
    // gives en.
    for (auto [locale, country] : {std::pair("ko_KR.UTF-8", "kr"), {"kok_IN", "en"}, {"C", "en"}}) {
        setenv("LC_ALL", locale, 1);
        EXPECT_EQ(readOptions({}).country, country);
    }
    EXPECT_EQ(readOptions({"--lang", "kr"}).country, "kr");
    // LC_ALL is still "C" from the loop and would give en, so a script does not depend on the
    // language of the user.
    EXPECT_EQ(readOptions({"--play", "a"}).country, "kr");
    EXPECT_EQ(usualHome({}), "/data/velonix/own");
    EXPECT_EQ(usualHome({.player = "veteran"}), "/data/velonix/veteran");
    unsetenv("LC_ALL");
}
