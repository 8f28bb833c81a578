/*
 * Checks on the real file system how files are found, written and removed, and that this stays
 * within the writable folder. An empty first argument gives a Files object a temporary folder,
 * which is deleted with it, so each test starts from nothing and leaves nothing behind.
 */
#include "engine/system/Files.h"

#include "engine/system/Log.h"

#include <gtest/gtest.h>

using namespace engine;
namespace fs = std::filesystem;

TEST(Files, TheWritableFolderIsMadeAndATemporaryOneGoesAgain) {
    std::string temporary;
    {
        const Files files("", {});
        temporary = files.writable();
        const std::string below = temporary + "home/of/player";
        // This object ends with the line, yet the folder it was given by name is still there on
        // the next.
        EXPECT_EQ(Files(below, {}).writable(), below + "/");
        EXPECT_TRUE(fs::is_directory(below));
    }
    EXPECT_FALSE(fs::exists(temporary));
}

TEST(Files, AMissingFileIsLookedForAgain) {
    Files files("", {});
    // That the file was missing must not be remembered, since it is written right afterwards and
    // then has to be found.
    EXPECT_FALSE(files.exists("picture.png"));
    EXPECT_EQ(files.read("picture.png"), std::nullopt);
    EXPECT_TRUE(files.write("picture.png", "downloaded"));
    EXPECT_EQ(files.find("picture.png"), files.writable() + "picture.png");
    EXPECT_EQ(files.read(files.writable() + "picture.png"), "downloaded");
    EXPECT_FALSE(files.exists("")) << "a folder is no file";

    EXPECT_TRUE(files.makeFolder("better"));
    EXPECT_TRUE(files.write("better/picture.png", "better"));
    // With true the new folder is searched before the others, so its picture hides the first one
    // until it is removed.
    files.addSearchPath(files.writable() + "better", true);
    EXPECT_EQ(files.read("picture.png"), "better");
    EXPECT_TRUE(files.remove("better/picture.png"));
    // Removing what isn't there counts as done.
    EXPECT_TRUE(files.remove("better/picture.png"));
    EXPECT_EQ(files.read("picture.png"), "downloaded");
}

TEST(Files, AWriteThatFailsLeavesTheOldFile) {
    const Files files("", {});
    // The length is given because the text holds a zero, at which it would otherwise end.
    const std::string path = files.writable() + "save.dat", bytes("new\0\n", 5);
    EXPECT_TRUE(files.write("save.dat", "old"));
    // What an earlier process left half-written, here in a way that nobody can write over.
    fs::create_directories(path + ".part/kept");
    clearLog();
    // New contents go to the ".part" file first, so a failure there doesn't touch the old file. It
    // leaves one line in the log.
    EXPECT_FALSE(files.write("save.dat", bytes));
    EXPECT_EQ(files.read(path), "old");
    EXPECT_EQ(logged().size(), 1u);

    fs::remove_all(path + ".part");
    EXPECT_TRUE(files.write("save.dat", bytes));
    EXPECT_TRUE(files.append("save.dat", "more"));
    EXPECT_EQ(files.read(path), bytes + "more");
    // On Linux this device can be opened, but writing to it fails as on a full disk.
    fs::create_symlink("/dev/full", files.writable() + "full");
    EXPECT_FALSE(files.append("full", "no room"));
    EXPECT_FALSE(files.write("no/such/folder", ""));
}

TEST(Files, NothingIsWrittenOutsideTheWritableFolder) {
    // The outer folder is made first and deleted last, as the inner one lies in it.
    const Files outer("", {}), files(outer.writable() + "inner", {});
    showLog(false); // a line for each refusal
    // These leave the folder or name the folder itself. "../inner2/x" begins like the allowed
    // path, so comparing beginnings without the "/" isn't enough.
    for (const std::string name : {"../x", "a/../../x", "", ".", "a/..", "../inner2/x"})
        for (const std::string& given : {name, files.writable() + name, outer.writable() + "x"}) {
            EXPECT_FALSE(files.write(given, "x")) << given;
            EXPECT_FALSE(files.append(given, "x")) << given;
            EXPECT_FALSE(files.remove(given)) << given;
            EXPECT_FALSE(files.makeFolder(given)) << given;
        }
    showLog(true);
    EXPECT_FALSE(outer.exists(outer.writable() + "x"));
    EXPECT_TRUE(files.write("a/../x", "inside"));
}
