#pragma once

// The foods and drinks of the four cooking shops.

#include <string>
#include <string_view>

struct Food {
    std::string_view tag; // "doughnut_1_sugardoughnut"
    int code;             // 2, its set, two digits for the shop's FloorKind, three for its number there
    int price, exp;       // what selling it gives
    int cost;             // of its ingredients

    constexpr int shop() const { return code / 1000 % 100; }
    constexpr int number() const { return code % 1000; }
    // "doughnut_1": the stands of a shop come in lines, one for each number.
    constexpr std::string_view line() const { return tag.substr(0, tag.rfind('_')); }
};

inline constexpr Food foods[] = {
    {"doughnut_1_sugardoughnut", 2101001, 20, 10, 10},
    {"doughnut_2_strawberrydoughnut", 2101002, 18, 12, 10},
    {"doughnut_3_chocodoughnut", 2101003, 22, 8, 10},
    {"doughnut_4_coffee", 2101004, 16, 14, 10},
    {"doughnut_5_strawberryjuice", 2101005, 19, 13, 10},
    {"doughnut_6_orangejuice", 2101006, 23, 9, 10},
    {"kimbob_1_cheese", 2102001, 40, 12, 30},
    {"kimbob_2_tuna", 2102002, 38, 14, 30},
    {"kimbob_3_bulgogi", 2102003, 35, 17, 30},
    {"sushi_1_hailbut", 2103001, 42, 12, 30},
    {"sushi_2_salmon", 2103002, 41, 13, 30},
    {"sushi_3_friedsweetpotato", 2103003, 21, 14, 10},
    {"sushi_4_rakkyo", 2103004, 33, 12, 20},
    {"toast_1_cheese", 2104001, 45, 11, 30},
    {"toast_2_ham", 2104002, 46, 10, 30},
    {"toast_3_vegetable", 2104003, 47, 9, 30},
    {"doughnut_1_starshapedoughnut", 2201001, 27, 17, 10},
    {"doughnut_2_bananadoughnut", 2201002, 25, 19, 10},
    {"doughnut_3_whitedoughnut", 2201003, 29, 15, 10},
    {"doughnut_4_caramelmacchiato", 2201004, 24, 22, 10},
    {"doughnut_5_grapefruitade", 2201005, 27, 21, 10},
    {"doughnut_6_lemonade", 2201006, 31, 17, 10},
    {"kimbob_1_kimchi", 2202001, 37, 19, 20},
    {"kimbob_2_porkcutlet", 2202002, 45, 21, 30},
    {"kimbob_3_sausage", 2202003, 42, 24, 30},
    {"sushi_1_octopus", 2203001, 44, 14, 30},
    {"sushi_2_eel", 2203002, 43, 15, 30},
    {"sushi_3_friedsquid", 2203003, 23, 16, 10},
    {"sushi_4_saltedradish", 2203004, 35, 14, 20},
    {"toast_1_butter", 2204001, 47, 13, 30},
    {"toast_2_bacon", 2204002, 48, 12, 30},
    {"toast_3_tomato", 2204003, 49, 11, 30},
    {"doughnut_1_bearshapedoughnut", 2301001, 34, 24, 10},
    {"doughnut_2_strawberrycreamdoughnut", 2301002, 32, 26, 10},
    {"doughnut_3_mintchocodoughnut", 2301003, 36, 22, 10},
    {"doughnut_4_viennacoffee", 2301004, 31, 29, 10},
    {"doughnut_5_pomegranateade", 2301005, 34, 28, 10},
    {"doughnut_6_pineappleade", 2301006, 38, 24, 10},
    {"kimbob_1_avocado", 2302001, 44, 26, 20},
    {"kimbob_2_salmon", 2302002, 52, 28, 30},
    {"kimbob_3_steak", 2302003, 49, 31, 30},
    {"sushi_1_shrimp", 2303001, 46, 16, 30},
    {"sushi_2_tuna", 2303002, 45, 17, 30},
    {"sushi_3_friedshrimp", 2303003, 25, 18, 10},
    {"sushi_4_pickle", 2303004, 37, 16, 20},
    {"toast_1_cream", 2304001, 49, 15, 30},
    {"toast_2_steak", 2304002, 50, 14, 30},
    {"toast_3_onion", 2304003, 51, 13, 30},
};

// By its row from 1 up; none outside.
const Food* foodAt(int row);
std::string getFoodTagByIndex(int row); // empty outside
int getFoodTagByIndex_Type(int row);    // its code, 0 outside
std::string getFoodTagByCode(int code); // empty for an unknown one
// What a stand makes: 2101001 for the item "normal_floor_doughnut_1_sugardoughnut", -1 for others.
int getFoodCode(std::string_view itemTag);
