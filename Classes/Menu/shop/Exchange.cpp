#include "Classes/Menu/shop/Exchange.h"

#include "Classes/StoreVal.h"
#include "Classes/data/rules/Interactions.h"
#include "Classes/data/rules/Session.h"
#include "engine/system/Log.h"

namespace exchange {

static void grantGold(int amount) { session().updateLabel(amount); }

// Those that find no place wait in the mailbox.
static void grantHearts(int amount) {
    StoreVal& store = *StoreVal::shared();
    const int beyond = store.ticket + amount - store.getMaxTicket();
    if (beyond > 0)
        store.setTicket(store.getMaxTicket(), true);
    else
        store.addTicket(amount, true, true);
    Query("update_user_info?")
        .user()
        .add("ticket", store.ticket)
        .add("regen_ticket", store.regen_ticket)
        .send({.guard = true});
    if (beyond > 0)
        interactions::send(interactions::own(interactionHearts, beyond, "구매아이템"), Keep::OnSuccess);
    session().recordChanged();
}

static void grantHeartSlots(int amount) {
    const int open = StoreVal::shared()->heart_open += amount;
    Query("update_user_info?").user().add("heart_open", open).send({.guard = true});
    session().recordChanged();
}

bool isOffered(Kind kind, int row) {
    constexpr int mostHearts = 10;
    return kind != heartSlots ||
           StoreVal::shared()->getMaxTicket() + products[kind][row].amount <= mostHearts;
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
        {"gold_", grantGold}, {}, {"heart_", grantHearts}, {"heart_slot", grantHeartSlots}};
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
