#pragma once

#include "Classes/data/Singleton.h"
#include "Classes/data/cache/Table.h"
#include "Classes/data/design/FloorKinds.h"
#include "Classes/data/records/FloorData.h"

// The storeys of the building that is shown, and the fixed numbers of floors and cooking games.
class FloorDataManager : public Singleton<FloorDataManager> {
public:
    static const Table<FloorData>& floorTable();

    // In the order of the answer. Pointers are good until a storey is added.
    std::vector<FloorData> floors;
    void setFloorData(std::string_view answer); // adds its storeys
    FloorData* getFloorData_level(int floor);   // by its number

    // --- Selling a food, by its row in `foods` from 1 up; -1 outside
    static int get_selling_to_food_time(int row); // seconds
    static int get_selling_to_food_price(int row);

    // --- Levels and guests
    static int get_number_of_vozazi_people_by_time_and_pulling(int seconds, int attraction);
    static int get_open_vozazi_by_level(int level); // the FloorKind that opens then, or 0

    // --- What guests of the cooking games order. A menu is a 7 and one digit for the amount of each item of
    // the shop: six for doughnuts and drinks, otherwise three. A recipe mask has a 1 for each of six items
    // that the tycoon's card can make.
    static int valid_recipe(int shop, int food); // the item's number, 0 for another shop's
    static int set_recipe(int shop, const std::array<int, 7>& foods); // gives the mask
    static void set_combo_count(int combo);
    static int get_menu_by_pattern_and_difficulty(int shop, int mask, int pattern, int difficulty, int order);
    // The menu with its amounts moved onto items that the card can make.
    static int change_pattern(int shop, int menu, int mask);

    // --- For callers outside this project: the game itself uses none of these
    static int get_selling_to_food_exp(int row);
    static int get_selling_to_food_source_price(int row);
    static int get_rooftop_stage(int level);
    static int get_number_of_floor_people_by_pulling(int attraction);
    static int is_open_vozazi(int kind);      // 0, or the level that the player still lacks
    static int get_price_by_vozazi(int kind); // -1 for what can't be built
    // Any menu that the last recipes allow, larger ones for more purchasing power.
    static int get_menu_by_spending(int shop, int spending);
};
