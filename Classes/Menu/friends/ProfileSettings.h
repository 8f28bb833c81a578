#pragma once

#include "Classes/Menu/friends/FriendParts.h"

#include <array>

class NumberWheel;

// The panel over the profile on which the player tells gender and birthday, or keeps them private.
class ProfileSettings : public TapPopup {
public:
    // The profile's cross goes on working.
    explicit ProfileSettings(Control cross);

private:
    engine::Sprite* addCheck(engine::Vec2 place, Tapped toggled);
    void addGender();
    void addBirthday();
    void chooseGender(int gender);
    void setBirthdayGiven(bool given);
    void save();

    int gender_ = 0;
    bool birthdayGiven_ = false;

    engine::Sprite *panel_, *genderUnknownCheck_ = nullptr, *birthUnknownCheck_ = nullptr;
    engine::Sprite *maleCover_ = nullptr, *femaleCover_ = nullptr; // over the one that isn't chosen
    std::array<NumberWheel*, 3> wheels_{};                         // year, month, day
};
