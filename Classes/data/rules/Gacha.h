#pragma once

// What can be won on the ground floor: at its two machines, whose prizes and prices the servers decide, and
// for watching an advertisement.

#include "Classes/data/rules/Price.h"
#include "Classes/data/rules/Reward.h"

#include <array>
#include <vector>

enum eGachaType { gachaNormal, gachaPremium }; // for gold, for diamonds

namespace gacha {

// Of one draw, by eGachaType; none for a machine that the answer leaves out.
using Prices = std::array<std::optional<Price>, 2>;
Prices readPrices(std::string_view answer);

enum Grade { rare = 3, limited = 4 };

struct Prize {
    Reward reward;
    std::string description;
    int grade = 0;
};

// A machine's prizes, and the one that the servers have picked for the next draw.
struct Offer {
    std::vector<Prize> prizes;
    Prize pick; // with the grade of the first prize that is described alike
};
// None without a pick: there would be nothing to pay for.
std::optional<Offer> readOffer(std::string_view answer);

// Sends it to the mailbox, and tells the chat of a rare or limited one.
void deliver(const Prize& prize, RequestOptions options);

struct AdPrize {
    int weight, type, amount;
};
inline constexpr AdPrize adPrizes[] = {{35, interactionHearts, 1},
                                       {35, giftGold, 1000},
                                       {15, giftGold, 5000},
                                       {10, giftGold, 10000},
                                       {5, giftDiamonds, 1}};

} // namespace gacha
