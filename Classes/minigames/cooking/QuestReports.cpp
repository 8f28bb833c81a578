/*
 * Translates what happened in a cooking game into the numbers of quest conditions. The tables hold
 * the numbers, and the functions look up the row of the game being played. perfectReport(),
 * regularReports() and customerReports() deal with customers, while resultReports() goes through a
 * whole round and adds up money, combo and food sold.
 */
#include "Classes/minigames/cooking/QuestReports.h"

#include "Classes/data/quests/QuestConditions.h"

#include <numeric>

namespace cooking {

namespace {

// A condition of 0 is none.
struct Conditions {
    int perfect, regular;
    int score, scores, combo, combos, played;
    int allSold[2];
    int sold[3][mostItems]; // by variant and item
    // Chosen by comparing the item with the rules' counted: items below it use the first number,
    // the rest the second.
    int groups[2];          // the counted items, and the others
    bool everyVariant;      // on the card; otherwise the first
};
// The rows are found by their distance from doughnutShop, so they must stay in the order of the
// kinds. Fields left out are 0.
constexpr Conditions conditions[] = {
    {.perfect = 557628,
     .regular = 554822,
     .score = 551310,
     .scores = 551311,
     .combo = 551410,
     .played = 553110,
     .allSold = {558211, 557619},
     .sold = {{557601, 557602, 557603, 557606, 557604, 557605},
              {557607, 557608, 557609, 557612, 557610, 557611},
              {557613, 557614, 557615, 557618, 557616, 557617}},
     .groups = {557625, 557626}},
    {.perfect = 557641,
     .regular = 554834,
     .score = 551330,
     .scores = 551331,
     .combo = 551420,
     .combos = 551421,
     .played = 553120,
     .allSold = {557640},
     .sold = {{557631, 557632, 557633}, {557634, 557635, 557636}, {557637, 557638, 557639}},
     .everyVariant = true},
    {.perfect = 557660,
     .regular = 554836,
     .score = 551350,
     .combo = 551430,
     .played = 553130,
     .sold = {{557650, 557651, 557652, 557653},
              {557654, 557655, 557656, 557657},
              {557658, 557659, 557661, 557662}}},
    {.score = 551370, .combo = 551440, .played = 553140},
};

// Two foods also count by the gold that they bring.
constexpr struct { int sold, condition, each; } earnings[] = {{557608, 551216, 4}, {557612, 551217, 11}};

// What is left out fits everybody.
constexpr struct {
    int kind, gender, condition;
    std::string_view hair = {};
    int drink = 0; // its recipe
    // Takes the place of condition for a charged customer; 0 keeps the usual one.
    int whenCharged = 0;
} customers[] = {
    {doughnutShop, 1, 557600, "hair_007"},
    {doughnutShop, 1, 557622, "hair_005", 0, 557621},
    {doughnutShop, 1, 557621, "hair_004", 0, 557622},
    {doughnutShop, 1, 557627, {}, 2101004},
    {doughnutShop, 1, 557629, {}, 2201005},
    {doughnutShop, 1, 557620},
    {doughnutShop, 2, 557600, "hair_105"},
    {doughnutShop, 2, 557630, {}, 2201006},
    {doughnutShop, 2, 557624},
    {gimbapShop, 2, 557642, "hair_102"},
};

const Conditions& conditionsOf(const Rules& rules) { return conditions[rules.kind - doughnutShop]; }

} // namespace

int perfectReport(const Rules& rules) { return conditionsOf(rules).perfect; }

std::vector<int> regularReports(const Rules& rules) {
    // A game without its own number reports just the general condition.
    if (const int here = conditionsOf(rules).regular) return {here, condition::regularServed};
    return {condition::regularServed};
}

std::vector<int> customerReports(const Rules& rules, const Recipes& recipes, const Seat& seat, bool charged) {
    const Look& look = seat.customer.look;
    std::vector<int> met;
    for (const auto& row : customers) {
        // The last three digits of a recipe count from 1: 2101004 gives item 3. A row without a
        // drink gives -1, which the test of row.drink below keeps from being used as an index.
        const int item = row.drink % 1000 - 1;
        if (row.kind != rules.kind || row.gender != look.gender) continue;
        if (!row.hair.empty() && row.hair != look.items[slotHair]) continue;
        // The drink must be ordered and also be the very recipe on the card; another variant of
        // the same item does not count.
        if (row.drink && !(seat.ordered[item] && recipes.code(item) == row.drink)) continue;
        // The search goes on after a match, so one customer can meet several rows, such as one for
        // the hair and one for the gender alone.
        met.push_back(charged && row.whenCharged ? row.whenCharged : row.condition);
    }
    return met;
}

QuestReports resultReports(const Round& round, int finalMoney) {
    const Conditions& game = conditionsOf(round.rules);
    QuestReports reports{{game.score, finalMoney, false}, {game.scores, finalMoney}};
    for (const int condition : game.allSold)
        reports.push_back({condition, std::reduce(round.sold.begin(), round.sold.end())});

    for (int item = 0; item < round.rules.items; ++item) {
        if (!round.recipes.has(item)) continue;
        // Sales are kept by item, not by variant. Where several variants are reported, each gets
        // the full number.
        const int sold = round.sold[item];
        for (int variant = 0; variant < 3; ++variant) {
            if (!round.recipes.onCard(item, variant)) continue;
            const int condition = game.sold[variant][item];
            reports.push_back({condition, sold});
            // Three sold under 557608 also report 3 * 4 = 12 under 551216.
            for (const auto& food : earnings)
                if (food.sold == condition) reports.push_back({food.condition, food.each * sold});
            // Comes after the test of the card, so the first variant that is on it has been
            // reported.
            if (!game.everyVariant) break;
        }
        reports.push_back({game.groups[item >= round.rules.counted], sold});
    }

    reports.insert(reports.end(), {{game.combo, round.bestCombo, false},
                                   {game.combos, round.bestCombo},
                                   {game.played, 1},
                                   {condition::anyGamePlayed, 1}});
    // The code above pushes numbers without asking whether the game has them; the zeros are all
    // taken out here, so this must stay last.
    std::erase_if(reports, [](const QuestReport& report) { return report.condition == 0; });
    return reports;
}

} // namespace cooking
