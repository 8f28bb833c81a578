#pragma once

#include "Classes/data/records/UserData.h"

struct Card;
struct FriendData;
struct RankingData;

// All that tells one figure from another.
struct Look {
    int gender = 0;                             // 1 male, 2 female
    std::array<std::string, avatarSlots> items; // ids of the clothes, by AvatarSlot
    int skin = 0, hairColor = 0;

    Look() = default;
    explicit Look(const UserData& user);
    explicit Look(const MyAvatar& avatar);
    explicit Look(const FriendData& user);
    explicit Look(const RankingData& user);
    explicit Look(const Card& guest);
    bool operator==(const Look&) const = default;
};
