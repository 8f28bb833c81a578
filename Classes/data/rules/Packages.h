#pragma once

// Start-up and monthly packages, for real money. The server grants them, and the next sign-in brings them.
// What the phone's store has reported stays on file until the server has answered.

#include <optional>

enum class PackageKind { StartUp, Monthly };

enum eMonthlyPackageType { noMonthlyPackage = 1, firstMonthlyPackage = 2, lastMonthlyPackage = 4 };

namespace packages {

// Of start-up package 1 or 2. One that the player's record has no mark for can't be bought either.
bool check_already_buy(int package);

// Opens the store and logs the beginning.
void buy(PackageKind kind, int package);
// For the life of the game, so that no report finds nobody.
void listenToStore();
// Asks the server for all that the store has reported for this player.
void askForKept();

// A package that was just paid for waits for the server's answer.
bool waiting();
// One has been granted, and the player has not been told yet.
std::optional<PackageKind> granted();
void told();

} // namespace packages
