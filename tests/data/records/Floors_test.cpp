/*
 * Checks how storeys are read from a server answer, which floor kinds a level opens, and how
 * guests' orders are chosen. Orders are numbers that begin with 7, followed by one digit for each
 * thing that can be ordered, and a recipe mask says which of them the cards can make. The tests go
 * from the mask, through the menus it allows, to the fixed order lists of the games. Level,
 * recipes and combo count are shared state, so a test that depends on them sets them first.
 */
#include "Classes/data/records/FloorDataManager.h"
#include "tests/data/Game.h"

#include <numeric>

using F = FloorDataManager;
using testing::Each;
using testing::ElementsAre;

struct FloorsTest : GameTest {};

TEST_F(FloorsTest, AnAnswerAddsItsWholeStoreys) {
    // One storey as lines of text, in the order of floorTable's columns. Encoding a parsed storey
    // must give exactly this text again, so a column that is moved, added or dropped shows up
    // here.
    const std::string storey = "uuid\nplayer\n3\n1\ntile\npaper\n2\n101\nsign\n10\n11\ncard1\ncard2\n4\n12\n"
                               "5\n21\n31\n22\n32\n23\n33\n24\n34\n25\n35\n26\n36\n";
    F& manager = *F::shared();
    // A number stands before each storey. The third one breaks off after its uuid and is dropped
    // whole, so two remain.
    manager.setFloorData("7\n1\n" + storey + "2\n" + storey + "3\nuuid\n");
    // Stops the test if there are fewer storeys, because floors[1] is read next.
    ASSERT_EQ(manager.floors.size(), 2);
    const FloorData& floor = manager.floors[1];
    EXPECT_EQ(F::floorTable().encode(floor), storey);
    EXPECT_EQ(F::floorTable().key(floor), "floor_key_3");
    EXPECT_EQ(floor.expansion, "2");
    EXPECT_EQ(floor.floor_kind, baseballFloor);
    EXPECT_EQ(floor.week_money, 10);
    EXPECT_EQ(floor.high_money, 11);
    EXPECT_EQ(floor.total_money, 12);
    EXPECT_EQ(floor.vozazi_card_id, "card2");
    // Both storeys have level 3, and the first one is found.
    EXPECT_EQ(manager.getFloorData_level(3), &manager.floors[0]);
    EXPECT_EQ(manager.getFloorData_level(4), nullptr);
}

TEST_F(FloorsTest, FloorKindsOpenWithTheLevel) {
    StoreVal::shared()->Level = 14;
    // A kind that is still closed answers with the level it needs, here 15 at level 14. An answer
    // of 0 means that no level is missing, and 103, which has no price, gets it too.
    EXPECT_EQ(F::is_open_vozazi(gimbapShop), 15);
    EXPECT_EQ(F::is_open_vozazi(swimmingFloor), 0);
    EXPECT_EQ(F::is_open_vozazi(103), 0);
    StoreVal::shared()->Level = 15;
    EXPECT_EQ(F::is_open_vozazi(gimbapShop), 0);
    EXPECT_EQ(F::get_open_vozazi_by_level(99), baseballFloor);
    EXPECT_EQ(F::get_open_vozazi_by_level(16), 0);
    EXPECT_EQ(F::get_price_by_vozazi(bowlingFloor), 10000);
    EXPECT_EQ(F::get_price_by_vozazi(103), -1);
}

TEST(FloorDesign, HasTheNumbersOfFoodsAndGuests) {
    // Row 0 is outside the table just like -1 and 49, so a row must not be used as an index that
    // counts from zero.
    for (int row : {-1, 0, 49}) {
        EXPECT_EQ(F::get_selling_to_food_time(row), -1);
        EXPECT_EQ(F::get_selling_to_food_price(row), -1);
    }
    EXPECT_EQ(F::get_selling_to_food_price(40), 52);
    EXPECT_EQ(F::get_selling_to_food_exp(40), 28);
    EXPECT_EQ(F::get_selling_to_food_source_price(40), 30);
    for (const auto& [level, stage] : {std::pair(0, 0), {1, 0}, {2, 1}, {3, 2}, {27, 9}, {28, 10}})
        EXPECT_EQ(F::get_rooftop_stage(level), stage) << level;
    // One guest comes even when time and pulling are both 0.
    EXPECT_EQ(F::get_number_of_vozazi_people_by_time_and_pulling(0, 0), 1);
    EXPECT_EQ(F::get_number_of_vozazi_people_by_time_and_pulling(45, 100), 6);
    EXPECT_EQ(F::get_number_of_vozazi_people_by_time_and_pulling(100, 0), 3);
}

// What guests may choose, whatever they can spend.
static std::set<int> allowed(int shop) {
    // The same question is put 50 times for each spending from 0 to 99, so that a choice that
    // varies between calls shows its different results. The set drops repeats and sorts, which is
    // why the expected menus are in ascending order.
    std::set<int> menus;
    for (int spending = 0; spending < 100; ++spending)
        for (int guest = 0; guest < 50; ++guest) menus.insert(F::get_menu_by_spending(shop, spending));
    return menus;
}

TEST_F(FloorsTest, RecipesSayWhatCanBeOrdered) {
    F::set_combo_count(0);
    // The mask's digits stand for the places after the 7. In 100100 the first and the fourth are
    // open, and the six menus below have digits only there: 1 to 3 in the first and 0 or 1 in the
    // fourth.
    EXPECT_EQ(F::set_recipe(doughnutShop, {2101001, 2101004, 2102003}), 100100);
    EXPECT_THAT(allowed(doughnutShop), ElementsAre(7100000, 7100100, 7200000, 7200100, 7300000, 7300100));
    EXPECT_EQ(F::set_recipe(gimbapShop, {2102001, 2302003}), 101000);
    EXPECT_THAT(allowed(gimbapShop), ElementsAre(7001, 7100, 7101));
    EXPECT_EQ(F::set_recipe(sushiShop, {}), 111000);
    EXPECT_EQ(allowed(sushiShop).size(), 24);
    EXPECT_EQ(F::set_recipe(toastShop, {2304002}), 10000);
    EXPECT_THAT(allowed(toastShop), ElementsAre(7101));
    // A new recipe replaces the shop's former one: 7101 is no longer allowed after this.
    F::set_recipe(toastShop, {});
    EXPECT_THAT(allowed(toastShop), ElementsAre(0));
}

TEST(Menus, AreMovedOntoWhatTheCardCanMake) {
    struct Case {
        int shop, menu, mask, moved;
    };
    // A mask below 100000 has its first place closed: 11000 means 011000, which in C++ would be
    // read as octal if written so. For 7210 the 2 then moves to the second place and the 1 to the
    // third, giving 7021.
    const Case cases[] = {
        {gimbapShop, 7012, 100000, 7100},
        {gimbapShop, 7210, 11000, 7021},
        {gimbapShop, 7111, 101000, 7101},
        {gimbapShop, 7111, 0, 7000},
        {toastShop, 7100, 10000, 7001},
        {toastShop, 7010, 10000, 7010},
        {doughnutShop, 7120010, 100100, 7100100},
        {doughnutShop, 7012001, 11011, 7002001},
        {doughnutShop, 7123010, 111111, 7123010},
        {doughnutShop, 7123010, 0, 7000000},
        {sushiShop, 7100, 111111, 0},
    };
    for (const auto& [shop, menu, mask, moved] : cases)
        EXPECT_EQ(F::change_pattern(shop, menu, mask), moved) << menu << " for " << mask;
}

static std::vector<int> orders(int shop, int pattern, int difficulty, int count) {
    std::vector<int> menus;
    for (int order = 0; order < count; ++order)
        menus.push_back(F::get_menu_by_pattern_and_difficulty(shop, 111111, pattern, difficulty, order));
    return menus;
}
// Adds up the digits after the leading 7: 7123010 counts as 1 + 2 + 3 + 0 + 1 + 0 = 7. A menu of 0
// has no digits left and counts as 0.
static int items(const std::vector<int>& menus) {
    int sum = 0;
    for (int menu : menus)
        for (char digit : std::to_string(menu).substr(1)) sum += digit - '0';
    return sum;
}

TEST(Menus, BeginAsEachGameWantsIt) {
    EXPECT_THAT(orders(doughnutShop, 0, 0, 10), ElementsAre(7100000, 7100000, 7010000, 7010000, 7100000,
                                                            7100000, 7010000, 7100000, 7100100, 7110000));
    EXPECT_THAT(orders(doughnutShop, 2, 0, 10), ElementsAre(7100000, 7010000, 7100000, 7001000, 7010000,
                                                            7100100, 7100100, 7010100, 7010100, 7011000));
    EXPECT_THAT(orders(doughnutShop, 3, 0, 10), ElementsAre(7100000, 7010000, 7000100, 7010000, 7001000,
                                                            7200000, 7110000, 7020000, 7100100, 7011000));
    EXPECT_THAT(orders(gimbapShop, 0, 0, 10),
                ElementsAre(7100, 7100, 7010, 7010, 7100, 7110, 7010, 7010, 7100, 7100));
    EXPECT_THAT(orders(gimbapShop, 1, 0, 10),
                ElementsAre(7100, 7010, 7001, 7100, 7010, 7100, 7110, 7001, 7011, 7011));
    EXPECT_THAT(orders(sushiShop, 0, 2, 8), ElementsAre(7100, 7010, 7110, 7110, 7102, 7012, 7200, 7020));
    EXPECT_THAT(orders(toastShop, 0, 0, 10),
                ElementsAre(7100, 7010, 7100, 7010, 7010, 7100, 7010, 7100, 7100, 7010));
    EXPECT_THAT(orders(toastShop, 1, 0, 10),
                ElementsAre(7100, 7100, 7001, 7010, 7100, 7010, 7100, 7100, 7010, 7010));
    // The easy order that a guest's skill brings
    EXPECT_EQ(orders(doughnutShop, 0, 1, 2)[1], 7010000);
    EXPECT_EQ(orders(gimbapShop, 0, 1, 2)[1], 7010);
    EXPECT_EQ(orders(toastShop, 0, 1, 2)[1], 7010);
}

TEST(Menus, GrowWithTheGameAndItsDifficulty) {
    // The second number is how many patterns the shop has, counted from 0. The first one past the
    // end, such as 4 for doughnutShop, gives 0 for every order, as checked below.
    for (const auto& [shop, patterns] : {std::pair(doughnutShop, 4), {gimbapShop, 2}, {sushiShop, 1}})
        for (int pattern = 0; pattern < patterns; ++pattern) {
            EXPECT_LT(items(orders(shop, pattern, 0, 50)), items(orders(shop, pattern, 5, 50)));
            for (int difficulty = 0; difficulty < 6; ++difficulty) {
                // One order more than the list holds: order 50 begins again with order 0. The 51st
                // is left out where the last ten are added up.
                const auto menus = orders(shop, pattern, difficulty, 51);
                EXPECT_LT(items({menus.begin(), menus.begin() + 10}),
                          items({menus.begin() + 40, menus.end() - 1}));
                EXPECT_EQ(menus[50], menus[0]);
            }
        }
    // What no game has
    for (const auto& [shop, pattern, difficulty] : {std::tuple<int, int, int>(doughnutShop, -1, 0),
                                                    {doughnutShop, 4, 0},
                                                    {sushiShop, 1, 0},
                                                    {toastShop, 0, 6},
                                                    {6, 0, 0}})
        EXPECT_THAT(orders(shop, pattern, difficulty, 3), Each(0));
}
