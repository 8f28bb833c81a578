#pragma once

// Paying for the ticked rows of a buy list, in both currencies at once.

#include "Classes/data/rules/Purchase.h"

#include <functional>

class BuyList;

// Of diamonds, where both are short.
std::optional<Lack> lackFor(const BuyList& list);

// Takes the price and sends for the clothes. When the server has all of them the player wears them, and the
// function runs, whether or not a screen is still there; after a failure it is dropped.
void buyClothes(const BuyList& list, std::function<void()> worn);
