#pragma once

// How texts look all over the game.

#include "engine/scene/Label.h"

#include <string>

// The colours of outlines and figures.
inline constexpr engine::Color brownInk{83, 51, 66}, greenInk{0, 128, 0}, greyInk{78, 73, 64};

struct TextStyle {
    float size = 30;
    engine::Color color = engine::black;
    bool bold = false;
    engine::Color outline = engine::black;
    float outlineWidth = 0;
    float wrap = 0;
    engine::Align align = engine::Align::Left;
};

// A label in the font of the player's language.
engine::Label* styledLabel(const std::string& text, const TextStyle& style);
// One of an interface text, looked up by its tag.
engine::Label* textLabel(const std::string& tag, const TextStyle& style);
