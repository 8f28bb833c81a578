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
#include "engine/system/Device.h"
#include "engine/system/Http.h"
#include "engine/system/Log.h"

using namespace engine;

void GameClock::tick(float dt) {
    static constexpr float betweenQuestions = 120;
    StoreVal::shared()->CurrentTime += dt;
    sync_time += dt;
    if (std::exchange(session().changed.clock, false) || sync_time >= betweenQuestions)
        load_current_time_session();
}

void GameClock::load_current_time(bool withSession) {
    log("get_time_stamp!!!");
    sync_time = 0;
    Query query("get_time_stamp?");
    if (withSession && makingSession_.expired())
        query = Query("get_time_stamp?&").user().add("session_id", StoreVal::shared()->ms_sessionID);
    query.send({.ofBuilding = true, .done = [](const std::string& answer) { gameClock().answered(answer); }});
    http().setConnectTimeout(30);
}

bool GameClock::timeReceived() {
    if (!timeReceived_ && ordered_ && deviceClock().now() - *ordered_ >= 1) {
        ordered_.reset();
        load_current_time(false);
    }
    return timeReceived_;
}

static void obey(std::string_view order, std::string_view message) {
    static constexpr int notice = 0, sessionError = 6;
    const auto says = [&](std::string_view word) { return order.find(word) != order.npos; };
    if (says("reduplication")) {
        playerRecord::unload(); // another device has it now, and what waits would overwrite its changes
        ServerSenderManager::sharedManager()->dropRequests();
        hooks().showError(sessionError, textOf("debugbox_error5"));
    } else if (says("restart") || says("quit")) {
        hooks().showError(notice, std::string(message));
    } else if (says("defaultvalue")) {
        GameClock::send_getDefaultValue();
    }
}

void GameClock::answered(std::string_view answer) {
    static constexpr int64_t latest = 253402300799; // the last of the years with four digits
    LineReader lines(answer);
    const std::string_view first = lines.next().value_or("");
    if (first.find("check_") != first.npos) {
        ordered_ = deviceClock().now();
        return obey(first, lines.next().value_or(""));
    }
    const int64_t time = toNumber64(first);
    if (time <= 0 || time > latest) return showNetworkError();
    StoreVal::shared()->CurrentTime = double(time);
    sync_time = 0;
    timeReceived_ = true;
}

void GameClock::makeSession() {
    const auto making = std::make_shared<char>();
    makingSession_ = making;
    const auto made = [making](const std::string& answer) {
        if (gameClock().makingSession_.lock() != making) return; // a newer one has been asked for
        gameClock().makingSession_.reset();
        const auto lines = splitLines(answer);
        if (lines.empty() || lines.back().empty()) return log("no session in the answer");
        StoreVal::shared()->ms_sessionID = lines.back();
    };
    Query("make_session?").user().send({.done = made, .failed = nullptr});
}

static void readDefaultValues(const std::string& answer) {
    StoreVal& store = *StoreVal::shared();
    const auto lines = splitLines(answer);
    for (size_t i = 0; i + 1 < lines.size(); i += 2) {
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
        .send({.done = readDefaultValues, .failed = nullptr});
}
