#pragma once

// The labels and pictures of which the strip and the window make a line of the chat.

#include "Classes/data/rules/ChatLine.h"
#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"

namespace chatPieces {

inline constexpr engine::Color yellow{255, 255, 0}, red{255, 0, 0};

engine::Label* label(const std::string& text, engine::Color color = engine::white);
// The player's own name stands out.
engine::Color colorOfSender(const ChatLine& line);
engine::Sprite* icon(const ChatLine& line); // or none
// Those of an announcement; each view has a red of its own.
std::vector<engine::Node*> segments(const ChatLine& line, engine::Color markedRed);

// Side by side from a place on, by their unscaled widths. Gives where they end.
float lineUp(engine::Node& parent, const std::vector<engine::Node*>& pieces, engine::Placing first);

} // namespace chatPieces
