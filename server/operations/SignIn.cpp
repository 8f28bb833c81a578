/*
 * Answers the requests around a sign-in. A sign-in first brings the player up to date and then
 * returns the player's tables in one text; a visit returns a smaller choice of the same tables.
 * The session handed out here is kept in the player's figures, and the time request compares
 * against it.
 */
#include "server/Rows.h"
#include "server/Settings.h"
#include "server/operations/Rooms.h"
#include "server/world/Calendar.h"
#include "server/world/Neighbours.h"

namespace server {

using Section = std::pair<const char*, std::string (*)(Call&)>;

// Calls the tables in the order of the list. Each follows its own line, such as "###floor", and
// "###end" closes the answer.
static std::string sections(Call& call, std::initializer_list<Section> all) {
    std::string answer;
    for (const auto& [name, table] : all) answer += std::string("###") + name + "\n" + table(call);
    return answer + "###end\n";
}

// The neighbours' answers change the player's records, so they have to come before the tables are
// written, or today's hearts and visits would be missing from them.
static std::string signIn(Call& call) {
    call.world.figures["signed_in"] = call.player().figures["user_id"];
    letNeighboursAnswer(call, call.player());
    applyWaitingSettings(call);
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
}

// Leaves "signed_in" alone and lets no neighbour answer.
static std::string visit(Call& call) {
    return sections(call, {{"user_info", userInfo},
                           {"user_card", cards},
                           {"floor", floors},
                           {"get_customer", customers},
                           {"inventory_all", inventory}});
}

// There is one phone only, so it keeps its session until a script gives the player another.
static std::string session(Call& call) {
    Record& figures = call.player().figures;
    // try_emplace stores a session only if there is none, so later calls return the first one.
    // Number 1001 at second 1700000000 gives "10011700000000".
    return figures.try_emplace("session", figures["number"] + secondsOf(call.now)).first->second + "\n";
}

static std::string timeStamp(Call& call) {
    const std::string& shown = call.arguments["session_id"];
    Player* player = call.world.find(call.arguments["user_id"]);
    // Only a known player with a stored session that differs from the one shown is turned away. An
    // empty session, or a player without one, gets the time.
    if (player && !shown.empty() && player->figures.contains("session") &&
        player->figures["session"] != shown)
        return "check_reduplication";
    return secondsOf(call.now);
}

static const Figure heartTime{"heart_charge_time", "1800"};
static const Figure luck{"magnification_advancement", "1"};
static const Figure cardOfMonth{"card_of_month_effect", "1.5"};

static std::string defaults(Call& call) {
    std::string answer;
    // These must be the names of the figures above, since the values are looked up by them.
    for (const std::string name : {"heart_charge_time", "magnification_advancement", "card_of_month_effect"})
        answer += name + "\n" + row(call.world.figures, name);
    return answer;
}

static const Answers answers{Kind::Game,
                             {
                                 {"user_login? user_id lang", signIn},
                                 {"get_friend_data? user_id lang", visit},
                                 {"make_session? user_id", session},
                                 {"get_time_stamp? user_id session_id", timeStamp},
                                 {"get_default_value? user_id version_id", defaults},
                             }};

} // namespace server
