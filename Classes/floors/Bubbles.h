#pragma once

// What waits for a tap over a stand, a figure or a piece of trash, and the flash that answers the tap.

#include "engine/scene/Sprite.h"

// Where a figure carries its bubble.
inline constexpr engine::Vec2 overHead{0, 189};

engine::Sprite* emptyBubble();
// Turning coins, whose middle is at (252, 217) from the node's place; none without their scene file.
engine::Node* coinShow();
// A bubble with those in it; likewise none.
engine::Sprite* coinBubble();
// With dots that come and go: a stand is free.
engine::Sprite* waitingBubble();
// Springs up to its size. Gives the node back.
engine::Node* popIn(engine::Node* bubble);

// Whether a bubble that hangs on a node is at this place of that node's parent. Its full size counts, also
// while it grows.
bool bubbleHolds(const engine::Node* bubble, engine::Vec2 place);

// Half a second long.
void tapFlash(engine::Node& parent, engine::Vec2 place, int z);
