#include "Classes/data/rules/Hearts.h"

#include "Classes/StoreVal.h"
#include "Classes/data/rules/Session.h"
#include "engine/system/Log.h"

namespace hearts {

std::string check_HeartNum() {
    StoreVal& store = *StoreVal::shared();
    const int64_t now = int64_t(store.get_CurrentTime());
    const int period = store.getTicket_chargeTime(), most = store.getMaxTicket();
    if (store.ticket >= most) return "Max";
    if (store.regen_ticket == 0) {
        store.regen_ticket = int(now);
        store.send_ticketInfo();
        return "Max";
    }

    const int grown = int(std::min<int64_t>((now - store.regen_ticket) / period, most - store.ticket));
    if (grown > 0) {
        store.addTicket(grown, true, false);
        store.regen_ticket = store.ticket >= most ? 0 : store.regen_ticket + grown * period;
        store.send_ticketInfo();
        session().recordChanged();
        if (store.ticket >= most) return "Max";
    }
    const int64_t left = period - (now - store.regen_ticket);
    return std::to_string(left / 60) + (left % 60 < 10 ? ":0" : ":") + std::to_string(left % 60);
}

void restore() {
    StoreVal& store = *StoreVal::shared();
    engine::log("restore heart");
    if (store.ticket < store.getMaxTicket()) store.setTicket(store.getMaxTicket(), true);
    store.regen_ticket = 0;
    store.send_ticketInfo();
}

} // namespace hearts
