/*
 * Sells one row of the product table: a pack is passed on to the phone's store, the rest is paid
 * in diamonds and handed over at once.
 */
#include "Classes/Menu/shop/Exchange.h"

#include "Classes/data/rules/Hearts.h"
#include "Classes/data/rules/Session.h"
#include "engine/system/Log.h"

namespace exchange {

bool isOffered(Kind kind, int row) {
    // If the most were 20, someone with 18 places would be offered 1 or 2 more, but not 3.
    return kind != heartSlots || hearts::getMaxTicket() + products[kind][row].amount <= hearts::most;
}

std::optional<Lack> buy(Kind kind, int row) {
    if (kind == diamondPack) {
        engine::log("인앱 결제 버튼 클릭");
        diamonds::buy(row + 1);
        return {};
    }
    // Indexed by Kind; packs have left above, hence the blank.
    static constexpr const char* logs[] = {"gold_", "", "heart_", "heart_slot"};
    const Product& product = products[kind][row];
    const Purchase purchase{.price = Price::cash(product.price),
                            .log = logs[kind] + std::to_string(product.amount)};
    if (const auto lack = purchase.refusal()) return lack;
    // Paid before the goods are given, and completed after them.
    purchase.pay();
    if (kind == gold) session().updateLabel(product.amount);
    if (kind == hearts) hearts::receive(product.amount);
    if (kind == heartSlots) hearts::openPlaces(product.amount, purchase.refundByMail());
    purchase.complete();
    return {};
}

} // namespace exchange
