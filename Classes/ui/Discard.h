#pragma once

#include "engine/scene/Node.h"

// Removes the node, if there is one, and empties its handle.
template<class Handle> void discard(Handle& node) {
    if (node) std::exchange(node, nullptr)->remove();
}
