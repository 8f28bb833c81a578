/*
 * Works out what players earn and score in a ranking week, and closes the week when a Monday has
 * come. Results are derived from user id, day and skill instead of being rolled and stored, so a
 * week can be computed afresh from its Monday at every call. keepCalendar drives this from the day
 * kept in the world's figures: it closes a finished week first and then plays the new one up to
 * today. That order matters, since closing sets to 0 what playing fills.
 */
#include "server/world/Weeks.h"

#include "server/Rows.h"
#include "server/world/Calendar.h"

#include <random>

namespace server {

namespace {

// Day numbers are multiples of this on Mondays: 1 January 1970 was a Thursday and gets 3, the
// Monday after it gets 7.
constexpr int daysOfWeek = 7;

// Counted in Korea, from a Monday.
long long dayNumber(double now) { return (static_cast<long long>(now) + 9 * 3600) / day + 3; }

// From 50 to 100, and always the same for one player, day and matter.
long long percentOf(const Player& player, long long dayNumber, const std::string& matter) {
    auto seed = uint32_t(dayNumber);
    for (const unsigned char letter : player.figures.at("user_id") + matter) seed = seed * 31 + letter;
    std::minstd_rand dice(seed);
    // The first value of this generator is a plain multiple of the seed, so close seeds begin with
    // close values; two are skipped.
    dice.discard(2);
    return 50 + dice() % 51;
}

void playUntilDay(Player& player, long long today) {
    Record& figures = player.figures;
    Records& storeys = player.tables["floors"];
    const long long monday = today - today % daysOfWeek, level = number(figures, "level");
    for (auto& [place, storey] : storeys) {
        long long money = 0;
        // At level 10, with both percentages at 80 and four storeys, a day brings 7 * 100 * 6400 /
        // 800 / 4 = 1400. Empty storeys earn nothing but count in the divisor.
        for (long long each = monday; each <= today && storey["vozazi1"] != "0"; ++each)
            money += 7 * level * level * percentOf(player, each, "") * percentOf(player, each, place) / 800 /
                     std::ssize(storeys);
        storey["week_money"] = std::to_string(money);
        for (const auto& [kind, key] : games)
            if (storey["vozazi1"] == kind && storey.contains("card_id2"))
                figures["card_" + key] = storey["card_id2"];
    }
    for (const auto& [kind, key] : games) {
        const long long skill = number(figures, "skill_" + key);
        long long best = number(figures, key + "_best_score"), sum = 0, times = 0;
        for (long long each = monday; each <= today && skill > 0; ++each) {
            const long long percent = percentOf(player, each, key), rounds = 1 + percent % 4;
            // Skill 200 at 83 percent gives a best of 166, 4 rounds (83 % 4 is 3) and 664 for the
            // sum. The best can only rise here, so closeWeek has to reset it between weeks.
            best = std::max(best, skill * percent / 100);
            sum += rounds * skill * percent / 100;
            times += rounds;
        }
        figures[key + "_best_score"] = std::to_string(best);
        figures[key + "_week_score"] = std::to_string(sum);
        figures[key + "_week_times"] = std::to_string(times);
    }
    figures["whole_best_score"] = std::to_string(takings(player));
}

void closeWeek(Player& player) {
    Record& figures = player.figures;
    figures["last_money"] = std::to_string(takings(player));
    figures["whole_best_score"] = figures["previous_rank_reward"] = "0";
    for (auto& [place, storey] : player.tables["floors"]) storey["week_money"] = "0";
    for (const auto& [kind, key] : games) {
        figures["last_" + key] = std::to_string(number(figures, key + "_best_score"));
        for (const char* score : {"_best_score", "_week_score", "_week_times"}) figures[key + score] = "0";
    }
}

bool isPlayedFor(const Player& player) { return player.figures.contains("skill_doughnut"); }

// The week before this day, in full. Who was away for all of it has nothing to show.
void closeLastWeek(Player& player, long long today, bool wasAway) {
    // Without this, the best scores of an older week would pass for last week's.
    if (wasAway) closeWeek(player);
    // On day 10 this plays up to day 6, the Sunday.
    if (isPlayedFor(player)) playUntilDay(player, today - today % daysOfWeek - 1);
    closeWeek(player);
}

} // namespace

void playFor(Player& player, double now) {
    Record& figures = player.figures;
    // Put aside before the week is closed, which sets the best scores to 0; they are restored from
    // here afterwards.
    for (const auto& [kind, key] : games)
        figures["skill_" + key] = std::to_string(number(figures, key + "_best_score"));
    closeLastWeek(player, dayNumber(now), true);
    for (const auto& [kind, key] : games) figures[key + "_best_score"] = figures["skill_" + key];
    playUntil(player, now);
}

void playUntil(Player& player, double now) { playUntilDay(player, dayNumber(now)); }

void keepCalendar(Call& call) {
    const long long today = dayNumber(call.now);
    call.world.figures.try_emplace("ranking_day", std::to_string(today));
    const long long before = number(call.world.figures, "ranking_day");
    if (today <= before) return;
    call.world.figures["ranking_day"] = std::to_string(today);
    // Counts the Mondays passed, not spans of seven days: 6 to 7 is one week, 7 to 13 none, and 6
    // to 14 two, so that a whole week went by in between.
    const long long weeks = today / daysOfWeek - before / daysOfWeek;
    for (auto& [id, player] : call.world.players) {
        if (weeks > 0) closeLastWeek(player, today, weeks > 1);
        if (isPlayedFor(player)) playUntilDay(player, today);
    }
}

long long takings(const Player& player, std::string_view kind) {
    const auto storeys = player.tables.find("floors");
    if (storeys == player.tables.end()) return 0;
    long long money = 0;
    for (const auto& [place, storey] : storeys->second)
        if (kind.empty() || std::to_string(number(storey, "vozazi1")) == kind)
            money += number(storey, "week_money");
    return money;
}

} // namespace server
