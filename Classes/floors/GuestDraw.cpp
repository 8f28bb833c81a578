/*
 * Chooses which card's guest comes, from the owner's cards, the collection book or the guest
 * slots. A draw happens once and isn't repeated, so callers must expect null. The pointers are the
 * managers' own.
 */
#include "Classes/floors/GuestDraw.h"

#include "Classes/data/records/CardManager.h"
#include "Classes/data/records/Consumer.h"
#include "Classes/data/rules/Session.h"
#include "engine/system/Device.h"

using engine::dice;

const Card* drawOwnedGuest() {
    const Card* card = CardManager::shared()->getCard_Index_Random();
    return card && card->cardId > 1000 ? card : nullptr;
}

const Card* drawGuest() {
    // The rolls 8 and 9 of 0 to 9 choose the book, and then the owned card is dropped. A book of
    // 10 cards leaves positions 10 to 13 without a guest.
    const bool ofTheBook = session().isOwner && dice().below(10) >= 8;
    const Card* owned = drawOwnedGuest();
    if (!ofTheBook) return owned;
    CardManager& cards = *CardManager::shared();
    const int position = dice().below(14);
    return position < cards.getCollectionSize() ? cards.getCollectionCard(position) : nullptr;
}

std::vector<std::string> regularUuids(Regulars which) {
    constexpr size_t shopSlots = 4;
    const auto& slots = ConsumerManager::shared()->slots;
    std::vector<std::string> uuids;
    // Slots 0 to 3 count as shops, 4 and up as games; "0" marks an unfilled slot.
    for (size_t at = 0; at < slots.size(); ++at)
        if ((at < shopSlots) == (which == Regulars::ofShops) && slots[at].cardUuid != "0")
            uuids.push_back(slots[at].cardUuid);
    return uuids;
}

const Card* drawSpecialGuest(Regulars which) {
    std::vector<const Card*> cards;
    for (const std::string& uuid : regularUuids(which))
        if (const Card* card = CardManager::shared()->getCard_uId(uuid)) cards.push_back(card);
    return cards.empty() ? nullptr : cards[dice().below(int(cards.size()))];
}
