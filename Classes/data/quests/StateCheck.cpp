/*
 * Counts how the storeys, the furniture, the cards and the player stand at this moment and hands
 * the results to the caller's report callback as a condition id and a value. run() goes through
 * the table of groups and calls a group's counting function when one of the ids asked for lies in
 * its range. The functions take the storeys from the check and nearly everything else from the
 * shared managers. The storeys have to come from the lowest up, since the furniture counts take
 * the last one of a kind for the highest.
 */
#include "Classes/data/quests/StateCheck.h"

#include "Classes/StoreVal.h"
#include "Classes/data/design/CardGrades.h"
#include "Classes/data/design/Gender.h"
#include "Classes/data/quests/CountedPieces.h"
#include "Classes/data/quests/QuestConditions.h"
#include "Classes/data/quests/QuestDataManager.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/records/Consumer.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/data/rules/CardPlaces.h"
#include "Classes/data/rules/Stock.h"

#include <set>

namespace {

using Check = const StateCheck&;
using namespace condition;

// --- Furniture

bool matches(const CountedPiece& row, const ItemData& item) {
    switch (row.test) {
    case CountedPiece::atlas:
        return item.atlas == row.text;
    case CountedPiece::whole:
        return item.tag == row.text;
    case CountedPiece::start:
        return item.tag.starts_with(row.text);
    case CountedPiece::themed:
        // The text has to follow the theme directly: for the text "_sofa" the tag "modern_sofa_2"
        // counts, while "modern_red_sofa" and "sofa_2" do not.
        return std::ranges::any_of(
            std::array<std::string_view, 4>{"normal", "modern", "romantic", "oriental"},
            [&](std::string_view theme) {
                const std::string_view tag = item.tag;
                return tag.starts_with(theme) && tag.substr(theme.size()).starts_with(row.text);
            });
    }
    return false;
}

enum Over { highestOfKind, allOfKind };

// Counts the placed items for each row of a table. A row without a kind looks at every storey; one
// with a kind looks at all storeys of that kind or, with highestOfKind, at the topmost of them.
template<const auto& rows, Over over = highestOfKind> void pieces(Check check) {
    for (const CountedPiece& row : rows) {
        std::set<int> storeys;
        for (const StoreyFacts& storey : check.storeys) {
            if (row.kind && storey.kind != row.kind) continue;
            // Clearing before each insertion leaves just the last match: of storeys 2, 5 and 7 of
            // one kind only 7 remains.
            if (row.kind && over == highestOfKind) storeys.clear();
            storeys.insert(storey.number);
        }
        int count = 0;
        for (const int storey : storeys)
            for (const ItemData* item : ItemDataManager::shared()->placedList.on(storey))
                count += matches(row, *item);
        // A row that finds nothing is not reported, unlike the stored items below, which are told
        // at zero too.
        if (count) check.report(row.condition, count);
    }
}

void storedItems(Check check) {
    const auto& owned = ItemDataManager::shared()->invenList;
    check.report(sugarDoughnutStandsStored, int(std::ranges::count_if(owned, [](const ItemData& item) {
                     return item.stage == 0 && item.tag.starts_with("normal_floor_doughnut_1_sugardoughnut");
                 })));
    check.report(itemsStored, int(owned.size()));
}

// --- Storeys

using OfStorey = void (*)(Check, const StoreyFacts&);
template<OfStorey tell> void shops(Check check) {
    for (const StoreyFacts& storey : check.storeys)
        if (isCookingShop(storey.kind)) tell(check, storey);
}
template<OfStorey tell> void sports(Check check) {
    for (const StoreyFacts& storey : check.storeys)
        if (!isCookingShop(storey.kind)) tell(check, storey);
}

void present(Check check, const StoreyFacts& storey) { check.report(floorBuilt(storey.kind), 1); }
void width(Check check, const StoreyFacts& storey) { check.report(extension(storey.kind), storey.extension); }
void takings(Check check, const StoreyFacts& storey) { check.report(income(storey.kind), storey.totalMoney); }

void worth(Check check, const StoreyFacts& storey) {
    const int pulling = condition::attraction(storey.kind);
    check.report(pulling, storey.pulling);
    // The id for spending lies next to the one for pulling: one below it for cooking shops, one
    // above it for the others.
    check.report(pulling + (isCookingShop(storey.kind) ? -1 : 1), storey.spending);
}

void worthAndTakings(Check check, const StoreyFacts& storey) { worth(check, storey), takings(check, storey); }

// Each storey reports every height from 2 up to its own, at most 11: storey 4 gives 2, 3 and 4,
// storey 1 gives none. Storeys 3 and 4 together report 2 and 3 twice, each time with the value 1.
void height(Check check) {
    for (const StoreyFacts& storey : check.storeys)
        for (int reached = 2; reached <= std::min(storey.number, 11); ++reached)
            check.report(storeyBuilt(reached), 1);
}

// --- Cards

void ownedCards(Check check) {
    const auto& owned = CardManager::shared()->cards;
    // gradeNumber() keeps the last digit, so grades 3 and 103 count together. A grade without
    // cards is left out, while the total is told even at zero.
    for (const int grade : {goldGrade, vipGrade, royalGrade})
        if (const auto count = std::ranges::count(owned, grade, &Card::gradeNumber))
            check.report(cardsOwned(grade), int(count));
    check.report(allCardsOwned, int(owned.size()));
}

// Tells which kinds of storey have a card in the seller's or the tycoon's slot, once for any grade
// and once for the card's own. The set merges equal finds: two storeys of one kind with sellers of
// the same grade give two reports, not four.
void cardsAtWork(Check check) {
    std::set<std::array<int, 3>> found; // slot, grade or 0 for any, kind: the order of the reports
    for (const StoreyFacts& storey : check.storeys) {
        if (storey.number >= 10) continue;
        // Has to come before the slots are read, so that the cards counted are those in place
        // after the repair.
        check.repairCardSlots(storey.number);
        for (const auto slot : {cards::sellerSlot, cards::tycoonSlot}) {
            const Card* card = cards::onFloor(storey.number, slot);
            // An empty slot gets grade 0, which the range check turns away along with grades
            // outside normal to royal.
            const int grade = card ? card->gradeNumber() : 0;
            if (grade >= normalGrade && grade <= royalGrade)
                found.insert({{slot, 0, storey.kind}, {slot, grade, storey.kind}});
        }
    }
    for (const auto& [slot, grade, kind] : found) check.report(cardAtWork(kind, slot, grade), 1);
}

void regulars(Check check) {
    check.report(regularsPlaced,
                 int(std::ranges::count_if(ConsumerManager::shared()->slots,
                                           [](const Consumer& slot) { return slot.cardUuid != "0"; })));
}

// --- The player

void ingredients(Check check) {
    for (const QuestReport& report : stock::reports()) check.report(report.condition, report.value);
}

// Hands over to the quest manager without passing the check on, so the given storeys and the
// report callback take no part here.
void stats(Check) { QuestDataManager::shared()->stat_check(); }
void level(Check check) { check.report(levelReached, StoreVal::shared()->Level); }
void logins(Check check) { check.report(loginCount, StoreVal::shared()->login_count); }

// The two pieces are told separately and by their whole tag: a man in "top_004" reports the top
// whatever else he wears. Any other gender code reports nothing.
void outfit(Check check) {
    const StoreVal& player = *StoreVal::shared();
    if (player.gender != genderMale && player.gender != genderFemale) return;
    const std::string number = player.gender == genderMale ? "004" : "104";
    if (player.avatar[slotTop].tag == "top_" + number) check.report(topWorn, 1);
    if (player.avatar[slotBottoms].tag == "bottoms_" + number) check.report(bottomsWorn, 1);
}

void achievements(Check check) {
    check.report(
        achievementsRewarded,
        int(std::ranges::count_if(QuestDataManager::shared()->questDataVector, [](const QuestData& quest) {
            return quest.questId >= 1999 && quest.npcCode == NoNpc && quest.state == questRewarded;
        })));
}

// In the order in which they report; some overlap.
constexpr struct {
    // The upper bound is outside the range: 553850 runs outfit and then cardsAtWork, 553899 only
    // cardsAtWork, and 553950 cardsAtWork and then the stands.
    int from, below;
    void (*count)(Check);
} groups[] = {
    {550025, 550040, ingredients},
    {551200, 551300, shops<worthAndTakings>},
    {551600, 551700, pieces<counted::tables>},
    {551700, 551800, pieces<counted::chairs>},
    {551800, 551900, height},
    {551900, 552000, shops<present>},
    {552000, 552100, sports<present>},
    {552100, 552200, stats},
    {552400, 552700, ownedCards},
    {552800, 552900, level},
    {553200, 553300, storedItems},
    {553300, 553400, logins},
    {553600, 553700, pieces<counted::displays>},
    {553800, 553899, outfit},
    {553700, 554000, cardsAtWork},
    {553900, 554100, pieces<counted::stands>},
    {554100, 554200, pieces<counted::pots>},
    {554200, 554300, shops<width>},
    {554400, 554500, pieces<counted::frames>},
    {554700, 554800, pieces<counted::floorPieces, allOfKind>},
    {554800, 554900, regulars},
    {555000, 555100, achievements},
    {555600, 555700, pieces<counted::equipment>},
    {555900, 556000, sports<takings>},
    {556000, 556100, sports<worth>},
    {556100, 556200, sports<width>},
    {557000, 557500, pieces<counted::wallPieces>},
    {558201, 558210, pieces<counted::decorations>},
};

} // namespace

// A group runs at most once, however many of its conditions are asked for, and in the order of the
// table, not of the ids. An id outside all ranges has no effect. The report has to be set, as
// calling an empty std::function throws.
void StateCheck::run(std::span<const int> conditions) const {
    for (const auto& group : groups)
        if (std::ranges::any_of(conditions, [&](int id) { return id >= group.from && id < group.below; }))
            group.count(*this);
}
