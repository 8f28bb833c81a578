#pragma once

// Paints the plain shapes that stand in for pictures made elsewhere.

#include "engine/Geometry.h"

#include <optional>
#include <string_view>

struct SDL_Surface;

namespace engine {

enum class Shape { Panel, Button, Icon, Limb, Background, Bar, Plain };

// What a list says about a picture. Without a shape, the name and the size tell it.
struct StandIn {
    Size size;
    std::optional<Shape> shape;
};

std::optional<Shape> shapeNamed(std::string_view word);
Shape guessShape(std::string_view name, Size size);

// The name gives the colours, so that a picture always looks the same and its neighbours look different.
SDL_Surface* paintStandIn(std::string_view name, const StandIn& standIn);

} // namespace engine
