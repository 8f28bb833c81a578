#pragma once

struct ItemData;
namespace engine {
class Node;
}

// What the notice of a prize shows of an item, by the category of the ground-floor shop's sale list; or none.
// No screen uses it.
engine::Node* prizePicture(int category, const ItemData& item);
