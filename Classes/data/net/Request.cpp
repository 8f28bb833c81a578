#include "Classes/data/net/Request.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Hooks.h"
#include "Classes/data/net/Scramble.h"
#include "Classes/data/net/ServerSenderManager.h"
#include "engine/scene/Events.h"
#include "engine/system/Http.h"
#include "engine/system/Log.h"

using namespace engine;

// How many have begun so far.
static int buildings = 0, games = 0;

void buildingChanged() { ++buildings; }

void gameRestarted() {
    buildingChanged();
    ++games;
    ServerSenderManager::deleteInstance(); // with its open holds
    events().setEnabled(true);
}

void showNetworkError() {
    static constexpr int networkError = 2;
    hooks().showError(networkError, StoreVal::shared()->getUITextByTag("debugbox_error1"));
}

std::function<void()> networkErrorOfThisGame() {
    return [game = games] {
        if (game == games) showNetworkError();
    };
}

Query& Query::user() { return add("user_id", StoreVal::shared()->kakaoId); }

Query& Query::add(std::string_view name, std::string_view value) {
    return raw(std::string(name) + "=" + urlencode(value));
}

Query& Query::add(std::string_view name, int64_t value) {
    return raw(std::string(name) + "=" + std::to_string(value));
}

Query& Query::raw(std::string_view text) {
    if (!text_.ends_with('?') && !text_.ends_with('&')) text_ += '&';
    text_ += text;
    return *this;
}

static bool refuses(Refusal refusal, std::string_view body) {
    if (refusal == Refusal::FirstLine) body = body.substr(0, body.find('\n'));
    return refusal != Refusal::None && body.find("Fail") != body.npos;
}

// The values stay out of the log: some are secrets.
static void logFailure(std::string_view text, const HttpAnswer& answer) {
    log("response failed");
    log("error buffer27: %s %d %s", std::string(text.substr(0, text.find('?'))).c_str(), answer.status,
        answer.error.c_str());
}

void Query::send(RequestOptions options) const {
    if (options.guard) ServerSenderManager::sharedManager()->schedule_rotate_load();
    http().send({
        .url = (address_.empty() ? StoreVal::shared()->server_url : address_) + text_,
        .queued = options.queued,
        .owner = options.owner,
        .done =
            [options, text = text_, building = buildings](const HttpAnswer& answer) {
                if (options.ofBuilding && building != buildings) return;
                if (!answer.success || refuses(options.refusal, answer.body)) {
                    logFailure(text, answer);
                    if (options.failed) options.failed();
                    return;
                }
                if (options.done) options.done(answer.body);
                if (!options.event.empty()) events().send(options.event);
            },
        .always =
            [guard = options.guard, game = games](const HttpAnswer&) {
                if (guard && game == games) ServerSenderManager::sharedManager()->un_schedule_rotate_load();
            },
    });
}
