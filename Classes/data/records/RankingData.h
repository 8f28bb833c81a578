#pragma once

#include <array>
#include <string>

// A user's row in the weekly ranking.
struct RankingData {
    // Places in `scores`. Each of the cooking games 1 to 4 has three: its best score, the sum of the week's,
    // and how often it was played this week.
    static constexpr int bestOf(int game) { return 3 * (game - 1); }
    static constexpr int weekOf(int game) { return bestOf(game) + 1; }
    static constexpr int timesOf(int game) { return bestOf(game) + 2; }
    static constexpr int bestOfBuilding = 12; // what its storeys earned in their best week
    static constexpr int gender = 21;         // 1 male, 2 female

    int extraNumber = 0; // only in last week's result
    int rowKey = 0;
    std::string userName; // the user's id
    std::array<int, 22> scores{};
    std::array<std::string, 5> avatarTags; // by AvatarSlot
    int skinIndex = 0, hairColorIndex = 0;
    std::array<std::string, 4> extraTexts{"0", "0", "0", "0"}; // uuids of the cards that helped in the games

    bool operator==(const RankingData&) const = default;
};

using Friend_RankingData = RankingData;
