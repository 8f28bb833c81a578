/*
 * Ties each food's code to its scenes, ingredients and quest conditions, and converts between
 * codes and row numbers. A row number counts from 1 in `foods`, not in the table here, so the way
 * from a row to its entry goes through the code, and the two tables need not share an order.
 * foodRow goes the other way, from a code to a row, and foodRowOfStand puts the step from a
 * stand's tag to the code before it. The table is constant and lives as long as the program, so
 * pointers into it stay valid.
 */
#include "Classes/data/design/StandFoods.h"

#include "Classes/data/design/Foods.h"
#include "Classes/data/records/UserData.h"

#include <algorithm>

namespace {

// Short names for the table's ingredient lists, kept to this file by the unnamed namespace, so
// that words as common as these clash with nothing elsewhere. They must stay values of
// eIngredientType, since that is what the ingredients field holds.
constexpr int bread = eIngredientBread, coffee = eIngredientCoffee, dairy = eIngredientDairy,
              egg = eIngredientEgg, fruit = eIngredientFruit, meat = eIngredientMeat, rice = eIngredientRice,
              sauce = eIngredientSauce, seafood = eIngredientSeafood, vegetable = eIngredientVegetable;
// In the table a report reads as condition, value, time, and what is left out takes the defaults
// of Report. So {550110} is a plain count for a display of any time, {551216, gold} is gold for
// any time, and {557723, once, 4} applies only to a display of time 4.
constexpr auto gold = StandFood::Report::gold, once = StandFood::Report::once;

// clang-format off
const StandFood standFoods[] = {
    {2101001, "Doughnut_Sugar", {bread}, 557910, 557701, {{557720, once, 2}, {550110}, {550108}}},
    {2101002, "Doughnut_Strawberry", {bread}, 557911, 557702, {{557719, once, 1}, {550111}, {550108}}},
    {2101003, "Doughnut_Choco", {bread}, 557912, 557703, {{550112}, {550108}}},
    {2101004, "Doughnut_Coffee", {coffee}, 557915, 557706, {{557721, once, 2}, {550113}, {550107}}},
    {2101005, "Doughnut_Juice_Strawberry", {fruit}, 557913, 557704, {{550114}, {550107}}},
    {2101006, "Doughnut_Juice_Orange", {fruit}, 557914, 557705, {{557722, once, 3}, {550115}, {550107}}},
    {2102001, "Kimbob_Cheese", {rice, dairy, vegetable}, 557930, 557731, {{550130}}},
    {2102002, "Kimbob_Tuna", {rice, seafood, vegetable}, 557931, 557732, {{557740, once, 2}, {550131}}},
    {2102003, "Kimbob_Bulgogi", {rice, meat, vegetable}, 557932, 557733, {{550132}}},
    {2103001, "Sushi_Hailbut", {rice, sauce, seafood}, 557950, 0, {{550150}, {557742, once, 2}, {557746, once, 3}}},
    {2103002, "Sushi_Salmon", {rice, sauce, seafood}, 557951, 0, {{550152}, {557743, once, 2}, {557747, once, 3}}},
    {2103003, "Sushi_FriedSweetPotato", {vegetable, egg}, 557952, 0, {{550153}, {557744, once, 2}, {557748, once, 3}}},
    {2103004, "Sushi_Rakkyo", {vegetable}, 557953, 0, {{550154}, {557745, once, 2}, {557749, once, 3}}},
    {2104001, "Toast_Cheese", {bread, egg, dairy}, 557970, 0, {{550170}}},
    {2104002, "Toast_Ham", {bread, egg, meat}, 557971, 0, {{550171}}},
    {2104003, "Toast_Vegetable", {bread, egg, vegetable}, 557972, 0, {{550172}}},
    {2201001, "Doughnut_StarShape", {bread}, 557916, 557707, {{550119}, {550108}}},
    {2201002, "Doughnut_Banana", {bread}, 557917, 557708, {{550118}, {551216, gold}, {550108}}},
    {2201003, "Doughnut_White", {bread}, 557918, 557709, {{550117}, {550108}}},
    {2201004, "Doughnut_Coffee", {coffee}, 557921, 557712, {{550122}, {551217, gold}, {557723, once, 4}, {550107}}},
    {2201005, "Doughnut_Ade_Grapefruit", {fruit}, 557919, 557710, {{550120}, {550107}}},
    {2201006, "Doughnut_Ade_Lemon", {fruit}, 557920, 557711, {{550121}, {550107}}},
    {2202001, "Kimbob_Kimchi", {rice, vegetable}, 557933, 557734, {{550133}}},
    {2202002, "Kimbob_PorkCutlet", {rice, meat, vegetable}, 557934, 557735, {{550134}}},
    {2202003, "Kimbob_Sausage", {rice, meat, vegetable}, 557935, 557736, {{550135}, {557741, once, 4}}},
    {2203001, "Sushi_Octopus", {rice, sauce, seafood}, 557954, 0, {{550155, once}, {557750, once, 3}, {557753, once, 4}}},
    {2203002, "Sushi_Eel", {rice, sauce, seafood}, 557955, 0, {{550157, once}, {557751, once, 3}, {557754, once, 4}}},
    {2203003, "Sushi_FriedSquid", {egg, seafood}, 557956, 0, {{550158, once}, {557752, once, 3}, {557755, once, 4}}},
    {2203004, "Sushi_SaltedRadish", {vegetable}, 557957, 0, {{550159, once}}},
    {2204001, "Toast_Butter", {bread, egg, dairy}, 557973, 0, {{550173, once}}},
    {2204002, "Toast_Bacon", {bread, egg, meat}, 557974, 0, {{550174, once}}},
    {2204003, "Toast_Tomato", {bread, egg, vegetable}, 557975, 0, {{550175, once}}},
    {2301001, "Doughnut_BearShape", {bread}, 557922, 557613, {{550123}, {550108}}},
    {2301002, "Doughnut_StrawberryCream", {bread}, 557923, 557614, {{550124}, {550108}}},
    {2301003, "Doughnut_Mint", {bread}, 557924, 557615, {{550125}, {550108}}},
    {2301004, "Doughnut_Coffee", {coffee}, 557927, 557618, {{550126}, {550107}}},
    {2301005, "Doughnut_Ade_Pomegranate", {fruit}, 557925, 557616, {{550127}, {550107}}},
    {2301006, "Doughnut_Ade_Pineapple", {fruit}, 557926, 557617, {{550128}, {550107}}},
    {2302001, "Kimbob_Avocado", {rice, vegetable}, 557936, 557637, {{550136}}},
    {2302002, "Kimbob_Salmon", {rice, seafood, vegetable}, 557937, 557638, {{550137}}},
    {2302003, "Kimbob_Steak", {rice, meat, vegetable}, 557938, 557639, {{550138}}},
    {2303001, "Sushi_Shrimp", {rice, sauce, seafood}, 557958, 0, {{550160, once}}},
    {2303002, "Sushi_Tuna", {rice, sauce, seafood}, 557959, 0, {{550162, once}}},
    {2303003, "Sushi_FriedShrimp", {egg, seafood}, 557960, 0, {{550163, once}}},
    {2303004, "Sushi_Pickle", {vegetable}, 557961, 0, {{550164, once}}},
    {2304001, "Toast_Cream", {bread, egg, dairy}, 557976, 0, {{550176, once}}},
    {2304002, "Toast_Steak", {bread, egg, meat}, 557977, 0, {{550177, once}}},
    {2304003, "Toast_Onion", {bread, egg, vegetable}, 557978, 0, {{550178, once}}},
};
// clang-format on

} // namespace

// Callers must test for null before use, and the entry's onSale for 0: the sushi and toast entries
// have no such condition, while those of doughnuts and gimbap have one.
const StandFood* standFood(int row) {
    // The search compares codes and takes the first match, so a code may stand in the table only
    // once. A food added to `foods` without an entry here gives null, even though its row is
    // valid.
    const auto* known = std::ranges::find(standFoods, getFoodTagByIndex_Type(row), &StandFood::code);
    return known == std::end(standFoods) ? nullptr : known;
}

int foodRow(int code) {
    const Food* food = std::ranges::find(foods, code, &Food::code);
    // The 1 added keeps 0 free to mean that there is no such food: the first food is row 1.
    // Whoever uses the row as an index into `foods` has to rule out 0 and then take 1 off again.
    return food == std::end(foods) ? 0 : int(food - foods) + 1;
}

// A tag that belongs to no food ends as 0 because its code is not found in `foods`.
int foodRowOfStand(std::string_view itemTag) { return foodRow(getFoodCode(itemTag)); }
