#include "Classes/data/player/GameClock.h"

#include "Classes/data/net/Request.h"
#include "Classes/data/rules/Session.h"
#include "tests/data/Game.h"

using namespace testing;

struct GameClockTest : OnlineTest {
    StoreVal& store = *StoreVal::shared();
    std::string shown;

    GameClockTest() {
        // Kind and text are joined, so kind 2 with the text " network" reads "2 network"; an empty
        // string means that no box came.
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
        {"check_defaultvalue", ""},
    };
    // One name stands twice before its value 600, and the last name has no value at all, for which
    // 1 is expected.
    servers.answer("get_default_value",
                   "x\nheart_charge_time\nheart_charge_time\n600\ncard_of_month_effect\n1.5\n"
                   "magnification_advancement");
    for (const auto& [answer, box, clock] : cases) {
        store.CurrentTime = 50;
        shown.clear();
        // The first case leaves a time received and the second expects none, so each case has to
        // begin anew.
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
    // 1000 + 119 + 1 + 1: the clock runs on while the question asked at 120 seconds is under way,
    // and the last tick asks no second one.
    EXPECT_EQ(store.CurrentTime, 1121);
    EXPECT_THAT(sent(), ElementsAre("get_time_stamp? user_id=7 session_id=s"));
    EXPECT_EQ(store.CurrentTime, 2000);

    session().changed.clock = true;
    gameClock().tick(1);
    gameClock().tick(1);
    EXPECT_THAT(sent(), SizeIs(1));
}

TEST_F(GameClockTest, it_runs_on_while_the_server_is_silent_and_the_box_comes_after_half_a_minute) {
    const auto play = [&](int seconds) {
        // A second of the game and a second of the network go together, so that answers and
        // retries can arrive between two ticks.
        for (int i = 0; i < seconds; ++i) gameClock().tick(1), pass(1);
    };
    store.CurrentTime = 1000;
    // A café's page is no time either.
    for (const char* answer : {"<html>", "9223372036854775807"}) servers.answer("get_time_stamp", answer);
    servers.answer("get_time_stamp", "5000");
    gameClock().load_current_time_session();
    play(2);
    // Only the two ticks have counted. The last of the bad answers is the largest 64-bit number,
    // which must not become the time.
    EXPECT_EQ(store.CurrentTime, 1002);
    play(3);
    EXPECT_GE(store.CurrentTime, 5000);
    EXPECT_EQ(shown, "");

    // A slow one is no silent one, though it may never have answered the newest question.
    servers.delay("get_time_stamp", 3, 20);
    // Twenty rounds of two seconds make 40, longer than the silence that would bring the box.
    for (int i = 0; i < 20; ++i) session().changed.clock = true, play(2);
    EXPECT_EQ(shown, "");
    settle();

    servers.fail("get_time_stamp", 99);
    // While this is held the box stays away, even through 40 failing seconds; letting go shows it
    // within the next one.
    auto game = gameClock().holdBox();
    gameClock().load_current_time_session();
    play(40);
    EXPECT_EQ(shown, "");
    game = nullptr;
    play(1);
    EXPECT_EQ(shown, "2 network");
}

TEST_F(GameClockTest, after_a_return_changes_wait_for_an_answer_to_the_session_and_an_older_one_is_no_time) {
    store.ms_sessionID = "s";
    store.CurrentTime = 1000;
    servers.delay("get_time_stamp", 2);
    gameClock().load_current_time_session();
    pass(0.1);
    gameClock().returned();
    servers.fail("get_time_stamp", 2);
    Query("update_floor?floor_num=2").send();
    pass(2.5);
    EXPECT_EQ(store.CurrentTime, 1000);
    // Also when the game begins anew meanwhile.
    gameClock().begin();
    gameClock().load_current_time(false);
    servers.answer("get_time_stamp", "2000");
    const auto lines = sent();
    // Guards the iterators below, which step back two lines from the end.
    ASSERT_GE(lines.size(), 4u);
    EXPECT_THAT(std::vector(lines.end() - 2, lines.end()),
                ElementsAre("get_time_stamp? user_id=7 session_id=s", "update_floor? floor_num=2"));
    EXPECT_EQ(store.CurrentTime, 2000);
}

TEST_F(GameClockTest, the_old_session_is_not_sent_while_a_new_one_is_being_made) {
    store.ms_sessionID = "old";
    servers.answer("make_session", "Fail");
    servers.answer("make_session", "x\nnew\n");
    gameClock().makeSession();
    pass(1);
    gameClock().load_current_time_session();
    pass(5);
    // The question asked between the two attempts carries neither player nor session.
    EXPECT_THAT(sent(), ElementsAre("make_session? user_id=7", "get_time_stamp?", "make_session? user_id=7"));
    EXPECT_EQ(store.ms_sessionID, "new");

    // But after a return only the old one can tell of another phone.
    servers.fail("make_session");
    gameClock().makeSession();
    pass(1);
    // This answer tells no time, so the question goes out once more before the new session is
    // made.
    servers.answer("get_time_stamp", "check_unheard_of");
    gameClock().returned();
    const std::string question = "get_time_stamp? user_id=7 session_id=new";
    EXPECT_THAT(sent(), ElementsAre("make_session? user_id=7", question));
    // Once that has told the time, the new one is due.
    pass(2);
    EXPECT_THAT(sent(), ElementsAre(question, "make_session? user_id=7"));
}
