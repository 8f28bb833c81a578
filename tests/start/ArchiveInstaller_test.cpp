/*
 * Packs small archives with `server::zip`, installs them into the writable folder of a fresh
 * engine and looks at what is there afterwards. The first test is about which entries may be
 * written and where. The second makes the installation fail in several ways, expects the folder as
 * it was, and then lets the same archive succeed.
 */
#include "Classes/start/ArchiveInstaller.h"

#include "engine/Engine.h"
#include "engine/system/Files.h"
#include "server/Zip.h"

#include <gmock/gmock.h>

using namespace engine;

TEST(ArchiveInstaller, unpacks_an_archive_into_the_writable_folder_and_never_beside_it) {
    Engine engine;
    // Entries that may not be written are skipped without spoiling the rest: the result is still
    // `Whole`, and the last entry arrives. Of two entries with the same name the later one wins.
    const std::string archive = server::zip({{"./", ""},
                                             {"maintitle/", ""},
                                             {"maintitle/0.png", "old picture"},
                                             {"maintitle/0.png", "picture"},
                                             {"maintitle/", ""},
                                             {"nowhere/1.png", "no folder of its own"},
                                             {"../outside.txt", "out"},
                                             {"maintitle/../../outside.txt", "out"},
                                             {"/tmp/velonix-outside.txt", "out"},
                                             {"zzzzz1.end", ""}});
    EXPECT_EQ(installArchive("resource1.zip", archive), Installed::Whole);
    EXPECT_EQ(files().read("maintitle/0.png"), "picture");
    EXPECT_TRUE(files().exists("zzzzz1.end"));
    EXPECT_FALSE(files().exists("nowhere/1.png"));
    EXPECT_FALSE(files().exists("resource1.zip"));
    EXPECT_FALSE(files().exists("/tmp/velonix-outside.txt"));
    EXPECT_FALSE(files().exists(files().writable() + "../outside.txt"));
    // The archive's own name may not lead out of the folder either.
    EXPECT_EQ(installArchive("../resource1.zip", archive), Installed::NotStored);
}

TEST(ArchiveInstaller, changes_nothing_unless_all_can_be_unpacked_and_tells_why) {
    Engine engine;
    // The set sorts the names, as the order in which a folder is read is not fixed.
    const auto left = [] {
        std::set<std::string> names;
        for (const auto& entry : std::filesystem::directory_iterator(files().writable()))
            names.insert(entry.path().filename());
        return names;
    };
    const std::string archive = server::zip({{"a.txt", "first"}, {"b.txt", "second"}});
    std::string changed = archive;
    // The new text is as long as the old, so all offsets still fit and only the checksum can give
    // the change away. `find` needs the content to be stored uncompressed.
    changed.replace(changed.find("second"), 6, "sEcond");
    files().write("a.txt", "old");
    for (const std::string& damaged : {std::string(), archive.substr(0, archive.size() / 2), changed}) {
        EXPECT_EQ(installArchive("resource1.zip", damaged), Installed::Damaged);
        EXPECT_THAT(left(), testing::ElementsAre("a.txt"));
    }
    // On Linux each write to /dev/full fails for lack of space. The links lie where the installer
    // writes, first the archive itself, then its second file. That `a.txt` is still old then shows
    // that nothing is replaced before all is unpacked.
    for (const char* file : {"resource1.zip.part", "unpacked/b.txt.part"}) { // the disk is full
        files().makeFolder("unpacked");
        std::filesystem::create_symlink("/dev/full", files().writable() + file);
        EXPECT_EQ(installArchive("resource1.zip", archive), Installed::NotStored) << file;
        EXPECT_EQ(files().read("a.txt"), "old");
    }
    EXPECT_EQ(installArchive("resource1.zip", archive), Installed::Whole);
    // The folder `unpacked` and both links must be gone as well.
    EXPECT_THAT(left(), testing::ElementsAre("a.txt", "b.txt"));
    EXPECT_EQ(files().read("a.txt"), "first");
}
