#pragma once

// A game that the tycoon plays alone. It earns less than the player would, and the storey pays it out later.

#include "Classes/minigames/cooking/Rules.h"

#include <functional>

struct Card;

namespace cooking {

// What so many customers leave, from the start of the table of orders.
int autoPlayAmount(const Rules& rules, const Card& tycoon, int customers);
// Draws the number of customers, and tells the quests. Gives the amount.
int planAutoPlay(const Rules& rules, const Card& tycoon);
// It runs from now on. The function follows the server's answer, whether or not the screen is still there.
void beginAutoPlay(const Rules& rules, int amount, std::function<void()> stored);

} // namespace cooking
