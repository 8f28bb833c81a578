/*
 * Packs timed jobs into interaction records, reads them back and checks when they are over and
 * what finishing them early costs. A job's details go into the record's message through record(),
 * and read() or allWork() turns them into a job again. Time is measured against
 * player.CurrentTime, which the tests move on by hand, so the order of the checks within a test
 * matters.
 */
#include "Classes/data/design/Couriers.h"
#include "Classes/data/player/Durations.h"
#include "Classes/data/records/CardManager.h"
#include "Classes/data/rules/TimedWork.h"
#include "tests/data/rules/Rules.h"

using namespace testing;
using Timed = RulesTest;

TEST_F(Timed, ADisplayIsPackedIntoItsMessage) {
    const InterActionData record =
        Display{.standUuid = "55", .floorKind = 2, .time = 3, .food = 7, .amount = 40}.record();
    // After the stand's uuid come floor 2, time 3, food 07 and amount 0040, the last two padded to
    // a fixed width.
    EXPECT_EQ(record.message, "55_23070040");
    Cabinet::shared()->insert_interaction_data(record);
    EXPECT_THAT(allWork<Delivery>(), IsEmpty());

    const Display display = allWork<Display>().at(0);
    EXPECT_EQ(display.record().message, record.message);
    EXPECT_EQ(display.finishPrice(), 4);
    // This display takes 1800 seconds. With one second left, finishing it still costs 1.
    player.CurrentTime += 1799;
    EXPECT_FALSE(display.isOver());
    EXPECT_EQ(display.finishPrice(), 1);
    player.CurrentTime += 1;
    EXPECT_TRUE(display.isOver());
}

TEST_F(Timed, ADeliveryTakesItsCouriersTime) {
    CardManager::shared()->addCardData({.uuid = "9", .name = "Mina", .grade = 102});
    // Slots are numbered from 1 but stored from 0, so this card works in slot 3, and its uuid
    // leads the message below.
    player.m_Ingredient.cardSlots[2] = "9";
    EXPECT_EQ((Delivery{.slot = 3, .kind = 9, .amount = 70}.record().message), "9_3090070");

    // A held delivery doesn't arrive even when its 120 seconds are up. An empty slot and one out
    // of range take 0 seconds and never arrive, rather than arriving at once.
    const struct {
        Delivery order;
        int seconds;
        bool arrives;
    } cases[] = {{{.slot = 3}, 1200, true},
                 {{.slot = Courier::ethan}, 300, true},
                 {{.slot = Courier::anna, .isHeld = true}, 120, false},
                 {{.slot = 4}, 0, false},
                 {{.slot = 99}, 0, false}};
    for (const auto& [order, seconds, arrives] : cases) {
        // Read before the clock moves, so that the job starts at the present time.
        const Delivery delivery = *Delivery::read(order.record());
        player.CurrentTime += seconds;
        EXPECT_EQ(delivery.seconds, seconds);
        EXPECT_EQ(delivery.isOver(), arrives) << order.slot;
    }

    InterActionData named = Delivery{.slot = Courier::anna, .amount = 40}.record();
    // One more underscore in front must not shift the numbers that follow.
    named.message = "Miss_" + named.message;
    EXPECT_EQ(Delivery::read(named)->amount, 40);

    const Delivery large = *Delivery::read(Delivery{.slot = 3, .amount = 70}.record());
    EXPECT_EQ(large.finishPrice(), 3);
    player.CurrentTime += 9999;
    // The price stays at 1 even long after the time is up.
    EXPECT_EQ(large.finishPrice(), 1);
}

TEST_F(Timed, BuildingWorkAndWhatFinishingCosts) {
    const Widening step{.storey = 3, .step = 0};
    EXPECT_EQ(Widening::read(step.record(false))->finishPrice(), 7);
    // Passing true makes a record that counts as finished from the start.
    EXPECT_TRUE(Widening::read(step.record(true))->isOver());
    // The ninth storey takes as long as the eighth, and a step past the last one takes no time.
    EXPECT_EQ(Widening::secondsOf(9, 0), Widening::secondsOf(8, 0));
    EXPECT_EQ(Widening::secondsOf(1, 6), 0);

    const InterActionData forGold = NewStorey{.storey = 2}.record();
    const NewStorey quick = *NewStorey::read(NewStorey{.storey = 2, .diamonds = true}.record());
    EXPECT_EQ(forGold.message, "22");
    EXPECT_EQ(NewStorey::read(forGold)->finishPrice(), 40);
    // Paid with diamonds, a storey takes 5 seconds: 4 are not enough, one more is.
    player.CurrentTime += 4;
    EXPECT_FALSE(quick.isOver());
    player.CurrentTime += 1;
    EXPECT_TRUE(quick.isOver());
}

TEST_F(Timed, TextsOfDurations) {
    player.setUIText("general_hour", "h");
    player.setUIText("general_minute", "m");
    player.setUIText("general_second", "s");
    using enum DurationStyle;
    // A countdown turns to hours only above 3600 seconds, so a full hour reads "60m 0s", while an
    // offer already says "1h 0m". Negative times show as 0.
    const std::tuple<int, DurationStyle, const char*> cases[] = {
        {-5, Countdown, "0s"},       {59, Countdown, "59s"},     {60, Countdown, "1m 0s"},
        {3600, Countdown, "60m 0s"}, {3601, Countdown, "1h 0m"}, {3600, Offer, "1h 0m"},
        {60, Narrow, "1m0s"},        {3600, Brief, "1h"},        {1200, Brief, "20m "},
    };
    for (const auto& [seconds, style, text] : cases) EXPECT_EQ(durationText(seconds, style), text);
}
