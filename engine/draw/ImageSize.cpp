#include "engine/draw/ImageSize.h"

namespace engine {

namespace {

constexpr uint32_t longestSide = 4096;

// With its highest byte first; 0 behind the end.
uint32_t number(std::string_view bytes, size_t at, size_t length) {
    uint32_t value = 0;
    for (const char byte : bytes.substr(std::min(at, bytes.size()), length))
        value = value << 8 | static_cast<uint8_t>(byte);
    return value;
}

struct Sides {
    uint32_t w = 0, h = 0;
};

// The library that unpacks it never comes back from a piece that is said to be longer than the file.
Sides ofPng(std::string_view bytes) {
    for (uint64_t at = 8; at + 8 <= bytes.size(); at += 12 + uint64_t{number(bytes, at, 4)})
        if (bytes.substr(at + 4, 4) == "IEND") return {number(bytes, 16, 4), number(bytes, 20, 4)};
    return {};
}

// The size stands where the picture itself begins, behind segments that tell their length.
Sides ofJpeg(std::string_view bytes) {
    if (bytes.rfind("\xFF\xD9") == bytes.npos) return {}; // cut off
    for (size_t at = 2;; at += 2 + number(bytes, at + 2, 2)) {
        const uint32_t mark = number(bytes, at, 2);
        const bool table = mark == 0xFFC4 || mark == 0xFFCC;
        if (mark >= 0xFFC0 && mark <= 0xFFCF && mark != 0xFFC8 && !table)
            return {number(bytes, at + 7, 2), number(bytes, at + 5, 2)};
        if (!table && (mark < 0xFFDB || mark == 0xFFFF)) return {};
    }
}

struct Format {
    std::string_view start;
    Sides (*sides)(std::string_view bytes);
};
constexpr Format formats[] = {{"\x89PNG\r\n\x1a\n", ofPng}, {"\xFF\xD8", ofJpeg}};

} // namespace

std::optional<Size> imageSize(std::string_view bytes) {
    for (const auto& [start, sides] : formats) {
        if (!bytes.starts_with(start)) continue;
        const auto [w, h] = sides(bytes);
        if (std::min(w, h) > 0 && std::max(w, h) <= longestSide)
            return Size{static_cast<float>(w), static_cast<float>(h)};
    }
    return {};
}

} // namespace engine
