#pragma once

#include "Classes/data/cache/Cabinet.h"
#include "Classes/data/rules/Session.h"
#include "tests/data/Game.h"

// The player "7" at home, at 09:03:41 on the 10th of May 2016.
struct RulesTest : OnlineTest {
    static constexpr int now = 1462871021;
    StoreVal& player = *StoreVal::shared();
    std::vector<int> errors; // the kinds of the boxes shown

    RulesTest() {
        player.CurrentTime = now;
        session().userId = "7";
        session().isOwner = true;
        hooks().showError = [this](int kind, const std::string&) { errors.push_back(kind); };
    }

    // As the building's tick does.
    static std::vector<InterActionData> storeQueued() {
        const auto queue = std::exchange(session().interactionSaveQueue, {});
        for (const InterActionData& record : queue) Cabinet::shared()->insert_interaction_data(record);
        return {queue.begin(), queue.end()};
    }
    // What was sent to one operation, without its name.
    std::vector<std::string> sentTo(const std::string& operation) {
        settle();
        std::vector<std::string> lines;
        for (const auto& request : servers.seen())
            if (request.operation == operation) lines.push_back(request.line().substr(operation.size() + 1));
        return lines;
    }
};
