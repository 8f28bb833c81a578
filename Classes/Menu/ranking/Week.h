#pragma once

// The rules of the ranking's week: when it ends, how the servers tell of it, and what it pays. Cooking games
// have the number of their shop.

#include "Classes/data/records/RankingData.h"
#include "Classes/data/rules/Reward.h"

#include <optional>
#include <string_view>
#include <vector>

namespace ranking {

// The games in which friends compete, from 1 up: toast has neither a tab nor a reward.
inline constexpr int rankedGames = 3;

// The time from this second of the game clock to Sunday 15:00 UTC, midnight in Korea. The minutes run from
// 60 down to 1.
std::string countdownText(int64_t now);

// --- Of all users

// The whole records of an answer, so many at most. Their `extraNumber` is the level.
std::vector<RankingData> readRankers(std::string_view answer, size_t most = SIZE_MAX);

// Twenty ranks or fewer, and where the player stands.
struct Page {
    static constexpr int longest = 20;
    int start = 0; // ranks before its first
    int ownRank = 0, ranked = 0;
    std::vector<RankingData> rows = {};

    int size() const { return std::min(ranked - start, longest); }
    bool isLast() const { return start + size() >= ranked; }
};

int weekMoney(const RankingData& row, int floorKind);
int64_t weekMoney(const RankingData& row); // of all kinds

// The number itself up to `lastNumber`; from there on the share of all who are ranked, which is "100%" for
// who has not scored.
inline constexpr int listedRanks = 50;
std::string rankText(int rank, int ranked, bool scored = true, int lastNumber = listedRanks);

// --- Rewards, in diamonds. A band reaches from behind the one before it up to its `last`.
struct Band {
    int last, diamonds;
};
inline constexpr Band rankBands[] = {{1, 100}, {2, 50}, {3, 30}, {10, 20}, {50, 10}};
inline constexpr Band friendBands[] = {{5, 5}, {10, 10}, {20, 15}, {30, 20}, {40, 25}, {50, 30}};
inline constexpr Band cutBands[] = {{10, 0}, {20, 5}, {40, 10}, {60, 15}, {80, 20}}; // by percent

// Where the player stands among the friends who have played a game.
struct Standing {
    int friends = 0, percent = 0;
};
int friendReward(Standing standing);

inline constexpr int trophyRanks = 3;
// The item for this rank in the month of this second.
std::string trophyTag(int rank, int64_t now);

struct LastWeek {
    int rank = 0, score = 0, ranked = 0;
    std::array<Standing, rankedGames> games{};
    std::array<RankingData, trophyRanks> top{};

    // None for an answer that tells nothing of the player.
    static std::optional<LastWeek> read(std::string_view answer);
    std::vector<Reward> rewards(int64_t now) const;
};

} // namespace ranking
