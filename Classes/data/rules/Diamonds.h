#pragma once

// Diamonds for real money, from the phone's store.

#include <functional>
#include <string_view>

struct DiamondPack {
    int diamonds;
    std::string_view dollars; // as the log has it
};

// Pack 1 is the first.
inline constexpr DiamondPack diamondPacks[] = {
    {30, "3.29"}, {60, "5.49"}, {250, "23.09"}, {650, "54.99"}, {1400, "109.99"},
};

namespace diamonds {

// Logs the beginning and opens the store. What it reports comes to `getCash`.
void buy(int pack);
// For the life of the game, so that no report finds nobody.
void listenToStore();

// Credits them if the player's record is loaded, and keeps them on file under the player's id.
void getCash(int count);
// The record has just been read: credits those on file that its balance lacks, and forgets the others.
void creditKept();
// This balance goes to the server. The function is for its answer.
std::function<void()> reporting(int balance);

} // namespace diamonds
