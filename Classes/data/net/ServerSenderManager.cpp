/*
 * Counts the holds that keep events from the game while something loads, and builds requests that
 * are used from several places. Each request is a `Query` with its options; some answers are read
 * into `StoreVal` or the `Cabinet`. `send_interactuuid` also keeps the flag `reportRefused`, by
 * which an errand decides whether a refused `insist` goes out once more.
 */
#include "Classes/data/net/ServerSenderManager.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"
#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/net/Scramble.h"
#include "Classes/data/player/Calendar.h"
#include "Classes/data/records/Attendance.h"
#include "Classes/data/records/InterActionData.h"
#include "Classes/data/rules/Interactions.h"
#include "Classes/platform/Addresses.h"
#include "engine/scene/Events.h"
#include "engine/system/Http.h"
#include "engine/system/Log.h"

using namespace engine;

void ServerSenderManager::schedule_rotate_load() {
    ++rotate_load_count;
    // Sent before the events are disabled, as it would not get through afterwards.
    // `un_schedule_rotate_load` enables them first for the same reason.
    events().send("schedule_rotate_load");
    events().setEnabled(false);
}

void ServerSenderManager::un_schedule_rotate_load() {
    // Of two holds the first release leaves 1 and stops here; the second reaches 0 and goes on. A
    // release without a hold changes nothing.
    if (rotate_load_count == 0 || --rotate_load_count > 0) return;
    events().setEnabled(true);
    events().send("unschedule_rotate_load");
}

void ServerSenderManager::dropRequests() {
    http().dropAll();
    // Three open holds become one, so that the single release below ends them all; with none open,
    // no event is sent.
    rotate_load_count = std::min(rotate_load_count, 1);
    un_schedule_rotate_load();
}

void ServerSenderManager::HttpRequestCreate_to_AfterAction(const Query& query, std::string event) {
    query.send({.guard = true, .event = std::move(event)});
}

void ServerSenderManager::HttpRequestCreate_Non_schedule(const Query& query) { query.send(); }

void ServerSenderManager::HttpRequestCheckFail(const Query& query) {
    query.send({.refusal = Refusal::FirstLine});
}

void ServerSenderManager::send_interactuuid(std::string_view values, std::function<void()> answered) {
    Query("interactuuid?")
        .user()
        .add("nickname", StoreVal::shared()->kakaoId)
        .raw(encryptURL2(values))
        .send({.done =
                   [answered](const std::string& body) {
                       // No `refusal` is set, so a body with "Fail" arrives here as well and has
                       // to be told apart before `answered` may run.
                       StoreVal::shared()->reportRefused = false;
                       // Neither an error page nor a refusal tells that the figures were kept.
                       const bool kept = body.find('<') == body.npos && body.find("Fail") == body.npos;
                       if (answered && kept) answered();
                   },
               .dispensable = true,
               .refused = [] { StoreVal::shared()->reportRefused = true; }});
}

void ServerSenderManager::addInteractionData(const InterActionData& record) {
    interactions::send(record, Keep::Never);
}

void ServerSenderManager::getInteractionFromServer(Counted& screen, std::function<void()> loaded) {
    Query("interaction?")
        .user()
        .send({.guard = true, .owner = &screen, .done = [loaded](const std::string& body) {
                   Cabinet::shared()->set_interaction_data(body);
                   loaded();
               }});
}

void ServerSenderManager::getCardDataFromServer(Counted& screen, std::string_view user, std::string_view uuid,
                                                Answered answered) {
    log("card_uuid = %s ", std::string(uuid).c_str());
    // After a failure neither `answered` nor the error box comes; the guard is released all the
    // same.
    Query("get_user_card?")
        .add("user_id", user)
        .add("uuid", uuid)
        .send({.guard = true, .owner = &screen, .done = std::move(answered), .dispensable = true});
}

void ServerSenderManager::delete_card(std::string_view uuid, std::string event) {
    // With an event the guard stays until the answer, because something follows from it. Without
    // one, a change that is delayed releases it earlier.
    Query("delete_user_card?").user().add("uuid", uuid).insist({.guard = true, .event = std::move(event)});
}

void ServerSenderManager::update_attend_check(int day, int state) {
    // On the 1st, day 31 is dropped here, while the current day and those before it are sent.
    if (day > gameDate().tm_mday) return; // of last month's calendar, which is closed
    // The day is part of the argument's name: day 5 with state 1 gives "A5=1".
    const Query query = Query("update_attend_check?").user().add("A" + std::to_string(day), state);
    log("update_attcheck_ss = %s", query.text().c_str());
    // The start sends it, and so does the gift that opens by itself: neither may end the game. Only a gift
    // that was taken would come again.
    state == Attendance::giftTaken ? query.insist({.dispensable = true}) : query.send({.dispensable = true});
}

void ServerSenderManager::userInfoCachingRequest(std::string_view user) {
    Query("warm_up?").add("user_id", user).add("lang", StoreVal::shared()->device_language).send();
}

void ServerSenderManager::friendInfoCachingRequest(std::string_view user) {
    Query("cache_friend_data?").add("user_id", user).add("lang", StoreVal::shared()->device_language).send();
}

// A header, then two lines for each channel: its port, and its state with a count.
static void readChatServers(const std::string& body) {
    // The place in this list is the state's number, "Good" being 2, so the order matters. An
    // unknown word counts as 0, like an empty one.
    static constexpr std::string_view states[] = {"", "Idle", "Good", "Busy", "Full"};
    auto& [channels, port] = StoreVal::shared()->chatServer;
    const auto lines = splitLines(body);
    // Without the header all channels are cleared, but the chosen `port` is left alone.
    if (lines.empty() || lines[0] != "###chatsrv_status")
        return channels.fill({.port = -1, .count = 0, .state = 0});

    for (size_t i = 1; i < lines.size() && (i - 1) / 2 < channels.size(); ++i) {
        auto& channel = channels[(i - 1) / 2];
        if (i % 2 == 1) {
            channel.port = toNumber(lines[i]);
            // -1 stands for no choice yet: the first port read fills it, and a port chosen earlier
            // is not replaced.
            if (port == -1) port = channel.port;
        } else {
            // "Busy 120" gives state 3 and count 120. Without a blank, `npos + 1` wraps round to
            // 0, and the count is read from the start of the line.
            const size_t blank = lines[i].find(' ');
            const auto state = std::ranges::find(states, lines[i].substr(0, blank));
            channel.state = state == std::end(states) ? 0 : int(state - states);
            channel.count = channel.state == 0 ? 0 : toNumber(lines[i].substr(blank + 1));
        }
    }
}

void ServerSenderManager::getChatSrvStatus() {
    Query("report_chatsrv_status?&", preLoginAddress)
        .add("country", StoreVal::shared()->country_code)
        .send({.done = readChatServers, .dispensable = true});
}

void ServerSenderManager::setAdRegentime() {
    Query("set_ad_regentime?").user().add("ad_regentime", StoreVal::shared()->ad_regentime).send();
}

// Exactly a header and the seconds; anything else means none.
static void readAdRegentime(const std::string& body) {
    const auto lines = splitLines(body);
    const bool whole = lines.size() == 2 && lines[0] == "###ad_regentime";
    StoreVal::shared()->set_ad_regentime(whole ? toNumber(lines[1]) : 0);
}

void ServerSenderManager::getAdRegentime() {
    // An answer of another shape sets the value to 0, whereas a failed request leaves the old one.
    Query("get_ad_regentime?").user().send({.done = readAdRegentime, .dispensable = true});
}

void ServerSenderManager::updateBeautyItem(int ticket, int change) {
    const std::string name = StoreVal::get_beautyColumnName(ticket);
    // A ticket without a column name sends nothing.
    if (!name.empty()) Query("update_beauty_data?").user().add(name, change).send();
}
