/*
 * Asks real local servers over HTTP, as the game does, and checks the lines that come back. The
 * fixture owns a folder that holds the world, a clock that the servers read and the servers
 * themselves; open() starts them again on the same folder, so a test can look at what survived,
 * and adding to the clock brings the next day or week. Answers are plain lists of lines without
 * names, therefore many checks count lines per record and pick values by their index.
 */
#include "server/Scramble.h"
#include "server/Server.h"

#include <gmock/gmock.h>

#include <curl/curl.h>

#include <sstream>

using namespace server;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::SizeIs;

namespace {

// Curl may hand over one body in several pieces, so each is added to the text. Returning less than
// the size received would make curl break off the transfer.
size_t append(const char* data, size_t size, size_t count, void* text) {
    static_cast<std::string*>(text)->append(data, size * count);
    return size * count;
}

// A world that lasts as long as the folder, so that there can be a second day.
struct Operations : testing::Test {
    Operations() { open(); }
    ~Operations() override {
        // The servers go before the folder, because they keep their world in it.
        servers.reset();
        std::filesystem::remove_all(folder);
    }
    // Ends the old servers before the new ones are made; assigning alone would build the new ones
    // while the old still held the folder. The clock is read through this fixture at each call, so
    // a change of now needs no restart.
    void open() {
        servers.reset();
        servers = std::make_unique<Servers>(
            Options{.memory = folder, .requests = {}, .now = [this] { return now; }, .player = "7"});
    }

    // The target is sent as it stands, so its special characters must be escaped already. A
    // refused operation still counts as a good transfer here: "Fail" comes back as the body.
    std::string ask(const std::string& target, Kind kind = Kind::Game) {
        std::string body;
        CURL* request = curl_easy_init();
        curl_easy_setopt(request, CURLOPT_URL, (servers->address(kind) + target).c_str());
        curl_easy_setopt(request, CURLOPT_WRITEFUNCTION, append);
        curl_easy_setopt(request, CURLOPT_WRITEDATA, &body);
        EXPECT_EQ(curl_easy_perform(request), CURLE_OK);
        curl_easy_cleanup(request);
        return body;
    }
    // Keeps empty lines as empty strings, which holds the indexes steady, and makes no extra entry
    // after the last line break: "2\n0\n" gives two lines.
    std::vector<std::string> lines(const std::string& target) {
        std::vector<std::string> all;
        std::istringstream body(ask(target));
        for (std::string line; std::getline(body, line);) all.push_back(line);
        return all;
    }

    // The process number keeps test programs that run side by side out of each other's folders.
    std::string folder = testing::TempDir() + "operations" + std::to_string(getpid());
    double now = 1464750000; // 1 June 2016, 3 o'clock
    std::unique_ptr<Servers> servers;
};

// Takes count lines beginning at from, counted from 0. The range must lie inside the list, as
// nothing checks it.
std::vector<std::string> part(const std::vector<std::string>& lines, size_t from, size_t count) {
    return {lines.begin() + long(from), lines.begin() + long(from + count)};
}

// Escapes the bytes from 0x80 up, of which Korean letters in UTF-8 consist. ASCII characters stay
// as they are, including those with a meaning in an address.
std::string encoded(const std::string& text) {
    std::string bytes;
    for (int byte = 0x80; byte < 0x100; ++byte) bytes += char(byte);
    return escape(text, bytes);
}

} // namespace

TEST_F(Operations, WriteARecordALineForEachOfItsValues) {
    ask("insert_interaction?uuid=2&user_id=7&from_id=NPC&type=24&flag=500&content=1464750000&message=%EC%BF%"
        "A0%ED%8F%B0");
    ask("insert_interaction?uuid=1&user_id=7&from_id=%EB%8B%A4%EC%98%A8&type=3&flag=1&content=9&message=a%"
        "0Ab");
    // The first line is the number of records and eight lines follow for each. Record 1 comes
    // first although it was written second, and its line break has become a space, since a real
    // one would shift the lines after it.
    EXPECT_EQ(ask("interaction?user_id=7"), "2\n"
                                            "0\n1\n7\n다온\n3\n1\n9\na b\n"
                                            "0\n2\n7\nNPC\n24\n500\n1464750000\n쿠폰\n");
}

TEST_F(Operations, FindARecordByItsUuidAlone) {
    ask("insert_inventory?uuid=5&user_id=7&tag=normal_floor_chair004&num=2&stage=1&posx=3&posy=4&flip=0");
    // No user is named here. The position changes from 3 to 8, while the 4 that is not mentioned
    // stays.
    EXPECT_EQ(ask("update_inventory?uuid=5&posx=8&max_val=6"), "OK");
    EXPECT_THAT(ask("inventory_all?user_id=7&lang=en"),
                HasSubstr("\n0\n5\n0\nnormal_floor_chair004\n2\n1\n8\n4\n0\n0\n0\n6\n0\n"
                          "Furniture/chair_atlas\n4\n1\n3\n1\nRound-Back Chair\n"));
    EXPECT_EQ(ask("delete_inventory?&uuid=5"), "OK");
    EXPECT_EQ(ask("delete_inventory?&uuid=5"), "Fail");
}

TEST_F(Operations, TakeAUuidOnceAlsoAfterItsRecordHasGone) {
    const std::string gift = "insert_interaction?uuid=1&user_id=7&from_id=NPC&type=24&flag=500";
    ask(gift);
    ask("update_interaction?uuid=1&flag=3");
    // The repeated request is answered with OK, as a client that asks again expects, but it must
    // not put the flag back from 3 to 500.
    EXPECT_EQ(ask(gift), "OK");
    EXPECT_EQ(lines("interaction?user_id=7")[6], "3");
    ask("delete_interaction?uuid=1");
    // The used uuid has to be remembered even without its record and over a restart, otherwise the
    // repeated gift would return.
    open();
    EXPECT_EQ(ask(gift), "OK");
    EXPECT_EQ(ask("interaction?user_id=7"), "0\n");
}

TEST_F(Operations, MakeAPlayerOnlyOfWhoSignsUp) {
    // Taken before the failing requests, so that the comparison below would reveal a player whom
    // one of them had made in passing.
    const std::string ranking = ask("ranking_info?user_id=7");
    for (const std::string operation :
         {"user_login", "user_info", "update_ranking", "insert_inventory", "user_exist"})
        EXPECT_EQ(ask(operation + "?user_id=Minji"), "Fail") << operation;
    // OK means that the name is still free. After the signing up the same question must get
    // another answer.
    EXPECT_EQ(ask("get_user_exist?user_id=Minji"), "OK");
    EXPECT_EQ(ask("ranking_info?user_id=7"), ranking);

    ask("create_new_user_uuid?user_id=Minji");
    EXPECT_NE(ask("get_user_exist?user_id=Minji"), "OK");
    // A new player starts with 66 pieces of furniture, at 19 lines each.
    EXPECT_THAT(lines("inventory_all?user_id=Minji"), SizeIs(66 * 19));
    ask("update_user_info_plus_secure?hfre_vq=zvawv&gbgnyzbarl=20&rkc=3"); // for "minji"
    EXPECT_THAT(part(lines("user_info?user_id=Minji"), 1, 4), ElementsAre("Minji", "Minji", "0", "3020"));
}

TEST_F(Operations, KeepAFriendshipOnBothSidesUntilItEnds) {
    const auto friends = lines("friends_info?user_id=7");
    EXPECT_EQ(friends.at(2), "npc");
    // One line holds the count and 38 lines make a friend, so 39 is the start of the second
    // friend. The npc in the first place is skipped.
    for (size_t at = 1 + 38; at < friends.size(); at += 38) {
        const std::string other = encoded(friends[at + 1]);
        const auto theirs = lines("friends_info?user_id=" + other);
        // In the other's list the npc comes first too, so index 40 is the second friend's name and
        // 75 its state, the same columns as at + 1 and at + 36 here.
        EXPECT_EQ(theirs.at(38 + 2), "7");
        EXPECT_EQ(theirs.at(38 + 37),
                  friends[at + 36] == "1" ? "0" : "2"); // one has asked, the other is asked
        // Ending a friendship from this side is enough; after the restart the npc alone remains.
        ask("delete_friends?user_id=7&friend_id=" + other);
    }
    open();
    EXPECT_THAT(lines("friends_info?user_id=7"), SizeIs(1 + 38));
}

TEST_F(Operations, ShowAVisitorTheWorkAndHisOwnHelpsOnly) {
    // The five records differ in type and sender. A visitor sees number 1, work that the owner has
    // left, and number 3, a help of his own; the gift, another's help and the type 10 stay hidden.
    for (const std::string record : {"1&type=2&from_id=7", "2&type=24&from_id=me", "3&type=6&from_id=me",
                                     "4&type=6&from_id=other", "5&type=10&from_id=me"})
        ask("insert_interaction?user_id=7&uuid=" + record);
    const auto shown = lines("interaction?user_id=7&from_id=me&send_log=AAA&lotype=1");
    ASSERT_THAT(shown, SizeIs(1 + 2 * 8));
    // The uuid is the second line of a record: index 2 for the first and 2 + 8 = 10 for the next.
    // Put together, "1" and "3" make "13".
    EXPECT_EQ(shown[2] + shown[10], "13");
}

TEST_F(Operations, KeepTheBuildingsSmallTables) {
    // The order counts, as the questions read what the updates before them have written. Values
    // that an update leaves out keep their zero.
    const std::pair<const char*, const char*> talk[] = {
        {"info_user_account?user_id=7", "0\n0\n0\n7\n0\n0\n0\n0\n0\n0\n0\n0\n0\n"},
        {"update_daily_reset?user_id=7&startup_package_nomore_show=1", "OK"},
        {"get_daily_reset?user_id=7", "0\n0\n1\n"},
        {"update_event_christmas?user_id=7&purchased=4&collected=9&reward5=1", "OK"},
        {"get_event_christmas?user_id=7", "4\n9\n0\n0\n0\n0\n1\n"},
        {"plus_event_cleanup?user_id=7", "OK"},
        {"get_event_cleanup?user_id=7", "1\n0\n0\n0\n0\n0\n0\n"},
        {"get_subscription_status?user_id=7", "0\n0\n1\n"},
        {"get_default_value?user_id=7&version_id=1.0.10",
         "heart_charge_time\n1800\nmagnification_advancement\n1\ncard_of_month_effect\n1.5\n"},
    };
    for (const auto& [request, answer] : talk) EXPECT_EQ(ask(request), answer) << request;
    EXPECT_THAT(lines("get_collection?user_id=7"), SizeIs(2 + 22 + 70));
    EXPECT_THAT(ask("get_vozazi_ranking?user_id=7&type=3"), HasSubstr("0\n초밥장인해솔\n1540\n"));

    // The session is the last line of the answer and is kept in the request, which is asked again
    // after the session has been replaced.
    const std::string time = "get_time_stamp?&user_id=7&session_id=" + lines("make_session?user_id=7").back();
    now += 24 * 60 * 60;
    // The day has turned, so the 1 written above is back at 0 without any request to reset it.
    EXPECT_EQ(ask("get_daily_reset?user_id=7"), "0\n0\n0\n");
    EXPECT_EQ(ask(time), "1464836400");
    // Another session has taken over, so the old one no longer gets the time but the word that
    // tells it so.
    servers->set("session", "another");
    EXPECT_EQ(ask(time), "check_reduplication");
}

TEST_F(Operations, KeepWhatThePlayerDoesForTheNextDay) {
    ask("user_login?user_id=7&lang=kr");
    servers->set("gold", "500");
    const std::string report = "BnFhTRLQ1bZ49xIlwygUcWXDYP27GNM6CiA5p0HVzE"; // the whole alphabet
    ASSERT_EQ(unscramble(report), "abcdefghijklmnopqrstuvwxyz0123456789=&_-.,");
    ask("interactuuid?user_id=7&nickname=7&FBgQp7G"); // cash=12
    // Both requests add to the floor: 30 and 12 make 42, for the money as for the orders. The
    // high_money that follows is set to its 40 instead.
    ask("update_plus_floor?user_id=7&floor_num=1&week_money=30&orders=30");
    ask("update_plus_floor?user_id=7&floor_num=1&week_money=12&orders=12");
    ask("update_floor?user_id=7&floor_num=1&high_money=40");
    ask("update_beauty_data?user_id=7&normal_tanning=-1");
    ask("update_quest?user_id=7&Q0001=1");
    // A quest can be begun once; the second attempt fails and must leave the first record in place
    // for the update.
    EXPECT_EQ(ask("insert_quest_prc?user_id=7&quest_num=1"), "OK");
    EXPECT_EQ(ask("insert_quest_prc?user_id=7&quest_num=1"), "Fail");
    ask("update_quest_prc?user_id=7&quest_num=1&cond2=3");
    // A new day and a restart together: what is read below has been written down and has not been
    // cleared with the daily values.
    now += 24 * 60 * 60;
    open();

    const auto user = lines("user_info?user_id=7");
    ASSERT_THAT(user, SizeIs(46));
    EXPECT_THAT(part(user, 1, 6), ElementsAre("7", "7", "0", "500", "12", "3"));
    EXPECT_EQ(user[26], "-1");
    const auto floor = lines("floor?user_id=7&lotype=1");
    ASSERT_THAT(floor, SizeIs(1 + 29));
    EXPECT_THAT(part(floor, 11, 2), ElementsAre("42", "40"));
    EXPECT_THAT(part(floor, 15, 2), ElementsAre("42", "42"));
    EXPECT_EQ(lines("get_quest?user_id=7")[2], "1");
    EXPECT_EQ(ask("quest_prc?user_id=7"), "0\n0\n0\n1\n0\n3\n0\n");
}

// The game counts lines, so a section with one too many would shift all that follows.
TEST_F(Operations, SignInWithWholeRecordsInEachSection) {
    std::map<std::string, size_t> sizes;
    std::string section;
    // A line with ### opens a section and the lines after it are counted under its name. None of
    // them may hold "Fail", which would mean that an operation inside the sign-in had been
    // refused.
    for (const auto& line : lines("user_login?user_id=7&lang=kr")) {
        EXPECT_EQ(line.find("Fail"), line.npos);
        if (line.starts_with("###"))
            section = line.substr(3), sizes[section] = 0;
        else
            ++sizes[section];
    }
    // Takes off the lines at the head of a section and demands that the rest divides evenly into
    // records. For get_quest these are 2 lines and then one record of 3000. A section that is
    // absent ends the test through at().
    const auto records = [&](const char* name, size_t head, size_t lines) {
        EXPECT_EQ((sizes.at(name) - head) % lines, 0u) << name;
        return (sizes.at(name) - head) / lines;
    };
    EXPECT_EQ(records("user_info", 0, 46), 1u);
    EXPECT_EQ(records("ingredient_info", 0, 19), 1u);
    EXPECT_EQ(records("alarm_info", 0, 14), 1u);
    // The same friends come in two shapes, with 5 lines here and 38 in friends_info, so their
    // numbers have to agree.
    EXPECT_EQ(records("friends_all", 1, 5), std::stoul(lines("friends_info?user_id=7")[0]));
    EXPECT_EQ(records("get_quest", 2, 3000), 1u);
    EXPECT_EQ(records("get_attend_gift", 0, 2), 28u);
    EXPECT_EQ(records("user_card", 0, 41), 6u);
    EXPECT_EQ(records("floor", 1, 29), 1u);
    EXPECT_EQ(records("get_customer", 3, 12), 1u);
    EXPECT_GT(records("inventory_all", 0, 19), 66u);
}

TEST_F(Operations, GiveWholeTablesInBothLanguages) {
    // Each target ends in an open lang=, to which the loop adds the language. The number is the
    // lines of one record.
    const std::vector<std::pair<std::string, size_t>> tables = {{"shop_info?lang=", 19},
                                                                {"get_card_nickname?lang=", 2},
                                                                {"card_attr?lotype=1&lang=", 5},
                                                                {"get_ui_text?&lang=", 2},
                                                                {"get_quest_name?from=0&to=3000&lang=", 2},
                                                                {"get_quest_npc?lang=", 2}};
    for (const auto& [target, size] : tables)
        for (const char* language : {"kr", "en"}) {
            const auto all = lines(target + language);
            // An empty table would divide evenly too, so its size is checked first. A lone "Fail"
            // leaves a remainder, as no record here has fewer than 2 lines.
            EXPECT_GT(all.size(), 0u) << target;
            EXPECT_EQ(all.size() % size, 0u) << target;
        }
    EXPECT_THAT(lines("collection_card?"), SizeIs(70 * 34));
    EXPECT_THAT(lines("get_quest_cond?from=0&to=3000&lang=en"), SizeIs(537 * 7 + 1));
    EXPECT_TRUE(ask("get_script_str?from=0&to=3000&lang=kr").ends_with("\n###3001"));
}

TEST_F(Operations, StandForTheNeighboursToo) {
    const auto friends = lines("friends_info?user_id=7");
    ASSERT_THAT(friends, SizeIs(1 + 38 * std::stoul(friends[0])));
    // The friend's name may be Korean and is therefore escaped before it goes into the address,
    // yet the floor must give it back unescaped.
    const std::string someone = friends[2];
    const auto floors = lines("floor?user_id=" + encoded(someone));
    EXPECT_EQ(floors[3], someone);
    EXPECT_EQ(lines("ranking_info?user_id=7").size() % 36, 0u);
}

TEST_F(Operations, RankAWorldThatPlaysOnAndBeginAnewEachWeek) {
    const auto leadersMoney = [&] { return std::stoi(lines("get_ranking_user_data?start=0&end=1")[17]); };
    // The player begins last of 63. The places are asked for from 0 and end is a number of
    // players: from 60 there are 3 left although 20 are wanted, and from 63 none.
    EXPECT_THAT(lines("get_my_rank?user_id=7"), ElementsAre("63", "63", "0"));
    EXPECT_THAT(lines("get_ranking_user_data?start=60&end=20"), SizeIs(3 * 38));
    EXPECT_EQ(ask("get_ranking_user_data?start=63&end=20"), "##0");
    const int wednesday = leadersMoney();

    ask("update_plus_floor?user_id=7&floor_num=1&week_money=9000000");
    ask("update_ranking?user_id=7&doughnut_best_score=5000");
    // Wednesday, 3 o'clock UTC, and four and a half days make Sunday, 15 o'clock, which is
    // midnight before Monday in Korea. One second less still belongs to the old week.
    now += 4.5 * 86400 - 1;
    EXPECT_EQ(lines("get_my_rank?user_id=7")[0], "1");
    // The player has taken the first place, so the best of the neighbours is now found at 1. His
    // money must have grown since Wednesday without any request from him.
    EXPECT_GT(std::stoi(lines("get_ranking_user_data?start=1&end=1")[17]), wednesday);
    EXPECT_EQ(servers->figure("previous_rank_reward"), "1");

    // The restart falls into the last second of the week, so the change has to be worked out from
    // what was saved and not from a clock that kept running.
    open();
    now += 1;
    ask("update_ranking?user_id=7&doughnut_best_score=10"); // of a game that began last week
    // 10 is lower than 5000 and still becomes the best, because the new week starts without a
    // score. The old one moves to last_doughnut.
    EXPECT_EQ(servers->figure("doughnut_best_score"), "10");
    EXPECT_EQ(servers->figure("last_doughnut"), "5000");
    EXPECT_EQ(lines("get_my_rank?user_id=7")[0], "63");
    EXPECT_LT(leadersMoney(), wednesday);
    EXPECT_EQ(servers->figure("previous_rank_reward"), "0");
    const auto last = lines("get_previous_ranking_user_data?user_id=7&start=1&end=3");
    // Last week's answer has 14 lines of the player's own before the ranking. Here start=1 is the
    // first place, so the player stands there with the 9000000.
    ASSERT_THAT(last, SizeIs(14 + 3 * 38));
    EXPECT_THAT(part(last, 0, 7), ElementsAre("##myRankingData", "1", "9000000", "63", "0", "6", "0"));
    EXPECT_EQ(last[14 + 2], "7");
    EXPECT_EQ(last[14 + 17], "9000000");
}

TEST_F(Operations, PayWhatAMonthlyPackageOwes) {
    const auto mailed = [&] {
        std::vector<std::string> diamonds;
        const auto mails = lines("interaction?user_id=7");
        for (size_t flag = 6; flag < mails.size(); flag += 8) diamonds.push_back(mails[flag]);
        return diamonds;
    };
    ask("purchase_package_monthly?user_id=7&package_id=2&client_uuid=1");
    EXPECT_THAT(mailed(), ElementsAre("5"));
    now += 86400;
    // The second payment needs no request but the reading of the mail a day later, and the first
    // one is still there.
    EXPECT_THAT(mailed(), ElementsAre("5", "5"));
    ask("purchase_package_monthly?user_id=7&package_id=3&client_uuid=2");
    // The change of package settles the old one: 140 is 28 times its 5. The 10 after it comes from
    // the new package.
    EXPECT_THAT(mailed(), ElementsAre("5", "5", "140", "10"));
}

TEST_F(Operations, TellWhereTheChatIs) {
    EXPECT_THAT(ask("prelogin_info?", Kind::PreLogin), HasSubstr("\n" + servers->chatHost() + "\n"));
    EXPECT_THAT(ask("report_chatsrv_status?&country=kr", Kind::PreLogin),
                testing::StartsWith("###chatsrv_status\n8001\nGood 35\n8002\nBusy 142\n8003\n"));
}
