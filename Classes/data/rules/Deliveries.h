#pragma once

// The book of deliveries: who fetches ingredients, for how much and how fast, and what becomes of an order.
// A slot carries one delivery at a time. Slots 1 to 7 are served by cards, two more by the couriers. Each
// operation happens wholly or not at all, and waits for no answer.

#include "Classes/data/design/Couriers.h"
#include "Classes/data/rules/TimedWork.h"

#include <functional>

struct Card;

namespace deliveries {

// --- The slots
int openSlotCount();               // of those for cards
int slotOpenedAt(int playerLevel); // 0 for none
// As they are listed and offered: the couriers first, then the cards from the highest slot down.
std::vector<int> slots();
constexpr bool isNPCSlot(int slot) { return courierIn(slot); }
const Card* get_slotnum_Card(int slot);
// With an empty uuid the slot's card is only taken out. Good for a slot that has no delivery.
void assignCard(int slot, const std::string& uuid);
// Empties the open slots whose cards the player no longer has.
void repairSlots();

// --- What one order brings
struct Offer {
    std::string name; // of who delivers
    int seconds = 0, amount = 0;
    int price() const { return amount * 10; } // gold
};
Offer offerOf(const Card& card);
std::optional<Offer> offerOf(int slot); // none without a card, or for a courier who isn't hired
int courierAmount(int courier, int grade);
// Somebody serves it who has a delivery left, busy or not.
bool canDeliver(int slot);
// One of the player's shops uses this kind.
bool isUnlocked(int kind);

// --- Orders
std::optional<Delivery> in(int slot);
enum class Ordered { yes, no, lackOfGold };
// One that is held never arrives by itself.
Ordered order(int slot, int kind, bool held = false);
int overflowOf(const Delivery& delivery); // what would be lost of it, as the stock is full
// These three are false, with the error box, when the cache is out of step. No gold comes back.
bool receive(const Delivery& delivery);
bool stop(const Delivery& delivery);
bool cancel(const Delivery& delivery); // as `stop`, but a courier keeps the delivery for another time
// It has arrived from now on. False when the diamonds are lacking.
bool finish(const Delivery& delivery, int diamonds);

// --- The couriers, by their slot; nothing for any other
void set_npc_grade(int type, int grade);
int get_npc_grade(int type);
int get_npc_time(int type); // deliveries that are left
std::string get_npc_nickname(int type);
int get_npc_delivery_time(int type); // seconds
// Asks the server for their grades and the deliveries that they have left.
void count_NPC(std::function<void()> known = nullptr, std::function<void()> failed = nullptr);
int upgradePrice(int courier); // diamonds
// False when those are lacking. The function runs once the server has the new grade.
bool upgrade(int courier, std::function<void()> stored = nullptr);

// --- For callers outside this project: the game itself uses none of these
void set_npc_time(int type, int time);

} // namespace deliveries
