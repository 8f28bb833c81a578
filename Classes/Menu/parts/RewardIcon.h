#pragma once

#include "Classes/data/rules/Reward.h"

namespace engine {
class Node;
}

// Each screen has its own sizes, and the heart's picture is smaller than the rest.
struct IconScales {
    float picture = 1; // of all that has a picture of its own
    float item = 0.65f;
    float hearts = picture;
};

// What is shown of a reward, by its middle and without its amount. None for what has no picture.
engine::Node* rewardIcon(const Reward& reward, const IconScales& scales = {});
// Of a word of the servers' tables, also of "재료_랜덤".
engine::Node* rewardIcon(std::string_view word, const IconScales& scales = {});
