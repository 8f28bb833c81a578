#pragma once

// Who stands behind a shop's counter: the guest of the seller's card, or else the player.

class GameFloor;

// Once for a shop, when the cards are known. In the player's own, a slot whose card has gone is emptied.
void createVozaziCounter(GameFloor& shop);
// Likewise, at any later time.
void repairCardSlots(GameFloor& shop);
// After the seller's card or the player's look has changed.
void dressClerk(GameFloor& shop);
void showClerk(GameFloor& shop, bool visible);
