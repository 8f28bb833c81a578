/*
 * Checks the rules of a round directly, without program, screen or touches. Counter is both the
 * round and the stage it reports to: it seats customers with chosen orders, lays items and records
 * marks and quest conditions. Time passes only by tick() or by moving the device clock, so waiting
 * times are exact. The last tests deal with what surrounds a round: regulars, orders, quest
 * reports, the final money and the toast board.
 */
#include "Classes/data/records/CardManager.h"
#include "Classes/data/records/Consumer.h"
#include "Classes/minigames/cooking/Dialogs.h"
#include "Classes/minigames/cooking/QuestReports.h"
#include "Classes/minigames/cooking/ToastBoard.h"
#include "engine/system/Device.h"
#include "tests/data/Game.h"

using namespace cooking;
using testing::ElementsAre;
using testing::IsSupersetOf;

namespace {

constexpr int kinds[] = {doughnutShop, gimbapShop, sushiShop, toastShop};

// The slots are filled from the front without gaps, so slot and item may differ: {0, 2} for the
// doughnut shop puts 2101003 into slot 1.
Card cardWith(int kind, const std::vector<int>& items) {
    Card card;
    for (size_t slot = 0; slot < items.size(); ++slot)
        card.attributeSlots[slot] = 2100001 + 1000 * kind + items[slot];
    return card;
}

// A round with the first three recipes, which are worth 5, 7 and 9.
struct Counter : Stage {
    Round round;
    std::vector<Mark> marks;
    std::vector<int> conditions;
    int finishedToasts = 0;

    explicit Counter(int kind, const Card& card) : round(rulesOf(kind), &card, 100, *this) {}
    explicit Counter(int kind) : Counter(kind, cardWith(kind, {0, 1, 2})) {}
    void marked(int, Mark mark) override { marks.push_back(mark); }
    void achieved(int condition) override { conditions.push_back(condition); }
    // Compares before it counts down: with one toast ready the first call succeeds and later ones
    // fail.
    bool giveFinished(int) override { return finishedToasts-- > 0; }

    // The order is written last, over the one that the round has drawn. Passing {} for it means no
    // order at all, not an empty one, and keeps what was drawn.
    void comes(int seat, std::optional<Order> order = Order{1}, int skill = 0) {
        round.seat(seat, {.skill = skill});
        round.PersonMove(seat);
        if (order) round.seats[seat].ordered = *order;
    }
    Verdict gets(int item) { return round.lay(item), round.orderCheck(); }
    // Who has ordered one of the first item at the first seat.
    void serveFirst() { round.rules.selfServing ? round.serveItem(0, 0) : void((round.choose(0), gets(0))); }
    void serve(int skill = 0) { comes(0, Order{1}, skill), serveFirst(); }
};

struct CookingRound : GameTest {
    CookingRound() {
        // Only the first three items get a value; the later ones add nothing to the sums expected
        // below.
        for (const int kind : kinds)
            for (int item = 0; item < 3; ++item)
                CardManager::shared()->addCardAttributeData(
                    {.id = 2100001 + 1000 * kind + item, .baseValue = 5 + 2 * item});
    }
};

TEST_F(CookingRound, JudgesEachItemAtOnceAndNobodyTwice) {
    using enum Verdict;
    const struct {
        int kind;
        Order order;
        std::vector<int> items;
        Verdict last;
        int money;
        float secondsLost;
    } cases[] = {
        {doughnutShop, {1, 1, 0, 0, 0, 1}, {5, 0, 1}, served, 12 + 1, 0},
        {doughnutShop, {1}, {1}, wrong, 0, 1},
        {doughnutShop, {1, 0, 0, 1}, {3, 3}, wrong, 0, 1},
        {gimbapShop, {2, 1}, {0, 1, 0}, served, 34, 0},
        {gimbapShop, {2, 1}, {0, 2}, wrong, 0, 0},
        {sushiShop, {1, 0, 1}, {2, 0}, served, 14, 0},
        {sushiShop, {1, 0, 1}, {0, 3}, wrong, 0, 1},
    };
    for (const auto& [kind, order, items, last, money, secondsLost] : cases) {
        Counter counter(kind);
        counter.comes(3, order);
        // Compares addresses, not values, because an order such as {3, 3} names the same item
        // twice. Each item before the last has to leave the order open.
        for (const int& item : items) EXPECT_EQ(counter.gets(item), &item == &items.back() ? last : open);
        EXPECT_FALSE(counter.round.choose(3));
        // Even when the seat is forced to be the current one, a further item must change neither
        // money nor clock.
        counter.round.current = 3;
        EXPECT_EQ(counter.gets(0), open);
        EXPECT_EQ(counter.round.money, money);
        EXPECT_EQ(counter.round.elapsed, 15 + secondsLost);
    }
}

TEST_F(CookingRound, TwentyInARowPayTheirBonusAndWinTime) {
    // Twenty orders at 5 make 100, doubled for gimbap. The doughnut bonus is the whole part of the
    // root of the combo: 3 * 1 + 5 * 2 + 7 * 3 + 5 * 4 = 54. For sushi it is 1 + 2 + ... + 18 =
    // 171, and gimbap doubles that as well. The clock goes back from 15, by 10 seconds for toast
    // and by 5 elsewhere.
    const struct {
        int kind, money;
        float elapsed;
    } cases[] = {{doughnutShop, 100 + 54, 10},
                 {gimbapShop, 200 + 342, 10},
                 {sushiShop, 100 + 171, 10},
                 {toastShop, 100, 5}};
    for (const auto& [kind, money, elapsed] : cases) {
        Counter counter(kind);
        for (int served = 0; served < 20; ++served) counter.serve();
        EXPECT_EQ(counter.round.money, money) << kind;
        EXPECT_EQ(counter.round.elapsed, elapsed) << kind;
    }
}

TEST_F(CookingRound, PerfectGoesByTheWaitWithoutPauses) {
    for (const auto& [kind, window] :
         {std::pair{doughnutShop, 2}, {gimbapShop, 8}, {sushiShop, 2}, {toastShop, 8}}) {
        engine::deviceClock() = engine::Clock(1000);
        Counter counter(kind);
        // One second below the limit is perfect, the limit itself is only good. The 30 seconds of
        // pause would spoil both if they counted.
        for (const int waited : {window - 1, window}) {
            counter.comes(0);
            engine::deviceClock().advance(waited);
            counter.round.pause();
            engine::deviceClock().advance(30);
            counter.round.resume();
            counter.round.rules.selfServing ? counter.round.serveItem(0, 0) : counter.round.serveCurrent();
        }
        EXPECT_THAT(counter.marks, ElementsAre(Mark::perfect, Mark::good)) << kind;
    }
}

TEST_F(CookingRound, TimeThatIsWonHoldsNobodyBack) {
    for (const int kind : kinds) {
        CardManager::shared()->addCardData({});
        Counter counter(kind);
        for (int served = 0; served < 19; ++served) counter.serve();
        // Empties the seats and counts ticks of a tenth of a second until somebody arrives. The
        // limit of 100 ends the loop if nobody comes, and then the expectation fails.
        const auto ticksToNext = [&] {
            for (Seat& seat : counter.round.seats) seat.state = Seat::empty;
            int ticks = 0;
            while (ticks < 100 && !std::ranges::count(counter.round.seats, Seat::arriving, &Seat::state))
                counter.round.tick(0.1f), ++ticks;
            return ticks;
        };
        ticksToNext();
        // The twentieth in a row turns the clock back by 5 or 10 seconds. If the next arrival
        // stayed tied to the old reading, it would come that much later; it has to come within 2.1
        // seconds.
        counter.serve();
        EXPECT_LE(ticksToNext(), 21) << kind;
    }
}

TEST_F(CookingRound, AnEasyOrderBeginsWithAnEmptyDish) {
    for (const int kind : kinds) {
        Counter counter(kind);
        counter.comes(0, Order{1}, skillMenu);
        counter.comes(1, Order{0, 2});
        // Half of the order is already laid. Left there, it would be judged against the easy order
        // that replaces the old one.
        counter.round.seats[1].laid = {0, 1};
        counter.serveFirst();
        EXPECT_EQ(counter.round.seats[1].laid, Order{}) << kind;
    }
}

// The carrier is served while two others wait, each for two of the second item.
TEST_F(CookingRound, EachSkillInEachKitchen) {
    using Figures = std::array<float, 4>;
    // Tells how many of two newcomers are given the easy order by the round itself; a result of 2
    // means that the skill outlasts the customers who were waiting.
    const auto easyNewcomers = [](Counter& c) {
        int count = 0;
        const Order easy = c.round.recipes.easyOrder();
        EXPECT_EQ(c.round.seats[1].ordered, easy);
        for (; count < 2; ++count)
            if (c.comes(3, {}), c.round.seats[3].ordered != easy) break;
        return float(count);
    };
    const struct {
        Skill skill;
        std::function<float(Counter&)> measure;
        // One figure for each kitchen, in the order of kinds. The automatic doughnut round, for
        // example, has 5 for the carrier and a combo bonus of 1 for each of three customers, which
        // is 5 + 3.
        Figures expected;
    } cases[] = {
        {skillTime, [](Counter& c) { return c.serve(skillTime), c.round.elapsed; }, {5, 5, 5, 5}},
        {skillScore5, [](Counter& c) { return c.round.score5 && !c.round.score10; }, {1, 1, 1, 1}},
        {skillScore10, [](Counter& c) { return c.round.score10 && c.marks.empty(); }, {1, 1, 1, 1}},
        {skillScore10,
         [](Counter& c) { return c.serve(skillScore10), c.marks == std::vector{Mark::perfect}; },
         {1, 1, 1, 1}},
        {skillFast, [](Counter& c) { return c.serve(skillFast), c.round.speed; }, {0.5f, 0.5f, 0.5f, 0.5f}},
        // Empty trays and dishes bring only the combo; only one toast is ready.
        {skillAuto, [](Counter& c) { return c.round.money; }, {5 + 3, 10 + 56 + 2, 5 + 1, 5 + 14}},
        {skillAuto, [](Counter& c) { return c.round.waitingCount(); }, {0, 0, 0, 1}},
        {skillAuto, [](Counter& c) { return c.round.seats[1].state == Seat::empty; }, {0, 1, 0, 1}},
        {skillMenu, easyNewcomers, {2, 2, 2, 2}},
        {skillMenu, [](Counter& c) { return c.round.waits(0); }, {0, 0, 0, 0}},
        {skillSuccess,
         [](Counter& c) {
             // The first item goes to somebody who wants two of the second. The charge lets it
             // pass and is used up by it. Except for toast, the whole order is paid, which is 14
             // before bonus and doubling; for toast only the 5 of the item served.
             c.round.rules.selfServing ? c.round.serveItem(1, 0) : void(c.gets(0));
             return c.round.charges == 0 ? c.round.money : -1;
         },
         {6 + 14 + 1, 10 + 28, 5 + 14, 5 + 5}},
    };
    for (const auto& [skill, measure, expected] : cases)
        for (const int kind : kinds) {
            Counter counter(kind);
            // One toast for two waiting customers, so that the automatic skill serves one and
            // leaves the other.
            counter.finishedToasts = 1;
            counter.comes(0, Order{1}, skill);
            counter.comes(1, Order{0, 2});
            counter.comes(2, Order{0, 2});
            counter.serveFirst();
            // Reported whichever skill the carrier has, so it is checked before the effect of the
            // skill.
            EXPECT_THAT(counter.conditions, testing::Contains(558222));
            EXPECT_EQ(measure(counter), expected[kind - 1]) << "skill " << skill << " in kitchen " << kind;
        }
}

TEST_F(CookingRound, SushiSpendsAChargeOnEachFault) {
    Counter counter(sushiShop);
    counter.comes(0, Order{2, 0, 1});
    counter.round.charges = 1;
    // Three faults: one too many of item 0, and items 1 and 3, which nobody wanted. They take the
    // charges from 1 to -2; the missing item 2 costs none. Paid is what was ordered, 2 * 5 + 9 =
    // 19, but counted as sold is what was laid.
    counter.round.seats[0].laid = {3, 1, 0, 1};
    EXPECT_EQ(counter.round.orderCheck(), Verdict::served);
    EXPECT_EQ(counter.round.charges, -2);
    EXPECT_EQ(counter.round.money, 19);
    EXPECT_EQ(counter.round.sold, (Order{3, 1, 0, 1}));
}

TEST_F(CookingRound, SeatsAreTakenInTurnButToastsFirstFree) {
    for (const auto& [kind, taken] : {std::pair{doughnutShop, 2}, {sushiShop, 2}, {toastShop, 0}}) {
        CardManager::shared()->addCardData({});
        Counter counter(kind);
        counter.comes(1);
        // Runs while both seats are free. Adding the states works as long as empty is 0 and the
        // other states are greater.
        while (counter.round.seats[0].state + counter.round.seats[2].state == Seat::empty)
            counter.round.tick(0.1f);
        // Seat 1 is taken. The next customer goes on to seat 2, while in the toast kitchen he
        // takes seat 0, the first that is free.
        EXPECT_EQ(counter.round.seats[taken].state, Seat::arriving) << kind;
    }
}

TEST_F(CookingRound, RegularsComeFromTheFifthSlotOnWithASkillOfTheirCard) {
    CardManager::shared()->addCardData({.uuid = "a", .skillId = 5, .reserved1 = 12, .reserved2 = 30});
    ConsumerManager::shared()->setConsumer();
    // Index 3 is the fourth slot, which must not supply a regular; index 4 is the first that does.
    ConsumerManager::shared()->slots[3].cardUuid = "a";
    EXPECT_FALSE(drawRegular(rulesOf(sushiShop)));
    ConsumerManager::shared()->slots[4].cardUuid = "a";
    // The same card has a different skill for each of these kitchens: sushi takes reserved1, toast
    // takes skillId.
    EXPECT_EQ(drawRegular(rulesOf(sushiShop))->skill, 12);
    EXPECT_EQ(drawRegular(rulesOf(toastShop))->skill, 5);
}

TEST_F(CookingRound, NoCardGetsAnOrderThatItCannotMake) {
    for (const int kind : kinds)
        for (int mask = 1; mask < 1 << rulesOf(kind).items; ++mask) {
            std::vector<int> items;
            for (int item = 0; item < mostItems; ++item)
                if (mask >> item & 1) items.push_back(item);
            Counter counter(kind, cardWith(kind, items));
            // Orders are drawn by chance, so each card gets fifty of them. Serving the customer
            // frees the seat for the next one.
            for (int number = 0; number < 50; ++number) {
                counter.comes(0, {});
                const Order order = counter.round.seats[0].ordered;
                ASSERT_NE(order, Order{}) << kind << " " << mask;
                for (int item = 0; item < mostItems; ++item) ASSERT_TRUE(!order[item] || mask >> item & 1);
                counter.round.serveCurrent();
            }
        }
}

TEST_F(CookingRound, TellsTheQuestsOfCustomersAndOfWhatWasSold) {
    Card card;
    // The code, not the slot, tells the item: 2201002 in the first slot is the second item, of
    // which three are ordered below.
    card.attributeSlots = {2201002, 2101004, 2301004};
    Counter counter(doughnutShop, card);
    counter.comes(0, Order{0, 3, 0, 1});
    counter.round.seats[0].customer.look.gender = 1;
    counter.round.seats[0].customer.look.items[slotHair] = "hair_007";
    counter.round.serveCurrent();
    EXPECT_THAT(counter.conditions, ElementsAre(557628, 557600, 557620));
    // Compared as a whole, so the sequence counts as well. The 70 is the money handed in, and the
    // 4 adds up three of one item and one of another.
    const std::vector<QuestReport> expected{
        {551310, 70, false}, {551311, 70}, {558211, 4}, {557619, 4},        {557608, 3}, {551216, 12},
        {557625, 3},         {557606, 1},  {557626, 1}, {551410, 1, false}, {553110, 1}, {553150, 1}};
    EXPECT_EQ(resultReports(counter.round, 70), expected);

    card.attributeSlots = {2102003, 2302003};
    Counter gimbap(gimbapShop, card);
    // Written directly, since the reports need only the count. Both recipes on the card are for
    // this third item, in different variants.
    gimbap.round.sold = {0, 0, 6};
    EXPECT_THAT(resultReports(gimbap.round, 0),
                IsSupersetOf({QuestReport{557633, 6}, {557639, 6}, {557640, 6}}));
}

TEST_F(CookingRound, FinalMoneyIsCutAtEachStep) {
    const int card = cardBonus({.strengthenNum = 2, .grade = 103});
    // Without the month's factor the sum is 1679. Times 1.5 it would be 2518.5, and the fraction
    // is dropped, not rounded. A factor of 0, as in the last case, does not wipe out the money.
    EXPECT_EQ(finalMoney(1000, {true, true, 12, card, 0.1}), 1679);
    EXPECT_EQ(finalMoney(1000, {true, true, 12, card, 0.1, 1.5f}), 2518);
    EXPECT_EQ(finalMoney(1999, {true, true, 20, card, 0.2}), 3766);
    EXPECT_EQ(finalMoney(999, {true, true}), 1147);
    EXPECT_EQ(finalMoney(100, {.level = 29, .month = 0}), 128);
    EXPECT_EQ(groupedMoney(1234567), "1,234,567");
    // With the flag, the comma between millions and thousands is left out.
    EXPECT_EQ(groupedMoney(1234567, true), "1234,567");

    for (const auto& [base, least, most] : {std::tuple{100, 1, 5}, {6000, 36, 44}, {6001, 76, 84}}) {
        std::set<int> points;
        // Both ends of the range have to be drawn at least once, hence so many draws. The set is
        // sorted, so its first and last elements are the least and the most.
        for (int draw = 0; draw < 200; ++draw) points.insert(eventPoints(base));
        EXPECT_EQ(*points.begin(), least);
        EXPECT_EQ(*points.rbegin(), most);
    }
}

TEST(ToastBoard, FoodGoesWhereItIsLackingAndNeverOntoAToastTwice) {
    ToastBoard board;
    board.selected = 4;
    // The first egg lands on the selected toast 4. The second must not go there again, so the
    // selection moves to toast 0.
    board.putEgg();
    board.putEgg();
    EXPECT_EQ(board.selected, 0);
    board.putTopping(2);
    board.finish(0);
    // Toast 0 is done, so the selection returns to toast 4, which has its egg but no topping.
    EXPECT_EQ(board.selected, 4);

    // Toast 0 keeps its topping. Five other toasts take one each, and after that a further one is
    // refused.
    for (int more = 0; more < 5; ++more) EXPECT_TRUE(board.putTopping(1));
    EXPECT_FALSE(board.putTopping(1));
    EXPECT_EQ(board.finished([](int item) { return item == 2; }), 0);
    // Only toast 0 was passed to finish(), so no toast with topping 1 counts as finished, not even
    // toast 4 with its egg.
    EXPECT_FALSE(board.finished([](int item) { return item == 1; }));
}

} // namespace
