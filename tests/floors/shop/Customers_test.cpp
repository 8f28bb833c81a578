/*
 * Plays customers through the whole shop: they arrive, queue at the counter or look for a chair,
 * pay, complain and leave, while skills and a visiting regular change what they bring. Most tests
 * put a customer straight into one stage, load the rolls it will use, let time pass and then read
 * its status, its spoken line, the money or the reported quests. Timers are checked just before
 * and just after they are due. The plain tests without the fixture cover the arrival sums and the
 * choice of quest reports.
 */
#include "Classes/data/records/Consumer.h"
#include "Classes/floors/shop/CounterQueue.h"
#include "Classes/floors/shop/CustomerReports.h"
#include "Classes/floors/shop/Seating.h"
#include "Classes/floors/shop/Skills.h"
#include "engine/actions/Action.h"
#include "engine/system/Device.h"
#include "tests/floors/shop/Peopled.h"

using namespace engine;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

std::string saidBy(const Customer& customer) {
    std::string said;
    // Bubbles are children of the figure and their labels are children of the bubbles, so the
    // search goes two levels down. A silent customer gives an empty string.
    for (const auto& bubble : customer.figure->children())
        for (const auto& label : bubble->children()) said += label->text();
    return said;
}

struct CustomersTest : PeopledTest {
    CustomersTest() {
        // The number stays readable in each text, so an expected line such as m_17 tells which
        // mumble was chosen.
        for (int i = 0; i < 50; ++i)
            player.setUIText("mumble_" + std::to_string(i), "m_" + std::to_string(i));
    }
    // It has just got to the head of the queue.
    Customer& order(Cell head) {
        Customer& customer = customerAt(head.walkPoint());
        // The walk to the counter is skipped by setting the status it would have ended in and
        // calling the step that follows it.
        customer.setStatus(Status::waitingfailbefore);
        afterWaitingAction(customer);
        return customer;
    }
    Customer& seat(const std::string& chair) {
        Customer& customer = customerAt({});
        // The chair has to be named before the sitting step runs, because the walk that would have
        // chosen one is skipped.
        customer.chairUuid = chair;
        afterSitAction(customer);
        return customer;
    }
    Customer& regular(int skill, int grade) {
        own("regular", grade, skill);
        // The slots are replaced, not added to, so a second call in one test again starts with a
        // single fresh slot.
        ConsumerManager::shared()->slots = {{.cardUuid = "regular"}};
        shop.createConsumer();
        return customers.all().back();
    }
    void hireSeller(int grade) {
        own("seller", grade);
        FloorDataManager::shared()->floors[0].shop_card_id = "seller";
    }
    static int ageOf(const std::string& display) {
        // The record is used without a check, so the display must still exist when its age is
        // asked.
        return int(interactions::age(*interactions::find(display)));
    }
};

TEST(Arrivals, TheIntervalShrinksWithAttractionAndFreeChairs) {
    EXPECT_EQ(arrivalAtHome(25, 0), 10);
    EXPECT_EQ(arrivalAtHome(25, 9), 6);
    EXPECT_EQ(arrivalAtHome(100, 4), 3);
    EXPECT_EQ(arrivalOnVisit(20, 20), 3);
}

TEST(Arrivals, TheWaveSwellsAsFarAsTheShopHasRoom) {
    // Both runs climb by threes to 12. The room then decides the peak, 13 with room for 3 and 15
    // with room for 14, before the cap falls back to 4.
    for (const auto& [room, caps] : {std::pair{3, std::vector{3, 6, 9, 12, 13, 4, 1, 3}},
                                     {14, std::vector{3, 6, 9, 12, 13, 14, 15, 4}}}) {
        AdmissionWave wave;
        std::vector<int> seen;
        while (seen.size() < caps.size()) {
            ASSERT_TRUE(wave.admits(0, room));
            // Only changes are noted, since the cap can stay the same over several admissions.
            if (seen.empty() || seen.back() != wave.enterCap()) seen.push_back(wave.enterCap());
        }
        EXPECT_EQ(seen, caps);
    }
    // A new wave begins with a cap of 3, so three are already too many, whatever the room.
    EXPECT_FALSE(AdmissionWave().admits(3, 20));
}

TEST_F(CustomersTest, APasserByWalksToTheCounterOrdersAndPaysForATap) {
    place("Casher", {11, 9});
    display({.food = 1}), display({.food = 6});
    own("guest");
    rolls = {4, 0, 1, 1}; // the last aisle, ten seconds, the counter, the second food
    shop.createPerson();
    Customer& customer = customers.all().front();
    EXPECT_EQ(customer.place().y, 8 * 18);
    pass(9.9f);
    EXPECT_EQ(customer.status(), Status::waitingCheck);
    pass(0.2f);
    EXPECT_EQ(customer.status(), Status::waitingfailbefore);
    pass(8);
    ASSERT_EQ(customer.status(), Status::waitingfail);
    EXPECT_NEAR(customer.place().x, Cell(10, 9).walkPoint().x, 1);

    shop.skills().vozaziSkillCheck(ShopSkill::bornSalesman, 1, false);
    // The second tap must not pay again. One payment is 13 * 1.5 = 19.5, of which 19 is credited
    // and reported.
    tapBubble(customer), tapBubble(customer);
    EXPECT_EQ(player.getWeekMoney(1), 19); // (23 - 10) * 1.5
    EXPECT_THAT(questEvents(), testing::IsSupersetOf({"557914+1", "551214+19", "551199+1"}));
    pass(1.1f);
    EXPECT_EQ(customers.waitingCount(), 0);
    pass(6);
    EXPECT_THAT(customers.all(), IsEmpty());
}

TEST_F(CustomersTest, TheQueueGrowsAwayFromTheCashierAndClosesItsGaps) {
    display();
    // The cashier stands once to the left of the queue and once to the right. The second number is
    // the direction in which the queue grows.
    for (const auto& [column, back] : {std::pair{7, 1}, {11, -1}}) {
        ItemDataManager::shared()->placedList.clear();
        place("Casher", {column, 9});
        const Cell head{column + back, 9};
        std::vector<Customer*> queue;
        // Pointers are kept while more customers are added, so the customers must not move in
        // memory. The 3.1 seconds let each one reach its place before the next orders.
        for (int i = 0; i < 4; ++i) queue.push_back(&order(head)), pass(3.1f);
        // Distance from the head, counted away from the cashier, so the same 0, 90, 180 and 270
        // hold on both sides.
        const auto placeOf = [&](int i) { return (queue[i]->place().x - head.walkPoint().x) * float(back); };
        for (int i = 0; i < 4; ++i) EXPECT_NEAR(placeOf(i), 90 * i, 0.1);
        // Four fill the queue, and a fifth can only grumble.
        EXPECT_EQ(order(head).status(), Status::mumble);

        tapBubble(*queue[1]);
        pass(1.5f);
        // While the ones behind the gap are still moving up, their order boxes stay hidden.
        EXPECT_FALSE(queue[2]->bubble(Customer::orderBox)->visible());
        pass(0.6f);
        EXPECT_THAT((std::vector{placeOf(0), placeOf(2), placeOf(3)}),
                    testing::Pointwise(testing::FloatNear(0.1f), {0, 90, 180}));

        // The first one's 50 seconds run out, and nobody steps up.
        pass(35);
        // The first has now waited 4 * 3.1 + 2.1 + 35 = 49.5 seconds, so it still counts. One
        // second more takes it past 50.
        EXPECT_EQ(customers.waitingCount(), 3);
        pass(1);
        EXPECT_EQ(customers.waitingCount(), 2);
        EXPECT_NEAR(placeOf(2), 90, 0.1);
        // The other side must start with an empty queue.
        customers.personVarClear();
    }
}

TEST_F(CustomersTest, ASeatedCustomerHasATimeToTipAndOneToLeave) {
    place("Casher", {11, 9});
    display();
    const std::string first = placeSeat(5), second = placeSeat(2);
    order({10, 9});
    // Loaded only after the order above, so that anything it rolls comes from the default 0 and
    // these four are left for the two seats. A first roll of 70 makes a tipper, 71 does not.
    rolls = {70, 5, 71, 5}; // 25 seconds each, and 10 for the one who waits
    Customer &tipper = seat(first), &other = seat(second);
    EXPECT_THAT(freeChairs(shop), IsEmpty());

    // Takes the time since both sat down, not a duration: it passes the difference to the last
    // call and remembers the new time.
    auto clock = [time = 0.0f](float seconds) mutable { pass(seconds - std::exchange(time, seconds)); };
    clock(24.5f);
    EXPECT_FALSE(tipper.bubble(Customer::tipBubble));
    clock(25.5f);
    EXPECT_TRUE(tipper.bubble(Customer::tipBubble));
    clock(34.5f);
    EXPECT_EQ(other.status(), Status::sit);
    // The one without a tip leaves at 25 + 10 = 35 seconds. The tipper's bubble lasts from 25 to
    // 45, and it gets up at 55, having paid nothing because nobody tapped.
    clock(35.5f);
    EXPECT_EQ(freeChairs(shop).size(), 1u);
    clock(45.5f);
    EXPECT_FALSE(tipper.bubble(Customer::tipBubble));
    clock(54.5f);
    EXPECT_EQ(tipper.status(), Status::getTip);
    clock(55.5f);
    EXPECT_EQ(tipper.status(), Status::moveout);
    EXPECT_EQ(player.getWeekMoney(1), 0);
}

TEST_F(CustomersTest, ATipGrowsWithBothSkills) {
    display();
    Customer& customer = seat(placeSeat());
    customer.figure->spending = 15;
    shop.skills().vozaziSkillCheck(ShopSkill::serviceKing, 2, false);
    shop.skills().vozaziSkillCheck(ShopSkill::bornSalesman, 2, false);
    pass(10.5f);
    tapBubble(customer);
    // The two skills multiply: 15 * 3 * 1.5 = 67.5, and the fraction is dropped.
    EXPECT_EQ(player.getWeekMoney(1), 67);
    pass(1.1f);
    EXPECT_EQ(freeChairs(shop).size(), 1u);
}

TEST_F(CustomersTest, EachComplaintHasItsLinesItsTimeAndItsQuests) {
    const auto expect = [&](Customer::Step step, int roll, const std::string& line, float stays,
                            const std::vector<std::string>& quests) {
        SCOPED_TRACE(line);
        Customer& customer = customerAt(Cell{10, 0}.walkPoint());
        // Cleared after the customer is made, so that only the quests of the step itself are
        // compared.
        clearLog();
        rolls = {roll};
        step(customer);
        EXPECT_EQ(saidBy(customer), line);
        EXPECT_EQ(questEvents(), quests);
        // The length of the stay also tells the kind of bubble: the complaints that last five
        // seconds are the angry ones.
        EXPECT_EQ(customer.bubble(Customer::angryBubble) != nullptr, stays == 5);
        pass(stays - 0.1f);
        EXPECT_NE(customer.status(), Status::moveout);
        pass(0.2f);
        EXPECT_EQ(customer.status(), Status::moveout);
    };
    const auto arrives = [](Customer& customer) {
        customer.setStatus(Status::waitingfailbefore);
        afterWaitingAction(customer);
    };
    place("Casher", {11, 9});
    // The cases build on each other. The shop first has nothing on display, then only a finished
    // display, then a fresh one, then a chair without a table, so their order can't be changed.
    expect(arrives, 7, "m_7", 2, {"557815+1"});
    display({.time = 1}, 60); // over
    expect(waitingCheck, 1, "m_1", 2, {"557812+1"});
    // Here the underscore of the text comes out as a line break, unlike in the other lines.
    expect(chairCheck, 5, "m\n5", 2, {});

    display();
    expect(chairCheck, 2, "m_15", 5, {"551103+1"});
    place("chair", {7, 1}); // without a table
    expect(chairCheck, 3, "m_13", 5, {"557814+1", "551103+1"});
    for (int i = 0; i < 4; ++i) order({10, 9});
    expect(waitingCheck, 4, "||| OTL |||", 2, {});
    expect(arrives, 0, "m_17", 2, {});
    // Without this the queue of four would still be full, and the last complaint would not come
    // from the items in row 2.
    customers.personVarClear();
    for (int column = 6; column < 12; ++column) place("floor", {column, 2});
    expect(waitingCheck, 0, "m_18", 2, {"557816+1"});
}

TEST_F(CustomersTest, WhoLosesTheRaceForAChairCanBeCalledBackToTheCounter) {
    place("Casher", {11, 9});
    display();
    placeSeat();
    Customer &near = customerAt({1100, 0}), &far = customerAt({900, 0});
    // A chair is taken by sitting on it, not by setting out for it, so both walk to the only one.
    // The first starts closer and wins.
    chairCheck(near), chairCheck(far);
    pass(6);
    EXPECT_TRUE(near.isSeated());
    ASSERT_TRUE(far.bubble(Customer::angryBubble));
    tapBubble(far);
    EXPECT_THAT(questEvents(), Contains("551111+1"));
    pass(12);
    EXPECT_EQ(far.status(), Status::waitingfail);
    EXPECT_THAT(freeChairs(shop), IsEmpty());
}

TEST_F(CustomersTest, MovedFurnitureDrivesItsCustomersOutAndLeavesNothingTaken) {
    place("Casher", {11, 9});
    display();
    const std::string chair = placeSeat();
    Customer &sitter = seat(chair), &served = order({10, 9}), &waiter = order({10, 9});
    Customer& walker = customerAt({700, 0});
    // Half a second before the sitter's tip is due. Its bubble must not appear later, when the
    // customer is already on the way out.
    pass(9.5f);
    waitingCheck(walker);
    tapBubble(served);
    clearLog();
    // The second round finds everybody already driven out and must add no quest and no line.
    for (int twice = 0; twice < 2; ++twice)
        shop.removeChairPersonCheck(chair), shop.removeCasherPersonCheck();
    // One each for the sitter, the waiter and the walker. The served one has paid and has no
    // complaint.
    EXPECT_THAT(questEvents(), ElementsAre("551103+1", "551103+1", "551103+1"));
    EXPECT_EQ(saidBy(sitter) + saidBy(waiter) + saidBy(walker), "m_45m_40m_40");
    EXPECT_FALSE(ItemDataManager::shared()->getItemData_FloorTouuid(chair)->in_use);
    pass(2);
    EXPECT_FALSE(sitter.bubble(Customer::tipBubble) || waiter.bubble(Customer::orderBox));
    EXPECT_EQ(customers.waitingCount(), 0);
    pass(10);
    EXPECT_THAT(customers.all(), IsEmpty());
}

TEST_F(CustomersTest, OfTwoWithOneChairTheSeatedOneLosesIt) {
    display();
    const std::string chair = placeSeat();
    // The walker is added first, so a search by chair alone, without asking who sits, would find
    // the wrong one.
    Customer &walker = customerAt({1100, 0}), &sitter = seat(chair);
    walker.chairUuid = chair;
    shop.removeChairPersonCheck(chair);
    EXPECT_EQ(saidBy(sitter), "m_45");
    EXPECT_EQ(saidBy(walker), "");
}

TEST_F(CustomersTest, WalksGoOnBehindAFullScreen) {
    place("Casher", {11, 9});
    display();
    Customer &orderer = customerAt({700, 0}), &leaver = customerAt({1100, 0});
    waitingCheck(orderer), moveOut(leaver);
    pass(2);
    shop.setVisibleObject(false);
    pass(3);
    shop.setVisibleObject(true);
    // Five seconds have passed, three of them hidden. A walk of 400 is more than the two visible
    // seconds allow at 100 a second.
    EXPECT_NEAR(leaver.place().x, 1100 - 4 * 100, 10);
    pass(7);
    ASSERT_EQ(orderer.status(), Status::waitingfail);
    EXPECT_NEAR(orderer.place().x, Cell(10, 9).walkPoint().x, 1);
}

TEST_F(CustomersTest, ThreeSkillsEachChooseTheirDisplay) {
    const struct {
        int skill;
        bool jackpot;
        // A skill saves time by making a display older: 20 + 180 is three minutes gained. An age
        // of now means that the start was set to 0, which finishes the display at once.
        std::array<int, 3> ages;
    } cases[] = {
        {ShopSkill::bulkBuyer, false, {20 + 180, 30, 10}}, {ShopSkill::bulkBuyer, true, {20 + 600, 30, 10}},
        {ShopSkill::quantity, false, {20, 30, 10 + 18}},   {ShopSkill::quantity, true, {20, 30, now}},
        {ShopSkill::quality, false, {20, 30 + 540, 10}},   {ShopSkill::quality, true, {20, now, 10}},
    };
    const std::string stand = place("foodstand", {9, 9});
    for (const auto& one : cases) {
        const std::string displays[] = {display({.standUuid = stand, .time = 2, .amount = 5}, 20),
                                        display({.time = 3, .amount = 9}, 30),
                                        display({.time = 1, .amount = 9}, 10)};
        shop.skills().vozaziSkillCheck(one.skill, 3, one.jackpot);
        pass(0.6f);
        EXPECT_EQ((std::array{ageOf(displays[0]), ageOf(displays[1]), ageOf(displays[2])}), one.ages);
        // One request shows that the other two displays were left alone. Reading the requests also
        // empties the list for the next round.
        EXPECT_THAT(sent(), ElementsAre(testing::StartsWith("update_interaction? uuid=")));
        // Each case needs exactly its own three displays to choose from.
        for (const std::string& uuid : displays) Cabinet::shared()->delete_interaction_data(uuid);
    }
    display();
    shop.skills().vozaziSkillCheck(ShopSkill::quantity, 3, false);
    EXPECT_THAT(sent(), IsEmpty());
}

TEST_F(CustomersTest, ThreeSkillsLastAndOnlyTheKingsJackpotReplacesARunningOne) {
    Skills& skills = shop.skills();
    const auto state = [&] {
        return std::tuple(skills.groupGuestRush(), skills.tipMultiplier(), skills.bornSalesmanOn());
    };
    for (const int id : {4, 5, 6}) skills.vozaziSkillCheck(id, 4, false);
    skills.tick(45);
    EXPECT_EQ(state(), std::tuple(true, 5, true));
    // All three skills are still running, so these starts test what may replace them. The plain
    // ones come last and must not undo the jackpot.
    for (const bool jackpot : {true, false})
        for (const int id : {4, 5, 6}) skills.vozaziSkillCheck(id, 1, jackpot);
    skills.tick(60);
    // 105 seconds after the first start the rush is over, so starting it again at 45 did not
    // prolong it. The tips have gone from 5 to the jackpot's 12.
    EXPECT_EQ(state(), std::tuple(false, 12, true));
    skills.tick(16);
    EXPECT_EQ(state(), std::tuple(false, 1, false));
}

TEST_F(CustomersTest, ARushBringsSomeoneToTheFrontLaneEveryTwoSecondsButNotDuringATalk) {
    for (int i = 0; i < 3; ++i) own(std::to_string(i));
    // The highest possible roll would send an ordinary passer-by to the aisle farthest back.
    // Finding everyone at height 0 below shows that the rush picks the front lane itself.
    customers.roll = [](int below) { return below - 1; };
    dice().seed(1);
    shop.tick(20); // no attraction
    EXPECT_THAT(customers.all(), IsEmpty());
    shop.skills().vozaziSkillCheck(ShopSkill::groupGuests, 5, false);
    building->gate().talkShowing = true;
    shop.tick(2.1f);
    EXPECT_THAT(customers.all(), IsEmpty());
    building->gate().talkShowing = false;
    for (int i = 0; i < 20; ++i) shop.tick(1.1f);
    EXPECT_GT(customers.all().size(), 4u);
    // The ticks add up to 22 seconds, so one arrival in two seconds gives about ten at most.
    EXPECT_LE(customers.all().size(), 10u);
    for (const Customer& customer : customers.all()) EXPECT_EQ(customer.place().y, 0);
}

TEST_F(CustomersTest, ARegularsShowTellsWhatItsSkillDoes) {
    player.setUIText("regular_skill5_info", "luck_@@@");
    player.setUIText("regular_skill5_info2", "tips_x@@@");
    // The losing roll has to come first: a jackpot of 12 replaces the running 4, but a plain 4
    // would not replace a running 12. A loss fills the factor into the second text, while a win
    // shows the first one as it is.
    hireSeller(105);
    // Two levels below the seller, 6 is the last roll that wins.
    for (const auto& [roll, factor, notice] : {std::tuple{7, 4, "tips\nx4"}, {6, 12, "luck\n@@@"}}) {
        Customer& guest = regular(ShopSkill::serviceKing, 3);
        pass(3);
        EXPECT_TRUE(customers.regularPresent() && guest.inSpotlight());
        rolls = {roll};
        tapAt(guest.place() + Vec2{0, 90});
        EXPECT_EQ(shop.skills().tipMultiplier(), factor);
        EXPECT_FALSE(customers.regularPresent() || guest.inSpotlight());
        pass(1.9f);
        customers.sortByDepth();
        // Sorting by depth must not push the regular back behind the others while its show lasts.
        EXPECT_EQ(guest.figure->z(), 1001);
        pass(0.2f);
        EXPECT_EQ(session().alertQueue.back().text, notice);
        pass(6);
        EXPECT_THAT(customers.all(), IsEmpty());
    }
    EXPECT_THAT(questEvents(), ElementsAre("554821+1", "558222+1", "554821+1", "558222+1"));
}

TEST_F(CustomersTest, ARegularLeavesWithoutAShowWhenThereIsNoSellerOrNoTap) {
    tapAt(regular(ShopSkill::groupGuests, 3).place() + Vec2{0, 90});
    EXPECT_FALSE(shop.skills().groupGuestRush());
    pass(5);
    EXPECT_THAT(customers.all(), IsEmpty());

    regular(ShopSkill::groupGuests, 3);
    // Nobody taps this one, so it gives up after 15 seconds and has to free the place for the next
    // regular.
    shop.tick(15.1f);
    pass(5);
    EXPECT_THAT(customers.all(), IsEmpty());
    EXPECT_FALSE(customers.regularPresent()) << "the next one may come";
    EXPECT_THAT(questEvents(), IsEmpty());
}

TEST_F(CustomersTest, AShopWithFoodIsPeopledAtTheLoadAndAFriendsGuestsStay) {
    own("guest");
    placeSeat(5), placeSeat(2);
    session().isOwner = false;
    login_chair_sit_person(shop);
    EXPECT_THAT(customers.all(), IsEmpty());
    display({.time = 1}, 600);
    login_chair_sit_person(shop);
    // Longer than the 55 seconds the tipper stayed in the owner's shop, yet all four are still
    // here.
    pass(90);
    EXPECT_EQ(customers.all().size(), 4u);
    EXPECT_EQ(std::ranges::count_if(customers.all(), &Customer::isSeated), 2);
}

TEST_F(CustomersTest, ABusyHourLeavesNothingBehind) {
    place("Casher", {11, 9});
    const std::string chairs[] = {placeSeat(5), placeSeat(2)};
    display({.standUuid = place("foodstand", {8, 9})});
    hireSeller(1);
    // The first card is the seller's only because it was hired before the regular's card was
    // added.
    CardManager::shared()->cards[0].pulling = 100;
    own("regular", 3, ShopSkill::groupGuests);
    ConsumerManager::shared()->slots = {{.cardUuid = "regular"}};
    // Real dice instead of the loaded ones, since an hour needs more rolls than a test could list.
    customers.roll = [](int below) { return dice().below(below); };

    // In long frames; the player taps somebody now and then.
    const auto play = [&](int seconds) {
        for (int second = 0; second < seconds; ++second) {
            for (int half = 0; half < 2; ++half) actions().step(0.5f);
            shop.tick(1);
            loop().frame();
            // A failed assertion leaves only this lambda, not the test. The queue must keep to its
            // limit after every single second.
            ASSERT_LE(customers.waitingCount(), 4);
            if (customers.all().empty() || dice().below(2)) continue;
            const Customer& one =
                *std::next(customers.all().begin(), dice().below(int(customers.all().size())));
            tapAt(one.place() + Vec2{0, 170});
        }
    };
    play(3600);
    EXPECT_GT(player.getWeekMoney(1), 1000);
    // A talk stops new arrivals, and 200 seconds are enough for those inside to finish and go.
    // Whatever remains after that was left behind.
    building->gate().talkShowing = true;
    play(200);
    EXPECT_THAT(customers.all(), IsEmpty());
    EXPECT_THAT(shop.avatarArray, IsEmpty());
    for (const auto& uuid : chairs)
        EXPECT_FALSE(ItemDataManager::shared()->getItemData_FloorTouuid(uuid)->in_use);
    // The clerk and the player
    EXPECT_EQ(std::ranges::count_if(shop.objectLayer()->children(),
                                    [](Node* node) { return dynamic_cast<Person*>(node) != nullptr; }),
              2);
}

TEST(CustomerReports, GoByShopLineLookCardAndFood) {
    const struct {
        Occasion occasion;
        CustomerFacts facts;
        // The complete list in its order, so an extra, missing or repeated condition fails the
        // row. The second and third rows differ only in the flag, which alone brings in 550213.
        std::vector<int> conditions;
    } cases[] = {
        {Occasion::tip, {1, 0, 9, "hair_001"}, {550210, 551213, 550214, 550217, 550219, 558221, 550299}},
        {Occasion::tip, {1, 9, 9, "hair_005", true}, {550210, 551213, 550213, 558221, 550299}},
        {Occasion::tip, {1, 9, 9, "hair_005", false}, {550210, 551213, 558221, 550299}},
        {Occasion::tip, {3, 9, 9, "", false, 4}, {550230, 551253, 550238, 558221, 550299}},
        {Occasion::caught, {1, 2, 0, "hair_003"}, {551111, 551115, 551119, 551116, 558221}},
        {Occasion::order,
         {2, 1, 9, "hair_003", false, 0, 2202003},
         {557935, 558211, 558221, 551151, 551234, 551120, 551123, 551199}},
        {Occasion::angry, {2, 0, 0, "hair_003"}, {551109}},
        {Occasion::angry, {3, 0, 0, "hair_003"}, {}},
    };
    for (const auto& one : cases) {
        std::vector<int> conditions;
        for (const QuestReport& report : reportsOf(one.occasion, one.facts))
            conditions.push_back(report.condition);
        EXPECT_EQ(conditions, one.conditions);
    }
}

} // namespace
