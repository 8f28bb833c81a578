#include "server/Rows.h"
#include "server/operations/Rooms.h"
#include "server/world/Players.h"

namespace server {

// A friendship is two rows, one at each of the two. The game changes them one by one.
static Records& friendsOf(Call& call) { return call.player().tables["friends"]; }
static const std::string& other(Call& call) {
    return call.player(call.arguments["friend_id"]).figures["user_id"];
}

std::string friendStates(Call& call) {
    std::string answer = "0\n";
    for (const auto& [id, known] : friendsOf(call)) answer += row(known, "- - - flag heart_time");
    return answer;
}

static std::string friends(Call& call) {
    std::string answer = std::to_string(friendsOf(call).size()) + "\n";
    for (const auto& [id, known] : friendsOf(call))
        answer += row(known, "friendship") +
                  row(call.player(id).figures,
                      "user_id nickname - - - hearts gender level - - last_login_time - - profile_gender "
                      "profile_year_month_day - profile_info - - - - - - hair - skin hair_color top_wear - "
                      "bottom_wear - shoes - face -") +
                  row(known, "flag heart_time");
    return answer;
}

static std::string check(Call& call) {
    const auto known = friendsOf(call).find(other(call));
    return known == friendsOf(call).end() ? "OK" : row(known->second, "friendship");
}

static std::string befriend(Call& call) {
    return row(acquaint(call.world, call.player(), other(call), call.arguments["flag"]), "friendship");
}

static std::string update(Call& call) {
    const auto known = friendsOf(call).find(other(call));
    if (known == friendsOf(call).end()) return "Fail";
    for (const char* field : {"flag", "heart_time"})
        if (call.arguments.has(field)) known->second[field] = call.arguments[field];
    return "OK";
}

static std::string part(Call& call) { return friendsOf(call).erase(other(call)) ? "OK" : "Fail"; }

// The last four are kept, the newest first.
static std::string countVisit(Call& call) {
    Record& figures = call.player().figures;
    std::string visitor = call.arguments["visitor"];
    for (const char* place : {"visitor_1", "visitor_2", "visitor_3", "visitor_4"})
        std::swap(figures[place], visitor);
    return "OK";
}

static const Answers answers{Kind::Game,
                             {
                                 {"friends_info? user_id", friends},
                                 {"check_friends? user_id friend_id", check},
                                 {"insert_friends? user_id friend_id flag", befriend},
                                 {"update_friends? user_id friend_id flag0 flag heart_time", update},
                                 {"delete_friends? user_id friend_id", part},
                                 {"insert_visitor? user_id", done},
                                 {"update_visitor_plus? user_id visitor", countVisit},
                                 // They only make a busy server quicker.
                                 {"warm_up? user_id lang", done},
                                 {"cache_friend_data? user_id lang", done},
                             }};

} // namespace server
