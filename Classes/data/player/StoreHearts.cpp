// Hearts: one is spent on each game, and they grow back with time.

#include "Classes/StoreVal.h"
#include "Classes/data/net/ServerSenderManager.h"
#include "Classes/platform/Platform.h"

// setTicket() cuts a count to this, gifts included, and getMaxTicket() cuts the places to it.
static constexpr int mostHearts = 10;

// With `heart_open` at 2, level 19 gives 5 places, level 20 gives 6 and level 30 gives 7. Holding
// 9 hearts at level 19 makes the answer 9.
int StoreVal::getMaxTicket() const {
    const int places = heart_open + (Level < 20 ? 3 : 4) + (Level < 30 ? 0 : 1);
    return std::max(std::min(places, mostHearts), ticket); // gifts may be more than there are places
}

void StoreVal::setTicket(int count, bool keepBefore) {
    mi_ticket_before = ticket;
    ticket = std::min(count, mostHearts);
    if (!keepBefore) mi_ticket_before = ticket;
}

// `regen_ticket` is the time from which a heart grows, or 0 when full. With 3 places, going from 3
// to 2 starts it now, and going from 2 to 1 leaves it running. The start depends on `keepBefore`,
// since otherwise the count before equals the new one.
void StoreVal::addTicket(int amount, bool keepBefore, bool report) {
    if (amount == 0) return;
    setTicket(ticket + amount, keepBefore);
    if (ticket < mi_ticket_before) checkPush_TicketFull();
    if (!report) return;
    const int most = getMaxTicket();
    if (ticket >= most)
        regen_ticket = 0;
    else if (amount < 0 && mi_ticket_before == most)
        regen_ticket = static_cast<int>(get_CurrentTime());
    send_ticketInfo();
}

// The alarm set earlier under this id is cancelled first. Two missing hearts put the new one two
// charging times ahead.
void StoreVal::checkPush_TicketFull() {
    const std::string id = kakaoId + "heart";
    const int seconds = (getMaxTicket() - ticket) * getTicket_chargeTime();
    callActivity("cancelAlarm", {id});
    callActivity("maxHeart",
                 {id, getUITextByTag("notification_title1"), getUITextByTag("notification_body2"), seconds});
}

void StoreVal::send_ticketInfo() {
    ServerSenderManager::sharedManager()->send_interactuuid("ticket=" + std::to_string(ticket) +
                                                            "&regen_ticket=" + std::to_string(regen_ticket));
}
