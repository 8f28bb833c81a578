#pragma once

// The bubble beside the quests' button that tells for two seconds how far a condition has come.

#include <string>
#include <string_view>

namespace engine {
class Node;
}
struct QuestData;

// Nothing shows for a count beyond its target.
void showQuestBubble(engine::Node& display, const QuestData& quest, int condition);

// Shortens a text to about twice `limit` bytes, ending in "...". Korean is cut one character before a
// word's end.
std::string cutCharacters(std::string_view text, size_t limit);
