/*
 * Disguises texts by exchanging single characters, and writes bytes as "%" codes and back.
 * `encryptURL2` and `decryptURL2` share one helper with the alphabets swapped, whereas
 * `encryptURL` loses the difference between capitals and small letters.
 */
#include "Classes/data/net/Scramble.h"

#include <charconv>

// `substitute` uses a place in one alphabet as an index into the other, so a shorter one would be
// read past its end.
static_assert(plainAlphabet.size() == scrambledAlphabet.size());

static std::string substitute(std::string_view text, std::string_view from, std::string_view to) {
    std::string result(text);
    for (char& c : result)
        if (const size_t at = from.find(c); at != from.npos) c = to[at];
    return result;
}

std::string encryptURL2(std::string_view text) { return substitute(text, plainAlphabet, scrambledAlphabet); }
std::string decryptURL2(std::string_view text) { return substitute(text, scrambledAlphabet, plainAlphabet); }

std::string encryptURL(std::string_view text) {
    std::string result(text);
    for (char& c : result) {
        if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
        if (c >= 'a' && c <= 'z') c = c < 'n' ? c + 13 : c - 13;
    }
    return result;
}

std::string urlencode(std::string_view text) {
    static constexpr std::string_view digits = "0123456789abcdef", marks = "~!*()'";
    std::string result;
    for (const char c : text) {
        // A `char` may be negative, and `byte >> 4` must give an index from 0 to 15.
        const auto byte = static_cast<unsigned char>(c);
        const bool plain = (c >= '0' && c <= '9') || (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z');
        if (plain || marks.find(c) != marks.npos)
            result += c;
        else
            result += {'%', digits[byte >> 4], digits[byte & 15]};
    }
    return result;
}

std::string urldecode(std::string_view text) {
    std::string result;
    for (size_t i = 0; i < text.size(); ++i) {
        uint8_t byte = 0;
        // For "%4z" the reading stops after one digit, short of `digits + 2`, so the "%" is kept.
        const char* digits = text.data() + i + 1;
        if (text[i] == '%' && i + 2 < text.size() &&
            std::from_chars(digits, digits + 2, byte, 16).ptr == digits + 2) {
            result += static_cast<char>(byte);
            i += 2;
        } else
            result += text[i];
    }
    return result;
}
