#pragma once

#include "Classes/data/records/Card.h"
#include "Classes/minigames/cooking/Rules.h"

namespace cooking {

// What a tycoon card lets a kitchen make. Items and variants count from 0.
class Recipes {
public:
    // Without a card there are none.
    Recipes(const Rules& rules, const Card* tycoon);

    bool has(int item) const { return codes_[item] != 0; }
    int count() const;
    // Of two recipes for one item the later is cooked.
    int code(int item) const { return codes_[item]; }
    int variant(int item) const { return codes_[item] / 100000 % 10 - 1; }
    std::string icon(int item) const;
    int price(const Order& order) const;

    // The card's recipes for this shop, also those that are not cooked.
    int onCard() const { return onCard_; }
    bool onCard(int item, int variant) const;

    // An entry of the shop's table of orders. It asks for nothing that can't be made.
    Order order(int pattern, int difficulty, int number) const;
    Order easyOrder() const { return order(0, 1, 1); }

private:
    const Rules& rules_;
    std::array<int, 7> slots_{};
    Order codes_{}, prices_{};
    int mask_ = 0, onCard_ = 0;
};

} // namespace cooking
