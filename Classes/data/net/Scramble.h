#pragma once

// How texts are disguised or encoded on their way to a server.

#include <string>
#include <string_view>

// The server keeps the same two alphabets: each character goes out as the one at its place in the other. The
// second has only characters that an address takes as they are.
inline constexpr std::string_view plainAlphabet = "abcdefghijklmnopqrstuvwxyz0123456789=&_-.,";
inline constexpr std::string_view scrambledAlphabet = "BnFhTRLQ1bZ49xIlwygUcWXDYP27GNM6CiA5p0HVzE";

// What is in neither alphabet stays as it is.
std::string encryptURL2(std::string_view text);
std::string decryptURL2(std::string_view text);

// In small letters, each moved by half the alphabet.
std::string encryptURL(std::string_view text);

// Only letters, digits and ~!*()' stay; every other byte becomes "%" and two hexadecimal digits.
std::string urlencode(std::string_view text);
// A "%" without two such digits stays.
std::string urldecode(std::string_view text);
