#pragma once

// Food on display: how much is set out, what that takes, and what it brings. Times count from 1 up, as in a
// display's record; foods are rows of `foods`.

#include "Classes/data/rules/TimedWork.h"

struct Card;
struct IngredientKind;
struct ItemData;

namespace displays {

inline constexpr int timeCount = int(std::size(Display::times));

// The longer times need a seller of a higher grade; without one none is open.
bool isOpen(int time, const Card* seller);
// Servings, on a storey of this purchasing power.
int amount(int time, const Card& seller, int spending);

std::vector<const IngredientKind*> ingredientsOf(int food);
bool inStock(int food, int amount); // never for an unknown food

// Takes the ingredients, writes the record and books the phone's notification. False, and nothing done,
// unless it is in stock.
bool start(const Display& display);
// For diamonds, which the caller has made sure of.
void sellAtOnce(const Display& display);
// It sells sooner, or later: the phone tells when. 0 is at once.
void restart(const Display& display, int start);
void emptyStand(ItemData& stand);
// Deletes its record, and the phone's notification.
void end(const std::string& uuid);
// False, and nothing done but the error box, when the cache is out of step.
bool throwAway(const Display& display);

// What a born salesman's skill makes of the gold that is collected.
inline int withBornSalesman(int gold) { return int(float(gold) * 1.5f); }
struct Takings {
    int gold = 0, exp = 0;
};
Takings takings(const Display& display, const Card* seller, bool bornSalesman);
// To the quests.
void reportCollection(const Display& display, int gold);

} // namespace displays
