#include "Classes/Menu/shop/Exchange.h"

#include "Classes/data/rules/Hearts.h"
#include "Classes/data/rules/Session.h"
#include "engine/system/Log.h"

namespace exchange {

static void grantGold(int amount) { session().updateLabel(amount); }

bool isOffered(Kind kind, int row) {
    return kind != heartSlots || hearts::getMaxTicket() + products[kind][row].amount <= hearts::most;
}

std::optional<Lack> buy(Kind kind, int row) {
    if (kind == diamondPack) {
        engine::log("인앱 결제 버튼 클릭");
        diamonds::buy(row + 1);
        return {};
    }
    struct Goods {
        const char* log;
        void (*grant)(int amount);
    };
    static constexpr Goods goods[] = {
        {"gold_", grantGold}, {}, {"heart_", hearts::receive}, {"heart_slot", hearts::openPlaces}};
    const Product& product = products[kind][row];
    const Purchase purchase{.price = Price::cash(product.price),
                            .log = goods[kind].log + std::to_string(product.amount)};
    if (const auto lack = purchase.refusal()) return lack;
    purchase.pay();
    goods[kind].grant(product.amount);
    purchase.complete();
    return {};
}

} // namespace exchange
