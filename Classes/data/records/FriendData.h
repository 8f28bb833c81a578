#pragma once

#include <array>
#include <string>

// Another player that the game knows of.
struct FriendData {
    // The player waits for an answer, the other one does, both are friends.
    enum State { asked, asking, accepted };

    std::string recordKey; // of the server's row
    int heartTime = 0;     // when the player last sent a heart, on the game clock
    std::string listMark;  // "0" from the server's friend list
    std::string friendId;  // "user_id" in requests
    std::string userName;
    std::string levelText;
    std::string heartCount;
    int state = asked;
    int gender = 0; // 1 male, 2 female
    int profileGender = 0;
    int birthday = 0; // in one number
    std::string profileText;
    std::string setTag;                // of the set that the shoes belong to
    int lastLoginTime = 0;             // on the game clock
    std::array<std::string, 5> avatar; // the tags of the clothes, by AvatarSlot
    int skinIndex = 0, hairColorIndex = 0;

    bool operator==(const FriendData&) const = default;
};
