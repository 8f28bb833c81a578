#pragma once

// How texts look all over the game.

#include "engine/scene/Label.h"

#include <string>

namespace engine {
class TextBox;
}

// The colours of outlines and figures.
inline constexpr engine::Color brownInk{83, 51, 66}, darkInk{65, 37, 51}, greyInk{78, 73, 64};
inline constexpr engine::Color greenInk{0, 128, 0}, leafInk{42, 128, 46}, tealInk{51, 126, 126},
    orangeInk{255, 128, 0};

struct TextStyle {
    float size = 30;
    engine::Color color = engine::black;
    bool bold = false;
    engine::Color outline = engine::black;
    float outlineWidth = 0;
    float wrap = 0;
    engine::Align align = engine::Align::Left;

    // The same with each line in the middle, broken at this width if one is given.
    constexpr TextStyle centred(float width = 0) const {
        return {size, color, bold, outline, outlineWidth, width, engine::Align::Middle};
    }
};

constexpr TextStyle outlined(float size, engine::Color color, engine::Color rim, float width = 3,
                             bool bold = false) {
    return {.size = size, .color = color, .bold = bold, .outline = rim, .outlineWidth = width};
}
// White letters with a rim, as on buttons.
constexpr TextStyle rimmed(float size, engine::Color rim, bool bold = false) {
    return outlined(size, engine::white, rim, 3, bold);
}
// Brown ones in a white rim, for names and figures.
constexpr TextStyle brownText(float size, bool bold = false) {
    return outlined(size, brownInk, engine::white, 3, bold);
}

// A label in the font of the player's language.
engine::Label* styledLabel(const std::string& text, const TextStyle& style);
// One of an interface text, looked up by its tag.
engine::Label* textLabel(const std::string& tag, const TextStyle& style);
// Makes it as much smaller as it has to be for this width: names and translations come in all lengths.
engine::Label* fitted(engine::Label* label, float width);

// For the player to type in, where the picture below has drawn the field.
engine::TextBox* typingField(engine::Size size);
