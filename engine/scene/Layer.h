#pragma once

// Layers stand by their lower-left corner and are as large as the screen until they are given a size.

#include "engine/scene/Node.h"

namespace engine {

class Layer : public Node {
public:
    Layer();
};

// A layer filled with one colour.
class ColorLayer : public Layer {
public:
    explicit ColorLayer(Color color);
    ColorLayer(Color color, Size size);
    void draw(Canvas& canvas) override;
};

// The root of what the loop runs and shows.
class Scene : public Layer {};

} // namespace engine
