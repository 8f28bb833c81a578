#include "engine/Geometry.h"

namespace engine {

float length(Vec2 v) { return std::hypot(v.x, v.y); }

Rect Transform::apply(const Rect& r) const {
    const Vec2 start = apply(r.corner());
    const Vec2 across{a * r.w, b * r.w}, up{c * r.h, d * r.h};
    const Vec2 low{std::min(across.x, 0.0f) + std::min(up.x, 0.0f),
                   std::min(across.y, 0.0f) + std::min(up.y, 0.0f)};
    return {start.x + low.x, start.y + low.y, std::abs(across.x) + std::abs(up.x),
            std::abs(across.y) + std::abs(up.y)};
}

// What was scaled to nothing has no way back: the points are then no numbers, and lie in no box.
Transform Transform::inverse() const {
    const float f = 1 / (a * d - b * c);
    return {d * f, -b * f, -c * f, a * f, (c * ty - d * tx) * f, (b * tx - a * ty) * f};
}

} // namespace engine
