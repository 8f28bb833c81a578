/*
 * Ranks the world's players by their takings and compares friends by their scores in the games.
 * Players are gathered as pointers, sorted best first and written out as records, either for a
 * range of ranks or for friends alone. This week's order is worked out from takings at each call,
 * while last week's comes from stored figures whose names begin with "last_". The pointers lead to
 * the players themselves, so the lists are built and used within one call.
 */
#include "server/Rows.h"
#include "server/operations/Fields.h"
#include "server/world/Neighbours.h"
#include "server/world/Weeks.h"

#include <algorithm>

namespace server {

using Ranked = std::vector<const Player*>;

// Stable, so that players with equal scores keep the order in which they were gathered and do not
// change places between one page and the next.
template<class Score> static Ranked bestFirst(Ranked players, Score score) {
    std::ranges::stable_sort(players, std::greater(), [&](const Player* one) { return score(*one); });
    return players;
}

static Ranked everybody(Call& call) {
    Ranked all;
    for (const auto& [id, player] : call.world.players)
        if (id != npc) all.push_back(&player);
    return all;
}

static Ranked friendsOf(Call& call, Player& player) {
    Ranked friends;
    // A row in the table is not enough: a friend counts here only with the flag 2.
    for (const auto& [id, known] : player.tables["friends"])
        if (number(known, "flag") == 2) friends.push_back(&call.player(id));
    return friends;
}

static Ranked thisWeek(Call& call) {
    return bestFirst(everybody(call), [](const Player& one) { return takings(one); });
}

// Looks for the player by address, so the list must point at the very same objects and not at
// copies. The first rank is 1; one who is not in the list, such as the game's neighbour, gets its
// size plus one.
static std::string rankOf(const Player& player, const Ranked& all) {
    return std::to_string(std::ranges::find(all, &player) - all.begin() + 1) + "\n";
}

static std::string record(const Player& player, const std::string& identity = "user_id level nickname",
                          const std::string& building = "whole_best_score") {
    std::string lines = "##\n" + row(player.figures, "number " + identity);
    for (const auto& [kind, key] : games)
        lines += row(player.figures, key + "_best_score " + key + "_week_score " + key + "_week_times");
    lines += row(player.figures, building);
    // The lines carry no kind, so their order alone tells which takings are meant.
    for (const char* kind : {"1", "2", "3", "4", "102", "106", "104", "101"})
        lines += std::to_string(takings(player, kind)) + "\n";
    return lines + row(player.figures, "gender hair top_wear bottom_wear shoes face skin hair_color "
                                       "card_doughnut card_kb card_sushi card_toast");
}

static std::string ownRecord(Call& call) { return record(call.player(), "user_id"); }

static std::string ownRank(Call& call) {
    const Ranked all = thisWeek(call);
    return rankOf(call.player(), all) + std::to_string(all.size()) + "\n0\n";
}

// "end" rows from behind the rank "start"; or, asked with a fixed word, the friends of the player "start".
static std::string page(Call& call) {
    std::string answer;
    if (call.arguments["end"] == "hrhuywq_hjrbe_ydhxvw_dsdihq") {
        for (const Player* one : friendsOf(call, call.player(call.arguments["start"])))
            answer += record(*one);
    } else {
        const Ranked all = thisWeek(call);
        const long long start = call.arguments.number("start"), count = call.arguments.number("end");
        // A start of 10 and an end of 5 give the indices 10 to 14, which are the ranks 11 to 15. A
        // negative start uses up part of the count: -2 and 5 give just the first three.
        for (long long i = std::max(start, 0LL); i < std::ssize(all) && i - start < count; ++i)
            answer += record(*all[i]);
    }
    return answer.empty() ? "##0" : answer;
}

// How many friends played a game last week, and the share of them that beat the player; all of it for who did
// not play.
static std::string standing(const Player& player, const Ranked& friends, const std::string& score) {
    const auto above = [&](long long least) {
        return std::ranges::count_if(friends,
                                     [&](const Player* one) { return number(one->figures, score) > least; });
    };
    // above(0) counts the friends who played at all, and the player is added to them: with four
    // playing and one of them better, the share is 100 * 1 / 5 = 20. The division drops fractions.
    const long long own = number(player.figures, score), playing = above(0);
    return std::to_string(playing) + "\n" + std::to_string(own > 0 ? 100 * above(own) / (playing + 1) : 100) +
           "\n";
}

static std::string lastWeek(Call& call) {
    Player& player = call.player();
    const Ranked all =
        bestFirst(everybody(call), [](const Player& one) { return number(one.figures, "last_money"); });
    std::string answer = "##myRankingData\n" + rankOf(player, all) + row(player.figures, "last_money") +
                         std::to_string(all.size()) + "\n0\n";
    const Ranked friends = friendsOf(call, player);
    for (const auto& [kind, key] : games) answer += standing(player, friends, "last_" + key);
    answer += "##topRankerData\n";
    // Unlike in page, "start" and "end" are both ranks here, counted from 1 and both included: 1
    // and 3 give three records. An end beyond the list is cut to its size.
    const long long last = std::min<long long>(call.arguments.number("end"), std::ssize(all));
    for (long long rank = std::max(call.arguments.number("start"), 1LL); rank <= last; ++rank)
        answer += record(*all[rank - 1], "user_id level nickname", "last_money");
    return answer;
}

// The friends' best scores in the cooking game of one kind of shop.
static std::string friendsBest(Call& call) {
    // The "type" that is sent is a game's kind, while the figures are named by its key. An unknown
    // kind has to be turned away before the key is read.
    const auto game = std::ranges::find(games, call.arguments["type"], &Game::kind);
    if (game == std::end(games)) return "Fail";
    const std::string score = game->key + "_best_score";
    std::string answer;
    for (const Player* one : bestFirst(friendsOf(call, call.player()),
                                       [&](const Player& one) { return number(one.figures, score); }))
        answer += row(one->figures, "- user_id " + score);
    return answer;
}

static std::string avatar(Call& call) {
    return row(call.player().figures,
               "user_id nickname gender hair - - - - - top_wear - bottom_wear - shoes - face -");
}

static const Answers answers{Kind::Game,
                             {
                                 {"ranking_info? user_id", ownRecord},
                                 {"get_my_rank? user_id", ownRank},
                                 {"get_ranking_user_data? start end", page},
                                 {"get_previous_ranking_user_data? user_id start end", lastWeek},
                                 {"ranking_user_avatar_info? user_id", avatar},
                                 {"get_vozazi_ranking? user_id type", friendsBest},
                                 {"update_ranking? user_id " + scoreFields, putFigures},
                                 {"update_plus_ranking? user_id " + scoreFields, addFigures},
                             }};

} // namespace server
