/*
 * Runs the bridge between the game and Java against a pretend virtual machine built from JNI's own
 * function tables. A call goes through the tables into small functions that note the method looked
 * up, the last text made, a pending exception and the open local frames, and the tests read those
 * notes afterwards. The notes are static, so a test makes a fresh phone before it calls, which
 * resets the exception and the frame count. Without a machine, a table of answers replies instead.
 */
#include "engine/system/Java.h"

#include <gmock/gmock.h>
#include <jni.h>

using namespace engine;

namespace {

// A character above U+FFFF, as the game, Java and Java's own UTF-8 write it.
const std::string smile = "\xF0\x9F\x98\x80";
const std::u16string javaSmile = u"\xD83D\xDE00";
// Java's UTF-8 writes each half of a surrogate pair by itself in three bytes, so this one
// character takes six bytes here and four in the game's text.
const char* const javaUtf8Smile = "\xED\xA0\xBD\xED\xB8\x80";

// A machine with one class, "Phone". Its methods give back their first argument; "fail" throws.
struct Phone {
    // Derives from the JNI type, so its address can pass as a jstring and a static_cast leads back
    // to the units.
    struct Text : _jstring {
        std::u16string units;
    };
    struct Bytes : _jbyteArray {
        std::string bytes;
    };
    // Static, because the table holds plain function pointers that cannot capture a phone.
    static inline bool thrown;
    // Goes up with a push and down with a pop; zero after a call means that both were matched.
    static inline int frames;
    static inline Text made; // the last text that came over
    static inline std::string method;

    // Like the real machine, a failed lookup returns null and also leaves an exception pending.
    static void* missing() {
        thrown = true;
        return nullptr;
    }
    static jclass find(JNIEnv*, const char* name) {
        // The class only has to be something other than null, as no function here looks into it.
        return static_cast<jclass>(name == std::string("Phone") ? &made : missing());
    }
    static jmethodID look(JNIEnv*, jclass, const char* name, const char* signature) {
        method = name;
        const std::string_view known = "echo(Z)Z echo(I)I echo(J)J echo(F)F echo(D)D fail()V "
                                       "echo(Ljava/lang/String;)Ljava/lang/String; ";
        // The closing space makes the whole signature count: "echo(I)I " is in the list, "echo(I)V
        // " is not.
        const bool found = known.find(method + signature + " ") != known.npos;
        return static_cast<jmethodID>(found ? &method : missing());
    }
    // Reads one member of the first argument's union. A value that the bridge stored in another
    // member than its signature asks for would not come back equal.
    template<auto field> static auto echo(JNIEnv*, jclass, jmethodID, const jvalue* values) {
        return values->*field;
    }

    Phone() {
        thrown = false;
        frames = 0;
        table.FindClass = find;
        table.GetStaticMethodID = look;
        table.CallStaticBooleanMethodA = echo<&jvalue::z>;
        table.CallStaticIntMethodA = echo<&jvalue::i>;
        table.CallStaticLongMethodA = echo<&jvalue::j>;
        table.CallStaticFloatMethodA = echo<&jvalue::f>;
        table.CallStaticDoubleMethodA = echo<&jvalue::d>;
        table.CallStaticObjectMethodA = echo<&jvalue::l>;
        table.CallStaticVoidMethodA = [](JNIEnv*, jclass, jmethodID, const jvalue*) { thrown = true; };
        table.ExceptionCheck = [](JNIEnv*) { return jboolean{thrown}; };
        table.ExceptionClear = [](JNIEnv*) { thrown = false; };
        // The comma counts the frame first and then gives JNI_OK as the result.
        table.PushLocalFrame = [](JNIEnv*, jint) { return frames++, jint{JNI_OK}; };
        table.PopLocalFrame = [](JNIEnv*, jobject) { return --frames, jobject{}; };
        table.NewString = [](JNIEnv*, const jchar* units, jsize size) -> jstring {
            made.units.assign(units, units + size);
            return &made;
        };
        table.GetStringUTFChars = [](JNIEnv*, jstring text, jboolean*) {
            // Any other text turns into "?", so a character that was damaged on its way over fails
            // the comparison.
            return static_cast<Text*>(text)->units == javaSmile ? javaUtf8Smile : "?";
        };
        table.ReleaseStringUTFChars = [](JNIEnv*, jstring, const char*) {};
        table.GetArrayLength = [](JNIEnv*, jarray array) {
            return static_cast<jsize>(static_cast<Bytes*>(array)->bytes.size());
        };
        table.GetByteArrayElements = [](JNIEnv*, jbyteArray array, jboolean*) {
            return reinterpret_cast<jbyte*>(static_cast<Bytes*>(array)->bytes.data());
        };
        table.ReleaseByteArrayElements = [](JNIEnv*, jbyteArray, jbyte*, jint) {};
        machineTable.GetEnv = [](JavaVM* self, void** found, jint) {
            *found = &reinterpret_cast<Phone*>(self)->environment;
            return jint{JNI_OK};
        };
    }

    JavaVM machine{&machineTable}; // the first member, so that a call finds the phone
    // Only the address of the table is taken here, before the table itself is initialised; the
    // constructor's body fills in its entries later.
    JNIEnv environment{&table};
    JNINativeInterface_ table{};
    JNIInvokeInterface_ machineTable{};
};

} // namespace

TEST(Java, ValuesAndTextsCrossToTheMachineAndBack) {
    Phone phone;
    Java java;
    java.use(javaMachine(&phone.machine));
    const std::vector<std::pair<std::string, JavaValue>> cases = {
        {"(Z)Z", true}, {"(I)I", -7},  {"(J)J", int64_t{1} << 40},
        {"(F)F", 0.5f}, {"(D)D", 0.1}, {"(Ljava/lang/String;)Ljava/lang/String;", smile},
    };
    for (const auto& [signature, value] : cases)
        EXPECT_EQ(java.call("Phone", "echo", signature, {value}), value) << signature;
    // The text case comes last, so this is still the argument as it went over.
    EXPECT_EQ(Phone::made.units, javaSmile);
    EXPECT_EQ(Phone::frames, 0);
}

TEST(Java, WhatIsMissingOrFailsIsSkipped) {
    Phone phone;
    Java java;
    java.use(javaMachine(&phone.machine));
    const JavaValue nothing;
    EXPECT_EQ(java.call("Tablet", "echo", "(I)I", {1}), nothing);
    // The method exists, but not with this return type, so the lookup fails and throws.
    EXPECT_EQ(java.call("Phone", "echo", "(I)V", {1}), nothing);
    EXPECT_EQ(java.call("Phone", "fail", "()V"), nothing);
    // JNI permits hardly any calls while an exception is pending, so each failure has to be
    // cleared.
    EXPECT_FALSE(Phone::thrown);
    EXPECT_EQ(Phone::frames, 0);
}

TEST(Java, EntryPointsReadTextsAndBytes) {
    Phone phone;
    Phone::Text text;
    text.units = javaSmile;
    Phone::Bytes bytes;
    // The length is given because the text starts with a zero byte, at which a plain literal would
    // end.
    bytes.bytes = std::string("\0PNG\xFF", 5);
    EXPECT_EQ(javaText(&phone.environment, &text), smile);
    EXPECT_EQ(javaBytes(&phone.environment, &bytes), bytes.bytes);
    EXPECT_EQ(javaText(&phone.environment, nullptr), "");
}

TEST(Java, OnADesktopATableAnswersAndKeepsTheCalls) {
    Java java;
    java.table().answer("getDeviceInfo", [](const JavaValues& values) {
        return "desktop " + std::get<std::string>(values.at(0));
    });
    EXPECT_EQ(java.call("Phone", "getDeviceInfo", "", {"log"}), JavaValue("desktop log"));
    // Nothing was set to answer this one, so the result is empty, yet the call is kept as the
    // second.
    EXPECT_EQ(java.call("Phone", "showAd", "()V"), JavaValue());
    ASSERT_EQ(java.table().calls().size(), 2u);
    EXPECT_EQ(java.table().calls()[1].method, "showAd");
}
