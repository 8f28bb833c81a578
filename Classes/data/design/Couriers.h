#pragma once

// Who delivers ingredients beside the player's cards.

#include "Classes/data/records/UserData.h"

struct Courier {
    static constexpr int anna = 10, ethan = 11; // the slots after those of the cards, 1 to 7
    static constexpr int topGrade = 3;

    int slot;
    std::string_view name;                 // in the server's fields and in texts
    int UserData::*grade, UserData::*time; // the time is how many deliveries are left today
    int line; // in an answer about couriers: the grade's, and the time's is the next
    const char* picture;
    int seconds;               // of a delivery
    int amounts[topGrade + 1]; // by grade

    std::string nameTag() const { return "npc_" + std::string(name); }
    std::string field(const char* figure) const { return std::string(name) + "_" + figure; }
};

// clang-format off
inline constexpr Courier couriers[] = {
    {Courier::anna,  "anna",  &UserData::anna_grade,  &UserData::anna_time,  1, "Temp/Storage_NPC_2.png", 120, {0, 10, 40, 120}},
    {Courier::ethan, "ethan", &UserData::ethan_grade, &UserData::ethan_time, 3, "Temp/Storage_NPC_1.png", 300, {0, 14, 56, 168}},
};
// clang-format on

// Null for the slot of a card.
constexpr const Courier* courierIn(int slot) {
    for (const Courier& courier : couriers)
        if (courier.slot == slot) return &courier;
    return nullptr;
}
