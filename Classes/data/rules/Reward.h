#pragma once

// Something that the player wins: from a quest, the calendar, a box, an event or the mailbox.

#include "Classes/data/rules/Interactions.h"
#include "Classes/data/rules/Items.h"

#include <optional>
#include <span>

struct Reward {
    int type = 0; // InterActionType: hearts or a gift
    int amount = 1;
    std::string content{}; // an item's tag, an ingredient's word, a card's id

    static Reward ofMail(const InterActionData& mail) { return {mail.type, mail.flag, mail.content}; }
    static Reward ingredient(int type, int amount); // by eIngredientType
    // As the servers' tables name it: "골드", "카드_P5", "염색_N", "재료_빵", an item's tag; or with its
    // amount, "하트_3", "재료_빵_50". Cards, tickets and items come singly. None for other words, "재료_랜덤"
    // too.
    static std::optional<Reward> ofWord(std::string_view word, int amount = 1);

    // Without the amount; empty for what is unknown.
    std::string name() const;
    std::string_view picture() const; // empty for an item, too

    // From the game, with the occasion as its message.
    InterActionData asMail(std::string occasion) const;
    void mail(std::string occasion, Keep keep = Keep::OnSuccess, RequestOptions options = {}) const;

    // Hearts, cards and boxes need the mailbox or a show of their own; the rest can be granted.
    bool grantable() const;
    void grant(const items::Delivery& how = {}, std::function<void()> stored = {}) const;
    // Of a prize: tickets and what can't be granted go by mail, the rest straight.
    bool goesByMail() const;
    void give(std::string occasion, Keep keep = Keep::OnSuccess, const items::Delivery& how = {}) const;

    bool operator==(const Reward&) const = default;
};

// With one request for all tickets and one for all ingredients. `stored` runs when both have been answered: a
// mail that they came with may go then. `refused` runs instead when the server takes either of them not at
// all, and hears which rewards the player has got all the same.
using Granted = bool (*)(const Reward& reward);
void grantAll(std::span<const Reward> rewards, const items::Delivery& how = {},
              std::function<void()> stored = {}, std::function<void(Granted)> refused = {});
