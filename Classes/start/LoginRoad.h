#pragma once

// Which account the device signs in with: from what is known to the next step.

#include <optional>
#include <string>
#include <string_view>

// What the device knows. An account of the phone is the one that it is signed in with at Google.
struct Known {
    std::optional<std::string> google;     // reported now; none when the player is not signed in there
    std::optional<std::string> lastGoogle; // at the last start with one
    std::optional<std::string> player;     // who entered the building last
};

enum class LoginStep {
    GuestNotice,     // that an account is about to be made which only this device knows
    CheckPlayer,     // whether the one who was here last still has an account
    FindAccount,     // that belongs to the phone's
    CompareAccounts, // the same, with one who was here last
    ChooseAccount,   // between the two
    CreateAccount,
};

// Another account of the phone than last time: the cache holds another's data, and who was here is forgotten.
bool isNewGoogle(const Known& known);
bool forgetsPlayer(const Known& known);

LoginStep nextStep(const Known& known);

// The game's account that belongs to the phone's, as the server tells it.
struct LinkedAccount {
    std::string player;
    std::optional<std::string> chatIcon, chatIconDate;
    std::optional<int> chatIconDays;

    void takeChatIcon() const; // the player's from now on
};
// None when the phone's account has no player yet. The player is empty when the answer makes no sense.
std::optional<LinkedAccount> readLinkedAccount(std::string_view answer);
// `player` is who was here last.
LoginStep afterLookup(const std::optional<std::string>& player, const std::optional<LinkedAccount>& linked);
