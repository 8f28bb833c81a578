#pragma once

// Paints the plain shapes that stand in for pictures made elsewhere.

#include "desktop/pictures/Sketch.h"

#include <optional>
#include <string_view>

struct SDL_Surface;

namespace desktop {

// A dialog is a panel with a coloured head for its title; a card is a panel in the middle of a clear picture.
enum class Shape { Panel, Button, Icon, Limb, Background, Bar, Plain, Dialog, Card };

// What a list says about a picture. Without a shape, the name and the size tell it.
struct StandIn {
    engine::Size size;
    std::optional<Shape> shape;
    Sketch sketch = {}; // drawings that are shown instead
};

std::optional<Shape> shapeNamed(std::string_view word);
Shape guessShape(std::string_view name, engine::Size size);

// The name gives the colours, so that a picture always looks the same and its neighbours look different.
SDL_Surface* paintStandIn(std::string_view name, const StandIn& standIn);

} // namespace desktop
