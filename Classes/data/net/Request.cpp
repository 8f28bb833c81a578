/*
 * Turns a query into a request and decides what its answer means for the game. `Query` gathers the
 * text, and its `send` makes an `Errand`, which takes turn and repetition from the operation's
 * effect and puts itself into the callbacks, so that it lives as long as they do. The answer is
 * judged in `answered`, which ends the waiting and then drops a stale outcome, runs `failed`, or
 * runs `done` and sends the event. The counts of buildings and games are copied at the sending; a
 * difference later shows that the answer belongs to an earlier one.
 */
#include "Classes/data/net/Request.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Hooks.h"
#include "Classes/data/net/Operations.h"
#include "Classes/data/net/Scramble.h"
#include "Classes/data/net/ServerSenderManager.h"
#include "Classes/data/player/Texts.h"
#include "engine/scene/Events.h"
#include "engine/system/Http.h"
#include "engine/system/Log.h"

using namespace engine;

// How many have begun so far.
static int buildings = 0, games = 0;

// Changes of the game before may still be in the line. They get their last try when the game's server
// answers again: while it answers nobody, it refuses none of them in particular.
static bool oldChangesWait = false;

void buildingChanged() { ++buildings; }

void gameRestarted() {
    buildingChanged();
    ++games;
    ServerSenderManager::deleteInstance(); // with its open holds
    // The holds went without `un_schedule_rotate_load`, so the events are enabled here. An errand
    // of the game before won't touch the new manager, since `endWaiting` compares the game's
    // number.
    events().setEnabled(true);
    oldChangesWait = true;
}

void showNetworkError() {
    static constexpr int networkError = 2;
    hooks().showError(networkError, textOf("debugbox_error1"));
}

std::function<void()> networkErrorOfThisGame() {
    // The number is copied now and compared at the call: made in game 2 and called when `games` is
    // 3, it shows nothing.
    return [game = games] {
        if (game == games) showNetworkError();
    };
}

RequestOptions endingWith(std::function<void()> ended) {
    // With nothing to run, the options stay at their defaults, and `Query::send` adds the error
    // box by itself.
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
    // Only the value is encoded, so the name must be fit for an address as it is.
    return raw(std::string(name) + "=" + urlencode(value));
}

Query& Query::add(std::string_view name, int64_t value) {
    return raw(std::string(name) + "=" + std::to_string(value));
}

Query& Query::raw(std::string_view text) {
    // "update_floor?" takes "user_id=7" directly, and the next value gets a "&" before it:
    // "update_floor?user_id=7&floor_num=2".
    if (!text_.ends_with('?') && !text_.ends_with('&')) text_ += '&';
    text_ += text;
    return *this;
}

// All kinds but `AnyLine` look for "Fail" in the first line alone: "1\nFail" passes `FirstLine`
// and is refused by `AnyLine`. `NoCatalogue` refuses an empty body or a page before that.
static bool refuses(Refusal refusal, std::string_view body) {
    const size_t start = body.find_first_not_of("\r\n ");
    const bool isPage = start != body.npos && body[start] == '<';
    if (refusal == Refusal::NoCatalogue && (body.empty() || isPage)) return true;
    if (refusal != Refusal::AnyLine) body = body.substr(0, body.find('\n'));
    return refusal != Refusal::None && body.find("Fail") != body.npos;
}

// The values stay out of the log: some are secrets.
static void logFailure(std::string_view text, const HttpAnswer& answer) {
    log("response failed");
    log("error buffer27: %s %d %s", std::string(text.substr(0, text.find('?'))).c_str(), answer.status,
        answer.error.c_str());
}

namespace {

struct Manner {
    Effect effect;
    HttpTurn turn;
    HttpRepeat repeat = HttpRepeat::Never;
};

Manner mannerOf(Effect effect) {
    static constexpr Manner manners[] = {
        {Effect::Asks, HttpTurn::AtOnce},
        {Effect::AsksOwn, HttpTurn::Behind},
        {Effect::SignsIn, HttpTurn::Last},
        {Effect::AsksClock, HttpTurn::Ahead},
        {Effect::Tells, HttpTurn::AtOnce},
        {Effect::States, HttpTurn::InLine, HttpRepeat::UntilAnswered},
        {Effect::Reports, HttpTurn::InLine, HttpRepeat::UntilAnswered},
        {Effect::Adds, HttpTurn::InLine, HttpRepeat::WhenRefused},
        {Effect::Draws, HttpTurn::InLine},
    };
    // Each effect needs its row: without one, `find` gives the end of the table, which must not be
    // read.
    return *std::ranges::find(manners, effect, &Manner::effect);
}

// A query from its sending to its answer.
struct Errand : std::enable_shared_from_this<Errand> {
    // Must stay above `operation`, which is looked up from this text while the members are set up
    // in their order.
    std::string text;
    RequestOptions options;
    const Operation& operation = operationOf(text);
    // Kept from the sending, because another player may have signed in by the time of the answer.
    const std::string player = StoreVal::shared()->kakaoId;
    const int building = buildings, game = games;
    bool waitedFor = true, toGameServer = false, wasEmpty = false;

    Errand(std::string request, RequestOptions how) : text(std::move(request)), options(std::move(how)) {}
    void send(std::string address);
    void answered(const HttpAnswer& answer);
    void endWaiting();
    bool isLast() const;
    void isLate();
    void fail();
    bool isForeign() const;
    bool isStale(bool success) const;
};

void Errand::send(std::string address) {
    toGameServer = address.empty();
    if (toGameServer) address = StoreVal::shared()->server_url;
    const Manner manner = mannerOf(operation.effect);
    http().send({
        .url = address + text,
        .turn = manner.turn,
        .repeat = manner.repeat,
        .doubt = {address + options.doubt.question, options.doubt.undone},
        .clears = options.clears,
        .table = std::string(operation.table),
        .record = player + " " + recordOf(operation, text),
        .renewed = operation.effect == Effect::Reports ? withFiguresOf : nullptr,
        .download = options.download,
        .done = [errand = shared_from_this()](const HttpAnswer& answer) { errand->answered(answer); },
        .delayed =
            [errand = shared_from_this()] {
                if (errand->isLast()) errand->endWaiting();
            },
        .late = [errand = shared_from_this()] { errand->isLate(); },
        .givesWay = options.dispensable,
    });
}

void Errand::endWaiting() {
    // `delayed`, `late` and `answered` may all come here for one errand. The exchange lets only
    // the first through, so that one hold is closed once.
    if (std::exchange(waitedFor, false) && options.guard && game == games)
        ServerSenderManager::sharedManager()->un_schedule_rotate_load();
}

// Nothing follows from its answer, and the line keeps the order: the player needn't wait while it is
// repeated.
bool Errand::isLast() const { return operation.changes() && !options.done && options.event.empty(); }

// The line stands still because of it, so the player must hear of it although the screen may have gone.
void Errand::isLate() {
    endWaiting();
    if (options.dispensable) return;
    // A failure is stale as soon as the screen has gone, even that of a change; then the plain box
    // stands in for `failed`.
    if (!isStale(false)) return fail();
    if (game == games) showNetworkError();
}

void Errand::fail() {
    // Emptied before the call, so it runs once at most: an errand that was late and then fails for
    // good reports nothing twice, while a late success still reaches `done`.
    if (const auto failed = std::exchange(options.failed, nullptr)) failed();
}

// A change concerns the player for whom it was made, and an answer the screen that asked.
bool Errand::isForeign() const { return operation.changes() && player != StoreVal::shared()->kakaoId; }

bool Errand::isStale(bool success) const {
    if ((options.ofBuilding && building != buildings) || isForeign()) return true;
    // Only an owner that was given can be gone. A successful change passes nevertheless, whereas
    // an answer to a question is dropped with its screen.
    const bool ownerGone = !options.owner.blank() && (!options.owner || options.owner->gone());
    return ownerGone && !(success && operation.changes());
}

void Errand::answered(const HttpAnswer& given) {
    HttpAnswer answer = given;
    // What an absolute value asks for may be there already from an earlier try, so "Fail" to a
    // repeated one counts as done.
    const bool alreadySo = answer.saidAgain && operation.effect == Effect::States;
    if (alreadySo && answer.body.find("Fail") != answer.body.npos) answer.body = "OK";
    // Decided before `refuses`, which would take an empty body for a failure under `NoCatalogue`.
    const bool saysNothing = answer.success && answer.body.empty() && operation.mayBeEmpty;
    const bool success = answer.success && (saysNothing || !refuses(options.refusal, answer.body));
    if (!success) logFailure(text, answer);
    const bool fromGameServer = answer.success && toGameServer && !answer.isWebPage();
    if (fromGameServer && game == games && std::exchange(oldChangesWait, false)) http().tryOnceMore();
    // The first empty answer sends the same errand again before the waiting ends, so the guard
    // stays. The second one goes on as a success with an empty body.
    if (saysNothing && !std::exchange(wasEmpty, true)) return send({});
    endWaiting();
    // What it has cost is paid back whatever is on the screen by now.
    if (!success && !isForeign() && (answer.success || answer.refused())) {
        if (options.refused && !answer.saidAgain) options.refused();
        // The copy goes out without `insists`, so a refusal of it starts no further one.
        if (options.insists && !StoreVal::shared()->reportRefused) Query(text).send({.dispensable = true});
    }
    if (isStale(success)) return;
    if (!success) return fail();
    if (options.done) options.done(answer.body);
    if (!options.event.empty()) events().send(options.event);
}

} // namespace

void Query::send(RequestOptions options) const {
    if (options.guard) ServerSenderManager::sharedManager()->schedule_rotate_load();
    // A request that nobody misses gets no error box, unless the caller has brought his own
    // `failed`.
    options.dispensable |= !options.failed && operationOf(text_).effect == Effect::Tells;
    if (!options.failed && !options.dispensable) options.failed = networkErrorOfThisGame();
    std::make_shared<Errand>(text_, std::move(options))->send(address_);
}

void Query::insist(RequestOptions options) const {
    options.insists = !options.refused;
    send(std::move(options));
}
