/*
 * Turns what happened to a customer into counts for quests. report() gathers the facts from the
 * customer, its figure and its card; reportsOf() then picks the table of the occasion and collects
 * each row whose shop and conditions fit. The tables hold all the rules, so a new quest condition
 * usually means a new row and no new code. A row reports either 1 or the gold that was paid. Since
 * reportsOf() works from plain facts, it needs no living customer.
 */
#include "Classes/floors/shop/CustomerReports.h"

#include "Classes/avatar/Person.h"
#include "Classes/data/design/Foods.h"
#include "Classes/data/design/Gender.h"
#include "Classes/data/design/StandFoods.h"
#include "Classes/floors/shop/Customer.h"
#include "Classes/floors/shop/VozaziFloor.h"
#include "engine/system/Log.h"

namespace {

// What is left out doesn't matter.
struct When {
    // -1 stands for "any line" because 0 is a real one, the first of its list. In the other fields
    // empty, false or 0 leaves the matter open.
    int line = -1;
    std::string_view hair{};
    bool male = false;
    int grade = 0, food = 0;

    // All conditions given must hold together. A row can ask for a man but not for a woman, and it
    // cannot ask for grade 0, a customer without a card.
    bool fits(const CustomerFacts& facts) const {
        return (line < 0 || line == facts.line) && (hair.empty() || hair == facts.hair) &&
               (!male || facts.male) && (!grade || grade == facts.grade) && (!food || food == facts.food);
    }
};

constexpr int anyShop = 0;
// `one` counts the occasion itself, `gold` the sum that was passed to report().
enum Amount { one, gold };

struct Row {
    int shop, condition;
    When when{};
    Amount amount = one;
};

constexpr Row tip[] = {
    {doughnutShop, 550210},
    {doughnutShop, 551213, {}, gold},
    {doughnutShop, 550214, {.line = 0}},
    {doughnutShop, 550215, {.line = 1}},
    {doughnutShop, 550216, {.line = 2}},
    {doughnutShop, 550211, {.line = 3}},
    {doughnutShop, 550217, {.hair = "hair_001"}},
    {doughnutShop, 550219, {.hair = "hair_001"}},
    {doughnutShop, 550253, {.hair = "hair_002"}},
    {doughnutShop, 550251, {.hair = "hair_004"}},
    {doughnutShop, 550252, {.hair = "hair_006"}},
    {doughnutShop, 550217, {.hair = "hair_101"}},
    {doughnutShop, 550218, {.hair = "hair_101"}},
    {doughnutShop, 550253, {.hair = "hair_102"}},
    {doughnutShop, 550212, {.hair = "hair_103"}},
    {doughnutShop, 550252, {.hair = "hair_104"}},
    {doughnutShop, 550213, {.hair = "hair_005", .male = true}},
    {gimbapShop, 550220},
    {gimbapShop, 551233, {}, gold},
    {gimbapShop, 550228, {.hair = "hair_103"}},
    {gimbapShop, 550221, {.line = 3}},
    {gimbapShop, 550227, {.line = 4}},
    {gimbapShop, 550222, {.grade = 1}},
    {gimbapShop, 550223, {.grade = 2}},
    {gimbapShop, 550224, {.grade = 3}},
    {gimbapShop, 550225, {.grade = 4}},
    {gimbapShop, 550226, {.grade = 5}},
    {sushiShop, 550230},
    {sushiShop, 551253, {}, gold},
    {sushiShop, 550232, {.line = 0}},
    {sushiShop, 550233, {.line = 1}},
    {sushiShop, 550234, {.line = 2}},
    {sushiShop, 550231, {.line = 3}},
    {sushiShop, 550235, {.grade = 1}},
    {sushiShop, 550236, {.grade = 2}},
    {sushiShop, 550237, {.grade = 3}},
    {sushiShop, 550238, {.grade = 4}},
    {sushiShop, 550239, {.grade = 5}},
    {toastShop, 550240},
    {toastShop, 551273, {}, gold},
    {toastShop, 550241, {.line = 3}},
    {anyShop, 558221},
    {anyShop, 550299},
};

// Two rows with the same condition mean "either": 551119 counts "hair_003" and "hair_004", and
// once per customer, who has one hair. Lines are indexes into returnLines. Calling a customer back
// brings no gold, so no row here asks for it.
constexpr Row caught[] = {
    {doughnutShop, 551111},
    {doughnutShop, 551118, {.line = 1}},
    {doughnutShop, 551115, {.line = 2}},
    {doughnutShop, 557813, {.line = 3}},
    {doughnutShop, 551119, {.hair = "hair_004"}},
    {doughnutShop, 551119, {.hair = "hair_003"}},
    {doughnutShop, 551116, {.hair = "hair_003"}},
    {gimbapShop, 551121},
    {gimbapShop, 551125, {.line = 2}},
    {gimbapShop, 551129, {.hair = "hair_003"}},
    {sushiShop, 551131},
    {sushiShop, 551135, {.line = 2}},
    {toastShop, 551141},
    {toastShop, 551145, {.line = 2}},
    {anyShop, 558221},
};

constexpr Row order[] = {
    {anyShop, 558211},
    {anyShop, 558221},
    {anyShop, 551216, {.food = 2201002}, gold},
    {anyShop, 551217, {.food = 2201004}, gold},
    {doughnutShop, 551214, {}, gold},
    {doughnutShop, 551110},
    {doughnutShop, 551112, {.line = 0}},
    {doughnutShop, 551108, {.line = 0, .food = 2201006}},
    {doughnutShop, 551113, {.line = 1}},
    {doughnutShop, 551106, {.line = 1, .food = 2201004}},
    {doughnutShop, 551114, {.line = 2}},
    {doughnutShop, 551153, {.hair = "hair_101"}},
    {doughnutShop, 551117, {.hair = "hair_103"}},
    {doughnutShop, 551104, {.hair = "hair_102"}},
    {doughnutShop, 551105, {.hair = "hair_102"}},
    {doughnutShop, 551152, {.hair = "hair_001"}},
    {doughnutShop, 551104, {.hair = "hair_002"}},
    {doughnutShop, 551101, {.hair = "hair_005"}},
    {doughnutShop, 551102, {.hair = "hair_004"}},
    {doughnutShop, 557928, {.grade = 3, .food = 2201005}},
    {gimbapShop, 551150, {.hair = "hair_004"}},
    {gimbapShop, 551151, {.hair = "hair_003", .food = 2202003}},
    {gimbapShop, 551234, {}, gold},
    {gimbapShop, 551120},
    {gimbapShop, 551122, {.line = 0}},
    {gimbapShop, 551123, {.line = 1}},
    {gimbapShop, 551124, {.line = 2}},
    {gimbapShop, 551126, {.grade = 2}},
    {gimbapShop, 551127, {.hair = "hair_001"}},
    {gimbapShop, 551128, {.hair = "hair_101"}},
    {sushiShop, 551254, {}, gold},
    {sushiShop, 551130},
    {sushiShop, 551132, {.line = 0}},
    {sushiShop, 551133, {.line = 1}},
    {sushiShop, 551134, {.line = 2}},
    {toastShop, 551274, {}, gold},
    {toastShop, 551140},
    {toastShop, 551142, {.line = 0}},
    {toastShop, 551143, {.line = 1}},
    {toastShop, 551144, {.line = 2}},
    {anyShop, 551199},
};

// A toast shop has no row of its own here, so a regular there counts for 558222 alone; in the
// other three shops two rows fit.
constexpr Row regular[] = {
    {doughnutShop, 554821},
    {gimbapShop, 554833},
    {sushiShop, 554835},
    {anyShop, 558222},
};

// "hair_003" gives two reports in the doughnut shop and one in the gimbap shop. Sushi and toast
// shops have no row, so nothing is reported there.
constexpr Row angry[] = {
    {doughnutShop, 551103},
    {doughnutShop, 551107, {.hair = "hair_003"}},
    {gimbapShop, 551109, {.hair = "hair_003"}},
};

constexpr Row noFood[] = {
    {doughnutShop, 557810, {.line = 0}}, {doughnutShop, 557812, {.line = 1}},
    {doughnutShop, 557817, {.line = 4}}, {doughnutShop, 557815, {.line = 7}},
    {doughnutShop, 557811, {.line = 9}}, {gimbapShop, 557830, {.line = 0}},
    {gimbapShop, 557832, {.line = 7}},   {gimbapShop, 557831, {.line = 9}},
    {sushiShop, 557850, {.line = 0}},    {sushiShop, 557851, {.line = 9}},
    {toastShop, 557870, {.line = 0}},    {toastShop, 557871, {.line = 9}},
};

constexpr Row noWay[] = {
    {anyShop, 557816, {.line = 0}},
};

constexpr Row noSeat[] = {
    {doughnutShop, 557814, {.line = 3}},
};

// By Occasion.
constexpr std::span<const Row> tables[] = {tip, caught, order, regular, angry, noFood, noWay, noSeat};

} // namespace

QuestReports reportsOf(Occasion occasion, const CustomerFacts& facts) {
    QuestReports reports;
    // A food that belongs to a stand has a condition of its own, which goes in ahead of the
    // table's rows.
    if (const StandFood* food = standFood(foodRow(facts.food)); food && occasion == Occasion::order)
        reports.push_back({food->ordered, 1});
    // There is no stop at the first match, as one occasion can feed many conditions. The
    // Occasion's number is the index, so a new one needs its table at the same position in
    // `tables`.
    for (const Row& row : tables[int(occasion)])
        if ((row.shop == anyShop || row.shop == facts.shop) && row.when.fits(facts))
            reports.push_back({row.condition, row.amount == gold ? facts.gold : 1});
    return reports;
}

void report(Occasion occasion, const Customer& customer, int line, int paid) {
    const Card* card = customer.card();
    if (!card && paid) engine::log("현재 이 카드는 없는 카드입니다. ");
    // Without a card the grade is 0, which fits just the rows that name no grade. orderFood is a
    // row in `foods`, while the tables use the food's code, so it is translated here; reportsOf()
    // turns it back to look for a stand.
    const CustomerFacts facts{.shop = customer.shop.getVozazi(),
                              .line = line,
                              .gold = paid,
                              .hair = customer.figure->worn(ClothingKind::Hair).id,
                              .male = customer.figure->gender == genderMale,
                              .grade = card ? card->gradeNumber() : 0,
                              .food = getFoodTagByIndex_Type(customer.orderFood)};
    tellQuests(reportsOf(occasion, facts));
}
