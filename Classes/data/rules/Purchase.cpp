/*
 * Checks, takes and gives back prices in gold or diamonds, logs purchases on the server, and works
 * out buying and selling prices. `refusal` changes nothing and `pay` doesn't check the balance, so
 * the caller has to ask first. The log entries are separate from the payment: `begin` and
 * `complete` write them, `take` and `giveBack` move the money.
 */
#include "Classes/data/rules/Purchase.h"

#include "Classes/StoreVal.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/player/Calendar.h"
#include "Classes/data/records/ItemData.h"
#include "Classes/data/rules/Items.h"
#include "Classes/data/rules/Session.h"
#include "engine/system/Log.h"

#include <algorithm>
#include <climits>

static int& balance(Price price) {
    return price.diamonds ? StoreVal::shared()->Cash : StoreVal::shared()->TotalMoney;
}

static void logStage(const Purchase& purchase, const char* stage, bool guard) {
    if (purchase.log.empty()) return;
    const auto [amount, diamonds] = purchase.price;
    // A price of 500 gold for "expansion" is logged as type "gold_500" with the tag
    // "expansion_buy_start".
    insert_user_buying({.type = (diamonds ? "diamond_" : "gold_") + std::to_string(amount),
                        .tag = purchase.log + stage,
                        .uuid = purchase.uuid},
                       guard);
}

std::optional<Lack> Purchase::refusal() const {
    // Added in 64 bits, so a high price can't overflow. With `spare` 1, a price of 100 needs a
    // balance of 101.
    if (balance(price) >= int64_t{price.amount} + spare) return {};
    return price.diamonds ? Lack::Diamonds : Lack::Gold;
}

void Purchase::pay() const {
    begin();
    take();
}

void Purchase::begin() const { logStage(*this, "_buy_start", false); }
void Purchase::complete(bool guard) const { logStage(*this, "_buy_end", guard); }

void Purchase::take() const {
    if (price.diamonds) StoreVal::shared()->takeCash(-price.amount);
    // Diamonds have been taken above, so the gold changes by 0 here.
    session().updateLabel(price.diamonds ? 0 : -price.amount);
}

void Purchase::giveBack() const {
    balance(price) += price.amount;
    if (price.diamonds)
        StoreVal::shared()->send_cashInfo();
    else
        StoreVal::shared()->send_goldInfo();
    session().recordChanged();
}

std::function<void()> Purchase::refundByMail() const {
    // Holds a copy of the price alone, so the purchase may be gone when this runs.
    return [price = price] {
        if (!StoreVal::shared()->reportRefused) items::refund(price);
    };
}

// "2016-5-10-9:3:41"
static std::string logDate() {
    // `tm_year` counts from 1900 and `tm_mon` from 0. The numbers are not padded with zeros.
    const std::tm utc = gameDate();
    using std::to_string;
    return to_string(utc.tm_year + 1900) + "-" + to_string(utc.tm_mon + 1) + "-" + to_string(utc.tm_mday) +
           "-" + to_string(utc.tm_hour) + ":" + to_string(utc.tm_min) + ":" + to_string(utc.tm_sec);
}

void insert_user_buying(const PurchaseEntry& entry, bool guard) {
    const Query query = Query(entry.realMoney ? "insert_user_buying_cash?" : "insert_user_buying?")
                            .user()
                            .add("date", logDate())
                            .add("type", entry.type)
                            .add("item_uuid", entry.uuid)
                            .add("item_tag", entry.tag);
    engine::log("%s = %s", entry.realMoney ? "user_buyingCash_ss" : "user_buying_ss", query.text().c_str());
    query.send({.guard = guard, .dispensable = true});
}

Price listPriceOf(const ItemData& definition) {
    // Without a price in gold the result is in diamonds, even if that price is 0 too.
    return definition.gold_price > 0 ? Price::gold(definition.gold_price)
                                     : Price::cash(definition.cash_price);
}

Price priceOf(const ItemData& definition) {
    Price price = listPriceOf(definition);
    // The sale changes the amount alone; the currency stays that of the listed price.
    if (definition.sell_base > 0) price.amount = definition.sell_base;
    return price;
}

int sellingPriceOf(const ItemData& definition, SoldFrom from, int count) {
    static constexpr int goldPerDiamond = 500;
    // The two tests differ only for an item with both prices or with none.
    const bool diamonds = from == SoldFrom::Floor ? definition.cash_price > 0 : definition.gold_price < 1;
    const int listed = diamonds ? definition.cash_price : definition.gold_price;
    const int64_t paid = int64_t{definition.sell_base > 0 ? definition.sell_base : listed} * count;
    // Gold brings a tenth, rounded down: 95 gives 9. Diamonds bring 500 gold each: 3 give 1500.
    // The 64-bit product is cut to what an `int` holds.
    return int(std::clamp<int64_t>(diamonds ? paid * goldPerDiamond : paid / 10, 0, INT_MAX));
}
