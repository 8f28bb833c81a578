#pragma once

// Who comes to a storey: the guest of a card. A draw may bring nobody.

#include "Classes/data/records/Card.h"

struct Guest;

Guest guestOf(const Card& card, bool special = false);

// One of the owner's cards that isn't in use.
const Card* drawOwnedGuest();
// Likewise; but in the player's own building one in five is of the collection book.
const Card* drawGuest();
// Of the first four guest slots.
const Card* drawSpecialGuest();
