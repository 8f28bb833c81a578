#pragma once

// What a player can see on the screen.

#include "engine/scene/Node.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace desktop {

// Good until the next frame.
struct Shown {
    enum Kind {
        text,
        picture,
        textBox,
        shade, // a colour over the whole screen, as under a popup
    };
    Kind kind;
    std::string_view name; // the text, or the name of the picture's file or frame
    engine::Rect box;      // the part of the screen that it takes
    const engine::Node* node;
};

// From the lowest to the topmost.
std::vector<Shown> onScreen();

// The topmost text that contains this one.
std::optional<Shown> findText(std::string_view part);
// The topmost picture whose name ends so; or the nth of them, from 1, from the left and then from the top.
std::optional<Shown> findPicture(std::string_view ending, std::optional<int> nth = {});

// All texts in one line, each in quotes.
std::string textsOnScreen();

} // namespace desktop
