// What a device asks before anybody signs in.

#include "server/Rows.h"
#include "server/Zip.h"

namespace server {

namespace {

const Figure serviceState{"service_state", "1"}; // 1 open, 0 closed, 2 wants a newer game
const Figure eventState{"event_state", "0"};
const Figure advertisements{"advertisements", "1"};
const Figure wipe{"wipe_cache", "0"};
const Figure notice{"notice", "none"};

const Answers country{Kind::PreLogin, "country_code",
                      [](Call& call) { return call.world.figures["country"]; }};
const Answers preLogin{Kind::PreLogin, "prelogin_info", [](Call& call) {
                           Record answer = call.world.figures;
                           answer["game_server"] = publicAddress(Kind::Game);
                           answer["chat_server"] = "127.0.0.1";
                           answer["content_server"] = publicAddress(Kind::Content);
                           answer["link_page"] = "http://velonix.example/update";
                           return "##preloginData\n" +
                                  row(answer, {"service_state", "event_state", "advertisements", "wipe_cache",
                                               "game_server", "chat_server", "notice", "content_server",
                                               "link_page"});
                       }};
const Answers errors{Kind::PreLogin, "error", [](Call&) { return ""; }};
const Answers preLoginLog{Kind::PreLogin, "send_log", [](Call&) { return ""; }};
const Answers log{Kind::Game, "send_log", [](Call&) { return ""; }};

// --- The archives with what the game does not bring along. Their names are figures: the versions.

constexpr int archives = 11;
std::string archive(int number) { return "resource" + std::to_string(number) + ".zip"; }

std::string content(Call& call, int number) {
    const std::string name = std::to_string(number);
    return zip({{"archive/", ""},
                {"archive/" + name + ".txt", "version " + call.world.figures[archive(number)] + "\n"},
                {"zzzzz" + name + ".end", ""}});
}

const bool registered = [] {
    for (int number = 1; number <= archives; ++number) {
        Figure(archive(number), "1");
        Answers(Kind::Content, archive(number), [number](Call& call) { return content(call, number); });
    }
    return true;
}();

const Answers folder{Kind::Game, "get_cdn_parentdir",
                     [](Call& call) { return "v" + call.arguments["version"] + "\n"; }};
const Answers versions{Kind::Game, "get_resource_version", [](Call& call) {
                           std::string answer;
                           for (int number = 1; number <= archives; ++number)
                               answer += archive(number) + "\n" + call.world.figures[archive(number)] + "\n";
                           return answer;
                       }};

} // namespace
} // namespace server
