/*
 * Reads the servers' ranking answers line by line, and holds the rules that turn ranks and
 * standings into texts, money sums and rewards. Rewards are looked up in band tables, for which a
 * value belongs to the first band that ends at or after it. LastWeek::read splits its answer at
 * two markers and leaves the rankers behind the second to readRankers; LastWeek::rewards then
 * works on the result alone.
 */
#include "Classes/Menu/ranking/Week.h"

#include "Classes/data/cache/Tables.h"
#include "Classes/data/design/FloorKinds.h"
#include "Classes/data/player/Calendar.h"
#include "Classes/data/player/Texts.h"

#include <algorithm>

namespace ranking {

std::string countdownText(int64_t now) {
    constexpr int lastHour = 14;
    const std::tm time = dateOf(now);
    const auto part = [](int count, const char* unit) { return std::to_string(count) + textOf(unit) + " "; };
    const bool late = time.tm_hour > lastHour;
    // The week ends on Sunday at 15:00: 14 for the hour and a full 60 for the minutes make up that
    // hour. After 14:59 a day is taken off and 24 hours are added. On Friday at 16:20, days is 2,
    // less 1 for the late hour, and the rest is 14 - 16 + 24 = 22 hours and 40 minutes.
    const int days = time.tm_wday == 0 && !late ? 0 : 7 - time.tm_wday;
    return (days > 0 ? part(days - late, "general_day") : "") +
           part(lastHour - time.tm_hour + (late ? 24 : 0), "general_hour") +
           part(60 - time.tm_min, "general_minute");
}

std::vector<RankingData> readRankers(std::string_view answer, size_t most) {
    // The player's own row, with the level and one more line behind the id.
    constexpr int levelLine = 4, addedLines = 2;
    // A copy, since the shared table must keep its own line numbers.
    Table<RankingData> table = tables::ranking;
    table.lines += addedLines;
    for (auto& column : table.columns)
        if (column.line >= levelLine) column.line += addedLines;
    table.columns.emplace_back(levelLine, &RankingData::extraNumber);

    std::vector<RankingData> rows;
    table.parse(answer, [&](RankingData& row, auto) {
        // Rows beyond `most` are still parsed, but dropped.
        if (rows.size() < most) rows.push_back(std::move(row));
    });
    return rows;
}

// In the order of their figures in a row.
static constexpr int earningKinds[] = {doughnutShop,  gimbapShop,   sushiShop, toastShop,
                                       swimmingFloor, bowlingFloor, golfFloor, baseballFloor};

int weekMoney(const RankingData& row, int floorKind) {
    // The order of the kinds is the order of the figures: sushiShop has place 2 and reads
    // bestOfBuilding + 3. A kind that isn't listed gets the place past the end, and so 0.
    const auto place = std::ranges::find(earningKinds, floorKind) - earningKinds;
    return place < std::ssize(earningKinds) ? row.scores[RankingData::bestOfBuilding + 1 + place] : 0;
}

int64_t weekMoney(const RankingData& row) {
    int64_t sum = 0;
    for (const int kind : earningKinds) sum += weekMoney(row, kind);
    return sum;
}

std::string rankText(int rank, int ranked, bool scored, int lastNumber) {
    if (rank <= lastNumber) return std::to_string(rank);
    // Rank 250 of 1000 gives 25%, rounded down. The product is taken in 64 bits, as a large rank
    // times 100 would overflow an int, and `ranked` is checked so that nothing is divided by 0.
    return std::to_string(scored && ranked > 0 ? int64_t(rank) * 100 / ranked : 100) + "%";
}

static std::optional<int> diamondsOf(std::span<const Band> bands, int value) {
    // Needs bands in rising order. With bands ending at 3 and 10, 3 falls into the first, 4 into
    // the second, and 11 into none.
    const auto band = std::ranges::lower_bound(bands, value, {}, &Band::last);
    return band == bands.end() ? std::nullopt : std::optional(band->diamonds);
}

int friendReward(Standing standing) {
    // A count below 0 is paid as the second band.
    const auto full =
        standing.friends < 0 ? friendBands[1].diamonds : diamondsOf(friendBands, standing.friends);
    const auto cut = diamondsOf(cutBands, standing.percent);
    // A full reward of 20 with a cut of 5 pays 15. A cut larger than the reward pays 0, and so
    // does a value beyond either table.
    return full && cut ? std::max(*full - *cut, 0) : 0;
}

std::string trophyTag(int rank, int64_t now) {
    static constexpr const char* months[] = {"January",   "February", "March",    "April",
                                             "May",       "June",     "July",     "August",
                                             "September", "October",  "November", "December"};
    // Rank 2 in March gives normal_floor_Trophy_March_2. The month is that of `now`, not one
    // stored with the result.
    return std::string("normal_floor_Trophy_") + months[dateOf(now).tm_mon] + "_" + std::to_string(rank);
}

std::optional<LastWeek> LastWeek::read(std::string_view answer) {
    LineReader reader(answer);
    std::optional<std::string_view> line;
    while ((line = reader.next()) && line != "##myRankingData") {
    }
    if (!line) return {};

    constexpr size_t firstStanding = 4;
    std::vector<int> own;
    while ((line = reader.next()) && line != "##topRankerData") own.push_back(toNumber(*line));
    // Missing figures become 0 and surplus ones are cut off, so the fixed places below always
    // exist. Each game takes two figures from place 4 on: the game at index 1 reads 6 and 7.
    own.resize(firstStanding + 2 * rankedGames);

    LastWeek week{.rank = own[0], .score = own[1], .ranked = own[2]};
    for (size_t i = 0; i < week.games.size(); ++i)
        week.games[i] = {own[firstStanding + 2 * i], own[firstStanding + 2 * i + 1]};
    // At most trophyRanks rows are read, and with fewer rankers the later places of `top` stay as
    // they were made.
    std::ranges::move(readRankers(reader.rest(), trophyRanks), week.top.begin());
    return week;
}

std::vector<Reward> LastWeek::rewards(int64_t now) const {
    std::vector<Reward> won;
    // Who has no rank is paid as the first without a trophy.
    const int paidRank = rank > 0 ? rank : trophyRanks + 1;
    if (const auto diamonds = diamondsOf(rankBands, paidRank)) won.push_back({giftDiamonds, *diamonds});
    // A player without a rank never gets here, as trophyRanks + 1 is past the limit; `rank` is
    // therefore a real one in the tag.
    if (paidRank <= trophyRanks) won.push_back({giftItem, 1, trophyTag(rank, now)});
    // Each game pays on its own, and one that pays nothing leaves no entry.
    for (const Standing standing : games)
        if (const int diamonds = friendReward(standing)) won.push_back({giftDiamonds, diamonds});
    return won;
}

} // namespace ranking
