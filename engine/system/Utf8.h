#pragma once

// Texts in UTF-8 by their characters.

#include <string_view>
#include <vector>

namespace engine {

// A byte that is part of no character stands alone.
std::vector<std::string_view> characters(std::string_view text);
// The character's number in Unicode; U+FFFD for a lone byte.
char32_t codeOf(std::string_view character);

} // namespace engine
