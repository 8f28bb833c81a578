#pragma once

// What the shop lists of furniture and in which order, and what selling does.

#include "Classes/data/records/ItemData.h"

#include <span>

// An offer, or all stored pieces of one tag under the first of them.
struct StackedItem {
    ItemData item;
    int count = 1;
};
using Stacks = std::vector<StackedItem>;

namespace catalogue {

// By positions in the shop, or in the inventory; in that order.
Stacks offers(std::span<const int> positions);
Stacks owned(std::span<const int> positions);

// The level that the player has just reached opened it, and the shop has not been left since.
bool isNew(const ItemData& item);
// The new and the reduced ones; each group keeps its order.
void putNewsFirst(Stacks& offers);
// A shop is offered the stands of its own first recipes, and takes any of its own from the inventory.
bool standFits(std::string_view tag, int floorKind, bool offered);

// Why an offer can't be bought yet, as its tile says it; empty if it can.
std::string lockText(const ItemData& offer);
// "30% Sale !!"; empty for an item without a price.
std::string saleText(const ItemData& offer);

// So many stored pieces, or as many as there are. Gold and inventory change at once, whatever the answer.
void sell(const std::string& tag, int count);

} // namespace catalogue
