/*
 * Constant tables that lead from a piece of furniture on a floor to the quest conditions that it
 * counts for. A row joins a condition to a kind of floor, a way of comparing and a text; a piece
 * fits when both the kind and the comparison agree. Broad and narrow rows stand side by side, so
 * one piece can fit several rows of a table. Some ids also have a name in the condition namespace,
 * such as tablePlaced for 551610, and have to stay equal there.
 */
#pragma once

// The placed furniture that quests ask for, in the order in which each group reports it.

#include "Classes/data/design/FloorKinds.h"

#include <string_view>

// One row of a table. It holds plain numbers and views of literals, so the tables can be constexpr
// and need no set-up at run time.
struct CountedPiece {
    // Not a key: 553916 stands in two rows, so that tags with doughnut_5_ and with doughnut_6_
    // both lead to it. The other way round, "normal_floor_doughnut_5_grapefruitade" fits the rows
    // of 553914, 553916 and 553921, and a search that ended at the first match would miss the
    // other two.
    int condition;
    int kind; // of the storey; 0 for the whole building
    // How the text is compared: with the atlas, with the tag, with its start, or with what follows the name
    // of one of the first four themes in it.
    enum Test { atlas, whole, start, themed } test;
    std::string_view text;
};

namespace counted {

using enum CountedPiece::Test;

// clang-format off
inline constexpr CountedPiece tables[] = {
    {551610, doughnutShop, atlas, "Furniture/table_atlas"},
    {551620, gimbapShop, atlas, "Furniture/table_atlas"},
    {551630, sushiShop, atlas, "Furniture/table_atlas"},
    {551640, toastShop, atlas, "Furniture/table_atlas"},
};
// The four rows share one atlas, so the kind alone tells them apart: a chair in the sushi shop
// leads to 551730. The ids go up by ten per shop, the spacing of consecutive().
inline constexpr CountedPiece chairs[] = {
    {551710, doughnutShop, atlas, "Furniture/chair_atlas"},
    {551720, gimbapShop, atlas, "Furniture/chair_atlas"},
    {551730, sushiShop, atlas, "Furniture/chair_atlas"},
    {551740, toastShop, atlas, "Furniture/chair_atlas"},
};
// As the atlas is compared and not the tag, it makes no difference which display of the atlas is
// placed. The first id is also displayCasePlaced.
inline constexpr CountedPiece displays[] = {
    {553610, doughnutShop, atlas, "Furniture/underdisplay_atlas"},
    {553620, gimbapShop, atlas, "Furniture/underdisplay_atlas"},
    {553630, sushiShop, atlas, "Furniture/underdisplay_atlas"},
    {553640, toastShop, atlas, "Furniture/underdisplay_atlas"},
};
// A stand goes by what the seller makes there, so the first food of a line counts with any of it.
inline constexpr CountedPiece stands[] = {
    {553910, 0, start, "normal_floor_doughnut_1_"},
    {553911, 0, start, "normal_floor_doughnut_2_"},
    {553912, 0, start, "normal_floor_doughnut_3_"},
    {553913, 0, start, "normal_floor_doughnut_4_"},
    {553914, 0, start, "normal_floor_doughnut_5_"},
    {553916, 0, start, "normal_floor_doughnut_5_"},
    {553915, 0, start, "normal_floor_doughnut_6_"},
    {553916, 0, start, "normal_floor_doughnut_6_"},
    {553917, 0, start, "normal_floor_doughnut_3_whitedoughnut"},
    {553918, 0, start, "normal_floor_doughnut_2_bananadoughnut"},
    {553919, 0, start, "normal_floor_doughnut_1_starshapedoughnut"},
    {553921, 0, start, "normal_floor_doughnut_5_grapefruitade"},
    {553922, 0, start, "normal_floor_doughnut_6_lemonade"},
    {553920, 0, start, "normal_floor_doughnut_4_caramelmacchiato"},
    {553923, 0, start, "normal_floor_doughnut_1_bearshapedoughnut"},
    {553924, 0, start, "normal_floor_doughnut_2_strawberrycreamdoughnut"},
    {553925, 0, start, "normal_floor_doughnut_3_mintchocodoughnut"},
    {553926, 0, start, "normal_floor_doughnut_4_viennacoffee"},
    {553927, 0, start, "normal_floor_doughnut_5_pomegranateade"},
    {553928, 0, start, "normal_floor_doughnut_6_pineappleade"},
    {553930, 0, start, "normal_floor_kimbob_1_"},
    {553931, 0, start, "normal_floor_kimbob_2_"},
    {553932, 0, start, "normal_floor_kimbob_3_"},
    {553933, 0, start, "normal_floor_kimbob_1_kimchi"},
    {553934, 0, start, "normal_floor_kimbob_2_porkcutlet"},
    {553935, 0, start, "normal_floor_kimbob_3_sausage"},
    {553936, 0, start, "normal_floor_kimbob_1_avocado"},
    {553937, 0, start, "normal_floor_kimbob_2_salmon"},
    {553938, 0, start, "normal_floor_kimbob_3_steak"},
    {553950, 0, start, "normal_floor_sushi_1_"},
    {553952, 0, start, "normal_floor_sushi_2_"},
    {553953, 0, start, "normal_floor_sushi_3_"},
    {553954, 0, start, "normal_floor_sushi_4_"},
    {553955, 0, start, "normal_floor_sushi_1_octopus"},
    {553957, 0, start, "normal_floor_sushi_2_eel"},
    {553958, 0, start, "normal_floor_sushi_3_friedsquid"},
    {553959, 0, start, "normal_floor_sushi_4_saltedradish"},
    {553960, 0, start, "normal_floor_sushi_1_shrimp"},
    {553962, 0, start, "normal_floor_sushi_2_tuna"},
    {553963, 0, start, "normal_floor_sushi_3_friedshrimp"},
    {553964, 0, start, "normal_floor_sushi_4_pickle"},
    {553970, 0, start, "normal_floor_toast_1_"},
    {553971, 0, start, "normal_floor_toast_2_"},
    {553972, 0, start, "normal_floor_toast_3_"},
    {553973, 0, start, "normal_floor_toast_1_butter"},
    {553974, 0, start, "normal_floor_toast_2_bacon"},
    {553975, 0, start, "normal_floor_toast_3_tomato"},
    {553976, 0, start, "normal_floor_toast_1_cream"},
    {553977, 0, start, "normal_floor_toast_2_steak"},
    {553978, 0, start, "normal_floor_toast_3_onion"},
};
// The ids go up by twenty per shop, the spacing of paired(): 554110, 554130, 554150, 554170. A
// themed text leaves out the theme's name and begins with the underscore behind it, so that one
// row does for several themes. The same member can mean different pieces: 554115 is
// romantic_floor_flower004, 554135 modern_floor_flower001.
inline constexpr CountedPiece pots[] = {
    {554110, doughnutShop, themed, "_floor_flower"},
    {554130, gimbapShop, themed, "_floor_flower"},
    {554150, sushiShop, themed, "_floor_flower"},
    {554170, toastShop, themed, "_floor_flower"},
    {554112, doughnutShop, start, "normal_floor_flower002"},
    {554132, gimbapShop, start, "normal_floor_flower002"},
    {554152, sushiShop, start, "normal_floor_flower002"},
    {554172, toastShop, start, "normal_floor_flower002"},
    {554114, doughnutShop, start, "normal_floor_flower007"},
    {554115, doughnutShop, start, "romantic_floor_flower004"},
    {554116, doughnutShop, start, "normal_floor_flower005"},
    {554134, gimbapShop, start, "normal_floor_flower007"},
    {554135, gimbapShop, start, "modern_floor_flower001"},
    {554136, gimbapShop, start, "modern_floor_flower002"},
    {554137, gimbapShop, start, "normal_floor_flower001"},
};
// An id is the shop's base plus a member: 554430 for the gimbap shop, plus 2 for artframe003,
// gives 554432. The member can't be read off the tag, as 554413 goes with artframe008.
inline constexpr CountedPiece frames[] = {
    {554410, doughnutShop, start, "normal_wall_artframe001"},
    {554430, gimbapShop, start, "normal_wall_artframe001"},
    {554450, sushiShop, start, "normal_wall_artframe001"},
    {554470, toastShop, start, "normal_wall_artframe001"},
    {554411, doughnutShop, start, "normal_wall_artframe002"},
    {554431, gimbapShop, start, "normal_wall_artframe002"},
    {554451, sushiShop, start, "normal_wall_artframe002"},
    {554471, toastShop, start, "normal_wall_artframe002"},
    {554412, doughnutShop, start, "normal_wall_artframe003"},
    {554432, gimbapShop, start, "normal_wall_artframe003"},
    {554452, sushiShop, start, "normal_wall_artframe003"},
    {554472, toastShop, start, "normal_wall_artframe003"},
    {554413, doughnutShop, start, "normal_wall_artframe008"},
};
// Twenty ids per shop leave room for members above 9: 554720 is member 10 of the doughnut shop's
// 554710, not the base of another shop. The bare "normal_floor_" overlaps narrower rows, so
// "normal_floor_displaycase010" in the doughnut shop fits both 554713 and 554711. standingboard001
// is compared as a whole, so that a longer tag with the same beginning doesn't count for it.
inline constexpr CountedPiece floorPieces[] = {
    {554710, doughnutShop, start, "normal_floor_displaycase001"},
    {554730, gimbapShop, start, "normal_floor_displaycase001"},
    {554750, sushiShop, start, "normal_floor_displaycase001"},
    {554770, toastShop, start, "normal_floor_displaycase001"},
    {554713, doughnutShop, start, "normal_floor_displaycase010"},
    {554716, doughnutShop, start, "normal_floor_displaycase019"},
    {554720, doughnutShop, start, "normal_floor_displaycase021"},
    {554711, doughnutShop, start, "normal_floor_"},
    {554731, gimbapShop, start, "normal_floor_"},
    {554751, sushiShop, start, "normal_floor_"},
    {554771, toastShop, start, "normal_floor_"},
    {554721, doughnutShop, start, "normal_floor_displaycase003"},
    {554740, gimbapShop, start, "romantic_floor_cushion001"},
    {554741, gimbapShop, start, "normal_floor_displaycase007"},
    {554742, gimbapShop, start, "normal_floor_standingboard003"},
    {554722, doughnutShop, start, "normal_floor_standingboard002"},
    {554723, doughnutShop, start, "normal_wall_displaycase004"},
    {554760, sushiShop, start, "oriental_floor_flower003"},
    {554761, sushiShop, start, "normal_floor_displaycase017"},
    {554762, sushiShop, start, "oriental_floor_displaycase007"},
    {554712, doughnutShop, whole, "normal_floor_standingboard001"},
    {554732, gimbapShop, whole, "normal_floor_standingboard001"},
    {554752, sushiShop, whole, "normal_floor_standingboard001"},
    {554772, toastShop, whole, "normal_floor_standingboard001"},
};
// The bases are those of paired(5556, kind), for which placeOf() numbers the sports from 1 to 4:
// golf is the third, so 555600 + 20 * 3 - 10 = 555650, and its bag is member 1. Bowling runs up to
// member 13, 555683. A text without a number, such as "m_swimming_tube", takes in numbered
// variants as well.
inline constexpr CountedPiece equipment[] = {
    {555615, baseballFloor, start, "m_baseball_artframe_001"},
    {555611, baseballFloor, start, "m_baseball_artframe_002"},
    {555612, baseballFloor, start, "m_baseball_basket001"},
    {555614, baseballFloor, start, "m_baseball_chair_001"},
    {555617, baseballFloor, start, "m_baseball_chair_002"},
    {555616, baseballFloor, start, "m_baseball_item001"},
    {555613, baseballFloor, start, "m_baseball_mat001"},
    {555631, swimmingFloor, start, "m_swimming_tube"},
    {555632, swimmingFloor, start, "m_swimming_sunbed"},
    {555633, swimmingFloor, start, "m_swimming_table"},
    {555634, swimmingFloor, start, "m_swimming_door001"},
    {555651, golfFloor, start, "m_golf_bag001"},
    {555652, golfFloor, start, "m_golf_chair_001"},
    {555653, golfFloor, start, "m_golf_locker001"},
    {555654, golfFloor, start, "m_golf_ball_basket001"},
    {555655, golfFloor, start, "m_golf_model001"},
    {555656, golfFloor, start, "m_golf_machine001"},
    {555657, golfFloor, start, "m_golf_machine002"},
    {555673, bowlingFloor, start, "m_bowling_basket"},
    {555671, bowlingFloor, start, "m_bowling_chair"},
    {555672, bowlingFloor, start, "m_bowling_table"},
    {555674, bowlingFloor, start, "m_bowling_displaystand"},
    {555675, bowlingFloor, start, "m_bowling_board001"},
    {555676, bowlingFloor, start, "m_bowling_monitor001"},
    {555677, bowlingFloor, start, "m_bowling_monitor002"},
    {555678, bowlingFloor, start, "m_bowling_model001"},
    {555679, bowlingFloor, start, "m_bowling_poster001"},
    {555680, bowlingFloor, start, "m_bowling_poster002"},
    {555681, bowlingFloor, start, "m_bowling_shoes_display001"},
    {555682, bowlingFloor, start, "m_bowling_sofa001"},
    {555683, bowlingFloor, start, "m_bowling_sofa002"},
};
// Each shop has a hundred of its own, from 557101 for doughnuts to 557401 for toast, except that
// the broad doughnut row has 557000. The word in a tag doesn't settle its table:
// country_floor_displaycase028 stands here, normal_wall_displaycase004 among the floorPieces.
inline constexpr CountedPiece wallPieces[] = {
    {557101, doughnutShop, start, "normal_wall_displaycase001"},
    {557201, gimbapShop, start, "normal_wall_displaycase001"},
    {557202, gimbapShop, start, "normal_wall_artframe005"},
    {557301, sushiShop, start, "normal_wall_displaycase001"},
    {557302, sushiShop, start, "country_floor_displaycase028"},
    {557303, sushiShop, start, "country_wall_displaycase004"},
    {557401, toastShop, start, "normal_wall_displaycase001"},
    {557103, doughnutShop, start, "normal_wall_displaycase002"},
    {557104, doughnutShop, start, "normal_wall_artframe004"},
    {557105, doughnutShop, start, "normal_wall_clock001"},
    {557000, doughnutShop, themed, "_wall_"},
    {557200, gimbapShop, themed, "_wall_"},
};
// Kind 0 with `whole` asks for one exact tag on whatever floor. In the doughnut shop
// normal_floor_displaycase001 fits 558201 here and also 554710 among the floorPieces, so a row
// here doesn't replace the one there.
inline constexpr CountedPiece decorations[] = {
    {558201, 0, whole, "normal_floor_displaycase001"},
    {558202, 0, whole, "oriental_wall_artframe002"},
    {558203, 0, whole, "normal_floor_flower008"},
    {558204, 0, whole, "modern_floor_displaycase007"},
    {558205, 0, whole, "normal_floor_displaycase021"},
    {558206, 0, whole, "normal_floor_flower004"},
    {558207, 0, whole, "normal_wall_artframe007"},
    {558208, 0, whole, "normal_floor_displaycase008"},
};
// clang-format on

} // namespace counted
