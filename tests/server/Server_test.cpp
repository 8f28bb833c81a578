/*
 * Tests the servers' own machinery, apart from the game's rules: how requests are decoded and
 * written down, how a script makes answers fail or wait, what survives a restart or a kill, and
 * how chat lines travel. A few operations of its own are registered beside the real ones, to write
 * and read back a value. Requests go through bare sockets rather than an HTTP library, so that odd
 * bytes and the heads of the answers can be seen exactly as sent.
 */
#include "server/Server.h"

#include <gmock/gmock.h>

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

using namespace server;
using testing::ElementsAre;
using testing::EndsWith;
using testing::HasSubstr;
using testing::StartsWith;

namespace {

std::string echo(Call& call) { return call.arguments["text"] + call.body; }
// Writes under the uuid of the player who is asking. Together with get it shows whether a request
// was really carried out, whatever was answered.
std::string put(Call& call) {
    call.player().tables["things"][call.arguments["uuid"]]["value"] = call.arguments["value"];
    return "OK";
}
// Joins a figure of the player, one of the world and one table value, so a single answer shows all
// three kinds of memory. What was never written reads as empty.
std::string get(Call& call) {
    return call.player().figures["gold"] + "|" + call.world.figures["test_season"] + "|" +
           call.player().tables["things"][call.arguments["uuid"]]["value"];
}
// Making these objects is what registers them; no test passes them on. The words after the name
// are the arguments allowed: the star takes any, and the # in s#_x stands for a number, so s12_x
// fits and s_x does not.
const Answers answers{
    Kind::Game,
    {{"test_echo? *", echo}, {"test_put? user_id uuid value s#_x", put}, {"test_get? user_id uuid", get}}};
const Answers archive{Kind::Content,
                      {{"test.zip folder", [](Call& call) { return call.arguments["folder"]; }}}};
// The value that a new world begins with, by which a test can tell a new world from one that was
// read back.
const Figure season{"test_season", "spring"};

int connectTo(int port, const std::string& host = "127.0.0.1") {
    const int client = socket(AF_INET, SOCK_STREAM, 0);
    // An answer that never comes ends as a failed check after 5 seconds instead of a test that
    // hangs.
    const timeval patience{5, 0};
    setsockopt(client, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_port = htons(uint16_t(port));
    inet_pton(AF_INET, host.c_str(), &address.sin_addr);
    EXPECT_EQ(connect(client, reinterpret_cast<sockaddr*>(&address), sizeof address), 0);
    return client;
}

// Gives what one read brings, at most 4096 bytes, which need not be a whole message. A closed
// connection, an error and the end of the patience all give an empty string.
std::string receive(int client) {
    char buffer[4096];
    const ssize_t size = recv(client, buffer, sizeof buffer, 0);
    return {buffer, size_t(std::max<ssize_t>(size, 0))};
}

// The whole answer, with its head, to a target that is sent as it stands.
std::string ask(const Servers& servers, const std::string& target, Kind kind = Kind::Game,
                const std::string& post = "") {
    // Cuts the known beginning off the address; sizeof counts the closing zero of the text as
    // well, hence the 1.
    const int client = connectTo(std::stoi(servers.address(kind).substr(sizeof "http://127.0.0.1:" - 1)));
    const std::string request = (post.empty() ? "GET /" : "POST /") + target +
                                " HTTP/1.1\r\nHost: x\r\nContent-Length: " + std::to_string(post.size()) +
                                "\r\n\r\n" + post;
    send(client, request.data(), request.size(), MSG_NOSIGNAL);
    std::string answer;
    // Reads until nothing more comes, so the answer ends where the server closes the connection,
    // not at a length in its head.
    for (std::string part = receive(client); !part.empty(); part = receive(client)) answer += part;
    close(client);
    return answer;
}

std::string bodyOf(const std::string& answer) { return answer.substr(answer.find("\r\n\r\n") + 4); }

struct Folder {
    std::filesystem::path path;
    Folder() {
        // mkdtemp writes its own letters over the six X, so the name must be a string that can be
        // changed.
        std::string name = testing::TempDir() + "serversXXXXXX";
        path = mkdtemp(name.data());
    }
    ~Folder() { std::filesystem::remove_all(path); }
    std::string read(const std::string& name) const {
        std::ifstream in(path / name, std::ios::binary);
        return {std::istreambuf_iterator(in), {}};
    }
};

std::vector<std::string> linesOf(const Servers& servers) {
    std::vector<std::string> lines;
    for (const auto& seen : servers.seen()) lines.push_back(seen.line());
    return lines;
}

} // namespace

TEST(Servers, DecodeArgumentsOnceAndWriteDownEachRequest) {
    const Folder folder;
    Servers servers({.requests = folder.path / "requests"});

    // %2520 becomes %20 and not a space, which a second decoding would make of it. The plus stays
    // a plus, and a percent sign without two digits after it is kept.
    EXPECT_EQ(bodyOf(ask(servers, "test_echo?text=a%2520b+c%26%3D%EA%B0%80%&user_id=7")), "a%20b+c&=가%");
    EXPECT_EQ(bodyOf(ask(servers, "test_echo", Kind::Game, "a=b&c")), "a=b&c");
    const std::vector<std::pair<std::string, std::string>> cases = {
        {"test_echo?&user_id=7&text=a%20b%0A&empty=", "test_echo? user_id=7 text=a%20b%0A empty="},
        {"test_echo?", "test_echo?"},
        {"test_echo?start:3%20&x", "test_echo? start:3%20&x"},
        {"test_echo?user_id=7&)!q%41z", "test_echo? user_id=7 )!q%41z"},
    };
    // These two requests came before mark(), so they are in the file but not in seen(), whose size
    // at the end is that of the cases alone.
    std::string written = "test_echo? text=a%20b+c&=가% user_id=7\ntest_echo\n";
    servers.mark();
    for (const auto& [target, line] : cases) {
        ask(servers, target);
        EXPECT_EQ(servers.seen().back().line(), line);
        written += line + "\n";
        // Read while the servers still run: each line has to be in the file by the time its answer
        // arrives.
        EXPECT_EQ(folder.read("requests"), written);
    }
    EXPECT_EQ(servers.seen().size(), cases.size());
}

TEST(Servers, TellTheTimeWhichAScriptMovesOn) {
    const Folder folder;
    const Options options{.memory = folder.path, .now = [] { return 1700000000.9; }};
    {
        Servers servers(options);
        EXPECT_EQ(bodyOf(ask(servers, "get_time_stamp?")), "1700000000");
        servers.set("time", "+60");
        servers.set("time", "+0.5");
    }
    // The moves add up and outlive the restart, and the fraction is dropped last: 1700000000.9 +
    // 60.5 is 1700000061.4. Dropping it before adding would give 60 at the end.
    EXPECT_EQ(bodyOf(ask(Servers(options), "get_time_stamp?&user_id=7&session_id=1")), "1700000061");
}

TEST(Servers, FailWhatNobodyHasWritten) {
    Servers servers({});
    EXPECT_EQ(bodyOf(ask(servers, "test_nothing?user_id=7")), "Fail");
    EXPECT_EQ(bodyOf(ask(servers, "test_echo?", Kind::PreLogin)), "Fail");
    EXPECT_THAT(ask(servers, "v1/missing.zip", Kind::Content), StartsWith("HTTP/1.1 404"));
    // Sorted by name, not by the order of asking. test_echo is among them because it exists for
    // the game and not before the login.
    EXPECT_THAT(servers.unknown(), ElementsAre("missing.zip", "test_echo", "test_nothing"));
}

TEST(Servers, RefuseAnArgumentThatTheOperationDoesNotKnow) {
    Servers servers({.player = "7"});
    EXPECT_EQ(bodyOf(ask(servers, "test_put?user_id=7&s12_x=1")), "OK");
    // One wrong argument spoils the whole request, though the others are right: the read below
    // must find nothing under "a".
    for (const std::string wrong : {"valeu=x", "s_x=1", "s1_xy=1", "nameless"})
        EXPECT_EQ(bodyOf(ask(servers, "test_put?user_id=7&uuid=a&value=x&" + wrong)), "Fail");
    EXPECT_EQ(bodyOf(ask(servers, "interactuuid?user_id=7&FBgp7G")), "Fail"); // cas=12
    EXPECT_THAT(bodyOf(ask(servers, "test_get?user_id=7&uuid=a")), EndsWith("|"));
    EXPECT_THAT(servers.unknown(), ElementsAre("interactuuid? cas", "test_put? nameless", "test_put? s1_xy",
                                               "test_put? s_x", "test_put? valeu"));
}

TEST(Servers, FollowAScriptInTheOrderOfItsLines) {
    Servers servers({.player = "7"});
    // The four instructions queue up for test_put, and each serves its share of requests: two
    // fail, one gets the given text, one stays silent and one is late. The sixth is answered as
    // usual. Asking test_get in between uses none of them up.
    servers.fail("test_put", 2);
    servers.answer("test_put", "1\n2");
    servers.beSilent("test_put");
    servers.delay("test_put", 2.5);

    const auto putThing = [&](const std::string& uuid) {
        return ask(servers, "test_put?user_id=7&value=x&uuid=" + uuid);
    };
    const auto isThere = [&](const std::string& uuid) {
        return bodyOf(ask(servers, "test_get?user_id=7&uuid=" + uuid)).ends_with("x");
    };
    EXPECT_THAT(putThing("a"), StartsWith("HTTP/1.1 500"));
    EXPECT_THAT(putThing("a"), StartsWith("HTTP/1.1 500"));
    EXPECT_EQ(bodyOf(putThing("a")), "1\n2");
    // A given answer replaces the operation, so nothing was written. Silence, checked next, does
    // carry the operation out and keeps back just the answer.
    EXPECT_FALSE(isThere("a"));
    EXPECT_THAT(putThing("b"), AllOf(HasSubstr("X-Delay: never\r\n"), EndsWith("\r\n\r\n")));
    EXPECT_TRUE(isThere("b"));
    EXPECT_THAT(putThing("c"), AllOf(HasSubstr("X-Delay: 2.5\r\n"), EndsWith("OK")));
    EXPECT_THAT(putThing("d"), AllOf(Not(HasSubstr("X-Delay")), EndsWith("OK")));
}

TEST(Servers, NameAContentFileWithoutItsFolder) {
    Servers servers({});
    servers.fail("test.zip");
    // The script names the file alone and still meets it below v1. The folder arrives as an
    // argument, empty if there is none.
    EXPECT_THAT(ask(servers, "v1/test.zip", Kind::Content), StartsWith("HTTP/1.1 500"));
    EXPECT_EQ(bodyOf(ask(servers, "v1/test.zip", Kind::Content)), "v1");
    EXPECT_EQ(bodyOf(ask(servers, "/test.zip", Kind::Content)), "");
    EXPECT_THAT(linesOf(servers),
                ElementsAre("test.zip folder=v1", "test.zip folder=v1", "test.zip folder="));
}

TEST(Servers, KeepPlayersApartAndAnyBytesOverARestart) {
    const Folder folder;
    const Options options{.memory = folder.path};
    std::string bytes;
    std::string escaped;
    // Takes all 256 byte values, including zero, line breaks and the percent sign, as both name
    // and value, so that no separator in the saved file can go unescaped.
    for (int byte = 0; byte < 256; ++byte) {
        char text[4];
        std::snprintf(text, sizeof text, "%%%02x", byte);
        bytes += char(byte);
        escaped += text;
    }
    {
        Servers servers(options);
        servers.set("account", "7");
        servers.set("account", "8");
        servers.set("gold", "6"); // nobody has signed in yet: the first who does gets it
        // This one belongs to the world, so both players read "winter" afterwards, while the gold
        // goes to player 7 and player 8 keeps the 20000 of the beginning.
        servers.set("test_season", "winter");
        ask(servers, "test_put?user_id=7&uuid=" + escaped + "&value=" + escaped);
        ask(servers, "test_put?user_id=8&uuid=%20&value=");
    }
    Servers servers(options);
    ask(servers, "user_login?user_id=7");
    EXPECT_EQ(bodyOf(ask(servers, "test_get?user_id=7&uuid=" + escaped)), "6|winter|" + bytes);
    EXPECT_EQ(bodyOf(ask(servers, "test_get?user_id=8&uuid=" + escaped)), "20000|winter|");
}

TEST(Servers, KeepWhatTheyGotAcrossAKillByALineForEachRequest) {
    const Folder folder, afterKill;
    Servers servers({.memory = folder.path, .player = "veteran"});
    // The state of the file right after the start. What follows may only be added behind it, in
    // under 200 bytes for two instructions and two requests, so the world is not written anew each
    // time.
    const std::string before = folder.read("world.txt");
    servers.set("mail", "24 500");
    ask(servers, "update_user_info_plus?user_id=veteran&totalmoney=7");
    servers.fail("update_user_info_plus");
    // This request was made to fail, so its 100 must not appear when the file is read again:
    // 5000007 holds just the 7.
    ask(servers, "update_user_info_plus?user_id=veteran&totalmoney=100");
    const std::string after = folder.read("world.txt");
    EXPECT_TRUE(after.starts_with(before));
    EXPECT_LT(after.size() - before.size(), 200u);

    // The copy is taken while the servers still run, as a kill would leave it. The last line lacks
    // its end and must be left out, or the gold would become 1.
    std::ofstream(afterKill.path / "world.txt") << after << "1 set gold 1"; // cut off in the middle
    // The second start shows that the first has left behind a file that can be read.
    for (int start = 0; start < 2; ++start) {
        const Servers again({.memory = afterKill.path, .player = "veteran"});
        EXPECT_EQ(again.figure("gold"), "5000007");
        EXPECT_EQ(again.player()->tables["interactions"], servers.player()->tables["interactions"]);
    }
}

TEST(Servers, BeginANewWorldWhenTheMemoryIsDamaged) {
    const Folder folder;
    const Options options{.memory = folder.path, .player = "7"};
    // The servers have ended properly before the file loses its last 2, 5 or 30 bytes. Such a
    // world is given up as a whole, which the untouched gold and season show.
    for (const size_t cut : {2, 5, 30}) {
        { ask(Servers(options), "test_put?user_id=7&uuid=a&value=x"); }
        const auto file = folder.path / "world.txt";
        std::filesystem::resize_file(file, std::filesystem::file_size(file) - cut);

        testing::internal::CaptureStderr();
        Servers servers(options);
        EXPECT_THAT(testing::internal::GetCapturedStderr(), HasSubstr("damaged\n"));
        EXPECT_EQ(bodyOf(ask(servers, "test_get?user_id=7&uuid=a")), "20000|spring|");
    }
}

TEST(Servers, SayWhichFileCannotBeWritten) {
    const Folder folder;
    std::ofstream(folder.path / "file");
    // A path below an ordinary file cannot be created, whatever rights the tests run with. The
    // message has to name it.
    const std::string below = folder.path / "file" / "below";
    EXPECT_THAT([&] { Servers({.memory = below}); },
                testing::ThrowsMessage<std::runtime_error>(HasSubstr(below)));
    EXPECT_THAT([&] { Servers({.requests = below}); },
                testing::ThrowsMessage<std::runtime_error>(HasSubstr(below)));
}

TEST(Servers, PassChatLinesOnToTheOthersOfTheChannel) {
    Servers servers({});
    // This client leaves at once, so that the lines sent later must get past a closed connection
    // to the others.
    const int gone = connectTo(servers.chatPort(), servers.chatHost());
    const int first = connectTo(servers.chatPort(), servers.chatHost());
    const int second = connectTo(servers.chatPort(), servers.chatHost());
    const int elsewhere = connectTo(servers.chatPort() + 1, servers.chatHost());
    close(gone);
    const auto say = [](int client, std::string_view text) {
        send(client, text.data(), text.size(), MSG_NOSIGNAL);
    };

    say(first, ")W#2(vip)7:hi");
    EXPECT_EQ(receive(second), "(vip)7:hi");
    say(second, ")W#28:안녕");
    // The first thing that the first client reads is the other's line, so its own was not sent
    // back to it. The )W#2 in front is taken off on the way.
    EXPECT_EQ(receive(first), "8:안녕");
    // Two lines in one send have to be taken apart. They may arrive together or singly, so the
    // parts are gathered; an empty one means that nothing more came and must end the loop.
    say(first, ")W#27:a)W#27:b");
    for (std::string heard; heard != "7:a7:b";) {
        const std::string part = receive(second);
        ASSERT_FALSE(part.empty());
        heard += part;
    }
    EXPECT_THAT(servers.chat(), ElementsAre("(vip)7:hi", "8:안녕", "7:a", "7:b"));
    EXPECT_TRUE(servers.sendChat("to all"));
    // The first words that this client hears, so nothing from the neighbouring channel has reached
    // it before.
    EXPECT_EQ(receive(elsewhere), "to all");
    for (const int client : {first, second, elsewhere}) close(client);
}
