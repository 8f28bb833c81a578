/*
 * Maps a quest's condition to the screen where the player can work on it, and opens that screen.
 * wayOf looks up a Way in a fixed table by quest and slot; canGoThere tells whether there is one,
 * and button_go_there_Event completes it with the floor and opens it. The table names kinds of
 * storeys, since the level at which a kind stands depends on the building and is known only when
 * the button is tapped. Callers ask canGoThere first, because the event takes the destination for
 * granted.
 */
#include "Classes/Menu/quests/GoThere.h"

#include "Classes/data/quests/QuestConditions.h"
#include "Classes/data/rules/CardPlaces.h"
#include "Classes/floors/GameFloor.h"
#include "Classes/floors/Storeys.h"
#include "Classes/ui/Screens.h"
#include "Classes/ui/widgets/InfoBox.h"

namespace {

// One entry of the table: a destination whose floor is mostly still open, and the kind of storey
// that will settle it. A default Way has no destination, which is how the table says that a
// condition has no shortcut.
struct Way {
    std::optional<Destination> to = {};
    // 0 stands for no particular storey; button_go_there_Event then skips the search for one.
    int kind = 0; // of the storey that it is about
};

// Leaves the page's floor unset, as button_go_there_Event writes it from the kind. The search text
// names one item: slot 0 of quest 4 asks for normal_floor_flower002, while its slots 1 and 2 give
// just a page and a tab.
Way shop(ShopPageId page, int tab, int kind, const char* search = "") {
    return {screen::Shop{.page = page, .tab = tab, .search = search}, kind};
}
// The one helper that fixes the floor itself. Its kind stays 0 on purpose: with a kind,
// button_go_there_Event would overwrite the floor with the level of an existing storey.
Way newStorey(int floor) { return {screen::Shop{.page = ShopPageId::building, .tab = 1, .floor = floor}}; }
// The 0 is a placeholder for the floor, replaced from the kind before the screen opens.
Way game(int kind) { return {screen::CookingStart{0}, kind}; }
// Without a kind the cards open for floor 0, as with the strengthening, guests and synthesis views
// in the table.
Way cardView(screen::Cards::View view, int kind = 0) { return {screen::Cards{view}, kind}; }
// Who sells there decides which foods its stands make.
Way seller(int kind) { return cardView(screen::Cards::placement, kind); }

// Finds the way by a linear search through the rows, where the first row that lists the quest
// wins. The table is built once, on the first call, and the result is a copy, so a caller may
// change it freely. The slot must be 0, 1 or 2, as it indexes bySlot directly.
Way wayOf(int quest, int slot) {
    using enum ShopPageId;
    // clang-format off
    static const struct {
        // Quests that share the same ways in all three slots. A quest put into a second row
        // further down would have no effect there.
        std::vector<int> quests;
        // Indexed by the condition's slot, so a slot without a way needs {} to keep the later ones
        // in place. Trailing slots may be left out and are then empty too: quest 17 has nothing in
        // slot 0, the building page in slot 1, and nothing in slot 2.
        Way bySlot[3];
    } rows[] = {
        {{0, 10, 20, 30},
         {shop(interior, 5, doughnutShop),
          shop(interior, 4, doughnutShop),
          shop(interior, 4, doughnutShop)}},
        {{40, 50, 60, 70, 80, 90}, {shop(interior, 5, doughnutShop), seller(doughnutShop)}},
        {{1, 11, 21, 31, 41, 51, 61, 71, 81, 91},
         {{screen::Ingredients{}},
          {screen::Ingredients{}},
          {screen::Ingredients{}}}},
        {{2, 5, 12, 15, 23, 26, 33, 42, 44, 55, 63, 72, 82, 92},
         {game(doughnutShop),
          game(doughnutShop),
          game(doughnutShop)}},
        {{4},
         {shop(interior, 0, doughnutShop, "normal_floor_flower002"),
          shop(interior, 6, doughnutShop),
          shop(interior, 7, doughnutShop)}},
        {{7, 24},
         {shop(interior, 1, doughnutShop, "normal_wall_artframe008"),
          shop(interior, 1, doughnutShop, "normal_wall_artframe003"),
          shop(building, 0, doughnutShop)}},
        {{8, 34, 56, 66, 86}, {shop(interior, 3, doughnutShop), shop(interior, 2, doughnutShop)}},
        {{14},
         {shop(interior, 0, doughnutShop, "normal_floor_flower005"),
          shop(interior, 6, doughnutShop),
          shop(interior, 7, doughnutShop)}},
        {{17}, {{}, shop(building, 0, doughnutShop)}},
        {{35},
         {{},
          shop(interior, 0, doughnutShop, "normal_floor_displaycase003"),
          shop(building, 0, doughnutShop)}},
        {{45}, {{}, {}, shop(interior, 0, doughnutShop)}},
        {{65}, {{}, shop(building, 0, doughnutShop), shop(interior, 1, doughnutShop)}},
        {{75, 96},
         {shop(interior, 0, doughnutShop),
          shop(building, 0, doughnutShop),
          shop(interior, 1, doughnutShop)}},
        {{83},
         {shop(interior, 1, doughnutShop, "normal_wall_artframe004"),
          game(doughnutShop),
          game(doughnutShop)}},
        {{95},
         {shop(interior, 0, doughnutShop, "normal_floor_flower007"),
          shop(interior, 1, doughnutShop, "normal_wall_clock001")}},
        {{300, 305, 313, 322, 327, 333, 342, 351}, {game(sushiShop), game(sushiShop), game(sushiShop)}},
        {{301, 311, 320, 331}, {shop(interior, 5, sushiShop), shop(interior, 4, sushiShop)}},
        {{302, 312, 321, 332, 339, 348},
         {{screen::Ingredients{}},
          {screen::Ingredients{}},
          {screen::Ingredients{}}}},
        {{303, 309, 319, 326, 335, 345}, {shop(interior, 3, sushiShop), shop(interior, 2, sushiShop)}},
        {{306}, {shop(interior, 0, sushiShop, "country_floor_displaycase028")}},
        {{307, 316, 325, 334, 343}, {{}, shop(building, 0, sushiShop)}},
        {{308, 318, 336}, {shop(interior, 7, sushiShop), shop(interior, 6, sushiShop)}},
        {{317}, {shop(interior, 0, sushiShop, "oriental_floor_flower003")}},
        {{330}, {shop(interior, 1, sushiShop, "country_wall_displaycase004")}},
        {{340}, {shop(interior, 0, sushiShop, "normal_floor_displaycase017")}},
        {{341}, {shop(interior, 5, sushiShop), seller(sushiShop)}},
        {{347}, {seller(sushiShop), seller(sushiShop)}},
        {{350}, {shop(interior, 0, sushiShop, "oriental_floor_displaycase007")}},
        {{352}, {shop(interior, 4, sushiShop)}},
        {{600, 604, 612, 614, 622, 627, 632, 634, 635, 642, 646, 653, 654},
         {game(gimbapShop),
          game(gimbapShop),
          game(gimbapShop)}},
        {{601, 610, 620}, {shop(interior, 5, gimbapShop), shop(interior, 4, gimbapShop)}},
        {{630, 640, 650}, {shop(interior, 5, gimbapShop), seller(gimbapShop)}},
        {{602, 611, 621, 631, 641, 651},
         {{screen::Ingredients{}},
          {screen::Ingredients{}},
          {screen::Ingredients{}}}},
        {{603, 607, 626, 649, 656}, {shop(interior, 3, gimbapShop), shop(interior, 2, gimbapShop)}},
        {{605}, {shop(interior, 0, gimbapShop, "romantic_floor_cushion001")}},
        {{606, 625, 648, 655}, {{}, shop(building, 0, gimbapShop)}},
        {{615}, {shop(interior, 0, gimbapShop, "normal_floor_displaycase007")}},
        {{638},
         {shop(interior, 1, gimbapShop, "normal_wall_artframe005"),
          shop(interior, 0, gimbapShop, "normal_floor_standingboard003")}},
        {{1353},
         {shop(leisure, 0, swimmingFloor, "m_swimming_door001"),
          shop(leisure, 0, swimmingFloor, "m_swimming_tube001")}},
        {{1355, 1362, 1370, 1378, 1387, 1396}, {shop(building, 0, swimmingFloor)}},
        {{1359}, {shop(leisure, 0, swimmingFloor, "m_swimming_tube001"), shop(leisure, 0, swimmingFloor)}},
        {{1363}, {shop(interior, 7, swimmingFloor), shop(interior, 6, swimmingFloor)}},
        {{1366, 1374},
         {shop(leisure, 0, swimmingFloor, "m_swimming_sunbed001"),
          shop(leisure, 0, swimmingFloor)}},
        {{1379}, {shop(interior, 6, swimmingFloor)}},
        {{1384}, {shop(leisure, 0, swimmingFloor, "m_swimming_table001"), shop(leisure, 0, swimmingFloor)}},
        {{1388}, {shop(interior, 7, swimmingFloor), shop(interior, 3, swimmingFloor)}},
        {{1397},
         {shop(leisure, 0, swimmingFloor, "m_swimming_sunbed001"),
          shop(leisure, 0, swimmingFloor, "m_swimming_table001")}},
        {{1503}, {shop(leisure, 3, golfFloor, "m_golf_bag001"), {}, shop(leisure, 3, golfFloor)}},
        {{1504}, {shop(leisure, 3, golfFloor, "m_golf_chair_001"), {}, shop(leisure, 3, golfFloor)}},
        {{1506, 1514, 1522, 1530, 1537, 1546}, {shop(building, 0, golfFloor)}},
        {{1507},
         {shop(interior, 6, golfFloor, "normal_tile_basic010"),
          shop(interior, 6, golfFloor, "normal_tile_stone001"),
          shop(leisure, 3, golfFloor)}},
        {{1508, 1538}, {shop(interior, 7, golfFloor), {}, shop(leisure, 3, golfFloor)}},
        {{1511}, {shop(leisure, 3, golfFloor, "m_golf_locker001"), {}, shop(leisure, 3, golfFloor)}},
        {{1524}, {shop(leisure, 3, golfFloor, "m_golf_ball_basket001"), {}, shop(leisure, 3, golfFloor)}},
        {{1525}, {shop(interior, 7, golfFloor), shop(interior, 6, golfFloor), shop(leisure, 3, golfFloor)}},
        {{1533}, {shop(leisure, 3, golfFloor, "m_golf_model001"), {}, shop(leisure, 3, golfFloor)}},
        {{1541}, {shop(leisure, 3, golfFloor, "m_golf_machine001"), {}, shop(leisure, 3, golfFloor)}},
        {{1547}, {shop(interior, 6, golfFloor), {}, shop(leisure, 3, golfFloor)}},
        {{1549}, {shop(leisure, 3, golfFloor, "m_golf_machine002"), {}, shop(leisure, 3, golfFloor)}},
        {{1652},
         {shop(leisure, 1, bowlingFloor, "m_bowling_table001"),
          shop(leisure, 1, bowlingFloor, "m_bowling_board001"),
          shop(leisure, 1, bowlingFloor)}},
        {{1655, 1663, 1673, 1682, 1692, 1701}, {shop(building, 0, bowlingFloor)}},
        {{1656, 1683, 1704}, {shop(interior, 7, bowlingFloor), shop(interior, 6, bowlingFloor)}},
        {{1659},
         {shop(leisure, 1, bowlingFloor),
          shop(leisure, 1, bowlingFloor, "m_bowling_basket001"),
          shop(leisure, 1, bowlingFloor, "m_bowling_table001")}},
        {{1664}, {shop(interior, 6, bowlingFloor), shop(leisure, 1, bowlingFloor, "m_bowling_chair001")}},
        {{1665},
         {shop(leisure, 1, bowlingFloor, "m_bowling_table001"),
          shop(leisure, 1, bowlingFloor, "m_bowling_monitor001"),
          shop(leisure, 1, bowlingFloor)}},
        {{1674},
         {shop(leisure, 1, bowlingFloor),
          shop(leisure, 1, bowlingFloor, "m_bowling_monitor002"),
          shop(leisure, 1, bowlingFloor, "m_bowling_model001")}},
        {{1679},
         {shop(leisure, 1, bowlingFloor, "m_bowling_poster001"),
          shop(leisure, 1, bowlingFloor),
          shop(leisure, 1, bowlingFloor)}},
        {{1689},
         {shop(leisure, 1, bowlingFloor, "m_bowling_poster002"),
          shop(leisure, 1, bowlingFloor, "m_bowling_shoes_display001"),
          shop(leisure, 1, bowlingFloor, "m_bowling_poster001")}},
        {{1693},
         {shop(leisure, 1, bowlingFloor, "m_bowling_displaystand001"),
          shop(leisure, 1, bowlingFloor),
          shop(leisure, 1, bowlingFloor)}},
        {{1702},
         {shop(leisure, 1, bowlingFloor, "m_bowling_sofa001"),
          shop(leisure, 1, bowlingFloor, "m_bowling_sofa002"),
          shop(leisure, 1, bowlingFloor)}},
        {{1900}, {{screen::Ingredients{}}}},
        {{1905}, {{screen::Friends{}}}},
        {{1906}, {cardView(screen::Cards::strengthening), cardView(screen::Cards::strengthening)}},
        {{2510, 2517, 2522},
         {cardView(screen::Cards::strengthening),
          cardView(screen::Cards::strengthening)}},
        {{2511}, {{screen::Ingredients{}}, shop(interior, 0, doughnutShop, "normal_floor_displaycase001")}},
        {{2514}, {{screen::Friends{}}, {screen::Ranking{}}, {screen::Friends{}}}},
        {{2515}, {shop(clothes, 2, doughnutShop), shop(clothes, 3, doughnutShop)}},
        {{2516}, {{}, shop(interior, 1, doughnutShop, "normal_wall_artframe007")}},
        {{2518}, {{screen::Achievements{}}, {screen::Collection{}}}},
        {{2519}, {game(doughnutShop), game(doughnutShop), game(doughnutShop)}},
        {{2520}, {{screen::Mail{}}, shop(cards, 0, doughnutShop)}},
        {{2521}, {{}, shop(interior, 0, doughnutShop, "normal_floor_flower008")}},
        {{2523}, {{}, shop(interior, 0, doughnutShop, "normal_floor_displaycase008")}},
        {{2524}, {cardView(screen::Cards::guests)}},
        {{2526}, {{}, shop(interior, 0, doughnutShop, "normal_floor_displaycase021")}},
        {{2527, 2532}, {cardView(screen::Cards::synthesis)}},
        {{2530}, {{screen::Beauty{.fromAfar = true}}, {screen::Beauty{.tanning = true, .fromAfar = true}}}},
        {{2531}, {{}, shop(interior, 0, doughnutShop, "normal_floor_flower004")}},
        {{2533}, {{}, newStorey(1)}},
        {{2534}, {{}, newStorey(2)}},
        {{2535}, {{}, newStorey(3)}},
    };
    // clang-format on
    for (const auto& row : rows)
        if (std::ranges::count(row.quests, quest)) return row.bySlot[slot];
    // A quest in no row gets an empty Way, so canGoThere answers false for it in each slot.
    return {};
}

} // namespace

// Uses the same lookup as the event below, so a button shown on its word is sure to find a
// destination.
bool canGoThere(int quest, int slot) { return wayOf(quest, slot).to.has_value(); }

// Requires canGoThere(quest, slot) to be true, because the destination is dereferenced without a
// check. It fills in the floor according to the type of screen, and either opens the screen or,
// for a cooking game on a busy floor, shows a box instead.
void button_go_there_Event(Building& building, int quest, int slot) {
    // These are parts of a copy, so writing a floor into the destination leaves the static table
    // as it was.
    auto [to, kind] = wayOf(quest, slot);
    // Floor 0 serves both for a way without a kind and for a kind that the building doesn't have
    // yet.
    const GameFloor* storey = kind ? building.storeys().ofKind(kind) : nullptr;
    const int floor = storey ? storey->getLevel() : 0;
    // The test of kind protects newStorey: slot 1 of quest 2534 asks for floor 2 with kind 0 and
    // keeps the 2. Slot 1 of quest 17 has the kind doughnutShop and gets the level of that storey.
    if (auto* page = std::get_if<screen::Shop>(&*to); page && kind) page->floor = floor;
    // Needs no such test, since no card way in the table carries a floor of its own.
    if (auto* page = std::get_if<screen::Cards>(&*to)) page->floor = floor;
    // The game needs its floor before the check, which looks at the tycoon slot of that very
    // floor. If the slot is busy, the box takes the place of the game and nothing is opened.
    if (auto* start = std::get_if<screen::CookingStart>(&*to)) {
        start->floor = floor;
        if (cards::isBusy(floor, cards::tycoonSlot)) return InfoBox::over(building).SetUI_Auto_Play();
    }
    // Destinations of other types, such as the mail or the friends, are opened just as the table
    // gives them.
    building.screens().open(*to);
    // Going to the ranking is itself what a condition counts, so it is reported here. In the table
    // this concerns slot 1 of quest 2514.
    if (std::holds_alternative<screen::Ranking>(*to)) quests::reach(condition::rankingSeen, 1);
}
