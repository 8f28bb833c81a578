/*
 * Keeps the count of hearts and the clock by which they grow back, both in `StoreVal` as `ticket`
 * and `regen_ticket`. No timer runs here: `check_HeartNum` works out from the time passed what has
 * grown, and must be called for hearts to appear. Changes of the count pass through `setTicket`,
 * which caps it; its callers then set the clock and report to the server.
 */
#include "Classes/data/rules/Hearts.h"

#include "Classes/StoreVal.h"
#include "Classes/data/net/ServerSenderManager.h"
#include "Classes/data/player/Calendar.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/rules/Interactions.h"
#include "Classes/data/rules/Session.h"
#include "Classes/platform/Platform.h"
#include "engine/system/Log.h"

namespace hearts {

static StoreVal& player() { return *StoreVal::shared(); }

// At level 25 with two opened places this is 2 + 4 + 0 = 6, at level 30 it is 7. Eight hearts in
// six places give 8, so `freePlaces` doesn't fall below 0.
int getMaxTicket() {
    const int places = player().heart_open + (player().Level < 20 ? 3 : 4) + (player().Level < 30 ? 0 : 1);
    return std::max(std::min(places, most), player().ticket);
}

int freePlaces() { return getMaxTicket() - player().ticket; }

// A period below 1 falls back to half an hour, which also keeps `check_HeartNum` from dividing by
// zero.
int getTicket_chargeTime() { return player().mi_heartChargeTime < 1 ? 1800 : player().mi_heartChargeTime; }

// The alarm under this id is cancelled before a new one is set. Three free places at 1800 seconds
// put it 5400 seconds ahead.
static void checkPush_TicketFull() {
    const std::string id = player().kakaoId + "heart";
    callActivity("cancelAlarm", {id});
    callActivity("maxHeart", {id, textOf("notification_title1"), textOf("notification_body2"),
                              freePlaces() * getTicket_chargeTime()});
}

static void send_ticketInfo() {
    const std::string count = std::to_string(player().ticket), since = std::to_string(player().regen_ticket);
    ServerSenderManager::shared()->send_interactuuid("ticket=" + count + "&regen_ticket=" + since);
}

// There is no lower bound, so whoever takes hearts away must check the count first, as `spend`
// does.
void setTicket(int count, bool keepBefore) {
    const int before = std::exchange(player().ticket, std::min(count, most));
    player().mi_ticket_before = keepBefore ? before : player().ticket;
}

void addTicket(int amount, bool keepBefore, bool report) {
    if (amount == 0) return;
    setTicket(player().ticket + amount, keepBefore);
    // With `keepBefore` false both numbers are equal here, and the alarm stays as it was.
    if (player().ticket < player().mi_ticket_before) checkPush_TicketFull();
    if (!report) return;
    // The clock starts when a loss ends the full state: from 5 of 5 to 4 it is set to now. From 4
    // to 3 it runs on, so the time already waited isn't lost.
    if (freePlaces() == 0)
        player().regen_ticket = 0;
    else if (amount < 0 && player().mi_ticket_before == getMaxTicket())
        player().regen_ticket = int(gameTime());
    send_ticketInfo();
}

bool spend() {
    if (player().ticket < 1) return false;
    addTicket(-1, true, true);
    session().recordChanged();
    return true;
}

std::string check_HeartNum() {
    const int64_t now = int64_t(player().get_CurrentTime());
    const int period = getTicket_chargeTime();
    int& since = player().regen_ticket;
    if (freePlaces() == 0) return "Max";
    // Places can be free with the clock at 0, for instance after `openPlaces` with full hearts;
    // counting then begins now.
    if (since == 0) {
        since = int(now);
        send_ticketInfo();
        return "Max";
    }
    // With a period of 1800, 4000 seconds passed and three places free, two hearts grow. The clock
    // moves on by 3600 rather than to now, so 400 seconds count for the next and the result is
    // "23:20". It must move before `addTicket`, which reports it and sets it to 0 when the places
    // are full.
    if (const int grown = int(std::min<int64_t>((now - since) / period, freePlaces())); grown > 0) {
        since += grown * period;
        addTicket(grown, true, true);
        session().recordChanged();
        if (freePlaces() == 0) return "Max";
    }
    const int64_t left = period - (now - since);
    return std::to_string(left / 60) + (left % 60 < 10 ? ":0" : ":") + std::to_string(left % 60);
}

void restore() {
    engine::log("restore heart");
    if (freePlaces() > 0) setTicket(getMaxTicket(), true);
    player().regen_ticket = 0;
    send_ticketInfo();
}

// Five hearts bought with three places free fill those three, and two go to the mailbox.
void receive(int amount) {
    const int beyond = amount - freePlaces();
    if (beyond > 0) {
        // Right behind its price.
        interactions::send(interactions::own(interactionHearts, beyond, occasion::bought), Keep::OnSuccess);
        setTicket(getMaxTicket(), true);
        send_ticketInfo();
    } else {
        addTicket(amount, true, true);
    }
    Query("update_user_info?")
        .user()
        .add("ticket", player().ticket)
        .add("regen_ticket", player().regen_ticket)
        .send({.guard = true});
    session().recordChanged();
}

// The request names the new total, not the increase. `heart_open` has no cap of its own;
// `getMaxTicket` applies it.
void openPlaces(int count, std::function<void()> refused) {
    const int open = player().heart_open += count;
    Query("update_user_info?")
        .user()
        .add("heart_open", open)
        .send({.guard = true, .refused = std::move(refused)});
    session().recordChanged();
}

} // namespace hearts
