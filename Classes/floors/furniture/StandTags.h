#pragma once

// Each food comes in three tiers, and so does the tag of its stand. On a storey a stand shows the tier that
// the seller's card knows; the inventory keeps it under the first.

#include <string>
#include <string_view>

struct Card;

// The first tier's. Like the next one it leaves a tag alone that names no food.
std::string getSelldisplay(std::string_view standTag);
// By the first of the card's recipes for that food; unchanged without a card or such a recipe.
std::string displayTag(std::string_view standTag, const Card* seller);
// Whether the card knows exactly that food, and it belongs to such a shop.
bool canSell(std::string_view standTag, const Card* seller, int floorKind);
