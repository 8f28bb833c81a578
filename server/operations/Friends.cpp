#include "server/Home.h"
#include "server/Lists.h"
#include "server/Rows.h"
#include "server/operations/Rooms.h"

#include <algorithm>

namespace server {

// The neighbours are known from the start; "flag" says how well: 2 is a friend, 1 has asked to be one.
static std::map<std::string, Record>& friendsOf(Call& call) {
    auto& friends = home(call).tables["friends"];
    if (friends.empty())
        for (const Record& one : records("server/neighbours.txt"))
            if (const auto& flag = one.at("flag");
                flag != "0" && one.at("user_id") != call.arguments["user_id"])
                friends[one.at("user_id")] = {{"flag", flag}};
    return friends;
}

std::string friendStates(Call& call) {
    std::string answer = "0\n";
    for (const auto& [id, known] : friendsOf(call)) answer += row(known, {"", "", "", "flag", "heart_time"});
    return answer;
}

static std::string friends(Call& call) {
    const auto& all = friendsOf(call);
    std::string answer = std::to_string(all.size()) + "\n";
    for (const auto& [id, known] : all) {
        Record one = known;
        one.merge(Record(resident(call, id).figures));
        answer += row(one, {"user_id",
                            "user_id",
                            "nickname",
                            "",
                            "",
                            "",
                            "hearts",
                            "gender",
                            "level",
                            "",
                            "",
                            "last_login_time",
                            "",
                            "",
                            "profile_gender",
                            "profile_year_month_day",
                            "",
                            "profile_info",
                            "",
                            "",
                            "",
                            "",
                            "",
                            "",
                            "hair",
                            "",
                            "skin",
                            "hair_color",
                            "top_wear",
                            "",
                            "bottom_wear",
                            "",
                            "shoes",
                            "",
                            "face",
                            "",
                            "flag",
                            "heart_time"});
    }
    return answer;
}

static std::string ranking(Call& call) {
    home(call);
    for (const Record& one : records("server/neighbours.txt")) resident(call, one.at("user_id"));
    std::vector<Record> rows;
    for (const auto& [id, player] : call.world.players) rows.push_back(player.figures);
    std::stable_sort(rows.begin(), rows.end(), [](const Record& a, const Record& b) {
        return number(a, "whole_best_score") > number(b, "whole_best_score");
    });
    std::string answer;
    for (size_t i = 0; i < rows.size(); ++i) {
        rows[i]["place"] = std::to_string(i + 1);
        answer += "##\n" + row(rows[i], {"place",
                                         "user_id",
                                         "doughnut_best_score",
                                         "doughnut_week_score",
                                         "doughnut_week_times",
                                         "kb_best_score",
                                         "kb_week_score",
                                         "kb_week_times",
                                         "sushi_best_score",
                                         "sushi_week_score",
                                         "sushi_week_times",
                                         "toast_best_score",
                                         "toast_week_score",
                                         "toast_week_times",
                                         "whole_best_score",
                                         "",
                                         "",
                                         "",
                                         "",
                                         "",
                                         "",
                                         "",
                                         "",
                                         "gender",
                                         "hair",
                                         "top_wear",
                                         "bottom_wear",
                                         "shoes",
                                         "face",
                                         "skin",
                                         "hair_color",
                                         "card_doughnut",
                                         "card_kb",
                                         "card_sushi",
                                         "card_toast"});
    }
    return answer;
}

static std::string done(Call&) { return "OK"; }

static const Answers all{Kind::Game, "friends_info", friends};
static const Answers best{Kind::Game, "ranking_info", ranking};
static const Answers updateBest{Kind::Game, "update_ranking", [](Call& call) {
                                    put(home(call).figures, call.arguments);
                                    return "OK";
                                }};
static const Answers addToBest{Kind::Game, "update_plus_ranking", [](Call& call) {
                                   add(home(call).figures, call.arguments);
                                   return "OK";
                               }};
// They only make a busy server quicker.
static const Answers warmUp{Kind::Game, "warm_up", done};
static const Answers cacheFriend{Kind::Game, "cache_friend_data", done};

} // namespace server
