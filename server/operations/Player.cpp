#include "server/Home.h"
#include "server/Rows.h"
#include "server/Scramble.h"
#include "server/operations/Rooms.h"

namespace server {

std::string userInfo(Call& call) {
    Record user = home(call).figures;
    for (const char* part : {"hair", "top", "bottom", "shoes"})
        user[std::string(part) + "_atlas"] = "Avatar/" + std::string(part) + "_atlas";
    user["face_atlas"] =
        number(user, "gender") == 2 ? "Avatar/8.Face/W_Face.plist" : "Avatar/8.Face/M_Face.plist";
    return row(user, {"",
                      "user_id",
                      "nickname",
                      "",
                      "gold",
                      "diamonds",
                      "hearts",
                      "gender",
                      "level",
                      "exp",
                      "regen_ticket",
                      "last_login_time",
                      "login_count",
                      "visitor_count",
                      "profile_gender",
                      "profile_year_month_day",
                      "profile_name",
                      "profile_info",
                      "heart_open",
                      "patron_time",
                      "anna_grade",
                      "anna_time",
                      "ethan_grade",
                      "ethan_time",
                      "normal_dyeing",
                      "premium_dyeing",
                      "normal_tanning",
                      "premium_tanning",
                      "startup_package",
                      "event_halloween",
                      "previous_rank_reward",
                      "hair",
                      "hair_atlas",
                      "skin",
                      "hair_color",
                      "top_wear",
                      "top_atlas",
                      "bottom_wear",
                      "bottom_atlas",
                      "shoes",
                      "shoes_atlas",
                      "face",
                      "face_atlas",
                      "first_login",
                      "",
                      ""});
}

std::string ingredients(Call& call) {
    return row(home(call).figures,
               {"", "user_id", "bread", "egg", "seafood", "rice", "coffee", "vegetable", "meat", "fruit",
                "sauce", "dairy", "card_slot_1", "card_slot_2", "card_slot_3", "card_slot_4", "card_slot_5",
                "card_slot_6", "card_slot_7"});
}

std::string badges(Call& call) {
    return row(home(call).figures, {"", "user_id", "new_quest", "new_mail", "new_shop", "new_card",
                                    "new_ranking", "new_collection", "new_achievement", "new_ingredient",
                                    "new_friend", "new_bus", "new_refresh_shop", "new_event"});
}

namespace {

std::string putFigures(Call& call) {
    put(resident(call, call.arguments["user_id"]).figures, call.arguments);
    return "OK";
}

std::string addFigures(Call& call) {
    add(resident(call, call.arguments["user_id"]).figures, call.arguments);
    return "OK";
}

const Answers user{Kind::Game, "user_info", userInfo};
const Answers updateUser{Kind::Game, "update_user_info", putFigures};
const Answers addToUser{Kind::Game, "update_user_info_plus", addFigures};
const Answers stock{Kind::Game, "ingredient_info", ingredients};
const Answers addToStock{Kind::Game, "update_ingredient_count", addFigures};
const Answers updateWorkers{Kind::Game, "update_ingredient_card", putFigures};
const Answers alarm{Kind::Game, "alarm_info", badges};
const Answers updateAlarm{Kind::Game, "update_alarm", putFigures};
const Answers addToTickets{Kind::Game, "update_beauty_data", addFigures};
const Answers setWait{Kind::Game, "set_ad_regentime", putFigures};
const Answers getWait{Kind::Game, "get_ad_regentime", [](Call& call) {
                          return "###ad_regentime\n" + row(home(call).figures, {"ad_regentime"});
                      }};

// The disguised part is an argument without a name.
const Answers report{Kind::Game, "interactuuid", [](Call& call) {
                         const Arguments figures(unscramble(call.arguments[""]));
                         put(resident(call, call.arguments["user_id"]).figures, figures);
                         return "OK";
                     }};
const Answers reward{Kind::Game, "update_user_info_plus_secure", [](Call& call) {
                         const Arguments figures(turnBack(call.arguments.query()));
                         add(resident(call, figures["user_id"]).figures, figures);
                         return "OK";
                     }};

} // namespace
} // namespace server
