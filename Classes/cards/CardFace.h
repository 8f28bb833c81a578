#pragma once

#include "Classes/data/records/Card.h"
#include "engine/scene/Sprite.h"

// The two sides of a card, as it is now. A copy stands alone on a screen; its layout differs a little from
// that of the sides that a CardView turns.
enum class CardSide { Copy, OfView };
engine::Sprite* makeFrontPlane(const Card& card, CardSide side);
engine::Sprite* makeBackPlane(const Card& card, CardSide side);

inline engine::Sprite* cloneFrontPlane(const Card& card) { return makeFrontPlane(card, CardSide::Copy); }
inline engine::Sprite* cloneBackPlane(const Card& card) { return makeBackPlane(card, CardSide::Copy); }
