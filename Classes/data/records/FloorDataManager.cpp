/*
 * Reads the storeys from the server's text into a list and answers questions about foods, levels
 * and floor kinds from fixed design tables. Only setFloorData and getFloorData_level touch the
 * list; the other methods keep no state, and apart from the player's level they work from their
 * arguments and the tables alone.
 */
#include "Classes/data/records/FloorDataManager.h"

#include "Classes/StoreVal.h"
#include "Classes/data/design/Foods.h"
#include "Classes/data/records/RecordList.h"

const Table<FloorData>& FloorDataManager::floorTable() {
    using F = FloorData;
    // Built on the first call and shared afterwards. The members are matched to the columns by
    // their order here, so one put in between shifts all that follow.
    static const Table<F> table{
        .prefix = "floor_key_",
        .head = 1, // how many they are
        .lines = 29,
        .columns = from<F>(2, &F::uuid, &F::user_id, Small{&F::floor_num, 1000}, &F::money, &F::tile_tag,
                           &F::wallpaper_tag, &F::expansion, Small{&F::floor_kind}, &F::sign, &F::week_money,
                           &F::high_money, &F::shop_card_id, &F::vozazi_card_id, &F::order_count,
                           &F::total_money, &F::extra),
        .id = [](const F& floor) { return std::to_string(floor.floor_num); },
    };
    return table;
}

void FloorDataManager::setFloorData(std::string_view answer) {
    while (answer.starts_with("-1\n")) answer.remove_prefix(3); // no count yet: it follows
    // Storeys are appended to those already there, so a caller that wants a fresh building has to
    // clear floors first.
    floorTable().parse(answer, [&](FloorData& floor, auto) { floors.push_back(std::move(floor)); });
}

FloorData* FloorDataManager::getFloorData_level(int floor) {
    return firstWith(floors, &FloorData::floor_num, floor);
}

// --- Foods

static int ofFood(int row, int Food::*value) {
    // The member pointer chooses which number of the food is read, so the getters below share one
    // test for a missing row.
    const Food* food = foodAt(row);
    return food ? food->*value : -1;
}

int FloorDataManager::get_selling_to_food_time(int row) { return foodAt(row) ? 60 : -1; }
int FloorDataManager::get_selling_to_food_price(int row) { return ofFood(row, &Food::price); }
int FloorDataManager::get_selling_to_food_exp(int row) { return ofFood(row, &Food::exp); }
int FloorDataManager::get_selling_to_food_source_price(int row) { return ofFood(row, &Food::cost); }

// --- Levels and guests

int FloorDataManager::get_rooftop_stage(int level) {
    static constexpr int lastLevels[] = {1, 2, 4, 6, 9, 12, 15, 19, 23, 27};
    // Finds the first entry that is not below the level: level 5 stops at 6, which is stage 3, and
    // from 28 up the result is 10.
    return int(std::ranges::lower_bound(lastLevels, level) - lastLevels);
}

int FloorDataManager::get_number_of_floor_people_by_pulling(int) { return 5; }

int FloorDataManager::get_number_of_vozazi_people_by_time_and_pulling(int seconds, int attraction) {
    // With 100 seconds and an attraction of 25 it is (10 + 2 * 5) / 5 + 1 = 5. The last 1 means
    // that there is at least one guest even when both are 0.
    return int((std::sqrt(double(seconds)) + 2 * std::sqrt(double(attraction))) / 5) + 1;
}

int FloorDataManager::get_open_vozazi_by_level(int level) {
    int opened = 0;
    // Should two kinds share a level, the later row wins.
    for (const FloorKindData& row : floorKinds)
        if (row.level == level) opened = row.kind;
    return opened;
}

int FloorDataManager::is_open_vozazi(int kind) {
    const FloorKindData* wanted = floorKind(kind);
    // An unknown kind gives 0 as well, just like one whose level has been reached.
    return wanted && StoreVal::shared()->Level < wanted->level ? wanted->level : 0;
}

int FloorDataManager::get_price_by_vozazi(int kind) {
    const FloorKindData* wanted = floorKind(kind);
    return wanted ? wanted->price : -1;
}
