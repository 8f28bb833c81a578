#include "server/Scramble.h"

namespace server {

// The game has the same two: what stands in the second means the one at its place in the first.
static constexpr std::string_view plain = "abcdefghijklmnopqrstuvwxyz0123456789=&_-.,";
static constexpr std::string_view scrambled = "BnFhTRLQ1bZ49xIlwygUcWXDYP27GNM6CiA5p0HVzE";
static_assert(plain.size() == scrambled.size());

std::string unscramble(std::string_view text) {
    std::string result(text);
    for (char& c : result)
        if (const size_t at = scrambled.find(c); at != scrambled.npos) c = plain[at];
    return result;
}

std::string turnBack(std::string_view text) {
    std::string result(text);
    for (char& c : result)
        if (c >= 'a' && c <= 'z') c = char('a' + (c - 'a' + 13) % 26);
    return result;
}

} // namespace server
