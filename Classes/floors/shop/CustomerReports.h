#pragma once

// What quests count of a shop's customers.

#include "Classes/data/quests/QuestReport.h"

#include <string>
#include <vector>

class Customer;

enum class Occasion { tip, caught, order, regular, angry, noFood, noWay, noSeat };

struct CustomerFacts {
    int shop = 0; // its kind
    int line = 0; // which of the occasion's lines was said
    int gold = 0; // that was paid
    std::string hair{};
    bool male = false;
    int grade = 0; // of its card, 1 to 5; 0 without one
    int food = 0;  // the code of what it ordered
};

QuestReports reportsOf(Occasion occasion, const CustomerFacts& facts);

void report(Occasion occasion, const Customer& customer, int line = 0, int gold = 0);
