/*
 * Draws the card of a coming guest, either at random from the player's cards and the collection
 * book or from the first four guest slots. Null means that nobody comes, and no draw is tried
 * again.
 */
#include "Classes/floors/Guests.h"

#include "Classes/data/records/CardManager.h"
#include "Classes/data/records/Consumer.h"
#include "Classes/data/rules/Session.h"
#include "engine/system/Device.h"

#include <ranges>

using engine::dice;

const Card* drawOwnedGuest() {
    const Card* card = CardManager::shared()->getCard_Index_Random();
    // A drawn card with an id of 1000 or less brings nobody.
    return card && card->cardId > 1000 ? card : nullptr;
}

const Card* drawGuest() {
    const bool ofTheBook = session().isOwner && dice().below(10) >= 8;
    const Card* owned = drawOwnedGuest();
    if (!ofTheBook) return owned;
    CardManager& cards = *CardManager::shared();
    const int position = dice().below(14);
    return position < cards.getCollectionSize() ? cards.getCollectionCard(position) : nullptr;
}

const Card* drawSpecialGuest() {
    std::vector<const Card*> cards;
    for (const Consumer& slot : ConsumerManager::shared()->slots | std::views::take(4)) {
        // Unfilled slots and uuids without a card drop out before the dice are thrown, so the
        // remaining cards have equal chances.
        if (slot.cardUuid == "0") continue;
        if (const Card* card = CardManager::shared()->getCard_uId(slot.cardUuid)) cards.push_back(card);
    }
    return cards.empty() ? nullptr : cards[dice().below(int(cards.size()))];
}
