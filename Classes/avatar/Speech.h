#pragma once

// Bubbles over figures and things.

#include "engine/scene/Sprite.h"

#include <string>

struct Saying {
    float seconds = 1.5f;
    int z = 4;
    float scale = 1;
};

// The line as it stands, in a bubble that goes by itself.
engine::Sprite* say(engine::Node& figure, const std::string& line, const Saying& how = {});

// Says who has been here: a portrait, and a caption below it unless that is empty. It stands by its middle
// wherever the caller puts it:
//
//   stand->put(friendBubble(profile_Avatar(helper), id), {.at = {50, 150}, .z = 100});
engine::Sprite* friendBubble(engine::Node* portrait, const std::string& caption = {});
