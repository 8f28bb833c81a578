/*
 * Calls static Java methods by name, deriving the JNI signature from the types of the arguments
 * and the wanted result.
 */
#include "Classes/platform/Platform.h"

using namespace engine;

static JavaValue call(std::string method, JavaValues arguments, const char* result) {
    // In the order of the types that a JavaValue holds.
    static constexpr const char* types[] = {"", "Z", "I", "J", "F", "D", "Ljava/lang/String;"};
    // An int and a text, with no result, give "(ILjava/lang/String;)V".
    std::string signature = "(";
    for (const JavaValue& argument : arguments) signature += types[argument.index()];
    return java().call("com/keldor/velonix/AppActivity", std::move(method), signature + ")" + result,
                       std::move(arguments));
}

void callActivity(std::string method, JavaValues arguments) {
    call(std::move(method), std::move(arguments), "V");
}

std::optional<std::string> askActivity(std::string method, JavaValues arguments) {
    const JavaValue answer = call(std::move(method), std::move(arguments), "Ljava/lang/String;");
    const auto* text = std::get_if<std::string>(&answer);
    // An answer of another type gives nothing, while an empty text still counts as an answer.
    return text ? std::optional(*text) : std::nullopt;
}
