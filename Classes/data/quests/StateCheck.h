#pragma once

// The conditions that tell how things stand rather than what has happened. They are counted in groups:
// whoever asks for one condition gets all of its group.

#include <functional>
#include <span>

struct StoreyFacts {
    int number, kind;
    int pulling = 0, spending = 0, totalMoney = 0, extension = 0;
};

struct StateCheck {
    std::span<const StoreyFacts> storeys; // from the lowest up
    std::function<void(int condition, int value)> report;
    std::function<void(int storey)> repairCardSlots = [](int) {}; // before their cards are counted

    void run(std::span<const int> conditions) const;
};
