/*
 * Clips children to a polygon and draws stored shapes. line() and polygon() only append to one
 * list, which draw() goes through in the order of adding, so later shapes lie over earlier ones.
 */
#include "engine/draw/Canvas.h"
#include "engine/draw/Polygon.h"
#include "engine/scene/Sprite.h"

namespace engine {

void ClipNode::visit(Canvas& canvas, const Transform& parent, Color tint) {
    if (!visible()) return;
    // The polygon is in this node's own coordinates, so its space must be set before the clip is
    // pushed.
    canvas.setSpace(parent * toParentSpace());
    canvas.pushClip(polygon_);
    Node::visit(canvas, parent, tint);
    canvas.popClip();
}

void DrawNode::line(Vec2 from, Vec2 to, float width, Color color) {
    shapes_.push_back({{from, to}, color, width});
}

void DrawNode::polygon(std::vector<Vec2> corners, Color fill, float outline, Color outlineColor) {
    for (Polygon& piece : convexPieces(corners)) shapes_.push_back({std::move(piece), fill, 0});
    if (outline <= 0) return;
    for (size_t i = 0; i < corners.size(); ++i) {
        Vec2 from = corners[i], to = corners[(i + 1) % corners.size()];
        // A little longer than the side, so that the lines close the corners.
        Vec2 more = (to - from) * (outline / 2 / std::max(length(to - from), 0.001f));
        // An outline of 4 on a side 10 long adds 2 at either end; the 0.001 keeps two equal
        // corners from dividing by zero.
        line(from - more, to + more, outline, outlineColor);
    }
}

void DrawNode::draw(Canvas& canvas) {
    for (const auto& [corners, color, width] : shapes_) {
        if (width > 0)
            canvas.line(corners[0], corners[1], width, color * tint());
        else
            canvas.polygon(corners, color * tint());
    }
}

} // namespace engine
