#pragma once

// Packs of cards, which the server draws.

#include "Classes/data/records/Card.h"
#include "Classes/data/records/InterActionData.h"
#include "Classes/data/rules/Purchase.h"

#include <functional>
#include <vector>

enum PackKind { onePremiumCard = 1, fivePremiumCards = 5, oneNormalCard = 10, fiveNormalCards = 50 };

struct CardPack {
    int kind;
    bool premium; // for diamonds
    int cards;
    int price, againPrice; // the second right after one of its kind
    const char *operation, *log;

    bool fits() const; // among the cards that the player has
    Purchase purchase(bool again) const;

    using Dealt = std::function<void(const std::vector<Card>& cards)>;
    // The cards are the player's by the time that they are dealt; a short answer deals fewer. Nothing is
    // dealt after a failure.
    void buy(bool again, Dealt dealt) const;
    void give(Dealt dealt) const;
    // The mail goes with the answer. However often it is opened, its cards come once.
    void open(const InterActionData& mail, Dealt dealt) const;
};

// In the order of the shop's page. The operations' numbers are not those of their cards.
// clang-format off
inline constexpr CardPack cardPacks[] = {
    {onePremiumCard,   true,  1,    30,    27, "new_premium_card4?",  "pick_card_premium1"},
    {fivePremiumCards, true,  5,   110,    99, "new_premium_card10?", "pick_card_premium5"},
    {oneNormalCard,    false, 1, 10000,  9000, "new_normal_card4?",   "pick_card_normal1"},
    {fiveNormalCards,  false, 5, 45000, 43000, "new_normal_card10?",  "pick_card_normal5"},
};
// clang-format on

constexpr const CardPack* cardPack(int kind) {
    for (const CardPack& pack : cardPacks)
        if (pack.kind == kind) return &pack;
    return nullptr;
}

// None for a mail that holds no cards.
const CardPack* packIn(const InterActionData& mail);
// The player has left before the answer could be heard: what holds cards that are there by now goes.
void dropOpenedPacks();
