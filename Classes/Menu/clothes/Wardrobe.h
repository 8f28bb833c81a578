#pragma once

// The clothes that the player owns, and which of them are worn.

#include "Classes/Menu/clothes/ClothesParts.h"
#include "Classes/avatar/Look.h"

#include <optional>

namespace wardrobe {

// Copies, in the inventory's order: marking one sorts the inventory anew.
std::vector<ItemData> itemsOf(const ClothesPart& part);
bool owns(const ClothesPart& part, std::string_view tag);
// The one that is worn again when a set comes off.
std::optional<ItemData> basicItem(const ClothesPart& part);

// One for each tag.
struct invenItemData {
    ItemData item; // the first of them
    int ownedCount = 1;
};
std::vector<invenItemData> stacksOf(const ClothesPart& part);

// The item of this part in a look; empty for no set.
std::string tagOf(const ClothesPart& part, const Look& look);

// On the server, in memory and in the cache.
void markWorn(ItemData item, bool worn);
// None of this part is marked as worn any more.
void findBefore(const ClothesPart& part);

// These clothes become the player's outfit: the storeys' attraction follows at once, the figures in the
// building and the stored record with its next tick.
void setOutfit(const Look& look);
// The same for owned clothes, with the marks of the single items that change.
void applyCharacter(const Look& look);

} // namespace wardrobe
