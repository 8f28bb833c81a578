/*
 * Builds servers around a named ready-made player, changes some of them through `set`, and checks
 * the tables that `player()` gives back. The first two tests pass the player to `expectSound`,
 * which holds items, storeys and cards against one another and against the lists that `entry`
 * searches. The last test looks at which settings are refused and what the accepted ones leave in
 * the tables.
 */
#include "server/Lists.h"
#include "server/Rows.h"
#include "server/Server.h"

#include <gmock/gmock.h>

using namespace server;

namespace {

// The reference points into what `records(list)` returns, so it is good only as long as that
// lives. A value that is not listed throws, which fails the test with its name.
const Record& entry(const char* list, const char* key, const std::string& value) {
    for (const Record& one : records(list))
        if (one.at(key) == value) return one;
    throw std::runtime_error(value + " is not in " + list);
}

int countOf(const Records& table, const char* field, long long value) {
    return int(
        std::ranges::count_if(table, [&](const auto& one) { return number(one.second, field) == value; }));
}

// The game's rules for where a thing may stand, and what is paired with what.
void expectSound(Player player) {
    Records &items = player.tables["items"], &cards = player.tables["cards"];
    for (auto& [storey, floor] : player.tables["floors"]) {
        const auto kind = number(floor, "vozazi1"), level = number(floor, "expansion");
        // The rows open to category 4 depend on the kind: 3 allows 1, 2, 5, 6 and 9, 102 allows 5,
        // 6 and 9, and 106 allows 6 and 9.
        const char* rows = kind < 100 ? "1 2 5 6 9" : kind == 106 ? "6 9" : "5 6 9";
        // Things of different categories may overlap, two of the same may not. One of width 3 at x
        // 6 takes the columns 6, 7 and 8 of its row.
        std::map<long long, std::set<std::pair<long long, long long>>> taken; // by category
        for (auto& [uuid, item] : items) {
            const Record& sort = entry("server/items.txt", "tag", item["tag"]);
            if (item["stage"] != storey) continue;
            SCOPED_TRACE(item["tag"] + " on storey " + storey);
            const auto x = number(item, "posx"), category = number(sort, "category");
            if (item.contains("max_val")) {
                // Pairs must be mutual: if one item names another in `max_val`, that one must name
                // it back. `at` throws if the partner is gone.
                EXPECT_EQ(items.at(item["max_val"])["max_val"], uuid);
            }
            if (item["tag"] == "Casher" || sort.at("atlas") == "Furniture/foodstand_atlas") continue;
            // Each level adds a column on both sides: level 0 spans 6 to 12, level 2 spans 4 to
            // 14.
            EXPECT_TRUE(x >= 6 - level && x + number(sort, "width") <= 12 + level);
            EXPECT_TRUE(category != 4 || isAmong(item["posy"], rows));
            for (int i = 0; i < number(sort, "width"); ++i)
                EXPECT_TRUE(taken[category].emplace(x + i, number(item, "posy")).second);
        }
        // Category 7 must take ten cells per column: 60 at level 0, 100 at level 2, and none on a
        // storey of kind 0.
        EXPECT_EQ(taken[7].size(), size_t(kind == 0 ? 0 : 10 * (6 + 2 * level)));
        if (kind == 0 || kind > 100) continue;
        Record &seller = cards.at(floor["card_id1"]), &cook = cards.at(floor["card_id2"]);
        // Both fields are text, so this joins them instead of adding: 1 and 1 give 11.
        EXPECT_EQ(seller["used"] + cook["used"], "11");
        // For kind 3 the seller's `food1` must be 2103001, and the cook is judged by the column
        // `shop3`.
        EXPECT_EQ(number(entry("server/cards.txt", "card_id", seller["card_id"]), "food1"),
                  2100001 + 1000 * kind);
        EXPECT_GE(number(entry("server/cards.txt", "card_id", cook["card_id"]), "shop" + floor["vozazi1"]),
                  3);
    }
}

} // namespace

TEST(World, HoldsTheReadyMadePlayers) {
    const struct {
        const char *name, *figures, *floors;
        int spareCards;
    } all[] = {{"settled", "9\n50000\n100\n3\n200\n1\n", "1", 6},
               {"veteran", "40\n5000000\n3000\n5\n2000\n1\n", "1 102 2 106 3", 60}};
    for (const auto& [name, figures, floors, spareCards] : all) {
        const Servers servers({.player = name});
        Player player = *servers.player();
        EXPECT_EQ(row(player.figures, "level gold diamonds hearts dairy hair_color"), figures);
        EXPECT_EQ(servers.figure("floors"), floors);
        EXPECT_EQ(countOf(player.tables["cards"], "used", 0), spareCards);
        expectSound(player);
    }
}

TEST(World, FurnishesAndWidensEveryKindOfStoreyByTheRules) {
    Servers servers({.player = "veteran"});
    EXPECT_TRUE(servers.set("floors", "1 2 3 4 101 102 104 106 0"));
    EXPECT_TRUE(servers.set("width", "2 6") && servers.set("width", "2 3") && servers.set("width", "8 1"));
    expectSound(*servers.player());
    // The kinds 1 to 4 take two cards each, which makes 8. The kinds above 100 and the 0 must take
    // none.
    EXPECT_EQ(countOf(servers.player()->tables["cards"], "used", 1), 8);
}

TEST(World, TakesOnlySettingsThatMakeSense) {
    Servers servers({.now = [] { return 1000; }, .player = "settled"});
    const std::pair<const char*, const char*> wrong[] = {{"glod", "1"},    {"floors", "1 7"},
                                                         {"width", "2 1"}, {"width", "1 7"},
                                                         {"mail", "24"},   {"quest", "3000 1"}};
    for (const auto& [name, value] : wrong) EXPECT_FALSE(servers.set(name, value)) << name << " " << value;

    EXPECT_TRUE(servers.set("mail", "24 500") && servers.set("quest", "1899 10") &&
                servers.set("normal_dyeing", "2"));
    Player player = *servers.player();
    // The last value, 1000, is the time that the fixed clock gives.
    EXPECT_EQ(row(player.tables["interactions"].begin()->second, "type flag content"), "24\n500\n1000\n");
    // The quest set as 1899 is found under 1900, one higher, with the state as its only field.
    EXPECT_EQ(player.tables["quests"]["1900"], (Record{{"state", "10"}}));
    EXPECT_EQ(servers.figure("normal_dyeing"), "2");
    EXPECT_EQ(servers.figure("premium_dyeing"), "0");
}
