/*
 * Plays whole rounds in the four kitchens through the running program and compares the outcome
 * with sums made independently. Tally reckons what each order should bring, playRound() cooks
 * until the result appears, and the tests then check money, hearts, ranking requests and quests.
 * Other tests cover pausing, skills, fast taps and the lessons. Where chance would get in the way,
 * they write into the running round through a const_cast, usually after customers have come.
 */
#include "Classes/StoreVal.h"
#include "Classes/data/quests/QuestDataManager.h"
#include "Classes/data/records/RankingDataManager.h"
#include "Classes/data/rules/Hearts.h"
#include "Classes/minigames/cooking/DoughnutVozazi.h"
#include "Classes/minigames/cooking/KBVozazi.h"
#include "Classes/minigames/cooking/SushiScene.h"
#include "Classes/minigames/cooking/ToastVozazi.h"
#include "engine/system/Log.h"
#include "tests/minigames/cooking/Cook.h"

using namespace cooking;
using std::to_string;

namespace {

// What the player works out for himself while he plays.
struct Tally {
    // Kept apart from the game's own Round, so that an error there cannot hide in the expected
    // values.
    int money = 0, combo = 0, bestCombo = 0, served = 0, items = 0;

    void serve(int kind, const Order& order) {
        const Card& card = Cook::tycoon(kind);
        int price = 0;
        for (int item = 0; item < mostItems; ++item)
            price +=
                order[item] * CardManager::shared()->getValue(card.attributeSlots[item], card.strengthenNum);
        items += std::reduce(order.begin(), order.end());
        ++served, ++combo, bestCombo = std::max(bestCombo, combo);
        // The combo already includes this customer. For the third in a row and a price of 10, the
        // doughnut shop pays 10 + 3, gimbap 2 * (10 + 1), sushi 10 + 1 and toast 10.
        const int beyondTwo = std::max(combo - 2, 0);
        money += std::array{price + int(std::sqrt(4 * combo)), 2 * (price + beyondTwo), price + beyondTwo,
                            price}[kind - 1];
    }
};

// Every third order goes wrong when he plays badly. The last seconds he only watches.
Tally playRound(Cook& cook, bool badly) {
    Tally tally;
    // The clock starts at 15, not at 0, so this leaves about 37 seconds of cooking, more if time
    // is won.
    for (int turn = 1; Cook::round().elapsed < 52; ++turn) {
        const Order order = cook.awaitOrder();
        // Turns 3, 6, 9 and so on. The two orders served before give blunder() a combo to break.
        if (badly && turn % 3 == 0) {
            cook.blunder(order);
            tally.combo = 0;
        } else {
            cook.cook(order);
            tally.serve(cook.kind, order);
            // The second side dish keeps the sushi kitchen waiting only when it comes last.
            cook.player.wait(cook.kind == sushiShop && !order[0] && !order[1] ? 1.2 : 0.15);
        }
        // Compared after each turn, so that a misjudged order shows up where it happened and not
        // only in the final sum.
        EXPECT_EQ(Cook::round().combo, tally.combo);
    }
    cook.play("until \"Level Bonus +\"");
    return tally;
}

struct CookingGames : testing::TestWithParam<int> {};

TEST_P(CookingGames, AreCookedWellThenBadlyAndPaid) {
    const int kind = GetParam();
    const std::string key = std::array{"doughnut", "kb", "sushi", "toast"}[kind - 1];
    Cook cook;
    StoreVal& me = *StoreVal::shared();
    RankingData row = RankingDataManager::shared()->getDataUsename("veteran").value();
    // Taken before the first round and carried on by hand below: week is a running sum, best a
    // maximum.
    int week = row.scores[RankingData::weekOf(kind)], best = row.scores[RankingData::bestOf(kind)];
    Cook::learn(kind, 0);
    cook.open(kind);

    for (const bool badly : {false, true}) {
        // Read anew for each round, since the restart at the end of the loop has taken a heart.
        const int gold = me.getStat(ePriceGold), experience = me.getStat(ePriceExp), hearts = me.ticket;
        cook.play("mark");
        const Tally tally = playRound(cook, badly);
        // Level 40 and a silver card with all recipes.
        const int paid =
            finalMoney(tally.money, {.level = 40, .card = 10, .set = kind == doughnutShop ? 0.4 : 0.2});
        // Guards against a round in which hardly anything was cooked and the other checks would
        // agree on next to nothing.
        EXPECT_GE(tally.served, 4);
        EXPECT_EQ(Cook::round().customersServed, tally.served);
        EXPECT_EQ(Cook::round().bestCombo, tally.bestCombo);
        const Order& sold = Cook::round().sold;
        EXPECT_EQ(std::reduce(sold.begin(), sold.end()), tally.items);
        EXPECT_EQ(me.getStat(ePriceGold), gold + paid);
        // Experience grows by the money earned at the counter, gold by the sum after all bonuses.
        EXPECT_EQ(me.getStat(ePriceExp), experience + tally.money);
        // week is raised while the text is put together, so this expression must run just once a
        // round. The best score is expected only if paid beats the old one, which is why best may
        // change only afterwards.
        cook.play("until request \"update_ranking? " + key + "_week_score=" + to_string(week += paid) +
                  "\"\n" + "expect requests " + (paid > best ? "1" : "0") + " \"update_ranking? " + key +
                  "_best_score=" + to_string(paid) + " card_" + key + "=" + Cook::tycoon(kind).uuid + "\"\n" +
                  "wait 6\nexpect \"" + groupedMoney(paid) + "\"");
        best = std::max(best, paid);

        // Variant 1 after the good round, variant 2 after the bad one. Tally reads prices from the
        // card as it goes, so the recipes may change only between rounds.
        Cook::learn(kind, 1 + badly);
        cook.play("tap \"Restart\"\ntap 755 245\nuntil request \"update_plus_ranking? " + key +
                  "_week_times=1\"");
        EXPECT_EQ(me.ticket, hearts - 1);
    }

    // The third recipes have their pictures, too. A round that is given up is not counted.
    cook.awaitOrder();
    // Makes each item once, whatever has been ordered; whether it is right does not matter here.
    for (int item = 0; item < rulesOf(kind).items; ++item) cook.make(item), cook.player.wait(1.2);
    cook.play("mark\nkey back\ntap \"Quit\"\ntap 755 245\nexpect no picture \"Stop.png\"\n"
              "expect no request \"update_ranking? " +
              key + "_week_score=*\"\nexpect agreed");
    EXPECT_EQ(runningBuilding()->mode(), modeBuilding);
}

TEST_P(CookingGames, PauseHoldsTheCountInAndEndsWithTheClock) {
    Cook cook;
    cook.open(GetParam());
    // Leaving the program during the count-in has to pause it: five seconds later there is still
    // no order and the clock stands at its starting value.
    cook.play("background\nforeground\nwait 5\nexpect \"Resume\"\nexpect no picture \"Order.png\"");
    EXPECT_EQ(Cook::round().elapsed, 15);
    cook.play("key back\nuntil picture \"Order.png\" 1\ntap picture \"Stop.png\"");
    const float paused = Cook::round().elapsed;
    // The back key closes only the question whether to quit. The round below must stay paused, so
    // the clock is compared for equality.
    cook.play("tap \"Quit\"\nkey back\nwait 3\nexpect no \"Cancel\"");
    EXPECT_EQ(Cook::round().elapsed, paused);

    // Once the time is up, neither the back key nor the background may bring the pause menu, and
    // the back key does not close the result either.
    cook.play("tap \"Resume\"\nmark\nuntil picture \"OVER_2.png\" 50\nkey back\nbackground\nforeground\n"
              "expect no \"Resume\"\nwait 3\nkey back\nexpect \"Level Bonus\"");
    cook.play("expect requests 1 \"update_ranking? " + std::string(rulesOf(GetParam()).key) +
              "_week_score=*\"\n" + "tap 790 115\nexpect java \"vozaziPlayEnd " + to_string(GetParam()) +
              "\"");
    EXPECT_EQ(Cook::game(), nullptr);
}

TEST_P(CookingGames, ShowEachSkillAndGoOn) {
    Cook cook;
    Cook::learn(GetParam(), 0);
    cook.open(GetParam());
    const std::pair<Skill, std::string> shows[] = {
        {skillTime, "1Time_Front"}, {skillScore5, "2Score5_Front"}, {skillScore10, "3Score10_Front"},
        {skillFast, "4Fast_Front"}, {skillMenu, "6Menu_Middle"},    {skillAuto, "5Auto_Front1"}};
    for (const auto& [skill, show] : shows) {
        // Gives the skill to whoever sits there, again and again, so that it does not matter when
        // a customer came or which one is served. The lambda keeps its own copy of the skill
        // because it outlives this turn of the loop.
        Cook::game()->schedule("everybody has it", 0, [has = skill](float) {
            for (Seat& seat : const_cast<Round&>(Cook::round()).seats) seat.customer.skill = has;
        });
        cook.player.wait(1.2);
        cook.cook(cook.awaitOrder());
        cook.play("expect picture \"" + show + "_EN\"");
    }
    // After six skills in one round, the round must still come to its result.
    cook.play("until \"Level Bonus\" 60");
}

// The upper end is left out: the kitchens are 1 to 4.
INSTANTIATE_TEST_SUITE_P(Kitchens, CookingGames, testing::Range(1, 5));

TEST(CookingGame, ResultCountsForEventAndQuestsAndIsFollowedByAnAdvertisement) {
    Cook cook("server set event_state 3\nserver set hearts 0");
    StoreVal::shared()->isAddmob = true;
    RankingDataManager::shared()->worldRows[0].scores[RankingData::bestOf(doughnutShop)] = 0;
    Cook::learn(doughnutShop, 0);
    cook.open(doughnutShop);
    // Looks the quest up at each call, so that before and after are two separate readings.
    const auto gamesPlayed = [] { return QuestDataManager::shared()->getquestData_Num(2102)->condCount[0]; };
    const int before = gamesPlayed();
    const Tally tally = playRound(cook, false);
    // Read after the round, because it is the round that earns the points; screen and request must
    // both name this number.
    const std::string points = to_string(StoreVal::shared()->get_current_event(0));
    EXPECT_TRUE(engine::logged("quest condition 551410=" + to_string(tally.bestCombo)));
    EXPECT_EQ(gamesPlayed(), before + 1);

    cook.play("expect \"x" + points + "\"\nuntil request \"update_current_event_data? materials=" + points +
              "\"");
    // The result builds up slowly. A tap brings the stamp at once, which would not be there yet
    // without it.
    cook.play("wait 0.1\nexpect no picture \"Stamp_EN.png\"\ntap 100 100\nwait 0.1\nexpect picture "
              "\"Stamp_EN.png\"\nwait 0.7");
    // With no hearts the restart is refused and the result stays open. Leaving then reports the
    // end of the game and asks for the advertisement.
    cook.play(
        "tap \"Restart\"\ntap 755 245\nexpect \"out of hearts\"\nkey back\nmark\ntap 790 115\nwait 0.1\n"
        "expect java \"vozaziPlayEnd 1\"\nexpect java \"displayInterstitial\"");
}

TEST(CookingGame, RestartLeavesForTheHeartsThatANewLevelBrings) {
    // No hearts, so a restart would be refused, but so little experience is lacking that a single
    // order lifts the player to level 41. That fills the hearts, and the restart leads to the
    // level-up instead.
    Cook cook("server set hearts 0\nserver set exp 9909900");
    Cook::learn(doughnutShop, 0);
    cook.open(doughnutShop);
    cook.cook(cook.awaitOrder());
    cook.play("until \"Level Bonus\" 60\nwait 6\ntap \"Restart\"\nuntil picture \"Levelup_BG_1.png\" 5");
    EXPECT_EQ(StoreVal::shared()->Level, 41);
    EXPECT_EQ(hearts::freePlaces(), 0);
}

// Taps as fast as fingers can.
TEST(CookingGame, GimbapTakesEachTapButRollsForNobody) {
    Cook cook;
    cook.kind = gimbapShop;
    Cook::learn(gimbapShop, 0);
    cook.open(gimbapShop);
    cook.awaitOrder();
    Round& round = const_cast<Round&>(Cook::round());
    const auto makeAtOnce = [&] { cook.tap(870, 180), cook.tap(1155, 90), cook.tap(270, 225); };
    // One customer wants three, made without a pause between the nine taps. A single lost tap
    // would leave him unserved.
    round.seats[round.current].ordered = {3};
    for (int roll = 0; roll < 3; ++roll) makeAtOnce();
    cook.player.wait(1.5);
    EXPECT_EQ(round.customersServed, 1);

    // Everybody is leaving, so the roll has no one to go to and must not be laid for any of them.
    for (Seat& seat : round.seats) seat = {.state = Seat::leaving};
    makeAtOnce();
    for (Seat& seat : round.seats) {
        EXPECT_EQ(seat.laid, Order{});
        seat.state = Seat::empty;
    }
    cook.player.until([&] { return round.waitingCount() > 0; }, 10);
    EXPECT_EQ(round.seats[round.current].laid, Order{});
    // Rice and filling still lie there from the taps before, so the roll alone finishes the gimbap
    // for the newcomer.
    cook.tap(270, 225);
    EXPECT_EQ(round.seats[round.current].laid, Order{1});

    // What was begun behind a spoilt one goes with it.
    cook.player.until([&] { return round.waitingCount() == 2; }, 10);
    // Both want only the second item. The first gimbap spoils the order of one customer; the
    // second, already begun, must vanish and not spoil the other's as well, so one is still
    // waiting.
    for (Seat& seat : round.seats) seat.ordered = {0, 1}, seat.laid = {};
    makeAtOnce(), makeAtOnce();
    cook.player.wait(0.5);
    EXPECT_EQ(round.waitingCount(), 1);
}

// Half of an order lies there when a regular makes all orders easy.
TEST(CookingGame, EasyOrdersClearWhatWasLaid) {
    for (const auto& [kind, food] :
         {std::pair{doughnutShop, "SugarDoughnut.png"}, {sushiShop, "Sushi1.png"}}) {
        const auto lying = [food = food] {
            const auto isLaid = [&](const desktop::Shown& one) {
                // Counts only pictures above this height, where customers are served, and not
                // those in the kitchen below.
                return one.name.ends_with(food) && one.box.y > 380;
            };
            return std::ranges::count_if(desktop::onScreen(), isLaid);
        };
        Cook cook;
        cook.kind = kind;
        Cook::learn(kind, 0);
        cook.open(kind);
        Round& round = const_cast<Round&>(Cook::round());
        cook.player.until([&] { return round.waitingCount() == 2; }, 10);
        round.seats[0].ordered = {1}, round.seats[0].customer.skill = skillMenu;
        round.seats[1].ordered = {2};
        // Seat 1 gets one of its two items. Then seat 0 is served, whose skill changes the orders,
        // and the half-filled dish has to be emptied both in the round and on the screen.
        round.choose(1), cook.make(0);
        EXPECT_EQ(lying(), 1);
        round.choose(0), cook.make(0), cook.player.wait(1);
        EXPECT_EQ(round.seats[1].laid, Order{});
        EXPECT_EQ(lying(), 0);
    }
}

TEST(CookingGame, LessonsAreLedFromOutsideAndTurnIntoARound) {
    Cook cook;
    const auto begin = [&](int kind) {
        Cook::learn(kind, 0);
        cook.open(kind, true);
        // A lesson cannot be paused, neither by the back key nor by leaving the program.
        cook.play("wait 2\nkey back\nbackground\nforeground\nexpect no \"Resume\"");
        cook.make(0); // the player's own touches do nothing
        EXPECT_EQ(Cook::round().waitingCount(), kind == doughnutShop ? 3 : 4);
    };
    const auto finish = [&](int money) {
        EXPECT_EQ(Cook::round().waitingCount(), 0);
        // The clock must not have run during the lesson, or the round that follows would be
        // shorter. The combo, however, is carried over into it.
        EXPECT_EQ(Cook::round().elapsed, 15);
        EXPECT_EQ(Cook::round().money, money);
        const int combo = Cook::round().combo;
        Cook::game()->finishTutorialAndStartGame();
        cook.cook(cook.awaitOrder());
        EXPECT_EQ(Cook::round().combo, combo + 1);
        Cook::game()->close(modeBuilding);
    };
    const auto value = [](int code) { return CardManager::shared()->getValue(code, 0); };

    begin(doughnutShop);
    auto& doughnuts = *Cook::game<DoughnutVozazi>();
    for (const int item : {0, 1, 4, 0, 1, 5})
        item < 3 ? doughnuts.takeDoughnut(item) : (doughnuts.pour(item), doughnuts.takeCup(item));
    // Six items for three customers. The last three numbers are their combo bonus: the whole part
    // of the root of 4, 8 and 12.
    finish(2 * value(2101001) + 2 * value(2101002) + value(2101005) + value(2101006) + 2 + 2 + 3);

    begin(gimbapShop);
    auto& gimbap = *Cook::game<KBVozazi>();
    // A letter puts rice and a filling on the mat; both signs roll it. "!" completes the order,
    // "," only ticks off a part of it, so the text serves four customers.
    for (const char step : std::string("v!t!t,m!v,t,m!")) {
        if (step == '!' || step == ',') {
            gimbap.rollGimbap_forTuto();
            step == '!' ? gimbap.successKimbob_forTuto() : gimbap.changeOrderBox_forTuto();
            cook.play(step == ',' ? "wait 0.4\nexpect picture \"Gift_Check.png\"" : "wait 0.4");
            continue;
        }
        gimbap.riceClicked_forTuto();
        step == 'v'   ? gimbap.vegetableClicked_forTuto()
        : step == 't' ? gimbap.tunaClicked_forTuto()
                      : gimbap.meatClicked_forTuto();
    }
    // Only the combo is paid here: nothing for the first two customers, then 1 and 2, doubled as
    // in any gimbap order.
    finish(6);

    begin(sushiShop);
    auto& sushi = *Cook::game<SushiScene>();
    for (const bool first : {true, false, true, false, true, false}) {
        sushi.riceClickedForTuto();
        first ? sushi.fish1ClickedForTuto() : sushi.fish2ClickedForTuto();
        cook.player.wait(1);
        first ? sushi.dish1ClickedForTuto() : sushi.dish2ClickedForTuto();
    }
    sushi.sweetPotatoClickedForTuto();
    // The third and fourth customer add 1 and 2 for the combo.
    finish(4 * value(2103001) + 1 + 2);

    begin(toastShop);
    auto& toast = *Cook::game<ToastVozazi>();
    using Hook = void (ToastVozazi::*)();
    for (const Hook topping : {&ToastVozazi::createIngred1, &ToastVozazi::createIngred2,
                               &ToastVozazi::createIngred3, &ToastVozazi::createIngred2}) {
        toast.fanClicked_forTuto();
        // Longer than the 5.4 seconds after which an egg is burnt in an ordinary round.
        cook.player.wait(6); // it does not burn
        toast.fanClicked_forTuto();
        (toast.*topping)();
        cook.player.wait(1);
    }
    finish(value(2104001) + 2 * value(2104002) + value(2104003));
}

} // namespace
