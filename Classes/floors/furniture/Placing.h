#pragma once

// What an edit makes of the records, here and on the server. Nothing waits for an answer, and the sprites
// follow afterwards.

#include "Classes/data/records/ItemData.h"

class GameFloor;

// A piece of this storey or of the inventory takes the cell that the copy has. A tile, wallpaper or counter
// that is there changes places with it, or makes way for one that is new here.
void confirmPlace(GameFloor& storey, ItemData item);
// For a bought piece that has just got its record: what it replaces goes, and riders and counters are linked.
void settleBought(GameFloor& storey, ItemData item);
// Into the inventory, since another has taken its place.
void putAway(ItemData item);

void storePiece(GameFloor& storey, ItemData item);
// False, with the error box and nothing done, when the cache doesn't know the piece.
bool sellPiece(GameFloor& storey, ItemData item, int gold);
// To the quests.
void reportSale(std::string_view sold, int count = 1);

// Of a counter that names a rider which stands nowhere. True if it was so.
bool repairLink(ItemData counter);
// Of the player's own storey, when it is loaded. An answer that never came has left pieces below others, and
// counters that don't know what stands on them.
void repairPlaces(int floor);
// A piece of the collection book's first sets is announced when it is first put on a storey.
void noteCollected(std::string_view tag);
