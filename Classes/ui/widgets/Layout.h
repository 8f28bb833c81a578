#pragma once

// The places and small pieces from which screens are put together.

#include "engine/scene/Sprite.h"

#include <string>

inline constexpr engine::Vec2 screenMiddle{640, 360};
inline constexpr engine::Vec2 byCorner{0, 0}, byLeft{0, 0.5f}, byRight{1, 0.5f}; // anchors

// In its own space: where a child stands that is to be centred on it.
inline engine::Vec2 middleOf(const engine::Node& node) { return {node.size().w / 2, node.size().h / 2}; }
// The nearest place at which nothing of a picture that stands by its middle is off the screen.
engine::Vec2 keptOnScreen(engine::Vec2 middle, const engine::Node& picture);

// From a file; an empty one where that is missing.
engine::Sprite* sprite(std::string_view file);
// The file of a picture that carries words, and is named without language and ending.
std::string inLanguage(std::string name);

// Something to touch where the picture is another's, or may be hidden.
engine::Node* touchArea(engine::Node& on, engine::Rect area);
// Darkens the screen, from its lower-left corner.
engine::Node* makeShade();
// The light that turns behind good news, in the middle of the screen.
engine::Node* makeRays(int opacity);
