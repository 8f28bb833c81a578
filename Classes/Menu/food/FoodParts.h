#pragma once

// What the popups of the food stands share.

#include "Classes/ui/widgets/Controls.h"
#include "Classes/ui/widgets/Style.h"

// Figures and names: brown in a white rim, and the other way round.
inline TextStyle brownText(float size, bool bold = false) {
    return {.size = size, .color = brownInk, .bold = bold, .outline = engine::white, .outlineWidth = 3};
}
inline TextStyle whiteText(float size, bool bold = false, engine::Color rim = brownInk) {
    return {.size = size, .color = engine::white, .bold = bold, .outline = rim, .outlineWidth = 3};
}

// By its row in `foods`; empty for an unknown one.
engine::Sprite* foodPicture(int food);
std::string foodName(int food);
// Makes a long name smaller, where it needs to be.
inline void fitInto(engine::Label& label, float width) {
    if (label.size().w > width) label.setScale(width / label.size().w);
}
// One for each time that the card was strengthened, in a row around this place.
std::vector<engine::Sprite*> putStars(engine::Node& panel, int count, engine::Vec2 middle);
// The picture's name is given without its "1.png" and "2.png".
Control putButton(engine::Node& panel, const std::string& picture, engine::Vec2 place,
                  engine::Label* caption);
Control putCloseButton(engine::Node& panel, engine::Vec2 place);
