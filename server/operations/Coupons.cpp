/*
 * Redeems coupon codes. A code is checked against the list of coupons, then against what was used
 * before, and only then does the player get the reward, as an interaction from "NPC".
 */
#include "server/Lists.h"
#include "server/Rows.h"
#include "server/world/Calendar.h"

#include <algorithm>

namespace server {

// "SPRING-12" gives "SPRING". A code without "-" is its own agency, since substr then takes all of
// it.
static std::string agencyOf(const std::string& code) { return code.substr(0, code.find('-')); }

// A player has a record for each agency of which a coupon was taken.
static bool hasUsed(Player& player, const std::string& code) {
    const Records& used = player.tables["coupons"];
    const auto taken = used.find(agencyOf(code));
    return taken != used.end() && taken->second.at("code") == code;
}

static std::string useCoupon(Call& call) {
    Player& player = call.player();
    const std::string& code = call.arguments["coupon_code"];
    const auto& coupons = records("server/coupons.txt");
    const auto ofAgency = [&](const Record& one) { return agencyOf(one.at("code")) == agencyOf(code); };
    if (std::ranges::none_of(coupons, ofAgency)) return "Fail\nunknown agency";
    const auto coupon = std::ranges::find(coupons, code, [](const Record& one) { return one.at("code"); });
    if (coupon == coupons.end()) return "Fail";

    // A coupon for "one" is spent as soon as anybody has used it, so all players are searched.
    const auto usedIt = [&](auto& someone) { return hasUsed(someone.second, code); };
    if (coupon->at("for") == "one" && std::ranges::any_of(call.world.players, usedIt))
        return "Fail\nused coupon";
    // This both checks and marks the use: emplace fails if the player has any coupon of this
    // agency, even with another code. It has to come before the reward, so that a repeated request
    // doesn't earn a second one.
    if (!player.tables["coupons"].emplace(agencyOf(code), Record{{"code", code}}).second)
        return "Fail\nused user";
    newRecord(call.world, player, "interactions",
              {{"from_id", "NPC"},
               {"type", coupon->at("type")},
               {"flag", coupon->at("amount")},
               {"content", secondsOf(call.now)},
               {"message", "쿠폰"}});
    return "Ok\n";
}

static const Answers answers{Kind::Game, {{"use_coupon? user_id gender coupon_code", useCoupon}}};

} // namespace server
