#pragma once

// Start-up and monthly packages, for real money. The server grants them, and the next sign-in brings them.
// What the phone's store has reported stays on file until the server has answered and a sign-in has shown it.

#include <optional>
#include <string_view>

enum class PackageKind { StartUp, Monthly };

enum eMonthlyPackageType { noMonthlyPackage = 1, firstMonthlyPackage = 2, lastMonthlyPackage = 4 };

namespace packages {

// It has been paid for, and no sign-in has brought it yet. One that the server has refused three times is
// still asked for, but may be bought again.
bool isPaid(PackageKind kind, int package);
// The answer to "get_subscription_status?". Until it has come, nobody knows whether a monthly one is running.
void readStatus(std::string_view answer);
bool isStatusKnown();
// Of start-up package 1 or 2. One that the player's record has no mark for can't be bought either.
bool check_already_buy(int package);

// Opens the store and logs the beginning.
void buy(PackageKind kind, int package);
// For the life of the game, so that no report finds nobody.
void listenToStore();
// The player's record and monthly package have just been read: asks the server for all that the store has
// reported for this player and that is not settled.
void askForKept();

// A package that was just paid for waits for the server's answer.
bool waiting();
// One has been granted, and the player has not been told yet.
std::optional<PackageKind> granted();
void told();

} // namespace packages
