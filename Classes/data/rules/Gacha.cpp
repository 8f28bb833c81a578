/*
 * Reads the servers' line-based answers into prices and an offer, and hands over what was won.
 * Both readers take certain headings as the point where counting the lines starts again. The views
 * they work on point into the answer, so what outlives it is copied into strings.
 */
#include "Classes/data/rules/Gacha.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"

#include <algorithm>

namespace gacha {

// Pairs of lines, of which the second is the price. A heading drops half a pair.
Prices readPrices(std::string_view answer) {
    Prices prices;
    size_t machine = 0;
    // For "##1", "a", "100" the heading sets this to false, "a" to true, and "100" is then the
    // price of machine 0. Prices after the second are ignored.
    bool second = false;
    for (const std::string_view line : splitLines(answer)) {
        const bool isPrice = second && !line.starts_with("##");
        second = !second && !line.starts_with("##");
        if (!isPrice || machine == prices.size()) continue;
        prices[machine] = Price{toNumber(line), machine == gachaPremium};
        ++machine;
    }
    return prices;
}

using Record = std::array<std::string_view, 5>;

static Prize prizeOf(const Record& lines) {
    const auto& [kind, tag, description, amount, grade] = lines;
    return {{toNumber(kind), toNumber(amount), std::string(tag)},
            StoreVal::checkNextLine(description),
            toNumber(grade)};
}

std::optional<Offer> readOffer(std::string_view answer) {
    Offer offer;
    Record record;
    size_t at = 0;
    bool picking = false;
    LineReader lines(answer);
    lines.next();
    while (const auto line = lines.next()) {
        // With two prizes read, "##3" is the heading that starts the third. Once the pick has
        // begun no heading is looked for, so its block has to come last.
        if (!picking && (*line == "##itempick" || *line == "##" + std::to_string(offer.prizes.size() + 1))) {
            picking = *line == "##itempick";
            at = 0;
            continue;
        }
        record[at] = *line;
        if (at + 1 < record.size())
            ++at;
        else
            (picking ? offer.pick : offer.prizes.emplace_back()) = prizeOf(record);
    }
    // The pick is filled by the fifth line of its block; a shorter block leaves the type at 0 and
    // gives no offer.
    if (!offer.pick.reward.type) return {};
    const auto listed = std::ranges::find(offer.prizes, offer.pick.description, &Prize::description);
    offer.pick.grade = listed == offer.prizes.end() ? 0 : listed->grade;
    return offer;
}

void deliver(const Prize& prize, RequestOptions options) {
    prize.reward.mail(occasion::gacha, Keep::OnSuccess, std::move(options));
    if (prize.grade == rare || prize.grade == limited)
        StoreVal::shared()->chatting_alarm_gacha_pick(prize.reward.name(), prize.grade);
}

} // namespace gacha
