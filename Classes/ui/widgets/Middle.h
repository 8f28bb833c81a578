#pragma once

#include "engine/scene/Node.h"

// In its own space: where a child stands that is to be centred on it.
inline engine::Vec2 middleOf(const engine::Node& node) { return {node.size().w / 2, node.size().h / 2}; }
