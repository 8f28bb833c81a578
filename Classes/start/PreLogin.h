#pragma once

// What the pre-login server tells: whether the game is open, and where the other servers are.

#include <optional>
#include <string>
#include <string_view>

struct PreLogin {
    enum Service { closed = 0, open = 1, needsUpdate = 2 };

    int service = 0, event = 0;
    bool advertisements = false, wipesCache = false;
    std::string gameServer, chatServer;
    std::string notice; // "none" without one
    std::string contentServer, linkPage;

    // None for an answer that is something else.
    static std::optional<PreLogin> read(std::string_view answer);
    // As the start-up log has it. `player` is who was here last.
    std::string inWords(std::string_view player) const;
};
