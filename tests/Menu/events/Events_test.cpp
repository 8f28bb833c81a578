/*
 * Checks seasonal events from two sides. The first test sets an event's seven counters by hand,
 * runs the update twice and compares the mails and the counters afterwards. The second lets the
 * server's calendar start Christmas, cooks one order and follows the snowflakes from the game to
 * the server.
 */
#include "Classes/Menu/events/EventRewards.h"
#include "tests/data/rules/Rules.h"
#include "tests/minigames/cooking/Cook.h"

using namespace testing;

struct EventRewardsTest : RulesTest {};

TEST_F(EventRewardsTest, EachIsMailedWhenItIsReachedAndOnlyOnce) {
    const struct {
        SeasonalEvent::Kind kind;
        std::array<int, 7> counters, after;
        std::vector<std::string> mails;
    } cases[] = {
        {SeasonalEvent::Wreath, {999}, {999}, {}},
        {SeasonalEvent::Wreath,
         {20000, 1, 1, 1},
         {20000, 1, 1, 1, 1, 1, 1},
         {"type=24 flag=100000 content=1462871021", "type=15 flag=1",
          "type=23 flag=1 content=event_candy_2"}},
        // It is what was collected that counts, not what is left to spend.
        {SeasonalEvent::Christmas,
         {9000, 1225, 1},
         {9000, 1225, 1, 1, 1},
         {"content=event_wall_christmas001", "content=event_wall_christmas002"}},
        {SeasonalEvent::NewYear,
         {2000, 2, 0, 0, 1, 0, 1},
         {2000, 2, 1, 1, 1, 0, 1},
         {"type=24 flag=40000", "type=25 flag=20"}},
        {SeasonalEvent::NewYear, {-5}, {-5}, {}},
    };
    for (const auto& [kind, counters, after, mails] : cases) {
        const SeasonalEvent& event = seasonalEvent(kind);
        // All seven are written, zeros too, because an event's counters last from one case to the
        // next and some kinds appear twice.
        for (int i = 0; i < 7; ++i) event.setCounter(i, counters[i]);
        servers.mark();
        // True only if something was mailed. The second call finds the rewards marked with 1 in
        // the counters, so it has to return false and send nothing more.
        EXPECT_EQ(all_updateEventSet(event), !mails.empty());
        EXPECT_FALSE(all_updateEventSet(event));

        std::vector<Matcher<std::string>> expected;
        for (const std::string& mail : mails) expected.push_back(HasSubstr(mail));
        // Each mail must match a request of its own, so an extra request fails as well as a
        // missing one.
        EXPECT_THAT(sentTo("insert_interaction?"), UnorderedElementsAreArray(expected));
        EXPECT_EQ(storeQueued().size(), mails.size());
        for (int i = 0; i < 7; ++i) EXPECT_EQ(event.counter(i), after[i]) << kind << " " << i;
    }
}

TEST(Seasons, TheCalendarBringsChristmasAndCookingEarnsSnowflakes) {
    // Seconds for 200 days, 17280000, by which the server's clock is moved on.
    constexpr int toDecember = 200 * 24 * 3600;
    Cook cook("server set event_state calendar\nserver set time +" + std::to_string(toDecember));
    Cook::learn(doughnutShop, 0);
    cook.open(doughnutShop);
    cook.cook(cook.awaitOrder());
    cook.play("until request \"update_event_christmas?\" 120");
    // Read only after the update has been requested, so that the order's snowflakes are in it.
    // Nothing has been spent, so both amounts on the server must equal it.
    const int earned = seasonalEvent(SeasonalEvent::Christmas).counter();
    EXPECT_GT(earned, 0);
    cook.play("expect server purchased " + std::to_string(earned));
    cook.play("expect server collected " + std::to_string(earned));
}
