#pragma once

// Head and shoulders of a figure in a square of 110, whose middle is the node's place.

#include "Classes/avatar/Look.h"
#include "engine/scene/Sprite.h"

struct PortraitStyle {
    bool mirrored = false; // as the player is shown
    bool framed = false;
    float x = 57; // of the figure in the square
};

engine::Sprite* portrait(const Look& look, const PortraitStyle& style = {});

// Framed: of another player, and of the player.
engine::Sprite* profile_Avatar(const FriendData& user);
engine::Sprite* profile_my_Avatar();
