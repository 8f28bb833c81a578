/*
 * Exercises the rules for strengthening, combining, buying and receiving cards, and for marking
 * them used. A test puts cards straight into the cache, prepares the servers' replies, calls a
 * rule, and then compares the player's money, the cached cards and the requests that went out.
 * Replies have to be prepared before the call that meets them, and purchases and mails are
 * followed by settle() before their results are read. The long mail test also restarts the
 * singletons, because its record of opened mails lives in a file.
 */
#include "Classes/data/rules/Cards.h"

#include "Classes/data/records/CardManager.h"
#include "Classes/data/records/Consumer.h"
#include "Classes/data/records/FloorDataManager.h"
#include "Classes/data/records/InterActionDataManager.h"
#include "Classes/data/rules/CardPacks.h"
#include "Classes/data/rules/CardPlaces.h"
#include "Classes/data/rules/Interactions.h"
#include "Classes/data/rules/Strengthening.h"
#include "Classes/data/rules/Synthesis.h"
#include "engine/system/Files.h"
#include "tests/data/rules/Rules.h"

using namespace testing;

namespace {

struct Cards : RulesTest {
    CardManager& owned = *CardManager::shared();

    Cards() { player.client_uuid = 7, player.TotalMoney = 50000, player.Cash = 30; }
    static void own(Card card) { Cabinet::shared()->insert_card_data(card); }
    // Two cards that differ in nothing but their uuid, as a synthesis takes them.
    static void ownPair() {
        for (const char* uuid : {"a", "b"})
            own({.uuid = uuid, .strengthenNum = 5, .cardId = 1000001, .grade = 1});
    }
};

// The rate is inclusive: the highest roll still succeeds and the next one fails. With target 5 and
// material 1, experience 0 lets nothing above roll 1 pass, while experience 100 lets 100 pass and
// still refuses 101.
TEST_F(Cards, StrengtheningSucceedsUpToItsRate) {
    const struct {
        int target, material, experience, highestRoll;
    } cases[] = {{1, 2, 0, 75},  {102, 2, 0, 50}, {3, 2, 36, 61},   {3, 1, 0, 10},
                 {4, 101, 0, 3}, {5, 1, 0, 1},    {5, 1, 100, 100}, {1, 3, 0, 100}};
    for (const auto& [target, material, experience, highestRoll] : cases) {
        const Card usedUp{.grade = material};
        const auto chance = strengthening::chanceOf({.strengthenExp = experience, .grade = target}, &usedUp);
        EXPECT_TRUE(strengthening::succeeds(chance, highestRoll)) << target << " with " << material;
        EXPECT_FALSE(strengthening::succeeds(chance, highestRoll + 1)) << target << " with " << material;
    }
}

// The factor multiplies the threshold of the grade, but the result stops at 900: grade 1 has 470,
// and twice that would be 940. Grade 4 with a factor of 0.5 goes from 100 down to 50.
TEST_F(Cards, TheChanceOfASynthesisFollowsTheServersFactor) {
    const struct {
        int grade;
        float factor;
        int threshold;
    } cases[] = {{1, 1, 470}, {102, 1, 350}, {3, 1, 200}, {4, 1, 100}, {5, 1, 0}, {1, 2, 900}, {4, 0.5f, 50}};
    for (const auto& [grade, factor, threshold] : cases) {
        player.mf_magniti_card_advancement = factor;
        EXPECT_EQ(synthesis::threshold({.grade = grade}), threshold) << grade << " times " << factor;
    }
}

TEST_F(Cards, TheCardOfTheMonthIsStrengthenedByItsRawBonusForExactlyThePrice) {
    // A multiplier other than 1 makes a mix-up visible: the raw bonus 8 grows to 10, whereas a
    // bonus that was already multiplied would start from 12.
    player.cardOfMonthMultiplier = 1.5f;
    own({.uuid = "a",
         .pullingBonus = 8,
         .spendingBonus = 8,
         .strengthenNum = 4,
         .grade = 3,
         .isCardOfMonth = true});
    own({.uuid = "b", .grade = 5});
    // One below the price is refused, and the exact price is enough and leaves 0.
    player.TotalMoney = 29999;
    EXPECT_FALSE(strengthening::strengthen("a", "b"));
    player.TotalMoney = 30000;
    engine::clearLog();
    ASSERT_TRUE(strengthening::strengthen("a", "b"));
    EXPECT_EQ(player.TotalMoney, 0);
    // The material "b" is used up, so just the strengthened card remains.
    EXPECT_EQ(owned.getCount(), 1);
    EXPECT_THAT(questEvents(), IsSupersetOf({"550405+1", "550406+1", "550410+1", "550440+1", "550441+1"}));
    EXPECT_THAT(sentTo("update_user_card?"),
                ElementsAre("uuid=a strengthen_num=5 strengthen_exp=0 pulling=10 spending=10"));
}

// The gold price must be exceeded here, unlike in strengthening, where the exact price will do.
TEST_F(Cards, ASynthesisWithoutAWholeCardCostsNothing) {
    ownPair();
    player.TotalMoney = 30000;
    EXPECT_FALSE(synthesis::combine("a", "b", false, nullptr)); // exactly the price
    // The first attempt gets an answer that is too short to describe a card, the second a failed
    // request. In both cases combine() returns true because the request was started, yet the
    // callback doesn't run, no card is deleted and Cash stays at 30. Each attempt leaves one
    // error.
    servers.answer("get_luck_synthesis_card", "0\n2000101\n");
    servers.fail("get_luck_synthesis_card");
    for (int attempt = 0; attempt < 2; ++attempt) {
        ASSERT_TRUE(synthesis::combine("a", "b", true, [](auto&) { ADD_FAILURE(); }));
        EXPECT_THAT(sentTo("delete_user_card?"), IsEmpty());
        EXPECT_EQ(player.Cash, 30);
    }
    EXPECT_EQ(owned.getCount(), 2);
    EXPECT_THAT(errors, SizeIs(2));
}

// The pack costs 10000. A failed request returns it, so 50000 stays. An incomplete answer and
// silence both keep it, which gives 40000 and then 30000, although no card arrives in either case.
TEST_F(Cards, OnlyARefusedPackGivesItsPriceBack) {
    // The balance is read after settle(), so that a refund is already included.
    const auto buy = [&] {
        cardPack(oneNormalCard)->buy(false, [](auto&) { ADD_FAILURE(); });
        settle();
        return player.TotalMoney;
    };
    servers.fail("new_normal_card4");
    EXPECT_EQ(buy(), 50000);
    servers.answer("new_normal_card4", "0\n1000001\n");
    EXPECT_EQ(buy(), 40000);
    servers.beSilent("new_normal_card4");
    EXPECT_EQ(buy(), 30000);
    EXPECT_EQ(owned.getCount(), 0);
    EXPECT_THAT(sentTo("new_normal_card4?"), SizeIs(3));
}

// Both mails bring the same card, so two copies are owned but one alert is queued. The card's
// grade comes from the content of the mail, and no purchase is recorded for either.
TEST_F(Cards, AGiftCardIsNewToTheCollectionOnceAndIsNoPurchase) {
    for (const char* uuid : {"1606011200000007", "1606011200000107"}) {
        const InterActionData mail{.uuid = uuid, .type = giftCard, .content = "5000414"};
        packIn(mail)->open(mail, [](auto& dealt) { EXPECT_EQ(dealt.at(0).grade, 5); });
        settle();
    }
    EXPECT_EQ(owned.getCount(), 2);
    EXPECT_THAT(session().alertQueue, SizeIs(1));
    EXPECT_THAT(sentTo("insert_user_buying?"), IsEmpty());
}

TEST_F(Cards, AMailsCardsComeOnceHoweverOftenItIsOpened) {
    // The mail is put into the cache anew at each call, as if the server still listed it. The
    // count stays 0 when the callback isn't run, which is how a refused opening shows.
    const auto open = [&](const InterActionData& mail) {
        size_t cards = 0;
        Cabinet::shared()->insert_interaction_data(mail);
        packIn(mail)->open(mail, [&](auto& dealt) { cards = dealt.size(); });
        settle();
        return cards;
    };
    // Mails of one moment are as close to each other as the cards of a pack.
    const InterActionData first{.uuid = "1606011200000007", .type = giftNormalCards},
        second{.uuid = "1606011200000017", .type = giftNormalCards};
    EXPECT_EQ(open(first), 5u);
    EXPECT_EQ(open(second), 5u);
    EXPECT_THAT(sentTo("delete_interaction?"), ElementsAre("uuid=" + first.uuid, "uuid=" + second.uuid));

    // The mail is back in the cache, yet it deals nothing a second time.
    EXPECT_EQ(open(second), 0u);

    // Of the third nobody has heard the answer, and the next start finds both the mail and its cards. As long
    // as the server lists it, that stays so.
    const InterActionData third{.uuid = "1606011200000027", .type = giftNormalCards};
    servers.beSilent("new_normal_card10");
    EXPECT_EQ(open(third), 0u);
    // The last parameter of the request is a card's uuid. The test needs it to play the server
    // that did create the cards although its answer was lost.
    const std::string request = sentTo("new_normal_card10?").back();
    const std::string card = request.substr(request.rfind('=') + 1);
    EXPECT_THAT(card, AllOf(SizeIs(16), StartsWith("1605100903"), EndsWith("7")));
    // The file holds a mail's uuid followed by a card's. The foreign lines have to survive to the
    // end, while the damaged ones have to be gone by then.
    const char *file = "opened_mails.txt", *foreign = "another's mail\n1605100903410008\n";
    engine::files().append(file, foreign + std::string("damaged\n1605100\n"));
    // Each pass is one start of the game. While the card is missing, the mail stays, since its
    // cards may never have been made; once the card is in the cache, the mail is dropped. The
    // second pass proves that dropping the mail didn't erase the record in the file.
    for (int start = 0; start < 2; ++start) {
        EXPECT_THAT(engine::files().read(file).value(), HasSubstr(third.uuid + "\n" + card + "\n"));
        endSingletons();
        StoreVal::shared()->kakaoId = "7", StoreVal::shared()->client_uuid = 7;
        for (const auto& mail : {InterActionData{.uuid = "1606011200000001", .type = giftItem}, third})
            Cabinet::shared()->insert_interaction_data(mail);
        dropOpenedPacks();
        EXPECT_TRUE(interactions::find(third.uuid));
        own({.uuid = card});
        dropOpenedPacks();
        EXPECT_FALSE(interactions::find(third.uuid));
        // Another call, now without the mail in the cache, mustn't take the record away either;
        // the next reading of the file checks that.
        dropOpenedPacks();
    }
    // The server has forgotten the mail, too. A page in place of its list doesn't say so.
    RemovedInteractions::deleteInstance();
    // The file is read at the top of each pass, so a pass checks what the one before it left.
    // After "<body>" and "502" the record is still there. The last uuid looks like a real mail, so
    // that list counts, and the expectation below the loop finds the record gone.
    for (const char* uuid : {"<body>", "502", "1606011200000001"}) {
        EXPECT_THAT(engine::files().read(file).value(), HasSubstr(card));
        InterActionDataManager::deleteInstance();
        InterActionDataManager::shared()->addData({.uuid = uuid});
        dropOpenedPacks();
    }
    EXPECT_EQ(engine::files().read(file), foreign);
}

TEST_F(Cards, ACardIsUsedExactlyWhenItIsFoundAtWork) {
    // Three of these work somewhere: as a consumer, on a floor and in an ingredient slot. "lost"
    // works nowhere, and its mark must be taken back.
    for (const char* uuid : {"guest", "tycoon", "courier", "lost"}) own({.uuid = uuid, .used = 1});
    for (const char* uuid : {"seller", "spare"}) own({.uuid = uuid});
    ConsumerManager::shared()->setConsumer();
    ConsumerManager::shared()->get_Consumer(3)->cardUuid = "guest";
    FloorDataManager::shared()->floors.push_back(
        {.floor_num = 1, .shop_card_id = "seller", .vozazi_card_id = "tycoon"});
    player.m_Ingredient.cardSlots[6] = "courier";
    cards::Check_used();
    // Requests go out for the two cards whose mark was wrong. The others, "spare" included, were
    // already right and cause no traffic.
    EXPECT_THAT(sentTo("update_user_card?"), UnorderedElementsAre("uuid=lost used=0", "uuid=seller used=1"));
    EXPECT_FALSE(owned.getCard_uId("lost")->isUsed());
}

TEST_F(Cards, ATutorialsCardsAreUnknownToTheServer) {
    ownPair();
    own({.uuid = "1", .strengthenExp = 37, .grade = 5});
    own({.uuid = "2", .grade = 1});
    EXPECT_EQ(strengthening::strengthen_tuto("1", "2")->after.strengthenNum, 1);
    synthesis::synthesisCard_tuto("a", "b");
    // Strengthening uses up "2", and the synthesis replaces "a" and "b" with a new card "5", so
    // four cards become two.
    EXPECT_THAT(owned.cards, ElementsAre(Field(&Card::uuid, "1"), Field(&Card::uuid, "5")));
    EXPECT_THAT(sent(), Not(Contains(HasSubstr("card"))));
}

} // namespace
