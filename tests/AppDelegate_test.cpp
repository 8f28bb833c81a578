/*
 * Checks how calls from the platform reach the game: the app's life cycle through AppDelegate, and
 * the Java entry points through the events. The first test records in which order the scene hears
 * its events and whether the loop is stopped at that moment. The second calls the native functions
 * with a hand-made JNI environment, before there is an engine and from another thread, and expects
 * silence until a frame runs.
 */
#include "Classes/AppDelegate.h"
#include "engine/Engine.h"
#include "engine/Loop.h"
#include "engine/scene/Events.h"
#include "engine/scene/Label.h"
#include "engine/system/Sound.h"

#include <gtest/gtest.h>
#include <jni.h>

using namespace engine;

TEST(AppDelegate, tells_the_game_that_it_leaves_and_comes_back) {
    Engine engine;
    AppDelegate delegate;
    EXPECT_TRUE(delegate.launch());
    ASSERT_TRUE(loop().scene());

    std::string heard;
    for (const char* event : {"vozazi_pause", "time_check", "chat_check"})
        loop().scene()->listen(
            event, [&heard, event] { heard += std::string(event) + (loop().stopped() ? "- " : "+ "); });
    delegate.enterBackground();
    EXPECT_EQ(heard, "vozazi_pause- ");
    delegate.enterForeground();
    EXPECT_EQ(heard, "vozazi_pause- time_check+ chat_check+ ");

    Scene* resigned = nullptr;
    AppDelegate::onResignActive([&](Scene& scene) { resigned = &scene; });
    delegate.resignActive();
    // The callback outlives the delegate's call and refers to a local of this test, so it has to
    // go before the test ends.
    AppDelegate::onResignActive(nullptr);
    EXPECT_EQ(resigned, loop().scene());
}

extern "C" {
// Keep the parameters in step with the definitions: with C linkage the linker does not compare
// them.
void Java_com_keldor_velonix_AppActivity_setFriendList(JNIEnv*, jobject, jstring);
void Java_com_keldor_velonix_AppActivity_getPackage(JNIEnv*, jobject, jint);
}

TEST(EntryPoints, reports_from_any_thread_reach_the_game_on_the_frame_loop) {
    // As much of a Java environment as a text takes.
    JNINativeInterface_ functions{};
    // The text is itself the pointer to its characters. Entries not set here are null, so an entry
    // point that used another JNI function would crash.
    functions.GetStringUTFChars = [](JNIEnv*, jstring text, jboolean*) {
        return reinterpret_cast<const char*>(text);
    };
    functions.ReleaseStringUTFChars = [](JNIEnv*, jstring, const char*) {};
    JNIEnv environment{&functions};
    char ids[] = "111-222";
    auto* const text = reinterpret_cast<jstring>(ids);

    Java_com_keldor_velonix_AppActivity_getPackage(&environment, nullptr,
                                                   1); // before there is a game: it waits

    Engine engine;
    const Ref<Scene> listener = make<Scene>();
    std::vector<std::any> heard;
    for (const char* name : {"setFriendList", "getpackage"})
        events().observe(listener, name, [&](const std::any& value) { heard.push_back(value); });
    std::thread([&] {
        Java_com_keldor_velonix_AppActivity_setFriendList(&environment, nullptr, text);
        Java_com_keldor_velonix_AppActivity_getPackage(&environment, nullptr, 2);
    }).join();
    EXPECT_TRUE(heard.empty());
    loop().frame();
    ASSERT_EQ(heard.size(), 3u);
    // The friend list comes first although the 1 was reported earlier; the two packages keep their
    // order.
    EXPECT_EQ(std::any_cast<std::string>(heard[0]), "111-222");
    EXPECT_EQ(std::any_cast<int>(heard[1]), 1);
    EXPECT_EQ(std::any_cast<int>(heard[2]), 2);
}
