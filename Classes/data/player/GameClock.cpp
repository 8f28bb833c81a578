/*
 * Keeps the game's time by the server's answers, and renews the player's session. `tick` lets the
 * time run on between the questions, each of which has a number; only the newest may set the
 * clock, and a difference between `asked_` and `answered_` means that one is open. A failure asks
 * again after a pause. Instead of a time the server may send an order, which `obey` carries out. A
 * session that is due is made once a time has come.
 */
#include "Classes/data/player/GameClock.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Hooks.h"
#include "Classes/data/Lines.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/net/ServerSenderManager.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/rules/PlayerRecord.h"
#include "Classes/data/rules/Session.h"
#include "Classes/platform/Addresses.h"
#include "engine/Loop.h"
#include "engine/actions/Schedules.h"
#include "engine/system/Http.h"
#include "engine/system/Log.h"

using namespace engine;

static constexpr const char *askingAgain = "again", *makingAgain = "session";
static constexpr float longestSilence = 25;

// None for what is no time, such as the sign-in page of a café. A year has four digits at most.
static std::optional<int64_t> timeIn(std::string_view answer) {
    static constexpr int64_t latest = 253402300799;
    const int64_t time = toNumber64(answer.substr(0, answer.find('\n')));
    return time > 0 && time <= latest ? std::optional(time) : std::nullopt;
}

void GameClock::begin() {
    timeReceived_ = false;
    sync_time = 0;
    // `asked_` isn't set back: its numbers must go on rising, or an old answer could pass for that
    // of a new question.
    answered_ = asked_;
    failures_ = 0;
}

void GameClock::tick(float dt) {
    static constexpr float betweenQuestions = 120;
    StoreVal::shared()->CurrentTime += dt;
    sync_time += dt;
    // The exchange comes first, so the flag is cleared even when the two minutes are over as well.
    if (std::exchange(session().changed.clock, false) || sync_time >= betweenQuestions)
        load_current_time_session();
    showErrorWhenLate();
}

void GameClock::load_current_time(bool withSession) {
    log("get_time_stamp!!!");
    // Who starts the game anew drops all questions, and the line would wait for ever.
    http().isLineHeld() ? askAgain(longestSilence) : schedules().remove(this, askingAgain);
    sync_time = 0;
    withSession_ = withSession;
    // Only the first open question starts the count. Otherwise each repetition would put off the
    // error box.
    if (answered_ == asked_) unansweredSince_ = loop().time();
    const int question = ++asked_;
    Query query("get_time_stamp?");
    // While a session is being made, the stored id is about to be replaced, so the question goes
    // without it.
    if ((withSession || http().isLineHeld()) && makingSession_.expired())
        query = Query("get_time_stamp?&").user().add("session_id", StoreVal::shared()->ms_sessionID);
    // Only a valid time lets the line go on at once; anything else may be an order, which has to
    // be heard first.
    query.send({.clears = [](const std::string& answer) { return timeIn(answer).has_value(); },
                .done = [question](const std::string& answer) { gameClock().answered(question, answer); },
                .failed = [question] { gameClock().failed(question); }});
}

// A session whose making was put off is noted in `sessionDue_` before its schedule is removed, and
// `answered` makes it after the next time.
void GameClock::returned() {
    http().holdLine();
    // The old session tells whether another phone came, before a new one is made.
    sessionDue_ |= schedules().has(this, makingAgain);
    schedules().remove(this, makingAgain);
    answered_ = asked_; // what was asked before has an old answer
    load_current_time_session();
}

void GameClock::failed(int question) {
    // The pauses are 1, 2, 4 and then 8 seconds for each further failure. Failures of older
    // questions count too, but only the newest asks again.
    const int pause = 1 << std::min(failures_++, 3);
    if (question == asked_) askAgain(float(pause));
}

void GameClock::askAgain(float seconds) {
    schedules().add(this, askingAgain, seconds, [this](float) { load_current_time(withSession_); });
}

// All who hold share one token, and `boxHeld_` only watches it: the box is free again when the
// last of them lets go.
std::shared_ptr<void> GameClock::holdBox() {
    auto held = boxHeld_.lock();
    if (!held) boxHeld_ = held = std::make_shared<char>();
    return held;
}

void GameClock::showErrorWhenLate() const {
    if (answered_ != asked_ && loop().time() - unansweredSince_ >= longestStandstill && boxHeld_.expired())
        showNetworkError();
}

bool GameClock::timeReceived() {
    if (!timeReceived_ && failures_ > 0) showErrorWhenLate(); // while it loads, servers may be slow
    return timeReceived_;
}

// False when it ends the game.
static bool obey(std::string_view order, std::string_view message) {
    static constexpr int notice = 0, sessionError = 6;
    // The words are looked for in the order below, and the first match that ends the game decides.
    // An order with none of them lets the game go on.
    const auto says = [&](std::string_view word) { return order.find(word) != order.npos; };
    if (says("reduplication")) {
        playerRecord::unload(); // another device has it now, and what waits would overwrite its changes
        ServerSenderManager::sharedManager()->dropRequests();
        return hooks().showError(sessionError, textOf("debugbox_error5")), false;
    }
    if (says("restart") || says("quit")) return hooks().showError(notice, std::string(message)), false;
    if (says("defaultvalue")) GameClock::send_getDefaultValue();
    return true;
}

void GameClock::answered(int question, std::string_view answer) {
    LineReader lines(answer);
    const std::string_view first = lines.next().value_or("");
    const bool isOrder = first.find("check_") != first.npos;
    const std::optional<int64_t> time = timeIn(answer);
    // Neither an order nor a time counts as a failure, so the question is repeated if it is the
    // newest.
    if (!isOrder && !time) return failed(question);
    unansweredSince_ = loop().time(); // whoever asks again and again hears only of older questions
    const bool isNewest = question == asked_;
    if (isNewest) {
        schedules().remove(this, askingAgain);
        answered_ = question;
        failures_ = 0;
    }
    if (isOrder) {
        // Read before `obey`, which may drop the requests. An awaited time is asked for again
        // after one second if the game goes on, otherwise after 25 if the line is still held.
        const bool isAwaited = !timeReceived_ || http().isLineHeld();
        const bool goesOn = obey(first, lines.next().value_or(""));
        // Who then signs up anew needs the line before a building asks.
        if (isNewest && isAwaited && (goesOn || http().isLineHeld())) askAgain(goesOn ? 1 : longestSilence);
    }
    // An older answer may still have brought an order, but its time is out of date.
    if (isOrder || !isNewest) return;
    StoreVal::shared()->CurrentTime = double(*time);
    sync_time = 0;
    timeReceived_ = true;
    if (sessionDue_) makeSession();
}

void GameClock::makeSession() {
    static constexpr float aMoment = 5;
    sessionDue_ = false;
    schedules().remove(this, makingAgain);
    // A token for this try alone: the callbacks own it and `makingSession_` only watches it, so an
    // answer to an earlier try is recognised by its pointer.
    const auto making = std::make_shared<char>();
    makingSession_ = making;
    const auto made = [making](const std::string& answer) {
        if (gameClock().makingSession_.lock() != making) return; // a newer one has been asked for
        gameClock().makingSession_.reset();
        const auto lines = splitLines(answer);
        if (lines.empty() || lines.back().empty()) return log("no session in the answer");
        StoreVal::shared()->ms_sessionID = lines.back();
    };
    // The schedule keeps the token alive through the pause, so questions asked meanwhile still
    // leave out the old id.
    const auto failed = [this, making] {
        if (makingSession_.lock() == making)
            schedules().add(this, makingAgain, aMoment, [this, making](float) { makeSession(); });
    };
    // An empty answer or a page counts as failed and is tried again, so that no last line of a
    // page becomes the id.
    Query("make_session?").user().send({.refusal = Refusal::NoCatalogue, .done = made, .failed = failed});
}

static void readDefaultValues(const std::string& answer) {
    StoreVal& store = *StoreVal::shared();
    const auto lines = splitLines(answer);
    // Names and values take turns. A name at the end without its value is skipped, and so are
    // unknown names.
    for (size_t i = 0; i + 1 < lines.size(); i += 2) {
        // A copy, because `strtof` needs a text that ends with a zero byte.
        const std::string value(lines[i + 1]);
        if (lines[i] == "heart_charge_time") store.mi_heartChargeTime = toNumber(value);
        if (lines[i] == "magnification_advancement")
            store.mf_magniti_card_advancement = std::strtof(value.c_str(), nullptr);
        if (lines[i] == "card_of_month_effect")
            store.cardOfMonthMultiplier = std::strtof(value.c_str(), nullptr);
    }
}

void GameClock::send_getDefaultValue() {
    Query("get_default_value?")
        .user()
        .add("version_id", clientVersion)
        .send({.done = readDefaultValues, .dispensable = true});
}
