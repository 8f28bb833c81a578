#pragma once

#include "Classes/data/Singleton.h"
#include "Classes/data/records/Card.h"
#include "Classes/data/records/RecordList.h"

#include <cstdint>
#include <string_view>

// How the cards are listed.
namespace cardOrder {
inline constexpr int bestGradeFirst = 1, mostAttractionFirst = 2, mostPurchasingPowerFirst = 3,
                     newestFirst = 4;
inline constexpr int reversal = 4; // is added to one of these
inline constexpr int oldestFirst = newestFirst + reversal, asTheyCame = 100;
} // namespace cardOrder

// The guest cards of the building that is shown, and what they refer to.
class CardManager : public Singleton<CardManager> {
public:
    // --- Cards in the order in which they came. Pointers are good until one is added or goes.
    RecordList<Card, &Card::uuid, Same::All, Same::First> cards;
    int getCount() const { return int(cards.size()); }
    void addCardData(Card card) { cards.push_back(std::move(card)); }
    void eraseCardData(std::string_view uuid) { cards.remove(uuid); }
    Card* getCard_uId(std::string_view uuid) { return cards.find(uuid); }
    Card* getCard_cId(int cardId);
    Card* getCard_Index_Random(); // null also when that one is in use
    void setUsed(std::string_view uuid, bool used);
    void setCard(std::string_view uuid, int strengthenNum, int strengthenExp, int pullingBonus,
                 int spendingBonus);

    // --- Their order
    int sorted_mode = cardOrder::newestFirst;
    void cardSortAll() { orders_ = {}; } // after each change of the cards
    Card* getCard_Index(int position);

    // --- One card of each guest, for the collection book
    std::vector<Card> collection_cards;
    void addCollectionCard(Card card) { collection_cards.push_back(std::move(card)); }
    int getCollectionSize() const { return int(collection_cards.size()); }
    Card* getCollectionCard(int position) { return &collection_cards[position]; }

    // --- What the cards' ids stand for. Of several attributes with the same id the first counts.
    std::vector<CardAttribute> attributes;
    void addCardAttributeData(CardAttribute attribute) { attributes.push_back(std::move(attribute)); }
    std::string getTitle(int attribute) const;
    int getValue(int attribute, int strengthenNum) const;
    static std::string getSkillName(int skill);

    // --- For callers outside this project: the game itself uses none of these
    void eraseCardData2(int cardId); // the first of that guest
    void clearCardData() { cards.clear(); }

private:
    // Positions by mode, made when they are first asked for.
    std::array<std::vector<int>, 2 * cardOrder::reversal> orders_;
};

// A number of a card, or one that it earns: more for the card of the month.
int64_t boosted(const Card& card, int value);
// With what strengthening has added.
int64_t attraction(const Card& card);
int64_t purchasingPower(const Card& card);
