#pragma once

// Points, sizes, boxes, colours and the affine transform between the spaces of nodes.

#include <cstdint>

namespace engine {

struct Vec2 {
    float x = 0, y = 0;
    bool operator==(const Vec2&) const = default;
};
constexpr Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
constexpr Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
constexpr Vec2 operator*(Vec2 a, float f) { return {a.x * f, a.y * f}; }
constexpr Vec2& operator+=(Vec2& a, Vec2 b) { return a = a + b; }
constexpr Vec2& operator-=(Vec2& a, Vec2 b) { return a = a - b; }
float length(Vec2 v);

struct Size {
    float w = 0, h = 0;
    bool operator==(const Size&) const = default;
};

// A box by its lower-left corner; its edges belong to it.
struct Rect {
    float x = 0, y = 0, w = 0, h = 0;
    bool operator==(const Rect&) const = default;

    float left() const { return x; }
    float right() const { return x + w; }
    float bottom() const { return y; }
    float top() const { return y + h; }
    Vec2 corner() const { return {x, y}; }
    Vec2 middle() const { return {x + w / 2, y + h / 2}; }
    bool contains(Vec2 p) const { return p.x >= x && p.x <= x + w && p.y >= y && p.y <= y + h; }
    bool meets(const Rect& r) const {
        return r.x <= x + w && x <= r.x + r.w && r.y <= y + h && y <= r.y + r.h;
    }
};

struct Color {
    uint8_t r = 255, g = 255, b = 255, a = 255;
    bool operator==(const Color&) const = default;
};
inline constexpr Color white{255, 255, 255, 255}, black{0, 0, 0, 255};
// A colour as it looks under a tint.
constexpr Color operator*(Color color, Color tint) {
    const auto share = [](int value, int of) { return static_cast<uint8_t>((value * of + 127) / 255); };
    return {share(color.r, tint.r), share(color.g, tint.g), share(color.b, tint.b), share(color.a, tint.a)};
}

// x' = a x + c y + tx,  y' = b x + d y + ty
struct Transform {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    Vec2 apply(Vec2 p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    // The box around the moved corners.
    Rect apply(const Rect& r) const;
    Transform inverse() const;
};
// First the inner one, then the outer one.
inline Transform operator*(const Transform& outer, const Transform& inner) {
    const Vec2 origin = outer.apply(Vec2{inner.tx, inner.ty});
    return {outer.a * inner.a + outer.c * inner.b,
            outer.b * inner.a + outer.d * inner.b,
            outer.a * inner.c + outer.c * inner.d,
            outer.b * inner.c + outer.d * inner.d,
            origin.x,
            origin.y};
}

} // namespace engine
