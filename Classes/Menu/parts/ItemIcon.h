#pragma once

#include <optional>
#include <string_view>

enum class ClothingKind;
struct ItemData;
namespace engine {
class Node;
}

// An item as lists and boxes show it, by its middle: clothes for the player's gender, furniture by its icon
// or its scene. The one oversized scene has its own scale. None for what has no picture, or no definition.
engine::Node* itemIcon(const ItemData& item, float scale = 1);
engine::Node* itemIcon(std::string_view tag, float scale = 1);

// None for furniture.
std::optional<ClothingKind> clothingOf(std::string_view tag);
