#pragma once

// What a round is worth, and how that is booked.

#include "Classes/minigames/cooking/Rules.h"

#include <string>

struct Card;

namespace cooking {

class Round;

struct Bonuses {
    bool score5 = false, score10 = false;
    int level = 0, card = 0; // percent
    double set = 0;          // a share
    float month = 1;         // a factor
};
int cardBonus(const Card& tycoon);
int finalMoney(int base, const Bonuses& bonuses);
// Of a seasonal event, with a little luck.
int eventPoints(int base);

struct Result {
    int base = 0; // also the experience
    int money = 0;
    Bonuses bonuses;
    bool newBest = false;
    int eventPoints = 0;
    const char* eventIcon = nullptr; // none without an event
};

// Pays the player, and tells the event, the ranking and the quests. A round is booked once.
Result bookResult(const Round& round, const std::string& tycoonUuid, int floor);

// The diamonds that come by mail for so many plays of one game in a week.
struct PlayGoal {
    int plays, diamonds;
};
inline constexpr PlayGoal playGoals[] = {{20, 2}, {50, 5}, {100, 10}, {200, 20}};

// One more game of this week.
void countPlay(const Rules& rules);
// To the phone's own leaderboard.
void reportBestScore(const Rules& rules);

} // namespace cooking
