/*
 * Checks the rules of placing on plain values, without a building or servers: where a piece stands
 * on the screen, which cells are open, where a free spot is found, which buttons answer, and what
 * a stand sells. The pieces of a case are made by piece(), and a PlacementGrid gets pointers to
 * them along with the storey's kind and width. Two pieces belong together when the max_val of each
 * is the uuid of the other, as "foodstand69" and "underdisplay69" show.
 */
#include "Classes/data/design/FloorKinds.h"
#include "Classes/data/records/Card.h"
#include "Classes/floors/furniture/FreeSpot.h"
#include "Classes/floors/furniture/StandTags.h"
#include "Classes/floors/furniture/Verdict.h"

#include <gmock/gmock.h>

using engine::Vec2;

namespace {

// `what` is the word of its atlas; its uuid tells that and its cell.
ItemData piece(const std::string& what, int column, int row, int width = 1, std::string partner = "0") {
    // A word other than these three makes a piece that stands on the floor.
    const int category = what == "tile"        ? categoryTile
                         : what == "wall"      ? categoryWall
                         : what == "wallpaper" ? categoryWallpaper
                                               : categoryFloor;
    return {.tag = what,
            .atlas = "Furniture/" + what + "_atlas",
            .uuid = what + std::to_string(column) + std::to_string(row),
            .category = category,
            .width = width,
            .on_sale = 1,
            .stage = 1,
            .posx = column,
            .posy = row,
            .max_val = std::move(partner)};
}

// The pointers lead into the given vector, which must outlive them and must not grow meanwhile.
std::vector<const ItemData*> pointers(const std::vector<ItemData>& items) {
    std::vector<const ItemData*> all;
    for (const ItemData& item : items) all.push_back(&item);
    return all;
}

} // namespace

// A column is 100 wide, a row lies 40 further right and 18 higher, and each further cell of width
// moves the middle by 50. From the tile (6, 0) at 670, the table at (5, 2) gets 670 - 100 + 80 +
// 50 = 700 and 2 * 18 = 36. Depth falls towards the back: 186 in row 1, 165 in row 2, 32 in row 9.
TEST(Pieces, stand_on_their_cells_and_are_dragged_to_them) {
    const struct {
        ItemData item;
        Vec2 point;
        int depth;
    } standing[] = {{piece("table", 5, 2, 2), {700, 36}, 165}, {piece("Casher", 11, 9), {1530, 162}, 32},
                    {piece("wall", 3, 0, 2), {800, 180}, 5},   {piece("wallpaper", 3, 0), {750, 419}, 1},
                    {piece("tile", 6, 0), {670, 0}, 140},      {piece("floor", 6, 1, 3), {810, 18}, 186}};
    for (const auto& [item, point, depth] : standing) {
        EXPECT_EQ(basePoint(item), point) << item.tag;
        EXPECT_EQ(depthOf(item, swimmingFloor), depth) << item.tag;
        // The way back: dragged to its own base point, a piece must land on its own cell.
        EXPECT_EQ(dragTo(item, point).cell, cellOf(item)) << item.tag;
    }
    // A point far outside is held at the last cell, column 17 and row 9. A height of 17.9 is just
    // short of the second row, and wallpaper keeps its x but is not let below 234.
    EXPECT_EQ(dragTo(piece("floor", 0, 0), {2200, 600}).cell, (Cell{17, 9}));
    EXPECT_EQ(dragTo(piece("floor", 0, 0), {0, 17.9f}).cell, (Cell{0, 0}));
    EXPECT_EQ(dragTo(piece("wallpaper", 0, 0), {364, 100}).point, (Vec2{364, 234}));
}

TEST(PlacementGrid, opens_and_takes_more_as_the_storey_is_widened) {
    const struct {
        // INT_MAX stands for no limit.
        int kind, extension, freeCells, stands, chairs;
    } cases[] = {{doughnutShop, 0, 30, 4, 4},
                 {toastShop, 3, 60, 5, 12},
                 {golfFloor, 6, 54, INT_MAX, INT_MAX},
                 {bowlingFloor, 6, 36, INT_MAX, INT_MAX}};
    for (const auto& [kind, extension, freeCells, stands, chairs] : cases) {
        const PlacementGrid grid{1, kind, extension};
        int free = 0;
        // Goes through 20 columns of 10 rows, so 57 is column 5, row 7. Nothing is placed, so a
        // cell that is not free is closed.
        for (int cell = 0; cell < 200; ++cell)
            free += !grid.getEquipItem(categoryFloor, {cell / 10, cell % 10});
        EXPECT_EQ(free, freeCells);
        EXPECT_EQ(grid.limit(PieceKind::stand), stands);
        EXPECT_EQ(grid.limit(PieceKind::chair), chairs);
    }
}

TEST(FreeSpot, is_looked_for_from_the_middle_or_from_the_own_cell) {
    using Found = std::optional<Cell>;
    const struct {
        std::vector<ItemData> placed;
        ItemData item;
        // An empty result means that no cell will do, as for a stand without a counter.
        Found fromMiddle, fromOwn;
    } cases[] = {
        {{}, piece("floor", 0, 0), Cell{8, 1}, Cell{6, 9}},
        {{piece("floor", 8, 1, 3)}, piece("floor", 9, 8, 3), Cell{8, 2}, Cell{9, 6}},
        {{piece("table", 10, 2)}, piece("chair", 6, 9), Cell{9, 2}, Cell{9, 2}},
        {{}, piece("chair", 7, 5), Cell{7, 5}, Cell{7, 5}},
        {{piece("underdisplay", 8, 1, 1, "x"), piece("underdisplay", 7, 5), piece("underdisplay", 10, 2)},
         piece("foodstand", 0, 2),
         Cell{7, 5},
         Cell{10, 2}},
        {{}, piece("foodstand", 6, 9), {}, {}},
        {{piece("wall", 8, 0)}, piece("wall", 11, 0, 3), Cell{9, 0}, Cell{9, 0}},
        {{piece("tile", 11, 9), piece("tile", 6, 0)}, piece("tile", 11, 9), Cell{6, 1}, Cell{6, 1}},
    };
    for (const auto& [placed, item, fromMiddle, fromOwn] : cases) {
        const auto standing = pointers(placed);
        const PlacementGrid grid{.placed = standing};
        EXPECT_EQ(putTempFurniturePosCheck1(grid, item), fromMiddle) << item.uuid;
        EXPECT_EQ(putTempFurniturePosCheck2(grid, item), fromOwn) << item.uuid;
    }
}

TEST(Verdict, says_which_buttons_answer) {
    std::vector placed{piece("underdisplay", 6, 9, 1, "foodstand69"),
                       piece("foodstand", 6, 9, 1, "underdisplay69"),
                       piece("underdisplay", 7, 9, 1, "Casher79"),
                       piece("Casher", 7, 9, 1, "underdisplay79"),
                       piece("underdisplay", 8, 9),
                       piece("chair", 9, 5),
                       piece("tile", 6, 0),
                       piece("tile", 7, 0)};
    // Makes this counter another design than the free one at (8, 9), which may therefore take its
    // place. A tile moved onto one of its own design shows the contrast: its confirm is dimmed.
    placed[2].tag = "another";
    // Already paid for and awaiting its answer; buying on the same cell dims both cancel and buy.
    const std::vector pending{piece("floor", 10, 1)};
    // The copy keeps its uuid and its partner, so it is the same piece at another place.
    const auto moved = [&](int index, Cell to) {
        ItemData copy = placed[index];
        return moveTo(copy, to), copy;
    };
    using enum EditState;
    // Of cancel, buy here, all, flip, store, sell, buy more and confirm: + answers, - is dimmed.
    const std::tuple<ItemData, EditState, std::string> cases[] = {
        {piece("floor", 7, 5, 2), buying, "++      "},
        {piece("floor", 8, 5, 2), buying, "+-      "},
        {piece("floor", 11, 5, 2), installing, "+      -"},
        {piece("floor", 10, 1), buying, "--      "},
        {piece("foodstand", 8, 9), buying, "++      "},
        {piece("foodstand", 7, 9), buying, "+-      "},
        {moved(1, {6, 9}), moving, "+   ++++"},
        {moved(1, {6, 5}), moving, "+   +++-"},
        {moved(3, {8, 9}), moving, "+   ---+"},
        {moved(0, {7, 9}), moving, "+   --+-"},
        {moved(4, {7, 9}), moving, "+   ++++"},
        {moved(5, {9, 4}), moving, "+  ++++-"},
        {moved(6, {8, 0}), moving, "+ + +-++"},
        {moved(6, {7, 0}), moving, "+ - ----"},
    };
    const auto standing = pointers(placed);
    for (const auto& [item, state, expected] : cases) {
        // A moved piece is lifted, so that its record among the placed ones does not block it; one
        // being bought or installed has none there yet.
        const PlacementGrid grid{
            .placed = standing, .pending = pending, .lifted = state == moving ? &item : nullptr};
        std::string shown;
        // The look serves as an index: 0 is a button not shown, 1 a dimmed one, 2 one that
        // answers.
        for (const auto look : buttonsFor(grid, item, state).looks) shown += " -+"[look];
        EXPECT_EQ(shown, expected) << item.uuid << " at " << item.posx << "," << item.posy;
    }
}

TEST(StandTags, follow_the_sellers_first_recipe) {
    const std::string coffee = "normal_floor_doughnut_4_coffee",
                      vienna = "normal_floor_doughnut_4_viennacoffee";
    Card seller;
    seller.attributeSlots = {2101001, 2301004, 2201004};
    // The seller's recipes turn the plain coffee stand into another grade; without a seller the
    // tag stays as it is.
    EXPECT_EQ(displayTag(coffee, &seller), vienna);
    EXPECT_EQ(displayTag(vienna, nullptr), vienna);
    // Leads back from the grade to the tag that the shop sells. A tag without a name after its
    // number comes back unchanged.
    EXPECT_EQ(getSelldisplay(vienna), coffee);
    EXPECT_EQ(getSelldisplay("normal_floor_doughnut_1"), "normal_floor_doughnut_1");
    // The tag must suit both the seller and the kind of shop: the same stand fails in another
    // shop, and the plain coffee fails with this seller.
    EXPECT_TRUE(canSell(vienna, &seller, doughnutShop));
    EXPECT_FALSE(canSell(vienna, &seller, gimbapShop));
    EXPECT_FALSE(canSell(coffee, &seller, doughnutShop));
}
