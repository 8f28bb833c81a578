/*
 * Checks how option_txt_check() creates option.txt, reads it into OptionData and brings its
 * language up to date, by comparing file and data after each call.
 */
#include "Classes/data/player/OptionFile.h"

#include "Classes/data/cache/Tables.h"
#include "engine/system/Files.h"
#include "tests/data/Game.h"

using engine::files;
using OptionFile = GameTest;

TEST_F(OptionFile, BeginsWithTheDefaultsAndKeepsWhatIsSet) {
    StoreVal::shared()->setDeviceLanguage("kr");
    option_txt_check();
    EXPECT_EQ(files().read("option.txt"), "100\n100\n1\n1\n1\n1\nkr\n");

    option_txt_check("30\n0\n0\n1\n0\n1\nen\n");
    // Without this the values could come from memory instead of the file.
    endSingletons();
    option_txt_check();
    EXPECT_EQ(OptionData::current(), (OptionData{30, 0, false, true, false, true, "en"}));

    StoreVal::shared()->setDeviceLanguage("kr"); // only now the country is known
    option_txt_check();
    EXPECT_EQ(StoreVal::shared()->device_language, "kr");
    EXPECT_EQ(files().read("option.txt"), "30\n0\n0\n1\n0\n1\nkr\n");
}

TEST_F(OptionFile, ReadsWhatIsMissingAsOff) {
    // " 120 loud" reads as 120, "x" as 0 and "2" as on; the missing lines are off.
    files().write("option.txt", " 120 loud\nx\n2\n");
    option_txt_check();
    EXPECT_EQ(OptionData::current(), (OptionData{120, 0, true, false, false, false, "en"}));
}
