#pragma once

// Two cards of one grade, both at the top level, become one of the next grade that the server picks.

#include "Classes/data/records/Card.h"
#include "Classes/data/rules/Purchase.h"

#include <functional>

namespace synthesis {

bool mayBeSource(const Card& card);
bool mayBePartner(const Card& card, const Card& source);
// For diamonds it is sure; for gold there is a roll, and a lost one costs only the gold.
Purchase purchaseFor(const Card& source, bool diamonds);
// A roll from 0 to 999 wins when it is below this.
int threshold(const Card& source);

struct Outcome {
    Card source, partner;
    std::optional<Card> made = {}; // none after a lost roll
};
// Pays, and tells the outcome when it has been stored: at once after a lost roll, never after a failed
// request. False, and nothing done, without two such cards or without the money.
bool combine(std::string_view source, std::string_view partner, bool diamonds,
             std::function<void(const Outcome&)> decided);
// A tutorial's: for nothing, unknown to the server, and always into the same card "5".
std::optional<Outcome> synthesisCard_tuto(std::string_view source, std::string_view partner);

} // namespace synthesis
