// Rewards, and the changes of items, stock and cards that they come down to.

#include "Classes/data/records/CardManager.h"
#include "Classes/data/records/ItemDataManager.h"
#include "Classes/data/rules/Draw.h"
#include "Classes/data/rules/Reward.h"
#include "Classes/data/rules/Stock.h"
#include "tests/data/rules/Rules.h"

using namespace testing;

struct Rewards : RulesTest {
    ItemDataManager& lists = *ItemDataManager::shared();

    // The three items differ in what they cost: both currencies, diamonds only, and gold only for
    // the piece of furniture. The refunds below depend on this.
    Rewards() {
        player.gender = 2;
        lists.addItemData_All({.tag = "top_005", .gold_price = 500, .cash_price = 10});
        lists.addItemData_All({.tag = "set_001", .cash_price = 10});
        lists.addItemData_All({.tag = "m_golf_chair_001",
                               .nick = "Chair",
                               .category = 4,
                               .theme = eModern,
                               .gold_price = 9,
                               .on_sale = 1});
    }
};

// The 7 passed in is the amount for gold and ingredients whose word has none, and a number at the
// end replaces it: "재료_빵_50" is 50 of "재료_빵". A word that names nothing known, such as "재료_금_50"
// or "카드_P10", gives no reward at all.
TEST_F(Rewards, WordsOfTheServersTables) {
    const std::pair<const char*, std::optional<Reward>> cases[] = {
        {"골드", Reward{giftGold, 7}},
        {"하트_3", Reward{interactionHearts, 3}},
        {"카드_P5", Reward{giftPremiumCards, 1}},
        {"태닝_N", Reward{giftNormalTanning, 1}},
        {"재료_계란", Reward{giftIngredients, 7, "재료_계란"}},
        {"재료_빵_50", Reward{giftIngredients, 50, "재료_빵"}},
        {"top_005", Reward{giftItem, 1, "top_005"}},
        {"염색_P", Reward{giftPremiumDyeing, 1}},
        {"재료_유제품_50", Reward{giftIngredients, 50, "재료_유제품"}},
        {"재료_금_50", {}},
        {"0", {}},
        {"재료_랜덤", {}},
        {"카드_P10", {}},
        {"", {}},
    };
    for (const auto& [word, reward] : cases) EXPECT_EQ(Reward::ofWord(word, 7), reward) << word;
}

TEST_F(Rewards, AMailCarriesItsReward) {
    player.setUIText("ingredient_egg", "Eggs");
    const Reward eggs = Reward::ofMail(Reward::ingredient(eIngredientEgg, 30).asMail("test"));
    EXPECT_EQ(eggs.name(), "Eggs");
    EXPECT_EQ(eggs.picture(), "Ingredient/_egg.png");
    EXPECT_EQ((Reward{giftItem, 1, "m_golf_chair_001"}.name()), "Chair");

    // The first two attempts fail and the third succeeds, which makes three equal requests but a
    // single record in the queue. The gold below takes no mail: it is credited directly, so none
    // of the three is of its type.
    servers.fail("insert_interaction", 2);
    Reward{giftNormalDyeing}.give("test");
    Reward{giftGold, 40}.give("test");
    EXPECT_THAT(sentTo("insert_interaction?"),
                AllOf(SizeIs(3), Each(EndsWith("user_id=7 from_id=NPC type=20 flag=1 content=1462871021 "
                                               "message=test"))));
    EXPECT_THAT(storeQueued(), SizeIs(1));
    EXPECT_EQ(player.TotalMoney, 40);
}

TEST_F(Rewards, ManyAreGrantedWithOneRequestAKind) {
    // The two amounts of bread are added up to 11 and share a request with the rice. The box and
    // the unknown ingredient are passed over without stopping the others.
    const Reward gifts[] = {Reward::ingredient(eIngredientBread, 10), {giftPremiumDyeing, 2},
                            Reward::ingredient(eIngredientRice, 5),   {giftRandomBox},
                            Reward::ingredient(eIngredientBread, 1),  {giftIngredients, 4, "nothing"}};
    grantAll(gifts);
    EXPECT_THAT(sent(), UnorderedElementsAre("update_beauty_data? user_id=7 premium_dyeing=2",
                                             "update_ingredient_count? user_id=7 rice=5 bread=11"));
    EXPECT_EQ(player.mi_beauty_ticket[ePremiumDyeing], 2);

    // The sum would overflow an int, so it is held at the largest value, 2147483647.
    const Reward endless{giftNormalTanning, INT_MAX};
    grantAll(std::array{endless, endless});
    EXPECT_THAT(sent(), ElementsAre("update_beauty_data? user_id=7 normal_tanning=2147483647"));

    // The request carries the change and not the new total, which is 11 + 9990 = 10001.
    stock::change({{eIngredientBread, 9990}});
    EXPECT_THAT(sent(), ElementsAre("update_ingredient_count? user_id=7 bread=9990"));
    // Empties the counts in memory, so that the total below has to come from the cache.
    player.m_Ingredient = {};
    Cabinet::shared()->get_ingredient_data();
    EXPECT_EQ(stock::count(eIngredientBread), 10001);
}

// The stand-in carries out what it is silent about. With five pieces less there it looks as if it had not.
TEST_F(Rewards, AfterASilenceTheServerTellsWhetherAnAmountHasArrived) {
    for (const bool lost : {false, true}) {
        player.m_Ingredient.counts[eIngredientBread] = 0;
        // Starting from -5, the server stands at 0 after adding 5, just what the player had
        // before, so the amount seems lost. Starting from 0 it stands at 5, and the amount has
        // arrived.
        servers.set("bread", lost ? "-5" : "0");
        servers.beSilent("update_ingredient_count");
        bool stored = false;
        Reward::ingredient(eIngredientBread, 5).grant({}, [&] { stored = true; });
        // Ten seconds are not enough to settle the matter, so stored is still false. The settle()
        // inside sentTo() lets the rest happen.
        pass(10);
        EXPECT_FALSE(stored);
        EXPECT_THAT(sentTo("ingredient_info?"), SizeIs(1));
        // The amount is sent again only if the server's count shows that it is missing; sending it
        // regardless would add it twice.
        EXPECT_THAT(sentTo("update_ingredient_count?"), SizeIs(1 + lost));
        EXPECT_TRUE(stored);
        // Keeps the requests of this round out of the next one's counts.
        servers.mark();
    }
    servers.beSilent("update_beauty_data");
    Reward{giftNormalDyeing}.grant();
    EXPECT_THAT(sentTo("user_info?"), ElementsAre("lotype=1 user_id=7"));
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(Rewards, EachCopyOfFurnitureHasItsOwnRecord) {
    Reward{giftItem, 3, "m_golf_chair_001"}.grant();
    // Nothing is in the inventory until the server has answered; sentTo() below brings the answers
    // in.
    EXPECT_THAT(lists.invenList, IsEmpty());
    const auto requests = sentTo("insert_inventory?");
    ASSERT_THAT(lists.invenList, SizeIs(3));
    EXPECT_EQ(lists.invenList[0].on_sale, 1) << "one more can be bought";
    EXPECT_EQ(lists.invenList[0].theme, eModern);
    // Each piece must match exactly one request, so no two can share a uuid.
    for (const ItemData& item : lists.invenList)
        EXPECT_THAT(requests, Contains("uuid=" + item.uuid +
                                       " user_id=7 tag=m_golf_chair_001 num=2 stage=0 posx=0 posy=0 flip=0 "
                                       "wish_list=0 cur_val=0 max_val=0 comp_time=0")
                                  .Times(1));
}

TEST_F(Rewards, ClothesThatAreOwnedComeAsTheirPrice) {
    // The second copy of each comes before the first has been answered and must still count as
    // owned. It turns into mail worth the full price: 500 gold for the top, which has both prices,
    // and 10 diamonds for the set, which has no gold price.
    for (const char* tag : {"top_005", "top_005", "set_001", "set_001"}) items::deliver(tag);
    settle();
    EXPECT_THAT(lists.invenList,
                AllOf(SizeIs(2), Each(AllOf(Field(&ItemData::num, 1), Field(&ItemData::category, 2)))));
    std::vector<Reward> refunds;
    for (const InterActionData& mail : storeQueued()) refunds.push_back({mail.type, mail.flag, mail.message});
    EXPECT_THAT(refunds, UnorderedElementsAre(Reward{giftGold, 500, "이미구매"},
                                              Reward{giftDiamonds, 10, "이미구매"}));

    sent();
    items::deliver("top_005");
    // The building changes before any answer is in, and the refund must go out all the same.
    buildingChanged(); // for a visit
    EXPECT_THAT(sentTo("insert_interaction?"), ElementsAre(HasSubstr("type=24 flag=500")));
}

TEST_F(Rewards, ADeliveryThatFailsEndsItsWait) {
    int ended = 0;
    servers.fail("insert_inventory", 99);
    items::deliver("top_005", {.ended = [&] { ++ended; }});
    // An unknown tag is refused at once by the return value. It shows no box, as the single one
    // below belongs to the failed delivery.
    EXPECT_FALSE(items::deliver("unknown"));
    // Long enough for the retries to run out. The wait must then end exactly once, or whoever
    // waits for the delivery would be stuck.
    pass(31);
    EXPECT_EQ(ended, 1);
    EXPECT_THAT(errors, ElementsAre(2));
    EXPECT_THAT(lists.invenList, IsEmpty());
}

TEST_F(Rewards, AnItemMovesBetweenInventoryAndFloor) {
    items::insert({.tag = "m_golf_chair_001", .uuid = "5", .num = numFurniture});
    sent();
    // The stage decides the list: 0 is the inventory, anything else the floor. update() sends just
    // the named fields, in the order given, and then moves the record to the list it belongs in.
    lists.invenList[0].stage = 2;
    items::update(lists.invenList[0], {items::stage, items::tag, items::max_val});
    EXPECT_THAT(sent(), ElementsAre("update_inventory? uuid=5 stage=2 tag=m_golf_chair_001 max_val=0"));
    EXPECT_THAT(lists.invenList, IsEmpty());
    ASSERT_THAT(lists.placedList.all(), SizeIs(1));

    // Looked up afresh because the move has taken the record out of invenList. For the same reason
    // this reference must not be used after the next update().
    ItemData& placed = *lists.placedList.find(lists.placedList.all()[0].uuid);
    placed.stage = 0;
    items::update(placed, {items::stage});
    EXPECT_THAT(lists.placedList.all(), IsEmpty());
    ASSERT_THAT(lists.invenList, SizeIs(1));

    // A copy, since remove() takes the original out of the list and the second call still needs
    // the item. That call returns false, sends nothing and shows a box of kind 3.
    const ItemData item = lists.invenList[0];
    EXPECT_TRUE(items::remove(item));
    EXPECT_FALSE(items::remove(item));
    EXPECT_THAT(sentTo("delete_inventory?"), ElementsAre("uuid=5"));
    EXPECT_THAT(errors, ElementsAre(3));
}

TEST_F(Rewards, ACardStaysAtWorkInTheCache) {
    Cabinet::shared()->insert_card_data({.uuid = "5"});
    setCardUsed("5", true);
    EXPECT_THAT(sent(), ElementsAre("update_user_card? uuid=5 used=1"));
    // Forgets the cards in memory, so the flag can only come back from the cache.
    CardManager::shared()->clearCardData();
    Cabinet::shared()->get_card_data();
    EXPECT_TRUE(CardManager::shared()->getCard_uId("5")->isUsed());
}

// The weights add up to 6: rolls 0 and 1 give a, 2 gives c, and 3 to 5 give d. A row of weight 0
// is never drawn.
TEST(Draw, EachRowTakesAsManyRollsAsItWeighs) {
    constexpr struct {
        int weight;
        char name;
    } table[] = {{2, 'a'}, {0, 'b'}, {1, 'c'}, {3, 'd'}};
    std::string drawn;
    for (int roll = 0; roll < totalWeight(table); ++roll) drawn += rowOfRoll(table, roll).name;
    EXPECT_EQ(drawn, "aacddd");
}
