#pragma once

// Hearts: a game costs one, and in each period one grows back, until their places are full.

#include <functional>
#include <string>

namespace hearts {

inline constexpr int most = 10;
int getMaxTicket(); // the player's places, or the hearts where gifts are more
int freePlaces();
int getTicket_chargeTime(); // the period, in seconds

// With `keepBefore` the display shows the change.
void setTicket(int count, bool keepBefore);
void addTicket(int amount, bool keepBefore, bool report);
// Takes one for a game; false without any.
bool spend();
// Adds those that have grown, and reports any change. Gives the time to the next as "29:59", or "Max".
std::string check_HeartNum();
// A new level fills all places.
void restore();

// --- What was bought. Hearts that find no place wait in the mailbox.
void receive(int amount);
void openPlaces(int count, std::function<void()> refused);

} // namespace hearts
