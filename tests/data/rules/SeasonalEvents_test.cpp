#include "Classes/data/rules/SeasonalEvents.h"

#include "tests/data/rules/Rules.h"

using namespace testing;

using SeasonalEvents = RulesTest;

TEST_F(SeasonalEvents, WhatIsGatheredBeforeTheServersCountersComeIsAddedToThem) {
    const SeasonalEvent& event = seasonalEvent(SeasonalEvent::NewYear);
    servers.set("cleaning", "99");
    event.add(1);
    event.report(); // asks by itself
    event.load();
    event.add(1);
    event.report();
    EXPECT_THAT(sent(), ElementsAre("get_event_cleanup? user_id=7", "get_event_cleanup? user_id=7",
                                    "update_event_cleanup? user_id=7 cleaning=101"));
    event.add(1);
    event.report();
    EXPECT_THAT(sent(), ElementsAre("update_event_cleanup? user_id=7 cleaning=102"));

    // Who hasn't begun yet gets an empty answer, but so may anyone from a server that fails.
    for (const int times : {1, 2}) {
        servers.answer("get_event_cleanup", "", times);
        event.load();
        EXPECT_THAT(sent(), SizeIs(2));
        EXPECT_EQ(event.counter(), times == 1 ? 102 : 0);
    }
}
