// Badges and the seasonal events' counters.

#include "Classes/data/net/Request.h"
#include "Classes/data/rules/Badges.h"
#include "Classes/data/rules/SeasonalEvents.h"
#include "tests/data/rules/Rules.h"

using namespace testing;
using Marks = RulesTest;

// Only a change of state is sent: clearing a badge that isn't up and raising it a second time are
// both silent.
TEST_F(Marks, ABadgeIsReportedOnlyWhenItChanges) {
    badges::clear(Badge::Card);
    badges::raise(Badge::Card);
    badges::raise(Badge::Card);
    EXPECT_THAT(sent(), ElementsAre("update_alarm? user_id=7 new_card=1"));
    EXPECT_TRUE(badges::onMainMenu());

    EXPECT_TRUE(badges::firstNotice(Badge::Card));
    EXPECT_FALSE(badges::firstNotice(Badge::Card));
    badges::clear(Badge::Card);
    EXPECT_THAT(sent(), ElementsAre("update_alarm? user_id=7 new_card=0"));
    // Clearing alone makes the next notice a first one again; the badge needn't be raised in
    // between.
    EXPECT_TRUE(badges::firstNotice(Badge::Card));

    badges::raise(Badge::Shop);
    EXPECT_FALSE(badges::onMainMenu());
}

TEST_F(Marks, EachEventsCountersComeBackFromTheServer) {
    for (const SeasonalEvent& event : seasonalEvents) {
        // Loading comes first because a report made before the server's counters are known is held
        // back.
        event.load();
        settle();
        // The values differ by event and by place, so a mix-up shows. Christmas gets 10 to 16.
        for (int i = 0; i < 7; ++i) event.setCounter(i, 10 * event.kind + i);
        event.report();
        event.reportRewards({});
        settle();
        // Overwrites the counters, so that the values checked below can only have come from the
        // server.
        for (int i = 0; i < 7; ++i) event.setCounter(i, -1);
        event.load();
        settle();
        for (int i = 0; i < 7; ++i) EXPECT_EQ(event.counter(i), 10 * event.kind + i) << event.loading;
    }
    EXPECT_THAT(sentTo("update_event_christmas?"),
                UnorderedElementsAre("user_id=7 purchased=10 collected=11",
                                     "user_id=7 collected=11 reward1=12 reward2=13 reward3=14 reward4=15 "
                                     "reward5=16"));
}

TEST_F(Marks, AShortAnswerZeroesTheRestAndAFailedOneChangesNothing) {
    const SeasonalEvent& event = seasonalEvent(SeasonalEvent::NewYear);
    event.setCounter(6, 1);
    servers.fail("get_event_cleanup");
    event.load();
    settle();
    EXPECT_EQ(event.counter(6), 1);
    EXPECT_THAT(errors, IsEmpty());

    // A line is read as far as it is a number: "-12x" gives -12 and "x3" gives 0. Lines that are
    // missing count as 0.
    servers.answer("get_event_cleanup", "-12x\r\nx3");
    event.load();
    settle();
    EXPECT_THAT((std::array{event.counter(0), event.counter(1), event.counter(6)}), ElementsAre(-12, 0, 0));
}

TEST_F(Marks, TheWreathEventClosesOnlyWithItsButtonInSight) {
    player.eventState = 3;
    // The event is found by the word inside the longer text. With false the wreath event stays
    // open, but the new year's one closes, and runningEvent() is null after that although the
    // wreath event was running.
    eventClosedBy("a#close_event_wreath#b")->close(false);
    EXPECT_EQ(runningEvent()->kind, SeasonalEvent::Wreath);
    eventClosedBy("#close_event_newyear#")->close(false);
    EXPECT_EQ(runningEvent(), nullptr);
}
