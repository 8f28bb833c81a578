/*
 * Turns fixed price tables into lists of offers that a caller can show, without changing any
 * state. The widening list and the storey list are built alike: one diamond offer comes first,
 * then a gold offer for each step still to come, of which only the nearest can be other than
 * locked. The rows are counted from 0, so a count of what is already there is also the index of
 * what comes next.
 */
#include "Classes/floors/growth/Offers.h"

#include "Classes/floors/Cell.h"

#include <algorithm>

namespace {

// The attraction counts only for gold.
struct Terms {
    int attraction, gold, diamonds;
};

// clang-format off
// By storey and step.
constexpr Terms wideningTerms[mostStoreys][Cell::widest] = {
    {{ 20,    5000,   2}, { 30,   10000,   2}, { 50,   15000,   3}, { 70,   20000,   5}, {100,   30000,  11}, {150,   50000,  20}},
    {{ 30,   15000,   4}, { 43,   20000,   8}, { 59,   30000,  14}, { 88,   50000,  27}, {133,   80000,  40}, {197,  130000,  66}},
    {{ 50,   21000,   8}, { 80,   34000,  14}, {130,   55000,  27}, {210,   89000,  52}, {340,  144000,  85}, {550,  233000, 138}},
    {{ 40,   34000,  20}, { 57,   55000,  33}, { 91,   89000,  52}, {142,  144000,  85}, {227,  233000, 138}, {363,  377000, 224}},
    {{ 80,  120000,  52}, {130,  230000,  92}, {210,  450000, 165}, {340,  780000, 225}, {550,  890000, 380}, {890, 1210000, 552}},
    {{ 50,   89000,  42}, { 73,  144000,  46}, {119,  233000,  49}, {188,  377000,  53}, {303,  610000,  56}, {487,  987000,  60}},
    {{110,  144000,  56}, {220,  233000,  60}, {330,  377000,  63}, {440,  610000,  67}, {550,  987000,  70}, {660,  987000,  74}},
    {{ 10,  233000,  60}, { 20,  377000,  63}, { 40,  610000,  67}, { 60,  987000,  70}, { 80,  987000,  74}, {100,  987000,  77}},
};
// By storey; the attraction is that of the one below, and the level that of the kind that goes there.
constexpr Terms storeyTerms[mostStoreys] = {
    {100,   44000,  22},
    {150,   80000,  52},
    {197,  240000, 158},
    {550,  546000, 316},
    {363, 1249000, 587},
    {890, 2118000, 587},
    {487, 2118000, 587},
    {550, 2118000, 587},
};
// clang-format on

Offer::State stateOf(bool met) { return met ? Offer::open : Offer::locked; }

} // namespace

// Diamonds waive the attraction; gold does not. Storey 1 at width 2 with attraction 50 gives width
// 3 for 3 diamonds and for 15000 gold, both open, and widths 4 to 6 locked. At attraction 49 the
// gold offer for width 3 is locked too. A width below 0 would index before the row.
std::vector<Offer> wideningOffers(int storey, int width, int attraction, bool underWay) {
    if (storey < 1 || storey > mostStoreys || width >= Cell::widest) return {};
    const auto& steps = wideningTerms[storey - 1];
    const Offer::State next = underWay ? Offer::underWay : Offer::open;
    std::vector<Offer> offers{{width + 1, Price::cash(steps[width].diamonds), next}};
    for (int step = width; step < Cell::widest; ++step) {
        const bool met = step == width && attraction >= steps[step].attraction;
        offers.push_back(
            {step + 1, Price::gold(steps[step].gold), met ? next : Offer::locked, steps[step].attraction});
    }
    return offers;
}

std::vector<Offer> storeyOffers(const TopStorey& top, int level, bool underWay) {
    if (top.number >= mostStoreys) return {};
    // Both tables are read with the same index here, so floorKinds has to be in storey order and
    // have a row for each of the mostStoreys storeys.
    const int needed = floorKinds[top.number].level;
    // Level and full width bind diamonds as well as gold. With no storey yet there is nothing to
    // widen, so only the level counts.
    const bool met = level >= needed && (top.number == 0 || top.width == Cell::widest);
    std::vector<Offer> offers{{top.number + 1, Price::cash(storeyTerms[top.number].diamonds),
                               underWay ? Offer::underWay : stateOf(met), 0, needed}};
    for (int below = top.number; below < mostStoreys; ++below) {
        const Terms& terms = storeyTerms[below];
        // With one full storey and the level reached, attraction 150 opens storey 2 for 80000
        // gold; at 149 only the 52 diamonds would do.
        const Offer::State next =
            underWay ? Offer::underWay : stateOf(met && top.attraction >= terms.attraction);
        offers.push_back({below + 1, Price::gold(terms.gold), below == top.number ? next : Offer::locked,
                          terms.attraction, floorKinds[below].level});
    }
    return offers;
}

int earlyKind(const std::vector<int>& built, int level) {
    const auto isBuilt = [&](const FloorKindData& row) { return std::ranges::count(built, row.kind) > 0; };
    const FloorKindData* last = std::end(floorKinds) - 1;
    // Looks for the first kind that the level still shuts although the kind before it stands. From
    // there it skips those already built, so a kind bought early leads on to the following one.
    // The search ends at the last row, not past it, so there is a row to read whatever is built.
    for (const FloorKindData* gate = floorKinds + 1; gate <= last; ++gate)
        if (level < gate->level && isBuilt(gate[-1])) return std::find_if_not(gate, last, isBuilt)->kind;
    return emptyFloor;
}
