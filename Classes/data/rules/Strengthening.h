#pragma once

// A card gains a level, with luck, and another is used up for it.

#include "Classes/data/records/Card.h"
#include "Classes/data/rules/Purchase.h"

namespace strengthening {

bool mayBeTarget(const Card& card);
Purchase purchaseFor(const Card& target);

// Percent.
struct Chance {
    int base = 0;
    int bonus = 0; // from the target's failures
    int total() const { return base + bonus < 100 ? base + bonus : 100; }
};
// Without a material it is only the bonus.
Chance chanceOf(const Card& target, const Card* material);
// A roll is from 0 to 100.
inline bool succeeds(Chance chance, int roll) { return roll <= chance.total(); }

Card afterSuccess(Card target);

struct Outcome {
    Card before, material, after;
    bool success = false;
};
// Pays, rolls and stores; the requests are not waited for. None, and nothing done, without two such cards or
// without the gold.
std::optional<Outcome> strengthen(std::string_view target, std::string_view material);
// A tutorial's: for nothing, without fail, and unknown to the server.
std::optional<Outcome> strengthen_tuto(std::string_view target, std::string_view material);

} // namespace strengthening
