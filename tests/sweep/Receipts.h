#pragma once

// What the phone's store has been paid for. It is kept in the home, apart from all that the game keeps, and
// so outlasts a kill.

#include "server/Server.h"

#include <optional>

namespace sweep {

class Receipts {
public:
    // Before the launch, so that it hears the store before the game does.
    explicit Receipts(const server::Servers& servers);
    Receipts(const Receipts&) = delete;

    // After each frame: diamonds that the player spends are not missing.
    void watchSpending();
    // "package" or else "diamonds", once such a thing has been paid for.
    std::string_view bought() const { return packages_ ? "package" : leastDiamonds_ > 0 ? "diamonds" : ""; }
    // Throws `desktop::Failed` unless the servers have all of it, and each package once.
    void check() const;

private:
    void save() const;
    long long onServers() const;

    const server::Servers& servers_;
    long long leastDiamonds_ = 0;
    size_t packages_ = 0;
    std::optional<int> balance_; // of the frame before, if the building stood
};

} // namespace sweep
