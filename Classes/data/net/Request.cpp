#include "Classes/data/net/Request.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Hooks.h"
#include "Classes/data/net/Scramble.h"
#include "Classes/data/net/ServerSenderManager.h"
#include "Classes/data/player/Texts.h"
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
    hooks().showError(networkError, textOf("debugbox_error1"));
}

std::function<void()> networkErrorOfThisGame() {
    return [game = games] {
        if (game == games) showNetworkError();
    };
}

RequestOptions endingWith(std::function<void()> ended) {
    if (!ended) return {};
    return {.done = [ended](const std::string&) { ended(); },
            .failed =
                [ended, showError = networkErrorOfThisGame()] {
                    ended();
                    showError();
                }};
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

namespace {

// A query from its first sending to its last answer.
struct Errand {
    std::string address, text;
    RequestOptions options;
    int building = buildings, game = games;
    int repeatsLeft = options.owed ? 2 : 0;

    void send(float wait = 0) const;
    void answered(const HttpAnswer& answer);
    bool ownerGone() const { return !options.owner.blank() && (!options.owner || options.owner->gone()); }
};

void Errand::send(float wait) const {
    http().send({
        .url = address + text,
        .queued = options.queued,
        .wait = wait,
        .done = [errand = *this](const HttpAnswer& answer) mutable { errand.answered(answer); },
    });
}

void Errand::answered(const HttpAnswer& answer) {
    static constexpr float betweenRepeats = 1;
    const bool success = answer.success && !refuses(options.refusal, answer.body);
    if (!success) logFailure(text, answer);
    if (!success && repeatsLeft-- > 0) return send(betweenRepeats);

    if (options.guard && game == games) ServerSenderManager::sharedManager()->un_schedule_rotate_load();
    if (options.ofBuilding && building != buildings) return;
    if (ownerGone() && !(success && options.owed)) return;
    if (!success) {
        if (options.refused && answer.status) options.refused();
        if (options.failed) options.failed();
        return;
    }
    if (options.done) options.done(answer.body);
    if (!options.event.empty()) events().send(options.event);
}

} // namespace

void Query::send(RequestOptions options) const {
    if (options.guard) ServerSenderManager::sharedManager()->schedule_rotate_load();
    Errand{address_.empty() ? StoreVal::shared()->server_url : address_, text_, std::move(options)}.send();
}
