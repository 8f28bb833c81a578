/*
 * Finds and changes the guest cards, works out what they are worth and lists them in the chosen
 * order. getCard_Index() sorts positions and leaves the cards where they are; each mode's
 * positions are kept until cardSortAll() drops them. The sorting compares boosted values, so the
 * multiplier in StoreVal also affects the order.
 */
#include "Classes/data/records/CardManager.h"

#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"
#include "Classes/data/player/Texts.h"
#include "engine/system/Device.h"

#include <numeric>

int64_t boosted(const Card& card, int value) {
    if (!card.isCardOfMonth) return value;
    return static_cast<int64_t>(static_cast<float>(value) * StoreVal::shared()->cardOfMonthMultiplier);
}
// Each part is cut to a whole number before the sum: with a multiplier of 1.5, a pulling of 5 and
// a bonus of 3 give 7 + 4 = 11, not 12.
int64_t attraction(const Card& card) {
    return boosted(card, card.pulling) + boosted(card, card.pullingBonus);
}
int64_t purchasingPower(const Card& card) {
    return boosted(card, card.spending) + boosted(card, card.spendingBonus);
}

// --- Cards

void CardManager::eraseCardData2(int cardId) {
    if (const Card* card = getCard_cId(cardId)) cards.erase(cards.begin() + (card - cards.data()));
}

Card* CardManager::getCard_cId(int cardId) { return firstWith(cards, &Card::cardId, cardId); }

Card* CardManager::getCard_Index_Random() {
    if (cards.empty()) return nullptr;
    Card& card = cards[engine::dice().below(getCount())];
    return card.isUsed() ? nullptr : &card;
}

void CardManager::setUsed(std::string_view uuid, bool used) {
    for (Card& card : cards)
        if (card.uuid == uuid) card.used = used;
}

void CardManager::setCard(std::string_view uuid, int strengthenNum, int strengthenExp, int pullingBonus,
                          int spendingBonus) {
    for (Card& card : cards) {
        if (card.uuid != uuid) continue;
        card.strengthenNum = strengthenNum;
        card.strengthenExp = strengthenExp;
        card.pullingBonus = pullingBonus;
        card.spendingBonus = spendingBonus;
    }
}

// --- Their order

namespace {
// These index the rows that sorted() builds, so both have to keep the same order; the last one is
// their count.
enum Value { grade, pulling, spending, acquired, values };

struct Order {
    std::array<Value, 3> by; // the first that differs decides
    bool highestFirst = false;
};
} // namespace

// The entry for a mode is at mode - 1. The fourth is not sorted by, since getCard_Index() turns
// mode 4 into 8.
static constexpr Order orders[] = {
    {{grade, pulling, spending}, true}, {{pulling, grade, spending}, true},
    {{spending, grade, pulling}, true}, {}, // the last one, read from its end
    {{grade, pulling, spending}},       {{pulling, grade, spending}},
    {{spending, grade, pulling}},       {{acquired, acquired, acquired}},
};

static std::vector<int> sorted(const std::vector<Card>& cards, const Order& order) {
    std::vector<std::array<int64_t, values>> all;
    for (const Card& card : cards) {
        const int64_t stamp = toNumber64(std::string_view(card.uuid).substr(0, 15));
        all.push_back({card.gradeNumber(), attraction(card), purchasingPower(card), stamp});
    }
    const auto before = [&](int a, int b) {
        for (const Value by : order.by)
            if (all[a][by] != all[b][by]) return (all[a][by] > all[b][by]) == order.highestFirst;
        return false;
    };
    // Take cards A, B and C of grades 1, 1 and 3, otherwise equal, best grade first: C changes
    // places with A, which gives C, B, A. Equal cards therefore need not stay in the order in
    // which they came, and a stable sort would list them differently.
    std::vector<int> places(all.size());
    std::iota(places.begin(), places.end(), 0);
    // Players know the order that these exchanges give to equal cards.
    for (auto at = places.begin(); at != places.end(); ++at)
        std::iter_swap(at, std::min_element(at, places.end(), before));
    return places;
}

Card* CardManager::getCard_Index(int position) {
    if (sorted_mode < 1 || sorted_mode > int(orders_.size())) return &cards[position];
    const bool fromEnd = sorted_mode == cardOrder::newestFirst;
    const int mode = fromEnd ? cardOrder::oldestFirst : sorted_mode;
    auto& places = orders_[mode - 1];
    // Only the number of cards is compared, so a change that keeps it, such as strengthening,
    // reaches the order only after cardSortAll().
    if (places.size() != cards.size()) places = sorted(cards, orders[mode - 1]);
    // The position has to be within 0 to getCount() - 1. Newest first reads from the other end: of
    // 10 cards, position 0 takes places[9].
    return &cards[places[fromEnd ? getCount() - 1 - position : position]];
}

// --- What the cards' ids stand for

std::string CardManager::getTitle(int attribute) const {
    const auto found = std::ranges::find(attributes, attribute, &CardAttribute::id);
    return found == attributes.end() ? std::string() : found->title;
}

// Levels 2 and 4 add one each: a base value of 3 stays 3 at level 1, is 4 at level 3 and 5 at
// level 5. An unknown id is worth 0.
int CardManager::getValue(int attribute, int strengthenNum) const {
    const auto found = std::ranges::find(attributes, attribute, &CardAttribute::id);
    return found == attributes.end() ? 0 : found->baseValue + (strengthenNum >= 2) + (strengthenNum >= 4);
}

std::string CardManager::getSkillName(int skill) {
    const bool known = (skill >= 1 && skill <= 6) || (skill >= 11 && skill <= 17);
    return known ? textOf("card_skill" + std::to_string(skill)) : std::string();
}
