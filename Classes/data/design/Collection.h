/*
 * Lists the item sets of the collection book and computes the ids of its guest cards. A set's
 * place in `collectionSets` decides where its items stand in `collectionTagTable`: item `i` of set
 * `s` is at `4 * s + i`, so "bear", the sixth set, has 20 to 23. Inserting a set in the middle
 * moves those after it, and can push one past the first eight, which are the ones shown, on two
 * pages of four.
 */
#pragma once

// What the collection book holds: sets of four items, and fourteen guest cards of each grade.

#include <array>
#include <string>
#include <string_view>

struct CollectionSet {
    std::string_view name;
    std::array<std::string_view, 4> items;

    // The text tag of the set's title, such as "collection_bear_set".
    std::string titleTag() const { return "collection_" + std::string(name) + "_set"; }
};

// clang-format off
inline constexpr CollectionSet collectionSets[] = {
    {"basic", {"normal_floor_displaycase001", "normal_wall_artframe004",
               "normal_floor_flower007", "normal_wall_clock001"}},
    {"tile", {"normal_tile_basic001", "normal_tile_stone001",
              "normal_tile_basic010", "normal_tile_basic006"}},
    {"wallpaper", {"normal_wallpaper_check001", "normal_wallpaper_check003",
                   "normal_wallpaper_check004", "normal_wallpaper_check005"}},
    {"flowerpot", {"normal_floor_table002", "normal_floor_table005",
                   "romantic_floor_table002", "oriental_floor_table001"}},
    {"keldor", {"romantic_floor_cushion001", "m_swimming_chair003",
                "m_swimming_sunbed004", "m_swimming_table003"}},
    {"bear", {"romantic_floor_displaycase005", "romantic_floor_displaycase006",
              "romantic_floor_displaycase014", "romantic_wall_artframe001"}},
    {"bookworm", {"normal_floor_displaycase002", "modern_wall_displaycase003",
                  "modern_floor_displaycase003", "modern_floor_displaycase004"}},
    {"rectangle", {"normal_wall_window001", "oriental_wall_displaycase002",
                   "m_bowling_speaker001", "m_swimming_window001"}},
    {"pillar", {"normal_wall_pillar002", "normal_wall_pillar003",
                "normal_wall_pillar005", "normal_wall_pillar008"}},
    {"unique", {"normal_floor_displaycase011", "normal_wall_window002",
                "normal_floor_displaycase014", "normal_floor_displaycase008"}},
    {"donut", {"normal_floor_underdisplay002", "normal_floor_displaycase021",
               "normal_floor_doughnut_6_orangejuice", "normal_floor_doughnut_2_strawberrydoughnut"}},
    {"sushi", {"oriental_floor_underdisplay002", "normal_floor_displaycase025",
               "normal_floor_sushi_2_eel", "normal_floor_sushi_3_friedsquid"}},
    {"gimbap", {"normal_floor_displaycase017", "normal_floor_displaycase007",
                "normal_floor_kimbob_2_porkcutlet", "normal_floor_kimbob_1_kimchi"}},
    {"toast", {"normal_floor_displaycase020", "normal_floor_displaycase023",
               "normal_floor_toast_1_cream", "normal_floor_toast_3_onion"}},
    {"swim", {"m_swimming_table001", "m_swimming_tube001",
              "m_swimming_sunbed001", "m_swimming_door001"}},
    {"bowling", {"m_bowling_chair001", "m_bowling_basket001",
                 "m_bowling_table001", "m_bowling_displaystand001"}},
    {"wood", {"normal_floor_displaycase005", "normal_floor_displaycase006",
              "normal_floor_flower004", "normal_wall_clock003"}},
    {"modern", {"modern_floor_displaycase001", "modern_floor_displaycase004",
                "modern_floor_returndesk001", "modern_wall_artframe004"}},
    {"oriental", {"oriental_floor_displaycase004", "oriental_floor_displaycase007",
                  "oriental_wall_displaycase002", "oriental_wall_pillar001"}},
    {"romantic", {"romantic_floor_displaycase001", "romantic_floor_displaycase007",
                  "romantic_floor_flower002", "romantic_wall_displaycase004"}},
};
// clang-format on

// The later sets are on no page yet.
inline constexpr int shownCollectionSets = 8, collectionSetsOfPage = 4;

// All their items in a row, with room for three sets more.
inline constexpr auto collectionTagTable = [] {
    // The twenty sets fill 80 of the 92 places and the last twelve stay empty, so code that walks
    // the row must expect empty tags.
    std::array<std::string_view, 4 * 23> tags;
    tags.fill("");
    auto next = tags.begin();
    // This runs at compile time, so a 24th set would stop the build instead of writing past the
    // end. A tag can occur twice: "modern_floor_displaycase004" is at 27 for "bookworm" and at 69
    // for "modern", and a search from the front finds the first.
    for (const CollectionSet& set : collectionSets)
        for (const std::string_view item : set.items) *next++ = item;
    return tags;
}();

inline constexpr int collectionCardsOfGrade = 14, collectionCardCount = 5 * collectionCardsOfGrade;

// 1000001 to 1000014, 2000101 to 2000114, and so on.
constexpr int collectionCardId(int index) {
    // The index counts from 0 to 69 through all grades, and nothing here checks it. Index 14 gives
    // grade 2 and the id 2000101; the last, 69, gives grade 5 and 5000414.
    const int grade = index / collectionCardsOfGrade + 1;
    return grade * 1000000 + (grade - 1) * 100 + index % collectionCardsOfGrade + 1;
}

// Grades 1 and 2 both give 2, and from there the number equals the grade, up to 5 for the highest.
constexpr int collectionCardDiamonds(int grade) { return grade < 2 ? 2 : grade; }
