/*
 * Answers the game's calls about a player's friends, about strangers to befriend and about
 * visitors. Friendships sit in the player's "friends" table under the ids of the others; the
 * friend list and the list of states are both built from one sorted copy, so that they agree by
 * position. Smaller notes, such as the place reached among the strangers, are kept in the player's
 * figures. The table at the end ties the operations' names and arguments to these functions.
 */
#include "server/Rows.h"
#include "server/operations/Rooms.h"
#include "server/world/Calendar.h"
#include "server/world/Neighbours.h"
#include "server/world/Players.h"

#include <algorithm>

namespace server {

// A friendship is two rows, one at each of the two. The game changes them one by one.
static Records& friendsOf(Call& call) { return call.player().tables["friends"]; }
// The id is looked up as a player first, and the key is that player's own "user_id", so check,
// befriend, update and part name a friend by the same key.
static const std::string& other(Call& call) {
    return call.player(call.arguments["friend_id"]).figures["user_id"];
}

// The game adds new ones at the end of its list and matches their states by position: so the oldest come
// first, and before them the game's own neighbour, who counts as asked by everybody.
static std::vector<std::pair<std::string, Record>> listed(Call& call) {
    // A copy, so that neither the added neighbour nor the sorting touches the stored table.
    std::vector<std::pair<std::string, Record>> all(friendsOf(call).begin(), friendsOf(call).end());
    all.push_back({npc, {}});
    std::ranges::sort(all, {}, [](const auto& one) { return number(one.second, "friendship"); });
    return all;
}

std::string friendStates(Call& call) {
    std::string answer = "0\n";
    for (const auto& [id, known] : listed(call)) answer += row(known, "- - - flag heart_time");
    return answer;
}

static std::string friends(Call& call) {
    const auto all = listed(call);
    // The count takes in the neighbour that listed adds: with three friends it is 4.
    std::string answer = std::to_string(all.size()) + "\n";
    for (const auto& [id, known] : all)
        answer += row(known, "friendship") +
                  row(call.player(id).figures,
                      "user_id nickname - - - hearts gender level - - last_login_time - - profile_gender "
                      "profile_year_month_day - profile_info - - - - - - hair - skin hair_color top_wear - "
                      "bottom_wear - shoes - face -") +
                  row(known, "flag heart_time");
    return answer;
}

static std::string check(Call& call) {
    // "OK" means that there is no row for the other one yet; for a known one the answer is the
    // "friendship" number.
    const auto known = friendsOf(call).find(other(call));
    return known == friendsOf(call).end() ? "OK" : row(known->second, "friendship");
}

static std::string befriend(Call& call) {
    Record& known = acquaint(call.world, call.player(), other(call), call.arguments["flag"]);
    known["since"] = secondsOf(call.now);
    return row(known, "friendship");
}

static std::string update(Call& call) {
    // Looked up with find, so that an unknown friend gets "Fail" and not a new row. Below, a field
    // that was not sent keeps its old value.
    const auto known = friendsOf(call).find(other(call));
    if (known == friendsOf(call).end()) return "Fail";
    for (const char* field : {"flag", "heart_time"})
        if (call.arguments.has(field)) known->second[field] = call.arguments[field];
    return "OK";
}

static std::string part(Call& call) { return friendsOf(call).erase(other(call)) ? "OK" : "Fail"; }

static std::string friendCount(Call& call) {
    return "0\n" + std::to_string(friendsCount(call.player())) + "\n";
}

// --- Strangers

// Ten of them, others each time.
static std::string recommended(Call& call) {
    constexpr size_t many = 10;
    std::vector<const Record*> strangers;
    for (const auto& [id, player] : call.world.players)
        if (&player != &call.player() && id != npc && !friendsOf(call).contains(id))
            strangers.push_back(&player.figures);
    // The window moves on by ten at each call and wraps round: with 25 strangers and a stored 20
    // it shows the places 20 to 24 and then 0 to 4, and 30 is stored.
    const size_t first = number(call.player().figures, "recommended");
    call.player().figures["recommended"] = std::to_string(first + many);
    std::string answer;
    // With fewer than ten strangers the smaller bound keeps one from being shown twice; with none
    // the loop does not run, so there is no remainder by zero.
    for (size_t i = 0; i < std::min(many, strangers.size()); ++i)
        answer += row(*strangers[(first + i) % strangers.size()],
                      "- user_id level gender hair top_wear bottom_wear shoes face skin hair_color");
    return answer;
}

static std::string searched(Call& call) {
    return row(
        call.player().figures,
        "number user_id nickname - - - hearts gender level - - - - - profile_gender profile_year_month_day - "
        "profile_info - - - - - - - - hair - skin hair_color top_wear - bottom_wear - shoes - face - - -");
}

// --- Visitors

static std::string visitors(Call& call) {
    Record& figures = call.player().figures;
    std::string answer = row(figures, "number user_id");
    // A place that has no figure yet gets an empty one here, which gives a blank line and keeps
    // the later places in position.
    for (const char* place : visitorPlaces) answer += figures[place] + "\n";
    return answer;
}

static std::string countVisit(Call& call) {
    return noteVisitor(call.player(), call.arguments["visitor"]), "OK";
}

static const Answers answers{Kind::Game,
                             {
                                 {"friends_info? user_id", friends},
                                 {"check_friends? user_id friend_id", check},
                                 {"insert_friends? user_id friend_id flag", befriend},
                                 {"update_friends? user_id friend_id flag0 flag heart_time", update},
                                 {"delete_friends? user_id friend_id", part},
                                 {"get_friend_count? user_id", friendCount},
                                 {"get_random_user_info? user_id", recommended},
                                 {"user_info_old? user_id", searched},
                                 {"insert_visitor? user_id", done},
                                 {"get_visitor? user_id", visitors},
                                 {"update_visitor? user_id visitor_#", putFigures},
                                 {"update_visitor_plus? user_id visitor", countVisit},
                                 // They only make a busy server quicker.
                                 {"warm_up? user_id lang", done},
                                 {"cache_friend_data? user_id lang", done},
                             }};

} // namespace server
