#pragma once

#include <array>
#include <string>

// A guest card that the player owns, with the server's raw numbers: `attraction(card)` and
// `purchasingPower(card)` say what it is worth.
struct Card {
    std::string uuid = "0";
    int pullingBonus = 0, spendingBonus = 0;  // from strengthening
    int strengthenNum = 0, strengthenExp = 0; // its level, 0 to 5, and what counts towards the next, 0 to 100
    int used = 0;                             // 1 while the card is on a floor, in a guest slot or delivers
    int cardId = 0;                           // of its kind; all cards of one guest share it
    std::string name;

    // The guest
    int gender = 0; // 1 male, 2 female
    std::string hair, top, bottoms, shoes, face;
    int skinColor = 0, hairColor = 0;

    int grade = 0; // 1 Normal, 2 Silver, 3 Gold, 4 VIP, 5 Royal; 101 to 105 likewise
    int pulling = 0, spending = 0;
    int titleAttribute = 0, titleAttribute2 = 0; // ids of the guest's traits
    std::array<int, 7> attributeSlots{};         // ids of foods, 0 in an empty one
    int skillId = 0;                             // 0 none, 1 to 6 for stores, 11 to 17 for tycoons

    // Carried for the server
    int reserved1 = 0, reserved2 = 0;
    std::array<int, 8> reservedValues{};

    bool isCardOfMonth = false;
    bool newMark = false; // won since the cards were loaded; only known here

    bool isUsed() const { return used == 1; }
    int gradeNumber() const { return grade % 10; }
    bool operator==(const Card&) const = default;
};

// What the cards refer to by id: a trait or a food.
struct CardAttribute {
    int id = 0; // a trait as 1001001, a food as 2101001
    int kind = 0;
    std::string title;
    int baseValue = 0; // of a card that was not strengthened yet

    bool operator==(const CardAttribute&) const = default;
};
