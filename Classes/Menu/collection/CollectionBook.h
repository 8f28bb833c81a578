#pragma once

#include <bitset>
#include <string>
#include <string_view>
#include <vector>

// What pays diamonds once: a set whose four items stand in the building, or a card that the player owns.
struct CollectionEntry {
    enum Kind { itemSet, card };
    Kind kind;
    int index; // from 0

    std::string key() const; // the server's: "item_1", "card_70"
    int diamonds() const;
};

// What the player has collected at the moment when the book is opened, and has been paid for.
class CollectionBook {
public:
    enum State { open, claimable, claimed };

    // Of the answer to "get_collection?" and the tags of the items that stand on storeys.
    CollectionBook(std::string_view answer, std::vector<std::string> standing);

    bool check_item(std::string_view tag) const;
    State state(CollectionEntry entry) const;
    // False unless it was claimable.
    bool claim(CollectionEntry entry);

private:
    static constexpr size_t setsInAnswer = 22, mostClaims = setsInAnswer + 70;
    static size_t place(CollectionEntry entry);
    bool collected(CollectionEntry entry) const;

    std::vector<std::string> standing_;
    std::bitset<mostClaims> claimed_;
};
