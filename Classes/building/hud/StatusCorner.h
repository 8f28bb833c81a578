#pragma once

// The upper-left corner: the portrait, id and level of the building's owner, and at home the experience.

#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"

struct FriendData;

// "25 years old/Female"
std::string profileLine(const FriendData& user);

class StatusCorner {
public:
    StatusCorner(engine::Node& display, const std::string& ownerId, bool own);

    engine::Sprite* profileFrame() const { return profileFrame_; }
    engine::Sprite* statusOutline() const { return statusOutline_; }

    void showLevel(int level);
    // Full where nothing more is needed.
    void showExperience(int64_t now, int64_t needed);
    void showProfileLine(const FriendData& owner);
    // Each replaces the one before.
    void loadUserPicture();
    void showPortrait(engine::Node* portrait);

private:
    void putLine(engine::Label* line, float y, int z);

    engine::Node& display_;
    engine::Sprite *profileFrame_, *statusOutline_, *expBar_ = nullptr;
    engine::DigitLabel *levelTens_, *levelUnits_;
    engine::Weak<engine::Node> picture_, portrait_;
};
