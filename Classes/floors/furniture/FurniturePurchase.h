#pragma once

// Pieces that are put down at once and wait there for the server: one that is bought, or a tile or a
// wallpaper for the whole storey, bought or owned.

#include "Classes/data/rules/Purchase.h"
#include "Classes/floors/furniture/PlacementGrid.h"

#include <string>
#include <vector>

class GameFloor;

// By what the shop sells: a stand counts as that of its first food, whatever the seller makes there. One that
// has both prices is paid in diamonds.
Price piecePrice(const ItemData& item);
// It needs the gold all the same. Exactly the price is enough.
std::optional<Lack> lackFor(const ItemData& item);
// The gold that selling so many brings.
int resaleOf(const std::string& tag, SoldFrom from, int count = 1);
void buyPiece(GameFloor& storey, ItemData item, bool guided);

// Where that design doesn't lie yet, column by column.
std::vector<Cell> cellsToCover(const PlacementGrid& grid, const ItemData& item);
Purchase wholeStoreyPurchase(const PlacementGrid& grid, const ItemData& item);
// The building waits for these two.
void buyWholeStorey(GameFloor& storey, ItemData item);
void restoreWholeStorey(GameFloor& storey, ItemData item);
