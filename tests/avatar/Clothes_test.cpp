/*
 * Checks which pictures clothes are made of, without dressing a figure. The counting tests run
 * over all ids of a kind, ask for the name of each picture and look it up among the atlases that
 * FigureTest has loaded. Fixed totals then show when an item has lost or gained a picture, and a
 * table of single names shows how an id leads to its picture. The last tests build icons, hair and
 * faces and look at their parts.
 */
#include "tests/avatar/Figures.h"

using namespace engine;

namespace {

// The counts come in pairs: how many names were given, and how many of them differ. A gap between
// the two means that items share pictures.
struct ClothesTest : FigureTest {
    // All pictures that one function names over all ids, and how many differ.
    template<class Name> static std::pair<int, int> count(ClothingKind kind, Name name) {
        std::vector<std::string> frames;
        // Genders 0 and 3 and the number 0 are asked for too. A name given for them would go into
        // the totals like any other.
        for (int gender = 0; gender <= 3; ++gender)
            for (int number = 0; number < 200; ++number)
                if (std::string frame = name(gender, id(kind, number)); !frame.empty())
                    frames.push_back(std::move(frame));
        // The name is looked up for each item, so a missing picture is reported by its name and
        // not just as a wrong total.
        for (const auto& frame : frames) EXPECT_TRUE(pictures().frame(frame)) << frame;
        return {frames.size(), std::set(frames.begin(), frames.end()).size()};
    }
    // Only items with a piece on this limb are counted, since an empty name means that there is
    // none.
    static std::pair<int, int> pieces(ClothingKind kind, Limb limb) {
        return count(kind, [&](int gender, auto id) { return pieceFrame(kind, limb, gender, id); });
    }
    static std::pair<int, int> icons(ClothingKind kind) {
        return count(kind, [&](int gender, auto id) { return iconFrame(kind, gender, id); });
    }
};

using Count = std::pair<int, int>;
constexpr ClothingKind top = ClothingKind::Top, bottoms = ClothingKind::Bottoms, shoes = ClothingKind::Shoes;

TEST_F(ClothesTest, EveryItemHasItsPiecesAndEachOfThemAPicture) {
    EXPECT_EQ(icons(top), Count(130, 130));
    // 148 bodies are 18 more than the icons. That is the number of sets, whose tops have no icon
    // of their own.
    EXPECT_EQ(pieces(top, Limb::Body), Count(148, 148));
    // 134 - 119 = 15 names repeat one given before, as some tops borrow the sleeves of another.
    EXPECT_EQ(pieces(top, Limb::LeftUpperArm), Count(134, 119));
    EXPECT_EQ(pieces(top, Limb::LeftLowerArm), Count(91, 88));
    EXPECT_EQ(pieces(top, Limb::RightUpperArm), Count(135, 120));
    EXPECT_EQ(pieces(top, Limb::RightLowerArm), Count(93, 90));

    EXPECT_EQ(icons(bottoms), Count(79, 79));
    // Eleven uses of one picture add ten repetitions, hence 98 - 88 = 10.
    EXPECT_EQ(pieces(bottoms, Limb::Body), Count(98, 88)) << "eleven hips are the same clear picture";
    EXPECT_EQ(pieces(bottoms, Limb::LeftUpperLeg), Count(74, 74));
    EXPECT_EQ(pieces(bottoms, Limb::RightUpperLeg), Count(74, 74));
    EXPECT_EQ(pieces(bottoms, Limb::LeftLowerLeg), Count(62, 62));
    EXPECT_EQ(pieces(bottoms, Limb::RightLowerLeg), Count(62, 62));

    EXPECT_EQ(icons(shoes), Count(92, 92));
    // Here too the 18 sets make the difference to the icons: 92 + 18 = 110.
    EXPECT_EQ(pieces(shoes, Limb::LeftLowerLeg), Count(110, 106));
    EXPECT_EQ(pieces(shoes, Limb::RightLowerLeg), Count(110, 106));
    EXPECT_EQ(icons(ClothingKind::Set), Count(18, 18));
}

TEST_F(ClothesTest, PicturesAreNamedByGradeSeriesAndVariant) {
    // Each row is kind, limb, gender, id and expected picture. The limbs of one item can differ in
    // variant, as top_137 has silver4_1 above and silver4_3 below. An empty name means no piece,
    // which is not the same as the clear w-null pictures: those are real pieces, worn by men too.
    // The rows without ids try a woman's number for a man, a number without an item, too few and
    // too many digits, capitals and an empty text.
    const std::tuple<ClothingKind, Limb, int, const char*, const char*> cases[] = {
        {top, Limb::Body, 1, "top_022", "m-top-basic5_2-upperbody.png"},
        {top, Limb::Body, 2, "top_122", "w-top-basic5_1-upperbody.png"},
        {top, Limb::Body, 2, "top_175", "w-top-royal9_1-upperbody.png"},
        {top, Limb::LeftUpperArm, 1, "top_014", "m-top-basic2_1-leftupper.png"}, // another's sleeve
        {top, Limb::LeftUpperArm, 2, "top_137", "w-top-silver4_1-leftupper.png"},
        {top, Limb::LeftLowerArm, 2, "top_137", "w-top-silver4_3-leftlower.png"},
        {top, Limb::RightLowerArm, 2, "top_134", "w-top-silver3_1-rightlower.png"},
        {top, Limb::LeftUpperArm, 2, "top_172", ""},
        {bottoms, Limb::LeftLowerLeg, 1, "bottoms_048", "m-bottom-royal2_1-leftlower.png"},
        {bottoms, Limb::Body, 1, "bottoms_048", "w-null-lowerbody.png"},
        {bottoms, Limb::Body, 2, "bottoms_134", "w-null-lowerbody.png"},
        {bottoms, Limb::Body, 2, "bottoms_136", "w-bottom-royal2_1-lowerbody.png"},
        {shoes, Limb::RightLowerLeg, 2, "shoes_146", "w-shoes-vip6_3-right.png"},
        {shoes, Limb::LeftLowerLeg, 1, "shoes_054", "w-null-shoes.png"},
        // No ids
        {top, Limb::Body, 1, "top_101", ""},
        {top, Limb::Body, 1, "top_074", ""},
        {top, Limb::Body, 1, "top_01", ""},
        {top, Limb::Body, 1, "top_0010", ""},
        {top, Limb::Body, 1, "TOP_001", ""},
        {top, Limb::Body, 1, "", ""},
    };
    for (const auto& [kind, limb, gender, id, frame] : cases)
        EXPECT_EQ(pieceFrame(kind, limb, gender, id), frame) << id;
    // Women's numbers start after 100, so set_109 is the ninth set.
    EXPECT_EQ(iconFrame(ClothingKind::Set, 2, "set_109"), "w-set9_1-icon.png");
    EXPECT_EQ(iconFrame(top, 1, "top_065"), "") << "the set has the icon";
}

TEST_F(ClothesTest, EveryKindHasAPictureForLists) {
    using enum ClothingKind;
    // Number 2 belongs to men, so the same id must give an icon for gender 1 and none for gender
    // 2.
    for (const ClothingKind kind : {Hair, Face, Top, Bottoms, Shoes, Set}) {
        EXPECT_TRUE(makeIcon(kind, 1, id(kind, 2))) << id(kind, 2);
        EXPECT_FALSE(makeIcon(kind, 2, id(kind, 2))) << id(kind, 2);
    }
}

TEST_F(ClothesTest, HairHasTwoSidesOfLayersAndAFaceHasEyesAndAMouth) {
    int backs = 0, faces = 0;
    for (int gender : {1, 2})
        for (int number = 0; number < 200; ++number) {
            const Hair* front = Hair::create(gender, id(ClothingKind::Hair, number), Hair::Front);
            const Hair* back = Hair::create(gender, id(ClothingKind::Hair, number), Hair::Back);
            // Men have hair 1 to 7 and women 101 to 105. For any other number create must return
            // null and not an empty node.
            const bool known = gender == 1 ? number >= 1 && number <= 7 : number >= 101 && number <= 105;
            EXPECT_EQ(front != nullptr, known) << number;
            if (front) {
                // Four layers in front and two behind; each can be tinted by itself.
                EXPECT_EQ(front->childCount(), 4u);
            }
            // Some hair has no back, so null is allowed here and only the sum below is checked: 8
            // of the 12.
            if (back) {
                EXPECT_EQ(back->childCount(), 2u);
                ++backs;
            }
            // Which numbers have a face is left open; the total of 30 for both genders is what
            // counts.
            if (const Face* face = Face::create(gender, id(ClothingKind::Face, number))) {
                EXPECT_TRUE(face->eyes() && face->mouth()) << number;
                ++faces;
            }
        }
    EXPECT_EQ(backs, 8);
    EXPECT_EQ(faces, 30);

    const Face* last = Face::create(1, "face_016");
    // Eyes and mouth have places that depend on the face, so they are compared for a certain one.
    EXPECT_EQ(last->eyes()->position(), (Vec2{-25, -27}));
    EXPECT_EQ(last->mouth()->position(), (Vec2{-27, -24}));
    EXPECT_TRUE(Hair::create(2, "hair_103", Hair::Front)->isLong());
    EXPECT_FALSE(Hair::create(2, "hair_105", Hair::Front)->isLong());
}

} // namespace
