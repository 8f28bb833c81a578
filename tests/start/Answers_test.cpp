// What the start-up screen reads from the servers and keeps on file.

#include "Classes/start/FileVersions.h"
#include "Classes/start/PreLogin.h"
#include "Classes/start/TitleArt.h"
#include "Classes/start/UserCheck.h"
#include "engine/Engine.h"
#include "engine/system/Files.h"

#include <gmock/gmock.h>

TEST(PreLogin, tells_where_the_servers_are) {
    // The values are told apart only by their place in the text. The fourth, 0, and the seventh,
    // none, are left out of `inWords`.
    const auto info =
        PreLogin::read("##preloginData\n1\n6\n1\n0\nhttp://game/\nchat\nnone\nhttp://cdn/\nhttp://page");
    ASSERT_TRUE(info);
    EXPECT_EQ(info->inWords("minji"),
              "prelogin:serviceType=1_eventState=6_isAddmob=1_serverUrl=http://game/_chatServerUrl=chat"
              "_CDNUrl=http://cdn/_linkPage=http://page_name=minji");
    EXPECT_EQ(info->notice, "none");
    EXPECT_FALSE(info->wipesCache);

    // A carriage return after the marker is enough for the answer to be turned down.
    EXPECT_FALSE(PreLogin::read("##preloginData\r\n1\r\n"));
    EXPECT_FALSE(PreLogin::read("<html>"));
    // What is missing is empty, or goes on like a last line without an end.
    EXPECT_EQ(PreLogin::read("##preloginData\n")->notice, "");
    EXPECT_EQ(PreLogin::read("##preloginData\n2\n0\n1\n1\nhttp://game/")->linkPage, "http://game/");
}

TEST(FileVersions, mark_the_archives_that_have_changed) {
    engine::Engine engine;
    FileVersions versions("a.zip\n1\nb.zip\n2\nc.zip\n3\n#end");
    // In another order, with a new one, and with one that would lead out of the folder.
    versions.merge("b.zip\n3\na.zip\n1\nd.zip\n1\n../e.zip\n1\nc.zip\n3\nf.zip");
    std::vector<std::string> due;
    for (const auto& one : versions.all())
        if (one.needsUpdate) due.push_back(one.name);
    EXPECT_THAT(due, testing::ElementsAre("b.zip", "d.zip"));
    // An archive that is due stays out of the file until `installed` is called for it, so the file
    // names only versions that are in place. After that b.zip is back with version 3, while d.zip
    // is still left out.
    EXPECT_EQ(versions.file(), "a.zip\n1\nc.zip\n3\n#end");
    versions.installed("b.zip");
    EXPECT_EQ(versions.file(), "a.zip\n1\nb.zip\n3\nc.zip\n3\n#end");

    EXPECT_EQ(FileVersions("a.zip\n1\nb.zip").file(), "a.zip\n1\n#end");
    EXPECT_EQ(FileVersions::unknown(2).file(), "resource1.zip\n0\nresource2.zip\n0\n#end");
}

TEST(UserCheck, accepts_only_an_answer_with_the_players_number) {
    int64_t number = 0;
    // Only the first line has to be the number.
    EXPECT_EQ(readUserCheck("12345\nmore", number), UserCheck::Accepted);
    EXPECT_EQ(number, 12345);
    for (const char* refusal : {"Badword", "Invalid", "2Short", "2Long"})
        EXPECT_EQ(readUserCheck(refusal, number), UserCheck::Refused);
    // A leading number does not make this an accepted answer.
    EXPECT_EQ(readUserCheck("1 Fail", number), UserCheck::Unknown);
    // Zero is no player's number, and a refusal with a line break after it is no longer recognised
    // as one.
    for (const char* nonsense : {"", "0", "<html>", "2Short\n"})
        EXPECT_EQ(readUserCheck(nonsense, number), UserCheck::Failed) << nonsense;
}

TEST(TitleArt, finds_the_pictures_that_the_archives_have_brought) {
    engine::Engine engine;
    EXPECT_EQ(extraTitle(seasons[0]), "");
    engine::files().makeFolder("maintitle");
    for (const char* name : {"0", "1", "3", "AprilFool0"})
        engine::files().write("maintitle/" + std::string(name) + ".png", "picture");
    std::set<std::string> seen;
    // The choice varies from call to call. If both pictures are equally likely, fifty calls miss
    // one of them with a chance of 1 in 2^49. Picture 3 is on file too, with 2 missing before it,
    // and must not turn up.
    for (int i = 0; i < 50; ++i) seen.insert(extraTitle(seasons[0]));
    EXPECT_THAT(seen, testing::ElementsAre("maintitle/0.png", "maintitle/1.png"));
    EXPECT_EQ(extraTitle(seasons[6]), "maintitle/AprilFool0.png");
}
