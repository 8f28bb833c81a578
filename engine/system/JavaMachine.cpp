/*
 * Calls static Java methods through JNI and carries values both ways. JavaMachine::call gets the
 * environment of the current thread, opens a frame for local references and hands over to run,
 * which looks up the method, converts the arguments and picks the JNI function by the return type
 * in the signature. Whatever fails on the way ends as an empty JavaValue with no Java exception
 * left pending. Texts go to Java through utf16, and those from Java come back through utf16 and
 * then utf8, which joins split characters again.
 */
#include "engine/system/Java.h"
#include "engine/system/Utf8.h"

#include <jni.h>

namespace engine {

// Java's own UTF-8 writes a character above U+FFFF as two halves, so texts cross the border as UTF-16.
static std::u16string utf16(std::string_view text) {
    std::u16string units;
    for (const std::string_view character : characters(text)) {
        const char32_t code = codeOf(character);
        // U+1F600 gives 0xD800 + (0xF600 >> 10) = 0xD83D here and 0xDC00 + 0x200 = 0xDE00 below.
        // The low ten bits need no subtraction, as 0x10000 has none of them set.
        if (code > 0xFFFF) units += static_cast<char16_t>(0xD800 + ((code - 0x10000) >> 10));
        units += static_cast<char16_t>(code > 0xFFFF ? 0xDC00 + (code & 0x3FF) : code);
    }
    return units;
}

static std::string utf8(std::u16string_view units) {
    // Indexed by the number of bytes that follow the first.
    static constexpr uint32_t leads[] = {0, 0xC0, 0xE0, 0xF0};
    std::string text;
    for (size_t i = 0; i < units.size(); ++i) {
        uint32_t code = units[i];
        // 0x36 marks a first half (0xD800 to 0xDBFF), 0x37 a second one. A half without its
        // partner is kept and written as three bytes of its own.
        if (code >> 10 == 0x36 && i + 1 < units.size() && units[i + 1] >> 10 == 0x37)
            code = 0x10000 + ((code & 0x3FF) << 10) + (units[++i] & 0x3FF);
        const int more = code < 0x80 ? 0 : code < 0x800 ? 1 : code < 0x10000 ? 2 : 3;
        // U+20AC needs two more bytes: 0xE0 | 0x2 gives E2, then the loop adds 82 and AC, six bits
        // each.
        text += static_cast<char>(leads[more] | code >> 6 * more);
        for (int n = more - 1; n >= 0; --n) text += static_cast<char>(0x80 | (code >> 6 * n & 0x3F));
    }
    return text;
}

// JNI hands out Java's own form, with a high character as two halves of three bytes each. utf16
// keeps each half as one unit, and utf8 makes one character of four bytes from the pair. Null
// gives an empty text.
std::string javaText(JNIEnv* environment, jstring text) {
    const char* letters = text ? environment->GetStringUTFChars(text, nullptr) : nullptr;
    if (!letters) return {};
    std::string copy = utf8(utf16(letters));
    environment->ReleaseStringUTFChars(text, letters);
    return copy;
}

std::string javaBytes(JNIEnv* environment, jbyteArray bytes) {
    const jsize size = bytes ? environment->GetArrayLength(bytes) : 0;
    jbyte* elements = size > 0 ? environment->GetByteArrayElements(bytes, nullptr) : nullptr;
    if (!elements) return {};
    std::string copy(reinterpret_cast<const char*>(elements), static_cast<size_t>(size));
    // JNI_ABORT frees the elements without writing them back, since they were only read.
    environment->ReleaseByteArrayElements(bytes, elements, JNI_ABORT);
    return copy;
}

namespace {

class JavaMachine : public JavaSide {
public:
    explicit JavaMachine(JavaVM* machine) : machine_(machine) {}
    JavaValue call(const JavaCall& call) override;

private:
    JavaVM* machine_;
};

} // namespace

static jvalue argument(JNIEnv* environment, const JavaValue& value) {
    jvalue java;
    // Clears the whole union, so a value of none of the types below arrives as zero or null.
    java.j = 0;
    if (const auto* yes = std::get_if<bool>(&value)) java.z = *yes;
    if (const auto* number = std::get_if<int32_t>(&value)) java.i = *number;
    if (const auto* number = std::get_if<int64_t>(&value)) java.j = *number;
    if (const auto* number = std::get_if<float>(&value)) java.f = *number;
    if (const auto* number = std::get_if<double>(&value)) java.d = *number;
    if (const auto* text = std::get_if<std::string>(&value)) {
        const std::u16string units = utf16(*text);
        java.l = environment->NewString(reinterpret_cast<const jchar*>(units.data()),
                                        static_cast<jsize>(units.size()));
    }
    return java;
}

static JavaValue run(JNIEnv* environment, const JavaCall& call) {
    const jclass type = environment->FindClass(call.className.c_str());
    const jmethodID method =
        type ? environment->GetStaticMethodID(type, call.method.c_str(), call.signature.c_str()) : nullptr;
    // The failed lookup has left its exception pending; the caller clears it.
    if (!method) return {};
    std::vector<jvalue> arguments;
    for (const auto& value : call.arguments) arguments.push_back(argument(environment, value));

    // For "(I)V" the bracket is at 2, so the result is "V".
    const std::string_view result = std::string_view(call.signature).substr(call.signature.find(')') + 1);
    const jvalue* values = arguments.data();
    // A void call matches none of the later cases and reaches the empty value at the end.
    if (result == "V") environment->CallStaticVoidMethodA(type, method, values);
    if (result == "Z") return environment->CallStaticBooleanMethodA(type, method, values) != JNI_FALSE;
    if (result == "I") return int32_t{environment->CallStaticIntMethodA(type, method, values)};
    if (result == "J") return int64_t{environment->CallStaticLongMethodA(type, method, values)};
    if (result == "F") return environment->CallStaticFloatMethodA(type, method, values);
    if (result == "D") return environment->CallStaticDoubleMethodA(type, method, values);
    if (result == "Ljava/lang/String;") {
        const jobject text = environment->CallStaticObjectMethodA(type, method, values);
        // With an exception pending, JNI forbids the calls that javaText makes.
        if (!environment->ExceptionCheck()) return javaText(environment, static_cast<jstring>(text));
    }
    return {};
}

JavaValue JavaMachine::call(const JavaCall& call) {
    void* found = nullptr;
    // A thread that isn't attached to the Java machine has no environment, so its calls give an
    // empty value.
    if (machine_->GetEnv(&found, JNI_VERSION_1_6) != JNI_OK) return {};
    auto* const environment = static_cast<JNIEnv*>(found);
    // All references that the call makes go with the frame.
    const bool framed = environment->PushLocalFrame(static_cast<jint>(call.arguments.size() + 2)) == JNI_OK;
    // The frame has a place for each argument, one for the class and one for a text that comes
    // back. The result is copied into C++ before the frame goes.
    JavaValue result = framed ? run(environment, call) : JavaValue();
    // A class or method that is missing leaves an exception behind, as one that failed does.
    if (environment->ExceptionCheck()) {
        environment->ExceptionClear();
        result = {};
    }
    if (framed) environment->PopLocalFrame(nullptr);
    return result;
}

std::unique_ptr<JavaSide> javaMachine(JavaVM* machine) { return std::make_unique<JavaMachine>(machine); }

} // namespace engine
