/*
 * Hangs the frame, the level digits and the owner's name on the display when it is made; the show
 * methods fill in the rest later, in whatever order the data comes. The frame lies at z 2, the
 * random-coloured picture at 3, the portrait at 4 and the picture's outline over them at 5. The
 * experience bar exists at home only, and the kept pointers are nodes of the display.
 */
#include "Classes/building/hud/StatusCorner.h"

#include "Classes/data/player/Texts.h"
#include "Classes/data/records/FriendData.h"
#include "Classes/data/rules/Friendship.h"
#include "Classes/data/rules/Profile.h"
#include "Classes/ui/widgets/Layout.h"
#include "Classes/ui/widgets/Style.h"
#include "engine/system/Device.h"

using namespace engine;

static constexpr Vec2 upperLeft{0, 1};

// Codes 1 and 2 pick a gender, and any other value the undetermined text. Without an age that same
// text stands before the slash.
std::string profileLine(const FriendData& user) {
    const auto age = profile::ageOf(user.birthday);
    const char* gender = user.profileGender == 1   ? "profile_male"
                         : user.profileGender == 2 ? "profile_female"
                                                   : "profile_undetermined";
    return (age ? std::to_string(*age) + textOf("profile_olds") : textOf("profile_undetermined")) + "/" +
           textOf(gender);
}

StatusCorner::StatusCorner(Node& display, const std::string& ownerId, bool own) : display_(display) {
    const auto hang = [&](const char* picture, Vec2 at, int z) {
        return display.put(Sprite::file(picture), {.at = at, .anchor = upperLeft, .z = z});
    };
    const auto digit = [&](float x) {
        return display.put(make<DigitLabel>("", "UI/Font/Font_Level.png", Size{26, 38}),
                           {.at = {x, 681}, .z = 5, .scale = 0.95f});
    };
    profileFrame_ = hang("UI/MainUI/Picture_Bottom.png", {10, 707.5f}, 2);
    hang("UI/MainUI/Picture_Outline.png", {0, 720}, 5);
    hang("UI/MainUI/Status_Bottom.png", {105, 690}, 2);
    levelTens_ = digit(255);
    levelUnits_ = digit(277.5f);
    putLine(styledLabel(friendship::nameOf(ownerId),
                        {.size = 22, .color = {60, 34, 46}, .outline = {237, 222, 230}, .outlineWidth = 2}),
            700, 5);
    statusOutline_ =
        hang(own ? "UI/MainUI/Status_Outline.png" : "Temp/Status_Outline_Friend.png", {105, 720}, 4);
    // On a visit expBar_ stays null, which showExperience checks for.
    if (!own) return;
    expBar_ = hang("UI/MainUI/Status_ExpBar.png", {105, 690}, 3);
    expBar_->setScaleX(0);
}

// A long line is made smaller, or it would run into the level.
void StatusCorner::putLine(Label* line, float y, int z) {
    display_.put(fitted(line, 120), {.at = {110, y}, .anchor = byLeft, .z = z});
}

void StatusCorner::showLevel(int level) {
    // Level 7 shows as 0 and 7, level 42 as 4 and 2.
    levelTens_->setText(std::to_string(level / 10));
    levelUnits_->setText(std::to_string(level % 10));
}

void StatusCorner::showExperience(int64_t now, int64_t needed) {
    // The bar is full at this scale, not at 1: 50 of 200 gives 0.25 * 0.908 = 0.227. Experience
    // beyond what is needed is clamped to full.
    constexpr float fullScale = 0.908f;
    const double share = needed > 0 ? std::clamp(double(now) / double(needed), 0.0, 1.0) : 1;
    if (expBar_) expBar_->setScaleX(static_cast<float>(share * fullScale));
}

// Puts up a new line at each call and keeps no hold on it, so this is meant for one call per
// corner.
void StatusCorner::showProfileLine(const FriendData& owner) {
    putLine(styledLabel(profileLine(owner), {.size = 22, .color = white}), 675, 4);
}

void StatusCorner::loadUserPicture() {
    if (picture_) picture_->remove();
    picture_ = display_.put(Sprite::file("UI/MainUI/ProfileImage.png"),
                            {.at = {10, 715}, .anchor = upperLeft, .z = 3});
    // Each call draws a new tint, with one value from 0 to 255 for red, green and blue.
    const auto channel = [] { return static_cast<uint8_t>(dice().between(0, 255)); };
    picture_->setColor({channel(), channel(), channel()});
}

void StatusCorner::showPortrait(Node* portrait) {
    if (portrait_) portrait_->remove();
    portrait_ = display_.put(portrait, {.at = {51, 670}, .z = 4, .scale = 0.75f});
}
