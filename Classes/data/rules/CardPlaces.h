#pragma once

// Where cards are at work: in the places of the regular guests, and on the storeys. Memory and cache change
// at once, and the requests go out under the loading guard.

#include <string>

struct Card;

namespace cards {

// It may be put anywhere.
bool isFree(const Card& card);
// Marks exactly those cards as used that are at work. Only in the player's own building.
void Check_used();

// --- Regular guests: four slots whose skills help the shops, then four for the cooking games

inline constexpr int guestSlots = 8, guestSlotsInRow = 4;
const std::string& guestIn(int slot); // "0" for none
bool skillFits(const Card& card, int slot);
// Puts the card in or takes it out, and tells the quests.
void card_slot_change(bool assign, int slot, std::string uuid);
void setGuest(int slot, const std::string& uuid); // in place of the one that is there
void removeGuest(int slot);

// --- The two slots of a cooking shop

enum FloorSlot { sellerSlot, tycoonSlot };
const Card* onFloor(int floor, FloorSlot slot); // none for an empty slot
// False, and nothing done, unless the slot is an empty one of a shop and the card is free.
bool place(int floor, FloorSlot slot, const std::string& uuid);
void takeOff(int floor, FloorSlot slot);

// Whether work runs there that needs the card: food on display needs the seller, automatic play the tycoon.
bool isBusy(int floor, FloorSlot slot);
void stopWork(int floor, FloorSlot slot);

} // namespace cards
