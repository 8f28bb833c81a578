#pragma once

// Diamonds for real money, from the phone's store.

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

// Credits them. While the player's record isn't loaded, they are kept on file under the player's id.
void getCash(int count);
void creditKept();

} // namespace diamonds
