#pragma once

#include "Classes/data/rules/Price.h"
#include "engine/scene/Sprite.h"

// The coin, or the diamond.
engine::Sprite* currencyIcon(Price price);
// A plate with that at its left end. The amount ends at this offset from the middle of its right edge.
engine::Sprite* priceTag(Price price, engine::Vec2 offset);
