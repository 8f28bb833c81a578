// How somebody becomes a player, or goes on as one on another device.

#include "server/Home.h"
#include "server/Rows.h"
#include "server/operations/Accounts.h"

#include <sstream>

namespace server {

namespace {

std::string judge(const std::string& name) {
    for (const char* word : {"바보", "멍청", "stupid", "idiot"})
        if (name.find(word) != name.npos) return "Badword";
    if (name.size() < 6) return "2Short";
    if (name.size() > 15) return "2Long";
    // Letters of Latin and Korean, and digits.
    for (const unsigned char c : name)
        if (c < 0x80 && !std::isalnum(c)) return "Invalid";
    return "Ok";
}

const Answers validation{Kind::Game, "new_id_validation",
                         [](Call& call) { return judge(call.arguments["user_id"]); }};

const Answers opened{Kind::Game, "create_new_user_uuid", [](Call& call) -> std::string {
                         const std::string& id = call.arguments["user_id"];
                         return account(call, id) ? "Fail" : openAccount(call, id) + "\n";
                     }};

const Answers visitors{Kind::Game, "insert_visitor", [](Call&) { return "OK"; }};
const Answers dailyReset{Kind::Game, "insert_daily_reset", [](Call&) { return "OK"; }};
const Answers figure{Kind::Game, "insert_user_info", [](Call& call) {
                         put(call.player.figures, call.arguments);
                         return "OK";
                     }};
const Answers building{Kind::Game, "create_user_environment", [](Call& call) {
                           home(call);
                           return "OK";
                       }};

// The first two who work there.
const Answers workers{
    Kind::Game, "brand_new_user_creation", [](Call& call) {
        auto& cards = call.player.tables["cards"];
        for (const auto& [argument, card] : {std::pair("uuid1", "1000008"), std::pair("uuid2", "1000010")}) {
            const std::string& uuid = call.arguments[argument];
            cards[uuid] = {{"uuid", uuid}, {"card_id", card}, {"used", "0"}};
        }
        return "OK";
    }};

const Answers byCode{Kind::Game, "get_user_id_by_code", [](Call& call) -> std::string {
                         std::istringstream words(call.world.figures["device_code"]);
                         std::string code, id;
                         words >> code >> id;
                         return !id.empty() && code == call.arguments["user_code"] ? id : "Fail";
                     }};

} // namespace
} // namespace server
