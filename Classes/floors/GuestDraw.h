#pragma once

// Who comes to a storey: the guest of a card. A draw may bring nobody.

#include "Classes/data/records/Card.h"

struct Guest;

Guest guestOf(const Card& card, bool special = false);

// One of the owner's cards that isn't in use.
const Card* drawOwnedGuest();
// Likewise; but in the player's own building one in five is of the collection book.
const Card* drawGuest();

// The first four guest slots send their cards to the storeys, the others to the cooking games.
enum class Regulars { ofShops, ofGames };
std::vector<std::string> regularUuids(Regulars which); // as far as the slots are filled
const Card* drawSpecialGuest(Regulars which = Regulars::ofShops);
