// The functions that the phone's Java runtime finds by name for the native methods of AppActivity.

#include "Classes/StoreVal.h"
#include "Classes/platform/JavaEvents.h"
#include "engine/Engine.h"
#include "engine/Loop.h"
#include "engine/scene/Events.h"
#include "engine/system/Files.h"
#include "engine/system/Java.h"
#include "engine/system/Log.h"

#include <jni.h>
#include <mutex>
#include <sstream>

using namespace engine;

// May be called from a Java thread, so the value is moved into a task and announced by the loop.
// Without a running engine the report is dropped, unlike a purchase.
void reportFromJava(std::string notification, std::any value) {
    if (!Engine::running()) return;
    loop().post([notification = std::move(notification), value = std::move(value)] {
        events().notify(notification, value);
    });
}

// A line for each that the game hasn't heard of. Without an engine, or on a full phone, they wait in memory.
static constexpr std::string_view purchasesFile = "store_reports.txt";
static std::string unwritten;
// Guards both the file and unwritten, as reports come from Java while the loop reads them.
static std::mutex purchasesLock;

// The file comes first and memory second, which keeps the order of arrival. The caller must hold
// purchasesLock, here and in writePurchases.
static std::string unheardPurchases() {
    return files().read(files().writable() + std::string(purchasesFile)).value_or("") + unwritten;
}

// Writes the old lines and the new ones together. unwritten is emptied only when the write
// succeeded, so a failure loses nothing and the next report tries again.
static void writePurchases() {
    if (!unwritten.empty() && files().write(purchasesFile, unheardPurchases())) unwritten.clear();
}

void reportPurchase(const std::string& notification, int goods) {
    const std::lock_guard guard(purchasesLock);
    // A report of 100 diamonds becomes the line "getcash 100". The name must be free of spaces,
    // since it is read back word by word.
    unwritten += notification + " " + std::to_string(goods) + "\n";
    // Without an engine the line stays in memory until launch calls hearPurchases.
    if (!Engine::running()) return;
    writePurchases();
    loop().post(hearPurchases);
}

void hearPurchases() {
    std::string heard;
    {
        const std::lock_guard guard(purchasesLock);
        // The lock covers only the copying. A listener that reports a purchase itself would
        // otherwise wait for a lock its own thread holds.
        heard = unheardPurchases();
    }
    std::istringstream reports(heard);
    std::string notification;
    for (int goods = 0; reports >> notification >> goods;) events().notify(notification, goods);

    const std::lock_guard guard(purchasesLock);
    // New reports are only ever added at the end, so cutting off the length of what was heard
    // leaves just those that came meanwhile. After "getcash 100" and its line end, that is 12
    // characters. This must precede the removal, because it reads the file; the write must follow
    // it, or the heard lines would be stored again.
    unwritten = unheardPurchases().substr(heard.size());
    files().remove(purchasesFile);
    writePurchases();
}

static void reportText(JNIEnv* env, jstring text, const char* what, const char* notification) {
    if (!text) return;
    // The Java string is good only during this call, so it is copied before anything is posted. A
    // null text makes no report at all.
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
    reportPurchase("getcash", diamonds);
}

JNIEXPORT void JNICALL Java_com_keldor_velonix_AppActivity_getPackage(JNIEnv*, jobject, jint package) {
    reportPurchase("getpackage", package);
}

JNIEXPORT void JNICALL Java_com_keldor_velonix_AppActivity_getMonthlyPackage(JNIEnv*, jobject, jint package) {
    reportPurchase("getmonthlypackage", package);
}

// The picture that the player picked in the gallery.
JNIEXPORT void JNICALL Java_com_keldor_velonix_GalleryActivity_returnData(JNIEnv* env, jobject,
                                                                          jbyteArray picture) {
    if (!Engine::running()) return;
    // The bytes are copied when the task is made, still on the Java thread, because neither env
    // nor the array may be used later on the loop.
    loop().post([bytes = javaBytes(env, picture)] { StoreVal::shared()->setRawData(bytes); });
}

} // extern "C"
