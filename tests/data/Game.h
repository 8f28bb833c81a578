#pragma once

// Fixtures for the game's rules and data, without a screen.

#include "Classes/StoreVal.h"
#include "Classes/data/Hooks.h"
#include "Classes/platform/Addresses.h"
#include "engine/Engine.h"
#include "engine/Loop.h"
#include "engine/system/Http.h"
#include "engine/system/Log.h"
#include "server/Server.h"

#include <gmock/gmock.h>

// An engine with an empty folder, and singletons in their first state.
struct GameTest : testing::Test {
    engine::Engine engine;

    ~GameTest() override {
        endSingletons();
        hooks() = {};
    }
};

// What the quests have been told since the log was cleared, as "condition+value".
inline std::vector<std::string> questEvents() {
    constexpr std::string_view head = "quest condition ";
    std::vector<std::string> events;
    for (const std::string& line : engine::logged())
        if (line.starts_with(head)) events.push_back(line.substr(head.size()));
    return events;
}

// The player "7" and the stand-in servers.
struct OnlineTest : GameTest {
    server::Servers servers{{.player = "7"}};

    OnlineTest() {
        StoreVal::shared()->server_url = servers.address(server::Kind::Game);
        StoreVal::shared()->kakaoId = "7";
        engine::http().redirect(preLoginAddress, servers.address(server::Kind::PreLogin));
    }

    // Lets all requests have their answers, those that follow from them included.
    static void settle() {
        while (engine::http().pending()) engine::loop().frame();
    }
    static void pass(double seconds) {
        for (const double end = engine::loop().time() + seconds; engine::loop().time() < end;)
            engine::loop().frame();
    }
    // What was sent since the last call, as `update_floor? user_id=7 floor_num=2`.
    std::vector<std::string> sent() {
        settle();
        std::vector<std::string> lines;
        for (const auto& request : servers.seen()) lines.push_back(request.line());
        servers.mark();
        return lines;
    }
};
