#include "Classes/start/ArchiveInstaller.h"

#include "engine/Engine.h"
#include "engine/system/Files.h"
#include "server/Zip.h"

#include <gmock/gmock.h>

using namespace engine;

TEST(ArchiveInstaller, unpacks_an_archive_into_the_writable_folder_and_never_beside_it) {
    Engine engine;
    const std::string archive = server::zip({{"maintitle/", ""},
                                             {"maintitle/0.png", "picture"},
                                             {"nowhere/1.png", "no folder of its own"},
                                             {"../outside.txt", "out"},
                                             {"maintitle/../../outside.txt", "out"},
                                             {"/tmp/velonix-outside.txt", "out"},
                                             {"zzzzz1.end", ""}});
    EXPECT_TRUE(installArchive("resource1.zip", archive));
    EXPECT_EQ(files().read("maintitle/0.png"), "picture");
    EXPECT_TRUE(files().exists("zzzzz1.end"));
    EXPECT_FALSE(files().exists("nowhere/1.png"));
    EXPECT_FALSE(files().exists("resource1.zip"));
    EXPECT_FALSE(files().exists("/tmp/velonix-outside.txt"));
    EXPECT_FALSE(files().exists(files().writable() + "../outside.txt"));
    EXPECT_FALSE(installArchive("../resource1.zip", archive));
}

TEST(ArchiveInstaller, tells_of_an_archive_that_is_damaged) {
    Engine engine;
    const std::string archive = server::zip({{"a.txt", "first"}, {"b.txt", "second"}});
    EXPECT_FALSE(installArchive("resource1.zip", ""));
    EXPECT_FALSE(installArchive("resource1.zip", archive.substr(0, archive.size() / 2)));
    std::string changed = archive;
    changed.replace(changed.find("second"), 6, "sEcond");
    EXPECT_FALSE(installArchive("resource1.zip", changed));
    EXPECT_FALSE(files().exists("resource1.zip"));
}

TEST(ArchiveInstaller, tells_of_a_disk_that_is_full) {
    Engine engine;
    const std::string archive = server::zip({{"a.txt", "first"}});
    for (const char* file : {"resource1.zip.part", "a.txt.part"}) {
        std::filesystem::create_symlink("/dev/full", files().writable() + file);
        EXPECT_FALSE(installArchive("resource1.zip", archive)) << file;
    }
    EXPECT_TRUE(installArchive("resource1.zip", archive));
}
