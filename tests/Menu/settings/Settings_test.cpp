/*
 * Plays the settings page in the whole program, without a window, by taps, drags and script lines,
 * then reads the stored values, the opened addresses and the requests. The last test loads the
 * game's library into a Java machine to show that calls from Java arrive: they are made on a
 * thread of their own, and the script then waits for the requests they cause.
 */
#include "Classes/StoreVal.h"
#include "Classes/data/Hooks.h"
#include "Classes/platform/Addresses.h"
#include "Classes/ui/Building.h"
#include "Classes/ui/Screens.h"
#include "desktop/Player.h"
#include "engine/system/Device.h"
#include "engine/system/Files.h"
#include "engine/system/Sound.h"

#include <dlfcn.h>
#include <gmock/gmock.h>
#include <jni.h>

using namespace engine;

namespace {

// A player in the real program, with the settings open.
struct AtTheSettings {
    desktop::Program program{{.headless = true, .seed = 1, .country = "us", .player = "settled"}};
    desktop::Player player{program};
    desktop::Script script;

    AtTheSettings() {
        play("arrive", [this] { program.launch(); });
        runningBuilding()->screens().open(screen::Options{});
    }
    // Hooks and singletons belong to the whole process, so they are cleared here, or the next test
    // would start with what this one left.
    ~AtTheSettings() {
        endSingletons();
        hooks() = {};
    }

    void play(
        const std::string& lines, const std::function<void()>& launch = [] {}) {
        script = desktop::readScript("settings", lines);
        EXPECT_EQ(player.play(script, launch), "");
    }
};

} // namespace

TEST(Settings, EachVolumeCanBeSetAndStays) {
    AtTheSettings game;
    const StoreVal& store = *StoreVal::shared();
    // The track runs from x 620 at 0 percent to 859 at 100, so 50 percent lies at 739.5.
    const auto knob = [](int percent, float y) { return Vec2{620 + 239 * float(percent) / 100, y}; };
    for (int percent = 0; percent <= 100; ++percent) {
        game.player.drag(knob(store.bgSound, 390), knob(percent, 390), 0.02);
        game.player.tap({330, 514}); // the page anew
        // On the page opened anew the knob has to stand where the stored value puts it. A tap
        // right there must not shift the value, not even by one through rounding.
        game.player.tap(knob(percent, 390));
        ASSERT_EQ(store.bgSound, percent);
        ASSERT_FLOAT_EQ(sound().musicVolume(), float(percent) / 100);
    }
    // Beyond the track's end, and onto a button, which the knob's finger doesn't press.
    game.player.drag(knob(100, 320), {357, 176}, 0.1);
    game.play("expect no \"Leaving already?\"");
    EXPECT_EQ(sound().effectsVolume(), 0);
    EXPECT_EQ(files().read("option.txt"), "100\n0\n1\n1\n1\n1\nen\n");
}

TEST(Settings, LeadToTheServicePagesAndOutOfTheGame) {
    AtTheSettings game;
    game.play("tap \"Help Centre\"");
    EXPECT_EQ(lastOpenedAddress(), serviceFormAddress);
    StoreVal::shared()->device_language = "kr";
    game.play("tap \"Help Centre\"\ntap \"Delete Account\"\ntap \"Cancel\"");
    EXPECT_EQ(lastOpenedAddress(), communityAddress);
    game.play("tap \"Delete Account\"\ntap 755 245\nexpect no \"gone for good\"");
    EXPECT_EQ(lastOpenedAddress(), leaveFormAddress);

    game.play("tap \"Quit Game\"\nkey back\ntap \"Quit Game\"\nexpect \"Leaving already?\"");
    EXPECT_FALSE(game.program.ended());
    game.play("tap 755 245");
    EXPECT_TRUE(game.program.ended());
}

// --- From a real Java machine

extern "C" void Java_com_keldor_velonix_AppActivity_setFacebookId(JNIEnv*, jobject, jstring);

namespace {

constexpr const char* activity = R"(package com.keldor.velonix;
public class AppActivity {
    static native void setFacebookId(String id);
    static native void setFriendList(String ids);
    static native void inviteFacebookFriend(String id);

    static void report(String library) {
        System.load(library);
        setFacebookId("\ud398\ubd81 7");
        setFriendList("111-222");
        setFriendList(null);
        inviteFacebookFriend("333");
    }
})";

// The machine that belongs to the compiler on the path. Empty without one.
std::filesystem::path machineLibrary() {
    std::istringstream path(std::getenv("PATH"));
    for (std::string folder; std::getline(path, folder, ':');) {
        if (!std::filesystem::exists(folder + "/javac")) continue;
        // The javac on the path is often a link, so it is followed first; from bin/javac two steps
        // up lead to the machine's home.
        const auto home = std::filesystem::canonical(folder + "/javac").parent_path().parent_path();
        const auto library = home / "lib/server/libjvm.so";
        return std::filesystem::exists(library) ? library : "";
    }
    return {};
}

// The machine loads the game's library, and finds the native methods in it by their names.
void reportFromMachine(const std::string& folder) {
    // The stream is a temporary and closes at the end of this statement, so the source is on disk
    // before javac reads it.
    std::ofstream(folder + "AppActivity.java") << activity;
    ASSERT_EQ(std::system(("javac -d '" + folder + "' '" + folder + "AppActivity.java'").c_str()), 0);
    void* machineCode = dlopen(machineLibrary().c_str(), RTLD_NOW);
    ASSERT_TRUE(machineCode) << dlerror();
    const auto create = reinterpret_cast<decltype(&JNI_CreateJavaVM)>(dlsym(machineCode, "JNI_CreateJavaVM"));

    // The options only point into these two strings, so both have to live until the machine is
    // created.
    std::string classes = "-Djava.class.path=" + folder, interpreted = "-Xint";
    JavaVMOption options[] = {{classes.data(), nullptr}, {interpreted.data(), nullptr}};
    JavaVMInitArgs arguments{JNI_VERSION_1_8, 2, options, JNI_FALSE};
    JavaVM* machine;
    JNIEnv* java;
    ASSERT_EQ(create(&machine, reinterpret_cast<void**>(&java), &arguments), JNI_OK);

    // dladdr tells which file this function was loaded from. System.load takes only an absolute
    // path, hence the conversion below.
    Dl_info library;
    ASSERT_TRUE(dladdr(reinterpret_cast<void*>(Java_com_keldor_velonix_AppActivity_setFacebookId), &library));
    const jclass type = java->FindClass("com/keldor/velonix/AppActivity");
    ASSERT_TRUE(type);
    java->CallStaticVoidMethod(type, java->GetStaticMethodID(type, "report", "(Ljava/lang/String;)V"),
                               java->NewStringUTF(std::filesystem::absolute(library.dli_fname).c_str()));
    if (!java->ExceptionCheck()) return;
    java->ExceptionDescribe();
    ADD_FAILURE() << "the Java side has thrown";
}

void playWithMachine() {
    AtTheSettings game;
    game.play("server answer info_facebook_friends \"0\\n0\\n0\\n0\\n222-444-\\n\" 3");
    std::thread(reportFromMachine, files().writable()).join();
    // The invite list starts from the server's 222-444-: 444 stays, 333 is added, and 222, now
    // among the friends in 111-222, is gone.
    game.play("until request \"update_user_account? facebook_id=페북%207\"\n"
              "until request \"update_facebook_friends? invite_id=444-333-\"\n"
              "expect requests 1 \"update_facebook_friends? friends_id=*\"\n"
              "expect request \"update_facebook_friends? friends_id=111-222\"");
}

} // namespace

// In a process of its own: a Java machine stays for good.
TEST(Settings, HearOfFacebookFromARealJavaMachine) {
    if (machineLibrary().empty()) GTEST_SKIP() << "there is no javac with a Java machine beside it";
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    // Failures noted in the child process don't reach this one, so they travel as its exit code.
    // _Exit skips the static destructors, which would otherwise run with the machine still loaded.
    EXPECT_EXIT((playWithMachine(), std::_Exit(HasFailure())), testing::ExitedWithCode(0), "");
}
