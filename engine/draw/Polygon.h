#pragma once

// Cuts polygons.

#include "engine/Geometry.h"

#include <vector>

namespace engine {

using Polygon = std::vector<Vec2>;

// Above 0 when the way over three points turns anticlockwise (with y up), below 0 when it turns clockwise.
inline float turn(Vec2 a, Vec2 b, Vec2 c) { return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x); }

// Its edges count as inside.
bool contains(const Polygon& polygon, Vec2 point);

// The same area in convex pieces, their corners anticlockwise. A polygon without an area gives none.
std::vector<Polygon> convexPieces(Polygon polygon);

} // namespace engine
