/*
 * Checks how chat text is read and how the client behaves on a connection. The first tests feed
 * strings to the parsers for lines, channel changes and commands. The others run the client
 * against a chat server started by the fixture and compare what the server received with what the
 * player sees. The client finds the server through StoreVal, so the address there must be renewed
 * whenever the server is replaced.
 */
#include "Classes/data/rules/Chat.h"

#include "Classes/data/rules/SeasonalEvents.h"
#include "server/Chat.h"
#include "tests/data/Game.h"

using namespace testing;

TEST(ChatLineTest, the_first_sign_tells_the_kind) {
    using enum ChatLine::Kind;
    using enum ChatLine::Mark;
    // The first colon ends the name, so later ones belong to the text. A tag in brackets selects
    // an icon, but one with path characters gives none and is still removed. In an announcement
    // each part keeps the text before its first mark: "a^B^b^Y^" becomes a blue "a".
    const std::pair<const char*, ChatLine> cases[] = {
        {"abc:hi:there|x", {Said, "", "abc", "hi:there|x"}},
        {"(vip)abc:hi", {Said, "UI/Dialog/Chatting/ChatIcons/vip.png", "abc", "hi"}},
        {"(../../secret)abc:hi", {Said, "", "abc", "hi"}},
        {")a(bc:hi", {Said, "", "a(bc", "hi"}},
        {"|Gold^Y^||a^B^b^Y^|c:d",
         {.kind = Announcement, .segments = {{"Gold", Yellow}, {"a", Blue}, {"c:d", Unmarked}}}},
        {"# hi:there", {.text = "# hi:there"}},
        {"hello", {.text = "hello"}},
    };
    for (const auto& [text, line] : cases) EXPECT_EQ(ChatLine::parse(text), line) << text;

    // A channel change counts only under the player's own name. An empty channel is still a
    // result, unlike the missing value for another player's line.
    EXPECT_EQ(changedChannel("me:changechannel$$$12", "me"), "12");
    EXPECT_EQ(changedChannel("me:changechannel$$$1234", "me"), "1");
    EXPECT_EQ(changedChannel("me:changechannel$$$", "me"), "");
    EXPECT_FALSE(changedChannel("you:changechannel$$$12", "me"));
}

TEST(ChatLineTest, commands) {
    const std::pair<const char*, const char*> cases[] = {
        {"#outkick#alluser", "kick"},
        {"#outkick#me|#message#a|#message#bye", "kick bye"},
        {"#outkick#you", "nothing"},
        {"#outkick#me|#close_event_wreath#", "#close_event_wreath#"},
        {"#x|#close_event_newyear#|#outkick#me", "#close_event_newyear#"},
        {"# hi", "no command"},
        {"you:|#outkick#alluser", "no command"},
    };
    // The outcome is put into words for comparison. A closing command replaces them, so those rows
    // don't tell whether the player is kicked as well.
    for (const auto& [text, wanted] : cases) {
        const auto command = ChatCommand::parse(text, "me");
        std::string does = !command ? "no command" : command->kicks ? "kick" : "nothing";
        if (command && command->notice) does += " " + *command->notice;
        if (command && command->closes) does = command->closes->closeCommand;
        EXPECT_EQ(does, wanted) << text;
    }
}

struct ChatTest : GameTest {
    // Optional, so that a test can end the server and start another one.
    std::optional<server::ChatServer> server{std::in_place};
    StoreVal& store = *StoreVal::shared();

    ChatTest() {
        store.kakaoId = "me";
        store.setUIText("chat_connected", "connected");
        store.setUIText("chat_channel_info", "in @@@");
        findServer();
    }
    void findServer() {
        store.chatServer_url = server->host();
        store.chatServer.port = server->port(0);
        for (int i = 0; i < server->channels; ++i) store.chatServer.channels[i] = {server->port(i), 0, i};
    }
};

TEST_F(ChatTest, a_read_is_a_message_and_the_rest_of_a_long_one_is_no_command) {
    chat().reconnectChattingServer();
    // The name and the text fill 1024 characters, so the command behind them falls into the rest.
    // Three ticks give it time to arrive, and none may report a command. The same words sent on
    // their own do count.
    const std::string full = "you:" + std::string(1020, 'x');
    server->say(full + "#outkick#alluser");
    for (int i = 0; i < 3; ++i) EXPECT_FALSE(chat().tick_loadChatData(0));
    server->say("#outkick#alluser");
    EXPECT_TRUE(chat().tick_loadChatData(0));
    EXPECT_THAT(chat().lines(), ElementsAre("connected", full, "#outkick#alluser"));

    for (int i = 1; i <= 60; ++i) server->say(std::to_string(i)), chat().tick_loadChatData(0);
    // The oldest lines make room: of 1 to 60, the 51 from 10 to 60 are left.
    EXPECT_THAT(chat().lines(), AllOf(SizeIs(51), Contains("10"), Not(Contains("9"))));
}

TEST_F(ChatTest, sending_connects_and_outlasts_a_server_that_goes_away) {
    store.chatIcon = {.tag = "vip", .available = true};
    EXPECT_FALSE(chat().say("one"));
    EXPECT_TRUE(chat().say(")W)W#2#2")); // not even a part of it can pass for another's message
    EXPECT_TRUE(chat().say("o)W#2ne"));
    // Three calls leave a single line on the server, and neither ")W" nor "#2" gets through to it.
    EXPECT_THAT(server->lines(), ElementsAre("(vip)me:one"));

    server.reset();
    store.chatServer.port = 1; // another run may take over the old address
    EXPECT_TRUE(chat().say("two"));
    server.emplace();
    // The new server may listen on other ports, so the store has to learn them before the next
    // line is sent.
    findServer();
    EXPECT_TRUE(chat().say("three"));
    EXPECT_THAT(server->lines(), ElementsAre("(vip)me:three"));
    // "two" was lost with the connection: the player sees the errors in its place, and it isn't
    // sent later.
    EXPECT_THAT(chat().lines(), ElementsAre("connected", "(vip)me:one", "Chatting Connect Failed",
                                            "쓰기에 실패하였습니다.\n", "(vip)me:three"));
}

TEST_F(ChatTest, a_move_that_fails_leaves_the_player_in_the_old_channel) {
    // Just the first move to 2 is announced, as "in 3", because channels are shown counted from
    // one. Repeating it says nothing.
    for (const int channel : {0, 4, 2, 2, 0}) chat().moveChannel(channel); // 0 and 4 are full
    // Not a numeric address, so inet_pton rejects it before the old connection is given up; "hi"
    // still goes out there.
    store.chatServer_url = "chat.example";
    chat().moveChannel(1);
    EXPECT_EQ(store.chatServer.port, server->port(2));
    chat().say("hi");
    EXPECT_THAT(chat().lines(), ElementsAre("connected", "in 3", "inet_pton error occured\n", "me:hi"));
}
