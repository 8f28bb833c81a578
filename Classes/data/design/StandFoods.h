#pragma once

// What each food is at a stand: its scenes, its ingredients, and what the quests hear of it.

#include <string_view>
#include <vector>

struct StandFood {
    struct Report {
        enum Value { count, gold, once };
        int condition;
        Value value = count;
        int time = 0; // only for a display of this time; 0 for any
    };

    int code;                     // as in `foods`
    std::string_view stem;        // of its scene files; its first word is their folder
    std::vector<int> ingredients; // eIngredientType; a serving takes one of each
    int ordered;                  // the quest condition that counts what customers order at the counter
    int onSale;                   // likewise what is put on sale, or 0
    std::vector<Report> collected;
};

// By its row in `foods`, from 1 up; none outside.
const StandFood* standFood(int row);
// 0 for a code, or the tag of a stand, that is no food's.
int foodRow(int code);
int foodRowOfStand(std::string_view itemTag);
