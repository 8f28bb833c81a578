/*
 * Splits a text into characters without losing a byte, and works out the number of one such piece.
 */
#include "engine/system/Utf8.h"

namespace engine {

std::vector<std::string_view> characters(std::string_view text) {
    const auto continues = [](char byte) { return (byte & 0xC0) == 0x80; };
    std::vector<std::string_view> all;
    for (size_t at = 0, bytes; at < text.size(); at += bytes) {
        const auto lead = static_cast<unsigned char>(text[at]);
        // C0 and C1 could begin only overlong forms, and F5 upwards only numbers above U+10FFFF.
        bytes = lead < 0xC2 ? 1 : lead < 0xE0 ? 2 : lead < 0xF0 ? 3 : lead < 0xF5 ? 4 : 1;
        const std::string_view rest = text.substr(at + 1, bytes - 1);
        // After a broken or cut-off character the search goes on at the very next byte.
        if (rest.size() + 1 < bytes || !std::all_of(rest.begin(), rest.end(), continues)) bytes = 1;
        all.push_back(text.substr(at, bytes));
    }
    return all;
}

char32_t codeOf(std::string_view character) {
    const auto lead = static_cast<unsigned char>(character[0]);
    char32_t code = lead;
    // Keeps the lead's own bits: 0x1F for two bytes, 0x0F for three, 0x07 for four.
    if (character.size() > 1) code &= 0x7F >> character.size();
    for (const char byte : character.substr(1)) code = code << 6 | (byte & 0x3F);
    const bool none = (character.size() == 1 && lead >= 0x80) || code > 0x10FFFF;
    return none ? 0xFFFD : code;
}

} // namespace engine
