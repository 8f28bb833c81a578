/*
 * Answers what a script asks about the requests that the servers have seen and the Java calls that
 * were recorded. Both are turned into lines of words: a request fits whatever the order of its
 * arguments, a Java call only from its beginning on.
 */
#include "desktop/Sent.h"

#include "engine/system/Http.h"
#include "engine/system/Java.h"

#include <iterator>
#include <ranges>

using namespace engine;

namespace desktop {

namespace {

std::vector<std::string> split(const std::string& line) {
    std::istringstream words(line);
    return {std::istream_iterator<std::string>(words), {}};
}

std::string_view operation(std::string_view word) {
    // Takes off one question mark at most, as the bool counts as 0 or 1.
    return word.substr(0, word.size() - word.ends_with('?'));
}

// "ARG=*X" is an argument that ends in X.
bool fits(std::string_view wanted, std::string_view sent) {
    // For id=*7 the value begins at 3, so id=17 fits: it starts with id= and ends in 7. Without an
    // equals sign npos + 1 wraps to 0, and the whole word is the value.
    size_t value = wanted.find('=') + 1;
    if (!wanted.substr(value).starts_with('*')) return sent == wanted;
    return sent.starts_with(wanted.substr(0, value)) &&
           sent.substr(value).ends_with(wanted.substr(value + 1));
}

bool matches(const std::vector<std::string>& wants, const server::Servers::Seen& request) {
    // Needs at least one word in wants. The operation is escaped because scripts write it so.
    if (operation(wants[0]) != operation(server::escape(request.operation))) return false;
    const auto has = split(request.line());
    return std::all_of(wants.begin() + 1, wants.end(), [&](const auto& want) {
        return std::any_of(has.begin() + 1, has.end(), [&](const auto& word) { return fits(want, word); });
    });
}

std::string inWords(const JavaCall& call) {
    std::ostringstream line;
    line << std::boolalpha << call.method;
    const auto write = [&]<class Value>(const Value& value) {
        // An argument without a value leaves no word behind.
        if constexpr (!std::is_same_v<Value, std::monostate>) line << ' ' << value;
    };
    for (const JavaValue& argument : call.arguments) std::visit(write, argument);
    return line.str();
}

} // namespace

void sendWhatWaits() { http().goOn(0); }

int requestsLike(const server::Servers& servers, const std::string& wanted) {
    // First, or requests from the current frame would be missed.
    sendWhatWaits();
    const auto wants = split(wanted);
    return int(std::ranges::count_if(servers.seen(), [&](const auto& seen) { return matches(wants, seen); }));
}

bool javaCalled(const std::string& wanted) {
    return std::ranges::any_of(java().table().calls(), [&](const JavaCall& call) {
        // The blank at the end makes whole words count: show ad doesn't fit show ads.
        const std::string line = inWords(call) + " ";
        return line.starts_with(wanted + " ") || line.starts_with(server::unescape(wanted) + " ");
    });
}

std::string javaCalls() {
    constexpr size_t most = 8;
    const auto& calls = java().table().calls();
    std::string line;
    // Of 11 calls the first 3 are dropped; of 5 none, as min keeps the difference from wrapping
    // below zero.
    for (const JavaCall& call : calls | std::views::drop(calls.size() - std::min(calls.size(), most)))
        line += (line.empty() ? "\"" : " \"") + inWords(call) + "\"";
    std::ranges::replace(line, '\n', ' ');
    return line.empty() ? "nothing" : line;
}

} // namespace desktop
