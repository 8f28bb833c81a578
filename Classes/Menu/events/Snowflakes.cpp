/*
 * Buys things with the Christmas event's counter, or fills it for diamonds: both purchases first
 * check that the player can pay, then book the change with a function that undoes the deal if the
 * report is refused.
 */
#include "Classes/Menu/events/Snowflakes.h"

#include "Classes/Menu/events/EventRewards.h"
#include "Classes/data/rules/Purchase.h"

namespace snowflakes {

static constexpr const SeasonalEvent& christmas = seasonalEvent(SeasonalEvent::Christmas);

static void book(int amount, std::function<void()> refused) {
    christmas.add(amount);
    christmas.report(std::move(refused));
}

int held() { return christmas.counter(); }

bool buyItem(const Item& item) {
    if (held() < item.price) return false;
    const InterActionData piece = Reward{giftItem, 1, item.tag}.asMail(EventRewards::of(christmas).occasion);
    // The lambda below keeps the mail's uuid, so a refused report drops exactly this piece.
    interactions::send(piece, Keep::OnSuccess, {.guard = true});
    book(-item.price, [uuid = piece.uuid] { interactions::drop(uuid, {}); });
    return true;
}

bool buySnow(const Pack& pack) {
    const Purchase purchase{.price = Price::cash(pack.diamonds)};
    if (purchase.refusal()) return false;
    purchase.pay();
    book(pack.flakes, purchase.refundByMail());
    return true;
}

} // namespace snowflakes
