/*
 * Keeps the least number of diamonds that the servers must have, and a count of paid packages.
 * Reports from the store raise them, spending lowers the diamonds, and each change is written out
 * at once, so that a later process in the same home goes on from there.
 */
#include "tests/sweep/Receipts.h"

#include "Classes/StoreVal.h"
#include "desktop/Arrive.h"
#include "desktop/Player.h"

using desktop::need;
using std::to_string;

namespace sweep {

static constexpr const char* file = "receipts.txt";

Receipts::Receipts(const server::Servers& servers) : servers_(servers) {
    // On the first run there is no file, and both stay 0.
    std::ifstream(file) >> leastDiamonds_ >> packages_;
    engine::events().observe(nullptr, "getcash", [this](const std::any& count) {
        // A gain or a payment may be on its way.
        const long long before = std::min<long long>(onServers(), balance_.value_or(INT_MAX));
        // With 500 on the servers, 480 in the game and 100 bought, at least 580 must be there.
        // Before the building stands, the servers' number alone counts.
        leastDiamonds_ = std::max(leastDiamonds_, before) + std::any_cast<int>(count);
        save();
    });
    for (const char* report : {"getpackage", "getmonthlypackage"})
        engine::events().observe(nullptr, report, [this](const std::any&) { ++packages_, save(); });
}

void Receipts::watchSpending() {
    const auto now =
        desktop::standingBuilding() ? std::optional<int>(StoreVal::shared()->Cash) : std::nullopt;
    // Exchanged before the early return, so that the next frame compares with this one.
    const auto before = std::exchange(balance_, now);
    if (leastDiamonds_ <= 0 || !now || !before || *now >= *before) return;
    leastDiamonds_ += *now - static_cast<long long>(*before);
    save();
}

void Receipts::check() const {
    need(leastDiamonds_ <= 0 || onServers() >= leastDiamonds_,
         to_string(leastDiamonds_ - onServers()) + " diamonds that were paid for are missing");
    // Needs the exact number, so a package granted twice fails as well. No player means none
    // granted.
    const size_t granted = servers_.player().value_or(server::Player{}).tables["packages"].size();
    need(granted == packages_,
         to_string(packages_) + " packages were paid for, and " + to_string(granted) + " granted");
}

void Receipts::save() const { std::ofstream(file) << leastDiamonds_ << ' ' << packages_; }

long long Receipts::onServers() const { return std::atoi(servers_.figure("diamonds").value_or("").c_str()); }

} // namespace sweep
