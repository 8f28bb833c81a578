/*
 * Runs the HTTP client against a small server on this machine and checks the order of requests,
 * their delays, repeats and failures. send() takes a request, and deliver(now) sends out what may
 * go and hands over answers that are due. In HttpTest the client works in step: one frame() is one
 * second of game time, and an answer without a delay comes in the frame that sent its request. The
 * tests named Http choose for themselves whether a thread does the work; there real time passes
 * too. What the server was asked, in its order, is the second witness beside the answers heard.
 */
#include "engine/system/Http.h"

#include "engine/Engine.h"
#include "engine/Loop.h"

#include <gmock/gmock.h>
#include <httplib.h>
#include <netinet/in.h>

using namespace engine;
using testing::ElementsAre;

namespace {

// Answers every path with itself, or with TEXT for "?page=TEXT". "?delay=S" and "?status=N" say how;
// "?slow=N" sends a byte N times, with a pause before each.
class Server {
public:
    Server() {
        const auto answer = [this](const httplib::Request& request, httplib::Response& response) {
            {
                // Requests are handled on the server's threads while the test reads the same
                // lists, so both sides take the lock.
                const std::lock_guard guard(lock_);
                asked_.push_back(request.target);
                // A connection keeps its port on the client's side, so the number of different
                // ports is the number of connections.
                ports_.insert(request.remote_port);
            }
            // The server doesn't wait itself. It names the delay in a header, and the client holds
            // the answer back in game time.
            if (request.has_param("delay")) response.set_header("X-Delay", request.get_param_value("delay"));
            if (request.has_param("status")) response.status = std::stoi(request.get_param_value("status"));
            if (request.has_param("slow")) {
                const auto size = std::stoul(request.get_param_value("slow"));
                // The size is promised at once, but the bytes come one by one, 200 ms apart:
                // "slow=12" takes 2.4 seconds.
                return response.set_content_provider(
                    size, "text/plain", [](size_t, size_t, httplib::DataSink& sink) {
                        std::this_thread::sleep_for(std::chrono::milliseconds(200));
                        return sink.write(".", 1);
                    });
            }
            const bool page = request.has_param("page");
            response.set_content(page ? request.get_param_value("page") : request.path + request.body,
                                 "text/plain");
        };
        server_.Get(".*", answer);
        server_.Post(".*", answer);
        server_.set_tcp_nodelay(true).set_keep_alive_max_count(100);
        // The system picks a free port, so several runs can go on side by side. Binding comes
        // before the thread, which makes the port known when the constructor ends.
        port_ = server_.bind_to_any_port("127.0.0.1");
        thread_ = std::thread([this] { server_.listen_after_bind(); });
        while (!server_.is_running()) std::this_thread::yield();
    }
    ~Server() {
        // Makes the listening call return; without it the join would wait forever.
        server_.stop();
        thread_.join();
    }
    std::string address(const std::string& path) const {
        return "http://127.0.0.1:" + std::to_string(port_) + path;
    }
    std::vector<std::string> asked() const {
        const std::lock_guard guard(lock_);
        return asked_;
    }
    size_t connections() const {
        const std::lock_guard guard(lock_);
        return ports_.size();
    }

private:
    httplib::Server server_;
    std::thread thread_;
    mutable std::mutex lock_;
    std::vector<std::string> asked_;
    std::set<int> ports_;
    int port_;
};

// A socket that takes connections and says nothing by itself, and its address.
std::pair<int, std::string> listenOnly() {
    // The caller has to close this socket.
    const int listener = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in place{
        .sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
    socklen_t size = sizeof place;
    bind(listener, reinterpret_cast<sockaddr*>(&place), size);
    // Port 0 let the system choose, so the real one is read back for the address.
    getsockname(listener, reinterpret_cast<sockaddr*>(&place), &size);
    // The system completes connections by itself up to this backlog. A client therefore gets
    // through and then waits for an answer, even if nobody calls accept().
    listen(listener, 5);
    return {listener, "http://127.0.0.1:" + std::to_string(ntohs(place.sin_port)) + "/"};
}

class HttpTest : public testing::Test {
protected:
    // Notes down the body, or the error, with the time at which it came.
    HttpRequest::Answered note() {
        // Without an answer the status is 0, and then the error is noted in place of the body.
        return [this](const HttpAnswer& answer) {
            heard.push_back((answer.status ? answer.body : answer.error) + " at " + std::to_string(now));
        };
    }
    // Counts before delivering, so the first frame is at 1 and what was sent before it counts from
    // 0.
    void frame() { http.deliver(++now); }
    void frames(int n) {
        while (n-- > 0) frame();
    }

    // Declared before the client, so it still answers while the client is being destroyed.
    Server server;
    Http http{true};
    int now = 0; // one frame takes a second here
    std::vector<std::string> heard;
};

} // namespace

TEST_F(HttpTest, AnswersComeInTheOrderOfSendingOnceTheirDelayIsOver) {
    for (const char* path : {"/a?delay=3", "/b", "/c?delay=3", "/d?delay=1", "/e"})
        http.send({.url = server.address(path), .done = note()});
    // send() alone puts nothing on the wire; the first deliver() does.
    EXPECT_TRUE(server.asked().empty());
    frames(4);
    // Answers due in the same frame keep the order of sending. A delay of 1 is over in the first
    // frame, together with those that had none.
    EXPECT_THAT(heard, ElementsAre("/b at 1", "/d at 1", "/e at 1", "/a at 3", "/c at 3"));
    EXPECT_EQ(http.pending(), 0u);
}

TEST_F(HttpTest, ATimeoutStrikesInGameTimeAndStaysUntilSetAgain) {
    http.send({.url = server.address("/silent?delay=never"), .done = note()});
    http.setReadTimeout(5); // read when the request goes out
    frames(2);
    http.send({.url = server.address("/late?delay=9"), .done = note()});
    http.send({.url = server.address("/broken?delay=nan"), .done = note()});
    http.send({.url = server.address("/in time?delay=5"), .done = note()});
    // The first was sent at 0 with a limit of 5: at 5 the limit is reached but not passed, so it
    // fails at 6. For those sent at 2 this means 8, while a delay of exactly 5 still arrives at 7.
    // A delay that is no number counts as one without an end.
    frames(6);
    EXPECT_THAT(heard, ElementsAre("Timeout was reached at 6", "/in time at 7", "Timeout was reached at 8",
                                   "Timeout was reached at 8"));
}

TEST(Http, AtTheEndAllThatWaitGoOutInTheirOrder) {
    // The order has to hold both in step and with a thread.
    for (const bool inStep : {true, false}) {
        Server server;
        std::vector<std::string> paths;
        for (int i = 0; i < 10; ++i) paths.push_back("/" + std::to_string(i));
        {
            Http client(inStep);
            for (const auto& path : paths)
                client.send({.url = server.address(path), .turn = HttpTurn::InLine});
            client.deliver(1);
            // Nine others may still be waiting behind the first here, and the client is destroyed
            // right after.
            client.finish(3);
        }
        EXPECT_EQ(server.asked(), paths);
    }
}

TEST_F(HttpTest, ThereIsAlwaysAnAnswer) {
    std::vector<HttpAnswer> answers;
    const auto keep = [&](const HttpAnswer& answer) { answers.push_back(answer); };
    // The beginning of the address is exchanged and the rest kept, so "post" arrives at the server
    // as "/post".
    http.redirect("http://built-in.example/", server.address("/"));
    http.send({.url = "http://built-in.example/post", .post = true, .body = " body", .done = keep});
    // An answer with an error status is an answer: it keeps its status, but isn't a success.
    http.send({.url = server.address("/broken?status=500"), .done = keep});
    // Nothing is expected to listen on this port, and the next address isn't HTTP. Both still have
    // to end in a call, with status 0 and a reason.
    http.send({.url = "http://127.0.0.1:1/", .done = keep});
    http.send({.url = "file:///etc/hostname", .done = keep});
    frame();
    ASSERT_EQ(answers.size(), 4u);
    EXPECT_TRUE(answers[0].success);
    EXPECT_EQ(answers[0].body, "/post body");
    EXPECT_FALSE(answers[1].success);
    EXPECT_EQ(answers[1].status, 500);
    for (const auto& none : {answers[2], answers[3]}) {
        EXPECT_FALSE(none.success);
        EXPECT_EQ(none.status, 0);
        EXPECT_FALSE(none.error.empty());
    }
}

TEST_F(HttpTest, DroppingAllInsideACompletionLeavesOnlyWhatIsSentAfterwards) {
    http.send({.url = server.address("/first"), .done = [&](const HttpAnswer&) {
                   // "/due" came back in the same frame but hasn't been told yet, so it is dropped
                   // with the late one. "/new" is sent at 1 and goes out in the next frame.
                   http.dropAll();
                   http.send({.url = server.address("/new"), .done = note()});
               }});
    http.send({.url = server.address("/due"), .done = note()});
    http.send({.url = server.address("/late?delay=2"), .done = note()});
    frames(4);
    EXPECT_THAT(heard, ElementsAre("/new at 2"));
}

TEST_F(HttpTest, InTheLineEachHasItsAnswerBeforeTheNextGoesOut) {
    using enum HttpTurn;
    const struct {
        const char* path;
        HttpTurn turn;
        const char *table = "", *record = "";
    } requests[] = {
        {"/change?delay=2", InLine, "chairs", "a"},
        {"/beside", InLine, "chairs", "b"},
        {"/same", InLine, "chairs", "a"},
        {"/other", InLine, "tables", "a"},
        {"/question", Behind},
        {"/elsewhere", Behind, "sofas"},
        {"/last", Last},
        {"/after?delay=1", InLine},
        {"/at-once", AtOnce},
    };
    for (const auto& [path, turn, table, record] : requests)
        http.send(
            {.url = server.address(path), .turn = turn, .table = table, .record = record, .done = note()});
    frame();
    // "/beside" changes another record of the same table and needn't wait for "/change". "/same"
    // has the same record and "/other" another table, so both wait. "/question" names no table and
    // waits for what is before it, while nothing before "/elsewhere" concerns its table.
    EXPECT_THAT(server.asked(), ElementsAre("/change?delay=2", "/beside", "/elsewhere", "/at-once"));
    frames(3);
    // Once "/change" is back at 2, three more go out and return within that frame. "/last" lets
    // even "/after" go first, which was sent later than it.
    EXPECT_THAT(heard,
                ElementsAre("/beside at 1", "/elsewhere at 1", "/at-once at 1", "/change at 2", "/same at 2",
                            "/other at 2", "/question at 2", "/after at 3", "/last at 4"));

    // After a return the clock's answer decides whether the line may go on.
    http.send({.url = server.address("/change"), .turn = InLine, .done = note()});
    http.send(
        {.url = server.address("/clock?delay=1"), .turn = Ahead, .done = [&](auto&) { http.dropAll(); }});
    // The clock goes out although it was sent second. Its answer at 5 drops the change before that
    // ever leaves.
    frames(3);
    EXPECT_EQ(server.asked().back(), "/clock?delay=1");
}

TEST_F(HttpTest, TheLineWaitsForWhatGoesAheadButNotAgainAfterAFailure) {
    const auto ahead = [&](const char* path) {
        http.send({.url = server.address(path),
                   .turn = HttpTurn::Ahead,
                   .clears = [](const std::string& body) { return body == "/time"; },
                   .done = note()});
    };
    const auto change = [&] {
        http.send({.url = server.address("/change"), .turn = HttpTurn::InLine, .done = note()});
    };
    http.setReadTimeout(2);
    ahead("/time?delay=never");
    change();
    // With a limit of 2 the question fails at 3 and the change goes out in that frame. The second
    // question is still open at 5, but after one failure the line no longer waits for it.
    frames(4);
    ahead("/time?delay=never");
    change();
    frame();
    EXPECT_THAT(std::exchange(heard, {}),
                ElementsAre("Timeout was reached at 3", "/change at 3", "/change at 5"));
    // Lets the second question run into its timeout at 7, so that it can't mix with what follows.
    // The clock then stands at 9.
    frames(4);
    heard.clear();

    // A held one goes on only after an answer to what was asked since then.
    ahead("/time?delay=2");
    frame();
    // "/time" went out before this, so its answer at 11 doesn't free the line.
    http.holdLine();
    change();
    frames(2);
    // Neither of these frees it: one has the right body but a failing status, the other succeeds
    // with the wrong body.
    ahead("/time?status=500");
    ahead("/order");
    frames(2);
    EXPECT_TRUE(http.isLineHeld());
    ahead("/time");
    frames(2);
    // The change was sent at 10 and the question that frees it at 14. Both come back at 15, in the
    // order of sending.
    EXPECT_THAT(heard,
                ElementsAre("/time at 11", "/time at 13", "/order at 13", "/change at 15", "/time at 15"));
}

TEST_F(HttpTest, WhatFailsInTheLineGoesOutAgainAndHoldsUpTheOthers) {
    using enum HttpRepeat;
    const struct {
        HttpRepeat repeat;
        const char* query;
        size_t sendings;
    } cases[] = {{Never, "?status=500", 1},
                 {WhenRefused, "?status=500", 7},
                 {UntilAnswered, "?status=500", 7},
                 {WhenRefused, "?page=<HTML>", 7},
                 {UntilAnswered, "?page=<!DocType html>", 7},
                 {WhenRefused, "?delay=never", 1},
                 {UntilAnswered, "?delay=never", 4}};
    http.setReadTimeout(5);
    for (const auto& [repeat, query, sendings] : cases) {
        const size_t before = server.asked().size();
        bool late = false;
        http.send({.url = server.address(std::string("/") + query),
                   .turn = HttpTurn::InLine,
                   .repeat = repeat,
                   .late = [&] { late = true; }});
        http.send({.url = server.address("/next"), .turn = HttpTurn::InLine, .done = note()});
        frames(36);
        // A request sent once gives up its place, so "/next" reaches the server too and makes the
        // difference 2. Otherwise "/next" is still waiting.
        EXPECT_EQ(server.asked().size() - before, sendings + (sendings == 1)) << query << int(repeat);
        // late() is called for those that will be tried again, not for the one that simply failed.
        EXPECT_EQ(late, sendings > 1);
        EXPECT_EQ(heard.size(), sendings == 1);
        // The game begins anew: a last time, and then it is given up.
        http.tryOnceMore();
        frames(7);
        // Whether "/next" was heard before or only after the giving up, it is heard once. No
        // request is left that could still refer to the local flag.
        EXPECT_EQ(std::exchange(heard, {}).size(), 1u);
        EXPECT_EQ(http.pending(), 0u);
    }
    // What has only just failed keeps its half minute.
    http.send({.url = server.address("/?status=500"), .turn = HttpTurn::InLine, .repeat = UntilAnswered});
    frame();
    http.tryOnceMore();
    // The clock has gone on by 26 since the sending and it is still being tried; after 15 more it
    // has been given up.
    frames(25);
    EXPECT_EQ(http.pending(), 1u);
    frames(15);
    EXPECT_EQ(http.pending(), 0u);
}

TEST_F(HttpTest, AReportThatFailedSaysTheNewestAndLetsOthersPass) {
    const auto report = [&](const std::string& url) {
        http.send({.url = url,
                   .turn = HttpTurn::InLine,
                   .repeat = HttpRepeat::UntilAnswered,
                   .table = "player",
                   .record = "gold",
                   .renewed = [](const std::string&, const std::string& newer) { return newer; },
                   .done = note(),
                   .givesWay = true});
    };
    // Nothing is expected to answer here, so the report fails and waits to be repeated.
    report("http://127.0.0.1:1/");
    frame();
    http.send({.url = server.address("/bread"), .turn = HttpTurn::InLine, .done = note()});
    for (const char* gold : {"/5", "/6", "/7"}) report(server.address(gold));
    frames(2);
    // Four reports become one sending with the newest figure. It takes the place of the oldest and
    // so goes out before the bread.
    EXPECT_THAT(server.asked(), ElementsAre("/7", "/bread"));
    // Each of the four is still told, with the one answer they share.
    EXPECT_THAT(heard, ElementsAre("/7 at 3", "/bread at 3", "/7 at 3", "/7 at 3", "/7 at 3"));

    heard.clear();
    report("http://127.0.0.1:1/");
    http.send({.url = server.address("/bread"), .turn = HttpTurn::InLine, .done = note()});
    frames(32);
    // The one heard is the bread: the failing report gives way and doesn't hold it up.
    EXPECT_EQ(heard.size(), 1u);
    // The old figure doesn't come after a newer one.
    report(server.address("/8"));
    frames(2);
    EXPECT_EQ(server.asked().back(), "/8");
    EXPECT_EQ(http.pending(), 0u);
}

TEST_F(HttpTest, AddressesGoOutAsGivenButForWhatWouldBreakThem) {
    // An unescaped "#" would cut off the rest as a fragment, and a line break would end the
    // request line. The last sign has three bytes in UTF-8, each written by itself.
    const std::vector<std::pair<std::string, std::string>> cases = {
        {"/op?&a=%20+b&c='\"<>|", "/op?&a=%20+b&c='\"<>|"}, // a "%" and all marks stay
        {"/a/../b/./c", "/a/../b/./c"},
        {"/two words#1", "/two%20words%231"},
        {"/x?\r\nHost: y\x7f", "/x?%0D%0AHost:%20y%7F"},
        {"/가", "/%EA%B0%80"},
    };
    std::vector<std::string> expected;
    for (const auto& [given, sent] : cases) {
        EXPECT_EQ(escapeUrl(given), sent);
        http.send({.url = server.address(given)});
        expected.push_back(sent);
    }
    // The same form is checked in what the server received, since the client might change it once
    // more on the way.
    frame();
    EXPECT_EQ(server.asked(), expected);
}

// The server may have carried out what it didn't answer: a purchase sent again would be paid twice.
TEST_F(HttpTest, ARequestWhoseConnectionBreaksIsNotSentAgain) {
    const auto [listener, url] = listenOnly();
    // Counted on the other thread while this one reads it.
    std::atomic<int> asked = 0;
    std::thread answering([&] {
        constexpr std::string_view answer = "HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\nok";
        // Serves one connection after another until accept() fails, which ends the thread.
        for (int client; (client = accept(listener, nullptr, nullptr)) >= 0; close(client)) {
            char request[1000];
            if (recv(client, request, sizeof request, 0) > 0) ++asked;
            // If the client has already closed, the flag turns the signal that would end the
            // process into a plain error.
            send(client, answer.data(), answer.size(), MSG_NOSIGNAL);
            if (recv(client, request, sizeof request, 0) > 0) ++asked; // and breaks the connection
        }
    });
    for (int i = 0; i < 2; ++i) http.send({.url = url, .done = note()});
    frame();
    // The second request uses the connection kept from the first and gets nothing. Another sending
    // would make the count 3.
    EXPECT_THAT(heard, ElementsAre("ok at 1", "Server returned nothing (no headers, no data) at 1"));
    EXPECT_EQ(asked, 2);
    http.dropAll();
    // On Linux this wakes the thread out of accept(). Joining before it would wait forever.
    shutdown(listener, SHUT_RDWR);
    answering.join();
    close(listener);
}

TEST(Http, WithAThreadManyRequestsShareFewConnections) {
    Server server;
    Http http(false);
    int answered = 0;
    for (int i = 0; i < 40; ++i)
        http.send({.url = server.address("/"), .done = [&](const HttpAnswer& a) { answered += a.success; }});
    // Real time has to pass for the thread, so each round sleeps. The bound of 10 ends the loop if
    // answers stay away.
    for (double now = 0; http.pending() > 0 && now < 10; now += 0.001) {
        http.deliver(now);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_EQ(answered, 40);
    EXPECT_LE(server.connections(), 6u);
    http.send({.url = server.address("/?delay=never")});
    http.deliver(10); // ends while a request is under way
}

// Also when no game time passes meanwhile, as in the background.
TEST(Http, WithAThreadASilentServerFailsAtOnceAndASlowOneDoesNot) {
    Server server;
    const auto [silent, url] = listenOnly();
    Http http(false);
    // One second of real time, since the game's clock stands at 0 throughout.
    http.setReadTimeout(1);
    std::map<std::string, bool> heard;
    http.send({.url = url, .done = [&](const HttpAnswer& a) { heard["silent"] = a.success; }});
    // 2.4 seconds are over the limit, but a download passes as long as bytes keep coming.
    http.send({.url = server.address("/?slow=12"), .download = true, .done = [&](const HttpAnswer& a) {
                   heard["slow"] = a.success;
               }});
    // Would take 6 seconds. The loop below ends after about 5, so the client has to give up before
    // the server is done.
    http.send({.url = server.address("/?slow=30"),
               .done = [&](const HttpAnswer& a) { heard["endless"] = a.success; }});
    for (int i = 0; i < 500 && http.pending() > 0; ++i) {
        http.deliver(0);
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    // The map sorts by name, which is the order here, not that of the answers.
    EXPECT_THAT(
        heard, ElementsAre(std::pair("endless", false), std::pair("silent", false), std::pair("slow", true)));
    close(silent);
}

TEST(Http, WhoeverLeavesIsHeardToTheEnd) {
    Server server;
    Engine engine;
    bool hasReported = false;
    const auto change = [&](const std::string& path, HttpRequest::Answered done = {}) {
        http().send(
            {.url = server.address(path + "?delay=0.4"), .turn = HttpTurn::InLine, .done = std::move(done)});
    };
    loop().leaving = [&] {
        // Reports on the first call alone, however often the loop asks.
        if (!std::exchange(hasReported, true)) change("/report");
    };
    // The answer sends another request while the game is already being left, and that one has to
    // go out and be heard as well.
    change("/claim", [&](const HttpAnswer&) { change("/reward"); });
    loop().post([] { loop().quit(); });
    loop().frame();
    // "/reward" comes before "/report": what the answer to the claim set off goes ahead of the
    // farewell.
    EXPECT_THAT(server.asked(), ElementsAre("/claim?delay=0.4", "/reward?delay=0.4", "/report?delay=0.4"));
    EXPECT_EQ(http().pending(), 0u);

    // What takes longer than a phone waits goes out all the same.
    http().send({.url = server.address("/slow?delay=9"), .turn = HttpTurn::InLine});
    // The answer would take 9 seconds and isn't waited for, but the request has reached the
    // server.
    EXPECT_LE(loop().hearOut(), 0);
    EXPECT_EQ(server.asked().back(), "/slow?delay=9");
}
