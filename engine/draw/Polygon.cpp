/*
 * Splits a polygon into convex pieces by cutting off triangles, and tests a point against those
 * pieces. The signs of the turns mean something only for anticlockwise corners, so convexPieces
 * reverses a clockwise polygon before isConvex and isEar look at it.
 */
#include "engine/draw/Polygon.h"

namespace engine {

static float doubleArea(const Polygon& p) {
    float area = 0;
    // A fan of triangles from the first corner: the square (0,0), (2,0), (2,2), (0,2) gives 4 + 4
    // = 8, twice its area.
    for (size_t i = 2; i < p.size(); ++i) area += turn(p[0], p[i - 1], p[i]);
    return area;
}

// Whether the corner can be cut off: it points outwards, and no other corner lies in the triangle.
static bool isEar(const Polygon& p, size_t corner) {
    Vec2 a = p[(corner + p.size() - 1) % p.size()], b = p[corner], c = p[(corner + 1) % p.size()];
    if (turn(a, b, c) < 0) return false;
    return std::ranges::none_of(p, [&](Vec2 q) {
        // Corners are compared by value, so a second corner at the same place doesn't block the
        // cut.
        return q != a && q != b && q != c && turn(a, b, q) >= 0 && turn(b, c, q) >= 0 && turn(c, a, q) >= 0;
    });
}

static bool isConvex(const Polygon& p) {
    for (size_t i = 0; i < p.size(); ++i)
        if (turn(p[i], p[(i + 1) % p.size()], p[(i + 2) % p.size()]) < 0) return false;
    return true;
}

std::vector<Polygon> convexPieces(Polygon p) {
    float area = doubleArea(p);
    if (area == 0) return {};
    if (area < 0) std::ranges::reverse(p);

    std::vector<Polygon> pieces;
    while (!isConvex(p)) {
        size_t ear = 0;
        while (ear < p.size() && !isEar(p, ear)) ++ear;
        if (ear == p.size()) break; // its edges cross; what is left is taken as it is
        pieces.push_back({p[(ear + p.size() - 1) % p.size()], p[ear], p[(ear + 1) % p.size()]});
        // One corner goes with each cut, so the loop ends.
        p.erase(p.begin() + static_cast<long>(ear));
    }
    if (p.size() > 2) pieces.push_back(std::move(p));
    return pieces;
}

bool contains(const Polygon& polygon, Vec2 point) {
    return std::ranges::any_of(convexPieces(polygon), [point](const Polygon& piece) {
        for (size_t i = 0; i < piece.size(); ++i)
            if (turn(piece[i], piece[(i + 1) % piece.size()], point) < 0) return false;
        return true;
    });
}

} // namespace engine
