#pragma once

// Calls to static methods of the phone's Java side, looked up by class, name and signature at each call. They
// are made on the game's thread, which Java has started: on others it does not find the app's classes.

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <variant>
#include <vector>

struct JavaVM_;
struct JNIEnv_;
class _jstring;
class _jbyteArray;

namespace engine {

using JavaValue = std::variant<std::monostate, bool, int32_t, int64_t, float, double, std::string>;
using JavaValues = std::vector<JavaValue>;

struct JavaCall {
    std::string className; // "com/keldor/velonix/AppActivity"
    std::string method;
    std::string signature; // "(Ljava/lang/String;I)V"
    JavaValues arguments;
};

// Where the calls go.
class JavaSide {
public:
    virtual ~JavaSide() = default;
    // Nothing for a method that returns none or does not exist.
    virtual JavaValue call(const JavaCall& call) = 0;
};

// A real machine, as on the phone.
std::unique_ptr<JavaSide> javaMachine(JavaVM_* machine);

// What the Java side hands to the library's entry points.
std::string javaText(JNIEnv_* environment, _jstring* text);
std::string javaBytes(JNIEnv_* environment, _jbyteArray* bytes);

// On a desktop a table of functions answers, and the calls are kept for tests.
class JavaTable : public JavaSide {
public:
    using Method = std::function<JavaValue(const JavaValues&)>;
    void answer(std::string method, Method function) { methods_[std::move(method)] = std::move(function); }
    JavaValue call(const JavaCall& call) override;
    const std::vector<JavaCall>& calls() const { return calls_; }
    void forgetCalls() { calls_.clear(); }

private:
    std::map<std::string, Method> methods_;
    std::vector<JavaCall> calls_;
};

class Java {
public:
    Java();
    // The table until another side is set.
    void use(std::unique_ptr<JavaSide> side);
    JavaTable& table() { return table_; }

    JavaValue call(std::string className, std::string method, std::string signature,
                   JavaValues arguments = {});

private:
    JavaTable table_;
    std::unique_ptr<JavaSide> side_;
};

Java& java();

} // namespace engine
