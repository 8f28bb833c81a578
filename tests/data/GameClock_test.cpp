#include "Classes/data/player/GameClock.h"

#include "Classes/data/rules/Session.h"
#include "tests/data/Game.h"

using namespace testing;

struct GameClockTest : OnlineTest {
    StoreVal& store = *StoreVal::shared();
    std::string shown;

    GameClockTest() {
        hooks().showError = [this](int kind, const std::string& text) {
            shown = std::to_string(kind) + text;
        };
        store.setUIText("debugbox_error1", " network");
        store.setUIText("debugbox_error5", " elsewhere");
    }
};

TEST_F(GameClockTest, only_a_time_sets_the_clock_and_orders_are_obeyed) {
    const struct {
        const char *answer, *box;
        double clock = 50;
    } cases[] = {
        {"1700000000\nmore", "", 1700000000},
        {"check_reduplication_restart", "6 elsewhere"},
        {"check_restart\n Back at noon", "0 Back at noon"},
        {"check_quit", "0"},
        {"check_unheard_of", ""},
        {"<html>", "2 network"},
        {"9223372036854775807", "2 network"},
        {"check_defaultvalue", ""},
    };
    servers.answer("get_default_value",
                   "x\nheart_charge_time\nheart_charge_time\n600\ncard_of_month_effect\n1.5\n"
                   "magnification_advancement");
    for (const auto& [answer, box, clock] : cases) {
        store.CurrentTime = 50;
        shown.clear();
        gameClock().begin();
        servers.answer("get_time_stamp", answer);
        gameClock().load_current_time(false);
        settle();
        EXPECT_EQ(shown, box) << answer;
        EXPECT_EQ(store.CurrentTime, clock) << answer;
        EXPECT_EQ(gameClock().timeReceived(), clock != 50) << answer;
    }
    EXPECT_EQ(store.mi_heartChargeTime, 600);
    EXPECT_EQ(store.cardOfMonthMultiplier, 1.5f);
    EXPECT_EQ(store.mf_magniti_card_advancement, 1);
}

TEST_F(GameClockTest, it_asks_every_two_minutes_or_when_wanted_and_runs_on_meanwhile) {
    store.CurrentTime = 1000;
    store.ms_sessionID = "s";
    servers.answer("get_time_stamp", "2000", 2);
    gameClock().tick(119);
    EXPECT_THAT(sent(), IsEmpty());
    gameClock().tick(1);
    gameClock().tick(1);
    EXPECT_EQ(store.CurrentTime, 1121);
    EXPECT_THAT(sent(), ElementsAre("get_time_stamp? user_id=7 session_id=s"));
    EXPECT_EQ(store.CurrentTime, 2000);

    session().changed.clock = true;
    gameClock().tick(1);
    gameClock().tick(1);
    EXPECT_THAT(sent(), SizeIs(1));
}

TEST_F(GameClockTest, the_old_session_is_not_sent_while_a_new_one_is_being_made) {
    store.ms_sessionID = "old";
    servers.answer("make_session", "x\nnew\n");
    gameClock().makeSession();
    gameClock().load_current_time_session();
    EXPECT_THAT(sent(), UnorderedElementsAre("make_session? user_id=7", "get_time_stamp?"));
    EXPECT_EQ(store.ms_sessionID, "new");
}
