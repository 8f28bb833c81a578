/*
 * Drives Query and ServerSenderManager against a scripted server and checks three things: what the
 * player notices, what the server receives and how often a request goes out. Scene events, error
 * boxes and notes from callbacks all end in one string, seen, so their order is checked along with
 * their presence. A test first sets how the server will behave (delay, fail, beSilent, answer),
 * then sends, then lets frames run and compares. take() empties the string, so each comparison
 * covers what happened since the one before it. Tests that change the player or restart the game
 * do so while requests are still open, because that moment is what they examine.
 */
#include "tests/data/Game.h"

#include "Classes/data/net/Scramble.h"
#include "Classes/data/net/ServerSenderManager.h"
#include "Classes/data/records/InterActionDataManager.h"
#include "engine/scene/Events.h"
#include "engine/scene/Layer.h"

using namespace engine;
using testing::ElementsAre;

namespace {

// Writes down what the player would see and hear, in its order.
struct RequestTest : OnlineTest {
    Ref<Scene> scene = make<Scene>();
    std::string seen;

    // Each event adds its name and a space, and a box adds its kind and text, so the expected
    // strings in the tests must end in a space too. The listeners capture the fixture, so
    // everything lands in the same seen.
    RequestTest() {
        loop().show(scene);
        for (const char* event : {"schedule_rotate_load", "unschedule_rotate_load", "sold"})
            scene->listen(event, [this, event] { seen += event + std::string(" "); });
        // The constant box repeats this text; change both together.
        StoreVal::shared()->setUIText("debugbox_error1", "No network");
        hooks().showError = [this](int kind, const std::string& text) {
            seen += "box " + std::to_string(kind) + " " + text + " ";
        };
    }
    // Settling comes first, so answers still under way are part of the result. The exchange leaves
    // seen empty for the next check.
    std::string take() {
        settle();
        return std::exchange(seen, "");
    }
};

const std::string box = "box 2 No network ";

} // namespace

// The text holds the characters that would split or alter a query if they went out bare: space, &,
// =, %, +, #, a line break and a Korean letter. Its own "%20" must arrive as those three
// characters, not as a space. The part given to raw() has no name and stays undecoded, hence the
// pair with an empty first half.
TEST_F(RequestTest, the_server_reads_each_value_as_it_was_given) {
    const std::string text = "a b&c=%20+#\n_가";
    Query("update_floor?").user().add("text", text).add("number", -1).raw("a%20b").send();
    settle();
    const auto request = servers.seen().back();
    EXPECT_EQ(request.operation, "update_floor?");
    EXPECT_THAT(request.arguments, ElementsAre(std::pair("user_id", "7"), std::pair("text", text),
                                               std::pair("number", "-1"), std::pair("", "a%20b")));
}

// Guarded requests share one hold on the input. Two deletions are sent and one is slowed down, so
// that after two frames one answer is in and one is still open.
TEST_F(RequestTest, input_waits_for_all_guarded_requests) {
    servers.delay("delete_user_card", 1);
    auto* sender = ServerSenderManager::sharedManager();
    sender->delete_card("a", "sold");
    sender->delete_card("b", "sold");
    // The hold starts with the sending itself, before any frame has run.
    EXPECT_FALSE(events().enabled());
    loop().frame();
    loop().frame();
    EXPECT_EQ(http().pending(), 1u);
    // One answer has arrived, but input must stay off until the other is in too. The string below
    // then shows one pair of loading signs and a single "sold" for both deletions.
    EXPECT_FALSE(events().enabled());
    EXPECT_EQ(take(), "schedule_rotate_load unschedule_rotate_load sold ");

    // The box can be pressed at once, and its own hold ends all the same.
    servers.fail("user_card");
    // Of two reads one fails and one comes later. The box stands between the two loading events,
    // so it appears while the hold is still on, and it appears once.
    servers.delay("user_card", 1);
    for (int i = 0; i < 2; ++i) Query("user_card?").send({.guard = true});
    EXPECT_EQ(take(), "schedule_rotate_load " + box + "unschedule_rotate_load ");

    sender->delete_card("a", "sold");
    sender->delete_card("b", "sold");
    // Dropping the requests must end the loading, or input would stay off, but nothing may follow
    // from them: "sold" is missing from the expected string.
    sender->dropRequests();
    EXPECT_EQ(take(), "schedule_rotate_load unschedule_rotate_load ");

    // While a change is repeated, input waits only if something follows from it.
    for (const bool follows : {false, true}) {
        servers.fail("delete_user_card");
        // An empty event name means that nothing follows. After the first failure the repeat is
        // still pending in both passes, yet input is free in the first pass and held in the
        // second.
        sender->delete_card("a", follows ? "sold" : "");
        for (int i = 0; i < 3; ++i) loop().frame();
        EXPECT_EQ(http().pending(), 1u);
        EXPECT_EQ(events().enabled(), !follows);
        // Lets the repeat finish and throws its events away, so the next pass starts with nothing
        // pending.
        take();
    }

    // A release with nothing on hold must not upset the count: input stays on, and the next
    // deletion still shows its full pair of loading events.
    sender->un_schedule_rotate_load();
    EXPECT_TRUE(events().enabled());
    sender->delete_card("c", "sold");
    EXPECT_EQ(take(), "schedule_rotate_load unschedule_rotate_load sold ");
}

TEST_F(RequestTest, the_server_may_refuse) {
    // The word looked for is "Fail", in this case and also inside a longer word, so "noFailure"
    // refuses and "fail" does not. By default the first line decides; with AnyLine a "Fail"
    // further down counts as well, as in "OK\nFail". An empty answer is no refusal.
    const struct {
        std::string body;
        bool firstLine, anyLine;
    } cases[] = {{"Fail", true, true},
                 {"noFailure\nOK", true, true},
                 {"OK\nFail", false, true},
                 {"fail", false, false},
                 {"", false, false}};
    for (const auto& [body, firstLine, anyLine] : cases) {
        // Three requests go to "test" in each pass, so the answer is given three times.
        servers.answer("test", body, 3);
        ServerSenderManager::sharedManager()->HttpRequestCheckFail(Query("test?"));
        EXPECT_EQ(take(), firstLine ? box : "") << body;
        // With a failed callback of its own the request shows no box: the result is exactly
        // "refused".
        Query("test?").send({.refusal = Refusal::AnyLine, .failed = [&] { seen = "refused"; }});
        EXPECT_EQ(take(), anyLine ? "refused" : "") << body;
        // Without a check for refusal the body reaches done unchanged, even when it is "Fail".
        Query("test?").send({.done = [&](const std::string& answer) { seen = "got " + answer; }});
        EXPECT_EQ(take(), "got " + body);
    }
    // No answer at all leads to the same box as a refusal.
    servers.beSilent("test");
    ServerSenderManager::sharedManager()->HttpRequestCreate_Non_schedule(Query("test?"));
    EXPECT_EQ(take(), box);
}

TEST_F(RequestTest, an_answer_that_comes_too_late_only_ends_the_waiting) {
    // Both done and the event leave a mark, so the tests below can tell an answer that was used
    // from one that only ended the loading.
    const auto ask = [&](Counted* screen, bool ofBuilding) {
        Query("test?").send({.guard = true,
                             .owner = screen,
                             .ofBuilding = ofBuilding,
                             .done = [&](const std::string&) { seen += "done "; },
                             .event = "sold"});
    };
    const std::string waited = "schedule_rotate_load unschedule_rotate_load ";
    const Ref<Node> screen = make<Node>();
    ask(screen, true);
    EXPECT_EQ(take(), waited + "done sold ");

    servers.delay("test", 1);
    servers.fail("test");
    // Nothing holds these nodes after the call, so releaseUnheld() destroys them before the
    // answers come. One request is slowed and one fails, and neither brings a callback, an event
    // or a box.
    ask(make<Node>(), false);
    ask(make<Node>(), false);
    releaseUnheld();
    EXPECT_EQ(take(), waited);

    // The screen is still held here, so it is the change of building alone that silences the
    // answer.
    ask(screen, true);
    buildingChanged();
    EXPECT_EQ(take(), waited);
}

TEST_F(RequestTest, what_a_request_does_tells_whether_it_goes_out_again) {
    const std::string waited = "schedule_rotate_load unschedule_rotate_load ", done = waited + "done sold ";
    // Columns: the query, whether the server stays silent (true) or reports a failure (false), how
    // often the request goes out, and what is seen. The reads, the log and the new gift card go
    // out once, the log without a box. update_user_card is repeated after either mishap.
    // update_ingredient_count is repeated after a failure but not after a silence, when the sender
    // cannot know whether the server has already counted it.
    const struct {
        const char* query;
        bool silence;
        size_t sendings;
        std::string seen;
    } cases[] = {
        {"user_card?uuid=a", false, 1, waited + box},
        {"send_log?uuid=a", false, 1, waited},
        {"update_user_card?uuid=a", false, 2, done},
        {"update_user_card?uuid=a", true, 2, done},
        {"update_ingredient_count?uuid=a", false, 2, done},
        {"update_ingredient_count?uuid=a", true, 1, waited + box},
        {"new_gift_card?uuid=a", false, 1, waited + box},
    };
    for (const auto& [query, silence, sendings, expected] : cases) {
        // The operation is the text before the '?', so each query in the table needs one: strchr
        // gives the end of the range.
        const std::string operation(query, std::strchr(query, '?'));
        silence ? servers.beSilent(operation) : servers.fail(operation);
        Ref<Node> popup = make<Node>();
        Query(query).send({.guard = true,
                           .owner = popup.get(),
                           .done = [&](const std::string&) { seen += "done "; },
                           .event = "sold"});
        // What follows from a change follows also when its screen has gone.
        if (sendings > 1) popup = nullptr;
        // In the rows with a repeat nothing holds the popup any more, so it is gone before the
        // second sending is answered, and "done sold" must come all the same.
        releaseUnheld();
        EXPECT_EQ(take(), expected) << query << silence;
        EXPECT_EQ(sent().size(), sendings) << query << silence;
    }
}

TEST_F(RequestTest, a_change_that_fails_for_good_ends_in_the_box_and_is_dropped_by_the_next_game) {
    // Only the first change is made to fail, but paid stays 0 for both: the floor and the login
    // wait behind it, which keeps the order of sending.
    servers.fail("update_user_card", 99);
    int paid = 0;
    const auto pay = [&](const std::string&) { ++paid; };
    Query("update_user_card?uuid=a").send({.guard = true, .done = pay});
    Query("update_floor?floor_num=2").send({.done = pay});
    Query("user_login?").send();
    pass(31);
    // Emptied directly, without the settle() in take(), to see the state just after pass(31).
    EXPECT_EQ(std::exchange(seen, ""), "schedule_rotate_load unschedule_rotate_load " + box);
    EXPECT_EQ(paid, 0);
    // Not while the server may answer nobody, or another in its place.
    gameRestarted();
    // A page of HTML is an answer, but not one from the game's server, so the waiting changes must
    // stay where they are.
    servers.answer("get_time_stamp", "<html>");
    Query("get_time_stamp?").send();
    pass(9);
    EXPECT_EQ(paid, 0);
    // A proper answer sets the queue going. update_user_card is still set to fail, so the one
    // payment comes from update_floor, and user_login follows as the last request.
    Query("user_exist?").send();
    EXPECT_EQ(take(), "");
    EXPECT_EQ(paid, 1);
    EXPECT_EQ(sent().back(), "user_login?");

    // What was made for one player says nothing to another.
    Query("update_floor?floor_num=2").send({.done = pay});
    // The player changes before a frame has run, so the answer belongs to somebody else and paid
    // stays 1.
    StoreVal::shared()->kakaoId = "8";
    settle();
    EXPECT_EQ(paid, 1);
}

TEST_F(RequestTest, nothing_is_paid_back_that_the_server_may_have_done) {
    // refused may run only if the server has plainly said no each time. update_user_card fails
    // from the start, so it gives 1; update_floor meets a silence first, which may hide a success,
    // so it gives 0. With insist() the request never gives up and is still pending after the same
    // time.
    const struct {
        const char* operation;
        bool silentFirst, insists;
    } cases[] = {{"update_user_card", false, false},
                 {"update_floor", true, false},
                 {"update_customer", false, true},
                 {"delete_user_card", true, true}};
    for (const auto& [operation, silentFirst, insists] : cases) {
        int refused = 0;
        if (silentFirst) servers.beSilent(operation);
        servers.fail(operation, 99);
        const Query query(operation + std::string("?uuid=a"));
        if (insists)
            query.insist({.dispensable = true});
        else
            query.send({.dispensable = true, .refused = [&] { ++refused; }});
        pass(40);
        EXPECT_EQ(refused, !silentFirst && !insists) << operation;
        EXPECT_EQ(http().pending(), insists) << operation;
        // An insisting request would otherwise still be counted as pending in the next row.
        http().dropAll();
    }
}

TEST_F(RequestTest, a_report_that_comes_late_brings_no_old_figure) {
    auto* sender = ServerSenderManager::sharedManager();
    // The first report is held up until a newer one exists. The server must then get level 5 from
    // the old one, but exp 505 from the new one and not the 5 that comes late.
    servers.fail("interactuuid", 7);
    sender->send_interactuuid("level=5&exp=5");
    pass(31);
    sender->send_interactuuid("exp=505&login_count=9");
    settle();
    EXPECT_EQ(servers.figure("level"), "5");
    EXPECT_EQ(servers.figure("exp"), "505");
    EXPECT_EQ(servers.figure("login_count"), "9");

    // Nor the figures of who plays on this phone by then.
    servers.fail("interactuuid");
    sender->send_interactuuid("exp=600");
    loop().frame();
    StoreVal::shared()->kakaoId = "8";
    // This exp belongs to player 8. It must not replace the 600 that still waits for player 7, as
    // it would if figures were matched by name alone.
    sender->send_interactuuid("exp=7");
    settle();
    EXPECT_EQ(servers.figure("exp"), "600");
}

TEST_F(RequestTest, a_new_game_neither_waits_for_old_answers_nor_hears_of_them) {
    servers.delay("old", 1);
    servers.delay("new", 2);
    servers.fail("old");
    for (int i = 0; i < 2; ++i) Query("old?").send({.guard = true});
    // The restart frees the input at once, though both old requests are still open.
    gameRestarted();
    EXPECT_TRUE(events().enabled());
    Query("new?").send({.guard = true, .event = "sold"});
    while (http().pending() > 1) loop().frame();
    // The old requests are through and only the new one is open. Had their end been counted
    // against the new hold, input would be on here. The string below has one opening sign for each
    // game and no box for the old failure.
    EXPECT_FALSE(events().enabled());
    EXPECT_EQ(take(), "schedule_rotate_load schedule_rotate_load unschedule_rotate_load sold ");
}

TEST_F(RequestTest, shared_requests_reach_the_server_with_their_values) {
    StoreVal& store = *StoreVal::shared();
    store.CurrentTime = 1462060799; // the last second of April 2016
    store.country_code = "kr";
    store.device_language = "en";
    store.ad_regentime = 90;
    auto* sender = ServerSenderManager::sharedManager();
    sender->send_interactuuid("cash=5");
    sender->addInteractionData(
        {.uuid = "u", .from_id = "8", .user_id = "7", .type = 9, .content = "c", .message = "a b"});
    sender->getCardDataFromServer(*scene, "8", "u", {});
    sender->update_attend_check(30, 3);
    sender->userInfoCachingRequest("8");
    sender->friendInfoCachingRequest("8");
    sender->getChatSrvStatus();
    sender->setAdRegentime();
    // Three calls, but the list below ends in a single update_beauty_data: for two of these values
    // nothing is sent.
    for (const int ticket : {2, 4, -1}) sender->updateBeautyItem(ticket, -1);
    // ElementsAre checks number and order too, so a request too many fails the test. The figures
    // of interactuuid travel encrypted, and the flag that was not given goes out as 0.
    EXPECT_THAT(
        sent(),
        ElementsAre("interactuuid? user_id=7 nickname=7 " + encryptURL2("cash=5"),
                    "insert_interaction? uuid=u user_id=7 from_id=8 type=9 flag=0 content=c message=a%20b",
                    "get_user_card? user_id=8 uuid=u", "update_attend_check? user_id=7 A30=3",
                    "warm_up? user_id=8 lang=en", "cache_friend_data? user_id=8 lang=en",
                    "report_chatsrv_status? country=kr", "set_ad_regentime? user_id=7 ad_regentime=90",
                    "update_beauty_data? user_id=7 normal_tanning=-1"));
}

TEST_F(RequestTest, the_mailbox_finds_its_interactions_in_their_manager) {
    const auto open = [&] {
        // The count is read inside the callback, so the interactions must be in their manager
        // before it runs. After a failure it does not run at all, and no number is seen.
        ServerSenderManager::sharedManager()->getInteractionFromServer(
            *scene, [&] { seen += std::to_string(InterActionDataManager::shared()->processedCount()); });
        return take();
    };
    const std::string waited = "schedule_rotate_load unschedule_rotate_load ";
    servers.fail("interaction");
    EXPECT_EQ(open(), waited + box);
    servers.answer("interaction", "1\n\nu\n7\n8\n3\n1\n0\nx");
    EXPECT_EQ(open(), waited + "1");
}

TEST_F(RequestTest, the_states_of_the_chat_servers_are_read) {
    // Writes the port and then "port,count,state" for each channel. "Good 35" after -1 becomes
    // "-1,35,2"; 8003 without a state line becomes "8003,0,5", as do the missing channels with
    // port -1.
    const auto ask = [&](const std::string& body) {
        servers.answer("report_chatsrv_status", body);
        ServerSenderManager::sharedManager()->getChatSrvStatus();
        settle();
        std::string all = std::to_string(StoreVal::shared()->chatServer.port);
        for (const auto& [port, count, state] : StoreVal::shared()->chatServer.channels)
            all += " " + std::to_string(port) + "," + std::to_string(count) + "," + std::to_string(state);
        return all;
    };
    const std::string header = "###chatsrv_status\n";
    EXPECT_EQ(ask(header + "-1\nGood 35\n8002\nFull 200\n8003"),
              "8002 -1,35,2 8002,200,4 8003,0,5 -1,0,5 -1,0,5");
    // Five channels are kept, so the sixth is left out. "Away" is no known state and gives 0 for
    // count and state, losing its 10. "Idle" without a number counts as 0.
    EXPECT_EQ(ask(header + "1\nIdle\n2\nAway 10\n3\nBusy 7\n4\nIdle 1\n5\nIdle 2\n6\nIdle 3\n"),
              "8002 1,0,1 2,0,0 3,7,3 4,1,1 5,2,1");
    EXPECT_EQ(ask("Fail"), "8002 -1,0,0 -1,0,0 -1,0,0 -1,0,0 -1,0,0");
}

TEST_F(RequestTest, the_wait_for_the_next_advertisement_is_read) {
    const std::pair<std::string, int> cases[] = {
        {"###ad_regentime\n120\n", 120}, {"###ad_regentime\n120\nx", 0}, {"###ad_regentime", 0}, {"120", 0}};
    for (const auto& [body, seconds] : cases) {
        // Starts from a value that no case expects, so a 0 shows that a bad answer overwrites the
        // old time. Text after the number spoils the whole answer.
        StoreVal::shared()->set_ad_regentime(55);
        servers.answer("get_ad_regentime", body);
        ServerSenderManager::sharedManager()->getAdRegentime();
        settle();
        EXPECT_EQ(StoreVal::shared()->ad_regentime, seconds) << body;
    }
}
