/*
 * Finds the icon for a reward, given as such or as a word from the servers' tables. Items are
 * drawn by their tag, the others from their picture file, each with its own scale.
 */
#include "Classes/Menu/parts/RewardIcon.h"

#include "Classes/Menu/parts/ItemIcon.h"
#include "engine/scene/Sprite.h"

using namespace engine;

static Node* picture(std::string_view file, float scale) {
    Sprite* icon = file.empty() ? nullptr : Sprite::file(file);
    if (icon) icon->setScale(scale);
    return icon;
}

Node* rewardIcon(const Reward& reward, const IconScales& scales) {
    if (reward.type == giftItem) return itemIcon(reward.content, scales.item);
    return picture(reward.picture(), reward.type == interactionHearts ? scales.hearts : scales.picture);
}

Node* rewardIcon(std::string_view word, const IconScales& scales) {
    // Tested before the word is parsed, and only by its start, so endings may differ.
    if (word.starts_with("재료_랜덤")) return picture("Temp/Icon_Ingredient.png", scales.picture);
    const auto reward = Reward::ofWord(word);
    return reward ? rewardIcon(*reward, scales) : nullptr;
}
