#include "server/Home.h"
#include "server/Rows.h"
#include "server/operations/Rooms.h"

#include <algorithm>

namespace server {

std::string floors(Call& call) {
    std::vector<const Record*> storeys;
    for (const auto& [storey, record] : home(call).tables["floors"]) storeys.push_back(&record);
    // The game builds them one upon the other.
    std::sort(storeys.begin(), storeys.end(), [](const Record* a, const Record* b) {
        return number(*a, "floor_num") < number(*b, "floor_num");
    });
    std::string answer = std::to_string(storeys.size()) + "\n";
    for (const Record* storey : storeys)
        answer += row(*storey, {"",
                                "uuid",
                                "user_id",
                                "floor_num",
                                "money",
                                "tile_tag",
                                "wallpaper_tag",
                                "expansion",
                                "vozazi1",
                                "sign1",
                                "week_money",
                                "high_money",
                                "card_id1",
                                "card_id2",
                                "orders",
                                "total_money",
                                "",
                                "",
                                "",
                                "",
                                "",
                                "",
                                "",
                                "",
                                "",
                                "",
                                "",
                                "",
                                ""});
    return answer;
}

std::string customers(Call& call) {
    return row(home(call).figures, {"", "", "", "s1_card_id", "s2_card_id", "s3_card_id", "s4_card_id",
                                    "s5_card_id", "s6_card_id", "s7_card_id", "s8_card_id", "s9_card_id",
                                    "s10_card_id", "s11_card_id", "s12_card_id"});
}

static Record& storey(Call& call) { return home(call).tables["floors"][call.arguments["floor_num"]]; }

static const Answers all{Kind::Game, "floor", floors};
static const Answers update{Kind::Game, "update_floor", [](Call& call) {
                                put(storey(call), call.arguments);
                                return "OK";
                            }};
static const Answers earn{Kind::Game, "update_plus_floor", [](Call& call) {
                              Record& record = storey(call);
                              add(record, call.arguments);
                              record["total_money"] = std::to_string(number(record, "total_money") +
                                                                     call.arguments.number("week_money"));
                              return "OK";
                          }};
static const Answers guests{Kind::Game, "get_customer", customers};
static const Answers updateGuests{Kind::Game, "update_customer", [](Call& call) {
                                      put(home(call).figures, call.arguments);
                                      return "OK";
                                  }};

} // namespace server
