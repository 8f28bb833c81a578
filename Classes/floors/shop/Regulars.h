#pragma once

// A regular is a guest of the player's guest slots whose card has a skill. It strolls under a spotlight until
// it is tapped.

class Customer;

// Out of 101 rolls, from 0 up, the highest that wins. The levels are those of the two cards, 1 to 5.
constexpr int jackpotChance(int regular, int seller) {
    return seller > regular ? 10 - 2 * (seller - regular) : 10;
}

// The shop darkens for its show, its skill takes effect, and it leaves. Without a seller it only leaves.
void greetRegular(Customer& regular);
