#pragma once

// How cards come and go.

#include "Classes/data/records/Card.h"

#include <functional>
#include <string_view>
#include <vector>

namespace cards {

// The cards that a tutorial lends are none: they stay where they are.
inline bool isGuest(const Card& card) { return card.cardId > 1000; }

// Every whole record of an answer that tells of new cards; a pack's records end with their uuid.
std::vector<Card> read(std::string_view answer, bool withUuid);

// Whether it is one of the collection book, of which the player has none yet.
bool isNewToCollection(const Card& card);
void announceCollection();

int salePrice(const Card& card);
// The card goes, and the gold comes, when the server has answered. A card in use is not sold.
void sell(const std::string& uuid, std::function<void()> sold);

} // namespace cards
