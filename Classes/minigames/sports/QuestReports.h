#pragma once

// What the sports tell the quests, in this order.

#include <string_view>
#include <vector>

struct Card;

namespace sports {

struct Report {
    Report(int id, int amount = 1, bool adds = true) : condition(id), value(amount), add(adds) {}
    int condition, value;
    bool add;
    bool operator==(const Report&) const = default;
};
using Reports = std::vector<Report>;
void report(const Reports& reports);

// --- Bowling. A visitor who was called from the queue has no card.
Reports ownThrowReports(std::string_view hair, int zone, int pins);
Reports visitorThrowReports(int gender, const Card* guest, int zone, int pins);
Reports bowlingResultReports(int zone);
Reports bowlerReports(const Card& guest);

Reports golferReports(const Card& guest);
Reports swimmerReports(const Card& guest); // who was tapped

} // namespace sports
