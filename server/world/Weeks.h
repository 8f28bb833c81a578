#pragma once

// The ranking's weeks, which end at midnight in Korea between Sunday and Monday. Those who only the servers
// play earn and score a little more on each day of one.

#include "server/Server.h"

namespace server {

// A cooking game by the kind of its shop, and how its figures begin.
struct Game {
    std::string kind, key;
};
inline const Game games[] = {{"1", "doughnut"}, {"2", "kb"}, {"3", "sushi"}, {"4", "toast"}};

// From now on the servers play for this one, about as well as the best scores that it has. It has played last
// week, too.
void playFor(Player& player, double now);
// Its figures of this week, which follow from its name and the day alone.
void playUntil(Player& player, double now);

// Brings the world up to this day. When a week has ended, everybody's result is kept as the figures
// "last_money" and "last_doughnut" and so on, its reward waits, and all scores begin at 0.
void keepCalendar(Call& call);

// What its storeys have taken this week: those of one kind, or all.
long long takings(const Player& player, std::string_view kind = {});

} // namespace server
