#include "server/operations/Rooms.h"

namespace server {

using Section = std::pair<const char*, std::string (*)(Call&)>;

static std::string sections(Call& call, std::initializer_list<Section> all) {
    std::string answer;
    for (const auto& [name, table] : all) answer += std::string("###") + name + "\n" + table(call);
    return answer + "###end\n";
}

static const Answers signIn{Kind::Game, "user_login", [](Call& call) {
                                call.world.figures["signed_in"] = call.arguments["user_id"];
                                return sections(call, {{"user_info", userInfo},
                                                       {"ingredient_info", ingredients},
                                                       {"alarm_info", badges},
                                                       {"friends_all", friendStates},
                                                       {"get_quest", questStates},
                                                       {"quest_prc", questProgress},
                                                       {"get_attend_gift", attendanceGifts},
                                                       {"user_card", cards},
                                                       {"floor", floors},
                                                       {"get_customer", customers},
                                                       {"inventory_all", inventory}});
                            }};

static const Answers visit{Kind::Game, "get_friend_data", [](Call& call) {
                               return sections(call, {{"user_info", userInfo},
                                                      {"user_card", cards},
                                                      {"floor", floors},
                                                      {"get_customer", customers},
                                                      {"inventory_all", inventory}});
                           }};

} // namespace server
