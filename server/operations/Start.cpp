// What a device asks before anybody signs in.

#include "server/Chat.h"
#include "server/Rows.h"
#include "server/Zip.h"
#include "server/world/Seasons.h"

namespace server {

namespace {

const Figure serviceState{"service_state", "1"}; // 1 open, 0 closed, 2 wants a newer game
const Figure season{"event_state", "0"};         // or "calendar"
const Figure advertisements{"advertisements", "1"};
const Figure wipe{"wipe_cache", "0"};
const Figure notice{"notice", "none"};

std::string country(Call& call) { return call.world.figures["country"]; }

// Works on a copy of the world's figures, so the addresses and the worked-out event state stay out
// of the world. There "event_state" can remain "calendar" and is worked out anew for each request.
std::string preLogin(Call& call) {
    Record answer = call.world.figures;
    answer["event_state"] = std::to_string(eventState(call));
    answer["game_server"] = publicAddress(Kind::Game);
    answer["chat_server"] = call.chat.host();
    answer["content_server"] = publicAddress(Kind::Content);
    answer["link_page"] = "http://velonix.example/update";
    return "##preloginData\n" + row(answer, "service_state event_state advertisements wipe_cache game_server "
                                            "chat_server notice content_server link_page");
}

// An empty answer, for requests whose content is not looked at.
std::string silence(Call&) { return ""; }

const Answers preLoginAnswers{Kind::PreLogin,
                              {
                                  {"country_code", country},
                                  {"prelogin_info? os country version user_id", preLogin},
                                  {"error", silence},
                                  {"send_log? *", silence},
                              }};

// --- The archives with what the game does not bring along. Their names are figures: the versions.

constexpr int archives = 11;
// The one name for the figure, the request and the line in `versions`: 3 gives "resource3.zip" in
// all of them.
std::string archive(int number) { return "resource" + std::to_string(number) + ".zip"; }

// Packs the archive anew for each request, with the version that the figure has at that moment.
std::string content(Call& call, int number) {
    const std::string name = std::to_string(number);
    return zip({{"archive/", ""},
                {"archive/" + name + ".txt", "version " + call.world.figures[archive(number)] + "\n"},
                {"zzzzz" + name + ".end", ""}});
}

// The variable exists so that the loop runs while the program's statics are set up. The Figure and
// Answers objects are temporaries, so what they register has to outlast them.
const bool registered = [] {
    for (int number = 1; number <= archives; ++number) {
        Figure(archive(number), "1");
        // The number is captured by value, since the loop is long over when a request calls this.
        Answers(Kind::Content,
                {{archive(number) + " folder", [number](Call& call) { return content(call, number); }}});
    }
    return true;
}();

std::string folder(Call& call) { return "v" + call.arguments["version"] + "\n"; }

// Names and versions on alternate lines, from "resource1.zip" to "resource11.zip".
std::string versions(Call& call) {
    std::string answer;
    for (int number = 1; number <= archives; ++number)
        answer += archive(number) + "\n" + call.world.figures[archive(number)] + "\n";
    return answer;
}

const Answers answers{Kind::Game,
                      {
                          {"get_cdn_parentdir? version", folder},
                          {"get_resource_version? version", versions},
                          {"send_log? *", silence},
                      }};

} // namespace
} // namespace server
