/*
 * Layers start at the design size, with their anchor in the middle but placed by their corner; a
 * colour layer fills its area with its tint.
 */
#include "engine/scene/Layer.h"

#include "engine/Loop.h"
#include "engine/draw/Canvas.h"

namespace engine {

Layer::Layer() {
    setSize(Loop::design);
    setAnchor(0.5f, 0.5f);
    standByCorner();
}

ColorLayer::ColorLayer(Color color) {
    setColor(color);
    setOpacity(color.a);
}

ColorLayer::ColorLayer(Color color, Size size) : ColorLayer(color) { setSize(size); }

void ColorLayer::draw(Canvas& canvas) { canvas.fill({0, 0, size().w, size().h}, tint()); }

} // namespace engine
