/*
 * Dresses single figures and looks at the nodes that come out of it. Clothes go on through
 * createAvatar, which takes a whole look, or through wear, which changes one kind; both hang
 * pieces on the limbs and replace the earlier ones. The tests follow a piece from its id to its
 * limb, place and drawing order, and check what stays when an id leads to nothing. Sets, worth and
 * colours follow, as they depend on several pieces at once.
 */
#include "Classes/avatar/Outfit.h"
#include "tests/avatar/Figures.h"

using namespace engine;

namespace {

constexpr ClothingKind hair = ClothingKind::Hair, top = ClothingKind::Top, bottoms = ClothingKind::Bottoms,
                       shoes = ClothingKind::Shoes, face = ClothingKind::Face;

struct PersonTest : FigureTest {
    // The gender is given twice, to the figure for its limbs and in the look for its clothes, and
    // both must agree.
    static Ref<Person> dressed(const Look& look) {
        Ref<Person> person = make<Person>(look.gender);
        person->createAvatar(look);
        return person;
    }
};

TEST_F(PersonTest, GendersDifferInTheirArmsAndANewFigureIsInAMood) {
    const Ref<Person> man = make<Person>(1), woman = make<Person>(2), neither = make<Person>(0);
    EXPECT_EQ(man->limb(Limb::LeftLowerArm)->position(), (Vec2{11.5f, 7}));
    EXPECT_EQ(woman->limb(Limb::LeftLowerArm)->position(), (Vec2{8, 7}));
    EXPECT_EQ(man->limb(Limb::Head)->position(), woman->limb(Limb::Head)->position());
    // Without a gender the arms have no picture and so no width, while the legs have one.
    EXPECT_EQ(neither->limb(Limb::LeftUpperArm)->size().w, 0);
    EXPECT_GT(neither->limb(Limb::LeftUpperLeg)->size().w, 0);
    std::set<std::string> moods;
    // Fifty tries should meet each of the four moods. The set sorts them, so the expected list is
    // alphabetical.
    for (int i = 0; i < 50; ++i) man->setAvatar(), moods.insert(man->status);
    EXPECT_THAT(moods, testing::ElementsAre("angry", "clap", "happy", "yes"));
}

TEST_F(PersonTest, TheRestPoseUndoesWhateverAGestureDid) {
    const Ref<Person> person = dressed(look(1, 1, 1, 1));
    // Turn, place and anchor are all changed, since a gesture may leave any of them behind.
    for (Limb limb : {Limb::Body, Limb::Head, Limb::RightLowerArm, Limb::LeftUpperLeg}) {
        person->limb(limb)->setRotation(33);
        person->limb(limb)->setPosition(1, 2);
        person->limb(limb)->setAnchor(0, 0);
    }
    person->face()->eyes()->setPosition(0, 0);
    person->face()->mouth()->setVisible(false);
    person->initAvatar();
    EXPECT_EQ(person->limb(Limb::Body)->position(), (Vec2{0, 40}));
    EXPECT_EQ(person->limb(Limb::Head)->position(), (Vec2{25, 169}));
    EXPECT_EQ(person->limb(Limb::Head)->rotation(), 0);
    EXPECT_EQ(person->limb(Limb::LeftUpperLeg)->anchor(), (Vec2{0.481f, 0.883f}));
    // The eyes go back to the place that belongs to this face, not to zero.
    EXPECT_EQ(person->face()->eyes()->position(), (Vec2{-15, -27}));
    EXPECT_TRUE(person->face()->mouth()->visible());
}

TEST_F(PersonTest, EachPieceHangsOnItsLimb) {
    // One piece to put on. Without a place the item must have nothing on that limb; z is the
    // drawing order there, and below 0 it lies behind the limb. Numbers are those of the ids, so a
    // woman's have the 100 already, unlike those given to look().
    struct Case {
        int gender;
        ClothingKind kind;
        int number;
        Limb limb;
        std::optional<Vec2> place;
        int z = 0;
    };
    const Case cases[] = {
        {1, top, 1, Limb::Body, Vec2{25, 47}, 3},
        {1, top, 67, Limb::RightLowerArm, Vec2{12, 37}, 8},
        {1, top, 68, Limb::LeftLowerArm, {}},
        {2, top, 172, Limb::RightUpperArm, Vec2{14, 16.5f}, 3},
        {2, top, 172, Limb::LeftUpperArm, {}},
        {1, bottoms, 6, Limb::LeftUpperLeg, Vec2{13, 20.5f}, 1},
        {1, bottoms, 6, Limb::LeftLowerLeg, {}},
        {1, bottoms, 48, Limb::Body, Vec2{0, 0}, 2},
        {2, bottoms, 124, Limb::Body, Vec2{28, -7}, 2},
        {1, shoes, 12, Limb::RightLowerLeg, Vec2{12.5f, 5.5f}, 3},
        {2, shoes, 142, Limb::LeftLowerLeg, Vec2{14.5f, 24}, 3},
        {1, hair, 1, Limb::Body, Vec2{22, 157}, -1},
        {2, hair, 105, Limb::Body, Vec2{29, 140}, -2},
        {1, hair, 4, Limb::Head, Vec2{75, 104}, 4},
        {1, hair, 4, Limb::Body, {}},
    };
    for (const auto& c : cases) {
        const Ref<Person> person = dressed(look(c.gender, 1, 1, 1));
        // The figure already wears the first item of each kind, so this count may include a piece
        // that will be replaced.
        const size_t before = person->limb(c.limb)->childCount();
        person->wear(c.kind, id(c.kind, c.number));
        // Worn twice on purpose: if the old piece stayed, the limb would have two children more
        // and break the limit of one below.
        person->wear(c.kind, id(c.kind, c.number));
        const Node* piece = person->piece(c.kind, c.limb);
        // Ends the test on a mismatch, because the lines below use both the piece and its place.
        ASSERT_EQ(piece != nullptr, c.place.has_value()) << id(c.kind, c.number);
        if (!piece) continue;
        EXPECT_EQ(piece->parent(), person->limb(c.limb));
        EXPECT_EQ(piece->position(), *c.place) << id(c.kind, c.number);
        EXPECT_EQ(piece->z(), c.z) << id(c.kind, c.number);
        // One more is allowed, as the first item may have had no piece on this limb.
        EXPECT_LE(person->limb(c.limb)->childCount(), before + 1) << "the old piece has gone";
    }
}

TEST_F(PersonTest, WhatNobodySellsIsNotWorn) {
    const Ref<Person> person = dressed(look(1, 1, 1, 1));
    const Node* eyes = person->face();
    // These numbers are in the catalogues but have no pieces, and the top gets an id that is not
    // even sold.
    Look odd = look(1, 99, 0, 99, 99, 99);
    odd.items[slotTop] = "stolen";
    person->createAvatar(odd);
    EXPECT_FALSE(person->piece(top, Limb::Body));
    EXPECT_FALSE(person->piece(shoes, Limb::LeftLowerLeg));
    EXPECT_FALSE(person->frontHair());
    // All else is taken off when nothing can be made, but the old face stays, as the very same
    // node.
    EXPECT_EQ(person->face(), eyes) << "there is no figure without a face";

    person->wear(hair, "hair_002");
    // An empty id given to wear changes nothing, whereas createAvatar above removed the hair it
    // could not make.
    person->wear(hair, "");
    EXPECT_TRUE(person->frontHair());
    // The catalogue is emptied for this test only; the next fixture fills it again.
    catalogueOf(top) = TopController();
    person->wear(makeClothes(top, 1, "top_002"));
    EXPECT_TRUE(person->piece(top, Limb::Body)) << "the makers need no catalogue";
}

TEST_F(PersonTest, ASetHasAHatAndAWorthOfItsOwn) {
    const Ref<Person> single = dressed(look(1, 1, 1, 1));
    // Five single pieces count once each, so the figure attracts 5 * 2 = 10.
    EXPECT_EQ(single->pulling, 5 * attraction);
    EXPECT_EQ(single->spending, 5 * purchasingPower);
    EXPECT_FALSE(single->hat());

    // top_071, bottoms_053 and shoes_053 together make set_007. It counts ten times, and hair and
    // face once each, which makes 12.
    const Ref<Person> count = dressed(look(1, 71, 53, 53));
    EXPECT_EQ(count->setId, "set_007");
    EXPECT_EQ(count->pulling, 12 * attraction);
    const Size head = count->limb(Limb::Head)->size();
    // The hat is placed from the middle of the head, so the expected place follows the size of the
    // head's picture.
    EXPECT_EQ(count->hat()->position(), (Vec2{head.w / 2 + 14, head.h / 2 - 29}));
    EXPECT_TRUE(count->frontHair()->visible());

    const Ref<Person> queen = dressed(look(2, 71, 39, 51));
    EXPECT_TRUE(coversHair(queen->setId));
    // Hair under such a hat is hidden and not removed. It can be shown again as soon as the set is
    // taken off.
    EXPECT_FALSE(queen->frontHair()->visible() || queen->backHair()->visible());
    queen->createAvatar(look(2, 1, 1, 1));
    EXPECT_FALSE(queen->hat()) << "it belongs to the set";
    EXPECT_TRUE(queen->frontHair()->visible() && queen->backHair()->visible());
}

TEST_F(PersonTest, SkinAndHairAreTinted) {
    const Ref<Person> person = dressed(look(1, 1, 1, 1));
    StoreVal::shared()->skin_index = 7;
    // Neither number becomes the colour itself: after both calls the figure has index 7 from the
    // store.
    person->changedSkinColor(101);
    person->changedSkinColor(60);
    EXPECT_EQ(person->skinColor(), 7);
    EXPECT_EQ(person->limb(Limb::LeftLowerLeg)->color(), (Color{188, 130, 108}));
    // The tint goes to the limbs and must not spread to the clothes that hang on them.
    EXPECT_EQ(person->piece(top, Limb::Body)->color(), white);

    person->changedHairColor(6);
    // Put on after the colour was chosen, so the new layers must take it from the figure. Tone and
    // background get different shades of it.
    person->wear(hair, "hair_002");
    EXPECT_EQ(person->frontHair()->layer(Hair::FrontTone)->color(), (Color{251, 135, 66}));
    EXPECT_EQ(person->backHair()->layer(Hair::BackBg)->color(), (Color{139, 79, 42}));
}

} // namespace
