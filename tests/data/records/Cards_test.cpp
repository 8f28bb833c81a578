/*
 * Checks how owned cards are sorted, valued, changed and removed, and how the clothing catalogues
 * group and find their pieces. The card tests work on the shared CardManager through a fixture,
 * and their multiplier and UI texts come from the shared StoreVal. The clothing tests need neither
 * and build their own controllers. Several tests load the same id or tag twice on purpose, to fix
 * which of the two records counts.
 */
#include "tests/data/Game.h"

#include "Classes/data/records/CardManager.h"

using testing::ElementsAre;

struct CardsTest : GameTest {
    CardManager& manager = *CardManager::shared();

    // Reads the cards through getCard_Index under the given mode. It does not sort, so cardSortAll
    // has to run after the last card is added.
    std::vector<std::string> listed(int mode) {
        manager.sorted_mode = mode;
        std::vector<std::string> uuids;
        for (int i = 0; i < manager.getCount(); ++i) uuids.push_back(manager.getCard_Index(i)->uuid);
        return uuids;
    }
};

TEST_F(CardsTest, AreListedInTheChosenOrder) {
    manager.addCardData({.uuid = "160511080000000a", .grade = 5, .pulling = 40, .spending = 1});
    manager.addCardData(
        {.uuid = "160510093000000b", .pullingBonus = 30, .grade = 1, .pulling = 20, .spending = 9});
    manager.addCardData({.uuid = "gift", .grade = 102, .pulling = 10, .spending = 9});
    manager.cardSortAll();
    const std::string a = "160511080000000a", b = "160510093000000b", gift = "gift";
    // The gift's grade of 102 ranks below 5 and above 1, so the plain number does not decide.
    EXPECT_THAT(listed(1), ElementsAre(a, gift, b));
    // Attraction includes the bonus: b has 20 + 30 = 50 and comes before a with 40.
    EXPECT_THAT(listed(2), ElementsAre(b, a, gift));
    EXPECT_THAT(listed(3), ElementsAre(gift, b, a));
    EXPECT_THAT(listed(4), ElementsAre(a, b, gift));
    EXPECT_THAT(listed(5), ElementsAre(b, gift, a));
    EXPECT_THAT(listed(6), ElementsAre(gift, a, b));
    EXPECT_THAT(listed(7), ElementsAre(a, b, gift));
    EXPECT_THAT(listed(8), ElementsAre(gift, b, a));
    // A mode outside 1 to 8 still lists every card.
    EXPECT_THAT(listed(100), ElementsAre(a, b, gift));
}

TEST_F(CardsTest, EqualOnesAreExchangedAsPlayersKnowIt) {
    manager.addCardData({.uuid = "A", .grade = 3});
    manager.addCardData({.uuid = "B", .grade = 3});
    manager.addCardData({.uuid = "C", .grade = 5});
    manager.cardSortAll();
    // A and B have the same grade. Mode 1 puts the one added later first, while mode 5 keeps them
    // as they were added, so a plain stable sort for both would fail here.
    EXPECT_THAT(listed(1), ElementsAre("C", "B", "A"));
    EXPECT_THAT(listed(5), ElementsAre("A", "B", "C"));
}

TEST_F(CardsTest, OfTheMonthCountForMoreThanTheyHold) {
    const Card card{.pullingBonus = 3, .pulling = 15, .spending = 7, .isCardOfMonth = true};
    EXPECT_EQ(attraction(card), 18);
    StoreVal::shared()->cardOfMonthMultiplier = 1.5;
    // Each part is multiplied and cut to a whole number by itself: 15 * 1.5 gives 22 and 3 * 1.5
    // gives 4. Multiplying the sum of 18 would give 27 instead of 26.
    EXPECT_EQ(attraction(card), 22 + 4);
    EXPECT_EQ(purchasingPower(card), 10);
    EXPECT_EQ(attraction({.pullingBonus = 3, .pulling = 15}), 18);
}

TEST_F(CardsTest, WithTheSameIdChangeTogetherAndGoOneByOne) {
    manager.addCardData({.uuid = "7", .cardId = 1});
    manager.addCardData({.uuid = "7", .cardId = 2});
    manager.setUsed("7", true);
    manager.setCard("7", 2, 40, 5, 6);
    // Both cards carry uuid 7, so setUsed and setCard must reach every match and not stop at the
    // first.
    for (const Card& card : manager.cards) {
        EXPECT_TRUE(card.isUsed());
        EXPECT_EQ(card.strengthenNum, 2);
        EXPECT_EQ(card.strengthenExp, 40);
        EXPECT_EQ(attraction(card), 5);
        EXPECT_EQ(purchasingPower(card), 6);
    }
    // Erasing takes only the first match, which leaves the card with cardId 2.
    manager.eraseCardData("7");
    EXPECT_EQ(manager.getCard_uId("7")->cardId, 2);
    EXPECT_EQ(manager.getCard_cId(1), nullptr);
}

TEST_F(CardsTest, ARandomOneIsNeverInUse) {
    EXPECT_EQ(manager.getCard_Index_Random(), nullptr);
    manager.addCardData({.uuid = "1"});
    EXPECT_EQ(manager.getCard_Index_Random()->uuid, "1");
    manager.setUsed("1", true);
    EXPECT_EQ(manager.getCard_Index_Random(), nullptr);
}

TEST_F(CardsTest, AttributesGrowWithTheLevel) {
    manager.addCardAttributeData({.id = 1, .title = "first", .baseValue = 3});
    manager.addCardAttributeData({.id = 1, .title = "second", .baseValue = 9});
    EXPECT_EQ(manager.getTitle(1), "first");
    EXPECT_EQ(manager.getTitle(2), "");
    std::vector<int> values;
    // The values fit the base plus half the level, rounded down: level 5 gives 3 + 2 = 5. The base
    // is the 3 of the first definition, not the 9 of the second.
    for (int level = 0; level <= 5; ++level) values.push_back(manager.getValue(1, level));
    EXPECT_THAT(values, ElementsAre(3, 3, 4, 4, 5, 5));
    EXPECT_EQ(manager.getValue(2, 5), 0);
}

TEST_F(CardsTest, SkillsHaveTheirTexts) {
    StoreVal::shared()->setUIText("card_skill11", "Quick hands");
    EXPECT_EQ(CardManager::getSkillName(11), "Quick hands");
    for (const int none : {0, 7, 10, 18}) EXPECT_EQ(CardManager::getSkillName(none), "");
}

TEST(ClothingCatalogue, ListsThePiecesByGender) {
    TopController tops;
    for (const char* tag : {"top_001", "top_101", "top_002", "top_001", "scarf"}) tops.setData({.tag = tag});
    EXPECT_THAT(tops.tags(1), ElementsAre("top_001", "top_002", "top_001"));
    EXPECT_THAT(tops.tags(2), ElementsAre("top_101"));
    EXPECT_THAT(tops.tags(0), ElementsAre("scarf"));
    // The index is the place within the gender's own list: top_002 was loaded third but is second
    // there, because top_101 went to the other list.
    EXPECT_EQ(tops.find("top_002")->index, 1);
    EXPECT_EQ(tops.find("top_001")->index, 0);
    EXPECT_EQ(tops.find("top_003"), nullptr);
    EXPECT_EQ(tops.getTag(1, 1), "top_002");
    EXPECT_EQ(tops.getTag(3, 0), "");
    EXPECT_EQ(tops.getIndex(1, "top_002"), 1);
    EXPECT_EQ(tops.getIndex(2, "top_002"), -1);
}

TEST(ClothingCatalogue, TakesNewValuesWithEachLoad) {
    HairController hair;
    hair.setData({.tag = "hair_001", .gold = 10});
    hair.setData({.tag = "hair_002", .gold = 20});
    hair.setData({.tag = "hair_002", .gold = 99}); // the first counts
    // Clearing empties the lists only. A piece can still be found with its old values until it is
    // loaded again, and then both its gold and its index are new.
    hair.clearItem();
    EXPECT_TRUE(hair.tags(1).empty());
    EXPECT_EQ(hair.find("hair_002")->gold, 20);
    hair.setData({.tag = "hair_002", .gold = 25});
    hair.setData({.tag = "hair_001", .gold = 15});
    EXPECT_EQ(hair.find("hair_002")->gold, 25);
    EXPECT_EQ(hair.find("hair_002")->index, 0);
    EXPECT_EQ(hair.find("hair_001")->gold, 15);
}

TEST(ClothingCatalogue, TakesOnlyItsOwnKind) {
    // The atlas is spelled bottom while the tag is spelled bottoms, so one cannot be derived from
    // the other.
    EXPECT_TRUE(BottomsController().takes("bottoms_012", "Avatar/bottom_atlas"));
    EXPECT_FALSE(BottomsController().takes("bottoms_012", "Avatar/bottoms_atlas"));
    EXPECT_FALSE(TopController().takes("top_105", "Avatar/hair_atlas"));
    EXPECT_TRUE(FaceController().takes("face_101", "Avatar/8.Face/W_Face.plist"));
    EXPECT_FALSE(FaceController().takes("face_101", "Avatar/8.Face/M_Face.plist"));
    EXPECT_FALSE(HairController().takes("hair_201", "Avatar/hair_atlas"));
}
