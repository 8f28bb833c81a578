/*
 * Swaps a visitor's clothes for swimwear by choosing a design from gender, grade and a throw of
 * the dice, then hanging that design's pieces on the limbs. The design's name ties it together: it
 * selects the rows of the table and begins the name of each picture.
 */
#include "Classes/minigames/sports/Swimsuits.h"

#include "Classes/avatar/Person.h"
#include "Classes/data/design/Gender.h"
#include "engine/system/Device.h"

using namespace engine;

namespace {

// One picture of a suit. A design has a row for each of its pieces, from one up to five.
struct Piece {
    std::string_view design, name;
    // The piece becomes part of this limb, so trouser legs follow the legs as they move.
    Limb on;
    // Measured within the limb, not within the whole figure.
    Vec2 place;
    int z;
};

using enum Limb;
// Each design that the odds below can choose needs rows here; without them the visitor would be
// left with nothing on. Men have no second design in the first three grades, which is why their
// odds there are 1.
constexpr Piece pieces[] = {
    {"M-S-Basic1", "Bottom", Body, {26, 13}, 2},
    {"M-S-Silver1", "Bottom", Body, {25, 12}, 2},
    {"M-S-Silver1", "LeftBottom", LeftUpperLeg, {12, 26.5f}, 0},
    {"M-S-Silver1", "RightBottom", RightUpperLeg, {14, 26}, 0},
    {"M-S-Gold1", "Bottom", Body, {25, 12}, 2},
    {"M-S-Gold1", "LeftBottom", LeftUpperLeg, {12, 22}, 0},
    {"M-S-Gold1", "RightBottom", RightUpperLeg, {15, 21.5f}, 0},
    {"M-S-VIP1", "Bottom", Body, {25.5f, 9}, 2},
    {"M-S-VIP1", "LeftBottom", LeftUpperLeg, {12, 17}, 0},
    {"M-S-VIP1", "RightBottom", RightUpperLeg, {15, 16.5f}, 0},
    {"M-S-VIP2", "Top", Body, {26.5f, 38}, 2},
    {"M-S-VIP2", "LeftBottom", LeftUpperLeg, {12, 18}, 0},
    {"M-S-VIP2", "RightBottom", RightUpperLeg, {15, 17.5f}, 0},
    {"M-S-Royal1", "Bottom", Body, {26, 9}, 2},
    {"M-S-Royal1", "LeftBottom1", LeftUpperLeg, {14, 19}, 0},
    {"M-S-Royal1", "LeftBottom2", LeftLowerLeg, {19, 27}, 0},
    {"M-S-Royal1", "RightBottom1", RightUpperLeg, {15, 17.5f}, 0},
    {"M-S-Royal1", "RightBottom2", RightLowerLeg, {15, 27}, 0},
    {"M-S-Royal2", "Top", Body, {26, 39}, 2},
    {"M-S-Royal2", "LeftBottom", LeftUpperLeg, {14, 19}, 0},
    {"M-S-Royal2", "RightBottom", RightUpperLeg, {15, 17.5f}, 0},
    {"W-S-Basic1", "Top", Body, {26, 39}, 2},
    {"W-S-Basic2", "Top", Body, {26, 38}, 2},
    {"W-S-Basic2", "LeftBottom", LeftUpperLeg, {13, 24}, 0},
    {"W-S-Basic2", "RightBottom", RightUpperLeg, {15, 23}, 0},
    {"W-S-Silver1", "Top", Body, {26, 56}, 2},
    {"W-S-Silver1", "Bottom", Body, {26, 9}, 3},
    {"W-S-Silver1", "LeftBottom", LeftUpperLeg, {13, 24}, 0},
    {"W-S-Silver1", "RightBottom", RightUpperLeg, {15, 23}, 0},
    {"W-S-Silver2", "Top", Body, {26, 38}, 2},
    {"W-S-Gold1", "Top", Body, {32, 39}, 2},
    {"W-S-Gold2", "Top", Body, {26, 39}, 2},
    {"W-S-VIP1", "Top", Body, {25, 57}, 0},
    {"W-S-VIP1", "Bottom", Body, {26, 9}, 2},
    {"W-S-VIP1", "LeftBottom", LeftUpperLeg, {10, 29}, 0},
    {"W-S-VIP1", "RightBottom", RightUpperLeg, {19, 30.5f}, 0},
    {"W-S-VIP2", "Top", Body, {25, 40}, 3},
    {"W-S-VIP2", "Bottom", Body, {26, 10}, 2},
    {"W-S-VIP2", "LeftBottom", LeftUpperLeg, {11, 24}, 0},
    {"W-S-VIP2", "RightBottom", RightUpperLeg, {14.5f, 24.5f}, 0},
    {"W-S-Royal1", "Top", Body, {24, 41}, 2},
    {"W-S-Royal2", "Top", Body, {24, 45}, 0},
    {"W-S-Royal2", "Bottom", Body, {26, 10}, 2},
    {"W-S-Royal2", "LeftBottom", LeftUpperLeg, {11, 23}, 0},
    {"W-S-Royal2", "RightBottom", RightUpperLeg, {14.5f, 25.5f}, 0},
};

// For men and for women, by grade: one in so many wears the first design, the others wear the second.
constexpr int firstDesignOdds[2][5] = {{1, 1, 1, 2, 2}, {2, 3, 2, 2, 2}};
// In the order of the grades, which count from 1: grade 3 is "Gold". The columns of the odds
// follow the same order.
constexpr const char* gradeWords[] = {"Basic", "Silver", "Gold", "VIP", "Royal"};

} // namespace

void putOnSwimsuit(Person& visitor, int grade) {
    visitor.takeOffClothes();
    visitor.setStopAnim();
    // The clothes are already off by now, so a grade outside 1 to 5 leaves the visitor without a
    // suit. The check also keeps the two lookups below within their tables.
    if (grade < 1 || grade > int(std::size(gradeWords))) return;

    const bool man = visitor.gender == genderMale;
    // Row 0 is for men, row 1 for everyone else. Odds of 1 can only draw 0, so the first design is
    // certain; a woman of grade 2 has odds of 3 and wears "W-S-Silver1" one time in three.
    const bool first = dice().below(firstDesignOdds[!man][grade - 1]) == 0;
    const std::string design =
        std::string(man ? "M-S-" : "W-S-") + gradeWords[grade - 1] + (first ? "1" : "2");
    // The search goes on after a match, since a suit has several rows: "M-S-Gold1" finds three,
    // the first with the picture "M-S-Gold1_1-Bottom.png".
    for (const Piece& piece : pieces)
        if (piece.design == design)
            visitor.limb(piece.on)->put(Sprite::frame(design + "_1-" + std::string(piece.name) + ".png"),
                                        {.at = piece.place, .z = piece.z});
}
