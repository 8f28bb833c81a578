#pragma once

// Paying with gold or diamonds. A purchase asks first and pays second, apart from any screen:
//
//   const Purchase widening{.price = price, .log = "expansion"};
//   if (const auto lack = widening.refusal()) return ...;
//   widening.pay();
//   ...                    // and when the goods are there:
//   widening.complete();

#include "Classes/data/rules/Price.h"

#include <functional>
#include <optional>
#include <string>
#include <string_view>

struct ItemData;

enum class Lack { Gold, Diamonds };

struct Purchase {
    Price price;
    std::string log{};               // what is bought, for the server's log; empty keeps it out of there
    std::string uuid = "none_exist"; // of the record that it makes
    int spare = 0;                   // 1 where exactly the price is not enough

    std::optional<Lack> refusal() const;
    void pay() const; // `begin` and `take`
    void complete(bool guard = false) const;

    // The halves of `pay`, where the price is taken later than the purchase begins.
    void begin() const;
    void take() const;
    // The goods did not come: the price is back at once. To the quests this is no income.
    void giveBack() const;
    // For a request's `refused`: that may come after a restart, with the balance not loaded yet. Nothing
    // comes back where the server has refused the payment, too.
    std::function<void()> refundByMail() const;
};

// One entry of the server's log of purchases. A lost one is not worth the error box: the purchase stands.
struct PurchaseEntry {
    std::string type; // "gold_500", "USD_3.29"
    std::string tag;  // "expansion_buy_end"
    std::string uuid = "none_exist";
    bool realMoney = false;
};
void insert_user_buying(const PurchaseEntry& entry, bool guard = false);

// --- By an item's definition in the catalogue

// In gold if it has a price in gold; a sale's price replaces the listed one.
Price priceOf(const ItemData& definition);
Price listPriceOf(const ItemData& definition);
// The gold that selling brings. An item with both prices counts as one for gold in the inventory, and as one
// for diamonds on a floor.
enum class SoldFrom { Inventory, Floor };
int sellingPriceOf(const ItemData& definition, SoldFrom from, int count = 1);
