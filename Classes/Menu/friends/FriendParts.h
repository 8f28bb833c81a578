#pragma once

// What the friends popup's pages and the profile have in common.

#include "Classes/ui/widgets/TapPopup.h"

struct FriendData;
struct Look;

// On a backdrop of this scale, without a frame.
engine::Sprite* barePortrait(const Look& look, float backdrop, engine::Color tint = engine::white);
// Framed, on a backdrop of any colour.
engine::Sprite* colouredPortrait(const FriendData& user);
