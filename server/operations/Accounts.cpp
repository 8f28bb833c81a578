#include "server/operations/Accounts.h"

#include "server/Rows.h"

#include <algorithm>
#include <sstream>

namespace server {

namespace {

// Empty until a script sets them.
const Figure earlier{"account", ""};
const Figure link{"google_link", ""};
const Figure code{"device_code", ""};

std::string lower(std::string text) {
    for (char& c : text)
        if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
    return text;
}

// From now on the account of the phone is this player's alone.
void linkTo(Call& call, const std::string& google, const std::string& id) {
    for (auto& [other, player] : call.world.players)
        if (player.figures["gmail"] == google) player.figures.erase("gmail");
    call.world.players[id].figures["gmail"] = google;
}

// Makes the accounts that a script names.
void makeEarlier(Call& call) {
    for (const char* figure : {"account", "google_link", "device_code"}) {
        std::istringstream words(call.world.figures[figure]);
        std::string first, id;
        if (!(words >> first)) continue;
        if (!(words >> id)) id = first;
        openAccount(call, id);
        if (figure != std::string_view("google_link")) continue;
        linkTo(call, first, id);
        call.world.figures[figure].clear(); // the player may give it up
    }
}

Player* find(Call& call, auto fits) {
    makeEarlier(call);
    for (auto& [id, player] : call.world.players)
        if (player.figures.contains("number") && fits(id, player)) return &player;
    return nullptr;
}

} // namespace

Player* account(Call& call, const std::string& id) {
    return find(call, [&](auto& known, auto&) { return lower(known) == lower(id); });
}

std::string openAccount(Call& call, const std::string& id) {
    Record& figures = call.world.player(id).figures;
    if (!figures.contains("number")) {
        add(call.world.figures, Arguments("accounts=1"));
        figures["number"] = std::to_string(1000 + number(call.world.figures, "accounts"));
        figures["user_id"] = id;
    }
    return figures["number"];
}

static const Answers exists{Kind::Game, "user_exist", [](Call& call) {
                                const Player* player = account(call, call.arguments["user_id"]);
                                return player ? player->figures.at("number") + "\n" : "Fail";
                            }};

static const Answers linked{Kind::Game, "info_user_account_gmail", [](Call& call) -> std::string {
                                const std::string& google = call.arguments["gmail"];
                                const Player* player = find(call, [&](auto&, auto& one) {
                                    const auto gmail = one.figures.find("gmail");
                                    return gmail != one.figures.end() && gmail->second == google;
                                });
                                if (!player) return "Fail";
                                return row(player->figures,
                                           {"", "", "", "user_id", "", "", "", "", "", "", "chat_icon",
                                            "chat_icon_date", "chat_icon_days"});
                            }};

static const Answers update{Kind::Game, "update_user_account", [](Call& call) {
                                Player* player = account(call, call.arguments["user_id"]);
                                if (!player) return "Fail";
                                const std::string id = player->figures["user_id"];
                                put(player->figures, call.arguments);
                                player->figures["user_id"] = id;
                                return "OK";
                            }};

} // namespace server
