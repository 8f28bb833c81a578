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

Sides ofPng(std::string_view bytes) { return {number(bytes, 16, 4), number(bytes, 20, 4)}; }

// The size stands where the picture itself begins, behind segments that tell their length.
Sides ofJpeg(std::string_view bytes) {
    for (size_t at = 2;; at += 2 + number(bytes, at + 2, 2)) {
        const uint32_t mark = number(bytes, at, 2);
        const bool table = mark == 0xFFC4 || mark == 0xFFCC;
        if (mark >= 0xFFC0 && mark <= 0xFFCF && mark != 0xFFC8 && !table)
            return {number(bytes, at + 7, 2), number(bytes, at + 5, 2)};
        if (!table && (mark < 0xFFDB || mark == 0xFFFF)) return {};
    }
}

struct Format {
    std::string_view start, end;
    Sides (*sides)(std::string_view bytes);
};
constexpr Format formats[] = {{"\x89PNG\r\n\x1a\n", "IEND", ofPng}, {"\xFF\xD8", "\xFF\xD9", ofJpeg}};

} // namespace

std::optional<Size> imageSize(std::string_view bytes) {
    for (const auto& [start, end, sides] : formats) {
        if (!bytes.starts_with(start) || bytes.rfind(end) == bytes.npos) continue;
        const auto [w, h] = sides(bytes);
        if (std::min(w, h) > 0 && std::max(w, h) <= longestSide)
            return Size{static_cast<float>(w), static_cast<float>(h)};
    }
    return {};
}

} // namespace engine
