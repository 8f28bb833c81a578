/*
 * Packs a call's names and arguments into one record and passes it to the side in use, whose
 * result goes back unchanged.
 */
#include "engine/system/Java.h"

namespace engine {

JavaValue JavaTable::call(const JavaCall& call) {
    calls_.push_back(call);
    // Only the method's name counts here, so methods of that name in two classes share one answer.
    const auto found = methods_.find(call.method);
    return found == methods_.end() ? JavaValue() : found->second(call.arguments);
}

Java::Java() = default;

// Null brings the table back.
void Java::use(std::unique_ptr<JavaSide> side) { side_ = std::move(side); }

JavaValue Java::call(std::string className, std::string method, std::string signature, JavaValues arguments) {
    JavaSide& side = side_ ? *side_ : table_;
    return side.call({std::move(className), std::move(method), std::move(signature), std::move(arguments)});
}

} // namespace engine
