/*
 * Decides what the shop offers, how a garment changes a look, and what the changes cost. Fitting
 * keeps the look on the figure together with the list of garments that are still on it, and both
 * change in tryOn through dressedIn. BuyList copies those garments into rows that can be ticked,
 * and adds up gold and diamonds apart. The purchase uses dressedIn too, so the figure and the
 * outfit that is paid for follow the same rules.
 */
#include "Classes/Menu/clothes/Fitting.h"

#include "Classes/Menu/clothes/Wardrobe.h"
#include "Classes/StoreVal.h"
#include "Classes/avatar/Clothes.h"
#include "Classes/avatar/Outfit.h"
#include "Classes/avatar/PlayerLook.h"
#include "Classes/data/rules/Seasons.h"

#include <algorithm>
#include <climits>

// --- What is sold

Price Garment::price() const {
    // A price in diamonds wins over one in gold: cash 30 and gold 500 cost 30 diamonds, cash 0 and
    // gold 500 cost 500 gold.
    const bool diamonds = record.cash != 0 || part->kind == ClothingKind::Set;
    return diamonds ? Price::cash(record.cash) : Price::gold(record.gold);
}

bool Garment::owned() const { return wardrobe::owns(*part, record.tag); }

bool Garment::limited() const {
    static constexpr std::string_view always[] = {"set_009", "set_109"};
    static constexpr std::string_view seasonal[] = {"set_007", "set_008", "set_107", "set_108"};
    return std::ranges::count(always, record.tag) ||
           (season().scenery != Season::halloween && std::ranges::count(seasonal, record.tag));
}

std::vector<Garment> garmentsOf(const ClothesPart& part, int gender) {
    const ClothingCatalogue& catalogue = catalogueOf(part.kind);
    std::vector<Garment> garments;
    for (const std::string& tag : catalogue.tags(gender)) {
        // Compares as text, which works because the numbers are padded to three digits: top_070
        // lies between top_065 and top_073.
        const auto holds = [&](const ClothesPart::Range& ids) { return ids.first <= tag && tag <= ids.last; };
        if (std::ranges::none_of(part.unsold, holds)) garments.push_back({&part, *catalogue.find(tag)});
    }
    return garments;
}

// --- Trying on

static void takeSetOff(Look& look) {
    // Goes by what the player wears, not by what was tried on before the set. A top tried on ahead
    // of the set does not come back. Without a basic item the slot stays as it is.
    const Look own = playerLook();
    for (const ClothingKind kind : setPieces) {
        const ClothesPart& part = partOf(kind);
        if (setOf(own).empty())
            look.items[part.slot()] = own.items[part.slot()];
        else if (const auto basic = wardrobe::basicItem(part))
            look.items[part.slot()] = basic->tag;
    }
}

Look dressedIn(Look look, const Garment& garment) {
    const ClothingKind kind = garment.part->kind;
    const std::string& tag = garment.record.tag;
    if (kind == ClothingKind::Set) {
        look.items[slotTop] = StoreVal::getTopNum_setTag(look.gender, tag);
        look.items[slotBottoms] = StoreVal::getBottomsNum_setTag(look.gender, tag);
        look.items[slotShoes] = StoreVal::getShoesNum_setTag(look.gender, tag);
        return look;
    }
    const std::string set = setOf(look);
    // Hair takes off only a set that covers it, a face none, and a single piece whichever set is
    // on. This comes before the slot is written, or the player's own top would replace the new
    // one.
    if (kind == ClothingKind::Hair ? coversHair(set) : kind != ClothingKind::Face && !set.empty())
        takeSetOff(look);
    look.items[garment.part->slot()] = tag;
    return look;
}

Fitting::Fitting() : look_(playerLook()) {}

bool Fitting::tryOn(const Garment& garment) {
    if (garment.owned() || garment.limited()) return false;
    const ClothingKind kind = garment.part->kind;
    const Look look = dressedIn(look_, garment);
    // One without pieces.
    if (kind == ClothingKind::Set && setOf(look).empty()) return false;
    look_ = look;
    // True for new hair on a set from the shop that stays on; the set the player already wears
    // keeps its hat. A face leaves the answer as it was.
    if (kind != ClothingKind::Face)
        hatOff_ = kind == ClothingKind::Hair && setOf(look) != setOf(playerLook());

    // A set begins the list anew; otherwise what is still on stays in it.
    std::erase_if(changes_, [&](const Garment& earlier) {
        // With a top and shoes in the list, another top replaces the first and the shoes stay.
        // Hair that takes a set off also drops that set from the list.
        return kind == ClothingKind::Set || earlier.part == garment.part ||
               wardrobe::tagOf(*earlier.part, look) != earlier.record.tag;
    });
    changes_.push_back(garment);
    // The parts are elements of one array, so ordering their addresses gives the order of the
    // tabs.
    std::ranges::sort(changes_, {}, &Garment::part);
    return true;
}

// --- The list

BuyList::BuyList(const std::vector<Garment>& garments) {
    for (const Garment& garment : garments) rows_.push_back({garment});
}

void BuyList::toggleRow(int index) {
    rows_[index].ticked = !rows_[index].ticked;
    // The next touch on "select all" therefore ticks every row, and only the one after it clears
    // them.
    allSelected_ = false;
}

void BuyList::toggleSelectAll() {
    allSelected_ = !allSelected_;
    for (Row& row : rows_) row.ticked = allSelected_;
}

const Garment* BuyList::ticked(ClothingKind kind) const {
    for (const Row& row : rows_)
        if (row.ticked && row.garment.part->kind == kind) return &row.garment;
    return nullptr;
}

int BuyList::total(bool diamonds) const {
    // Summed in 64 bits and then cut to the range of int: two prices of 1,500,000,000 give
    // 2,147,483,647, not a negative total.
    int64_t sum = 0;
    for (const Row& row : rows_)
        if (const Price price = row.garment.price(); row.ticked && price.diamonds == diamonds)
            sum += price.amount;
    return int(std::clamp<int64_t>(sum, 0, INT_MAX));
}
