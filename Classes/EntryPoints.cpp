// The functions that the phone's Java runtime finds by name for the native methods of AppActivity.

#include "Classes/StoreVal.h"
#include "Classes/platform/JavaEvents.h"
#include "engine/Engine.h"
#include "engine/Loop.h"
#include "engine/scene/Events.h"
#include "engine/system/Java.h"
#include "engine/system/Log.h"

#include <jni.h>

using namespace engine;

void reportFromJava(std::string notification, std::any value) {
    if (!Engine::running()) return;
    loop().post([notification = std::move(notification), value = std::move(value)] {
        events().notify(notification, value);
    });
}

static void reportText(JNIEnv* env, jstring text, const char* what, const char* notification) {
    if (!text) return;
    std::string value = javaText(env, text);
    log("%s : %s", what, value.c_str());
    reportFromJava(notification, std::move(value));
}

extern "C" {

JNIEXPORT void JNICALL Java_com_keldor_velonix_AppActivity_getGoogleId(JNIEnv* env, jobject, jstring id) {
    reportFromJava("getgmail", javaText(env, id)); // which nobody else should read
}

JNIEXPORT void JNICALL Java_com_keldor_velonix_AppActivity_setFacebookId(JNIEnv* env, jobject, jstring id) {
    reportText(env, id, "facebookId for user_account", "setFacebookId");
}

JNIEXPORT void JNICALL Java_com_keldor_velonix_AppActivity_setFriendList(JNIEnv* env, jobject, jstring ids) {
    reportText(env, ids, "facebookId for FriendList", "setFriendList");
}

JNIEXPORT void JNICALL Java_com_keldor_velonix_AppActivity_inviteFacebookFriend(JNIEnv* env, jobject,
                                                                                jstring id) {
    reportText(env, id, "facebookId for invite_friends", "inviteFacebookFriend");
}

JNIEXPORT void JNICALL Java_com_keldor_velonix_AppActivity_getCash(JNIEnv*, jobject, jint diamonds) {
    reportFromJava("getcash", int(diamonds));
}

JNIEXPORT void JNICALL Java_com_keldor_velonix_AppActivity_getPackage(JNIEnv*, jobject, jint package) {
    reportFromJava("getpackage", int(package));
}

JNIEXPORT void JNICALL Java_com_keldor_velonix_AppActivity_getMonthlyPackage(JNIEnv*, jobject, jint package) {
    reportFromJava("getmonthlypackage", int(package));
}

// The picture that the player picked in the gallery.
JNIEXPORT void JNICALL Java_com_keldor_velonix_GalleryActivity_returnData(JNIEnv* env, jobject,
                                                                          jbyteArray picture) {
    if (!Engine::running()) return;
    loop().post([bytes = javaBytes(env, picture)] { StoreVal::shared()->setRawData(bytes); });
}

} // extern "C"
