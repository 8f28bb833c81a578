#include "engine/Engine.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Picture.h"
#include "engine/scene/Sprite.h"
#include "engine/system/Files.h"
#include "engine/system/Log.h"

#include <SDL_surface.h>
#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;

namespace {

// The order matters. UI/Button_Red_1.png fits three entries and gets 10x20 from the exact one,
// while UI/Button_Blue_1.png fits two patterns and gets 180x90 from the earlier one. Indented
// names belong to the atlas above them, and the unindented "after.png" is a plain file again.
constexpr std::string_view list = R"(
# What the test's screens show.
"UI/Box.png" 660x390 panel
"UI/**/Button_*_1.png" 180x90
"UI/Button_Red_1.png" 10x20 button
"UI/*.png" 30x30

drawing "dot"
  <circle cx="5" cy="5" r="5"/>
atlas "Avatar/top.plist"
  "*.png" 90x120
  "top_1.png" 50x60 limb
atlas "Avatar/shoes.plist"
  "shoe.png" 40x20
"after.png" 5x5
)";

// The engine is a member, so it exists before the constructor's body calls pictures() and files(),
// and it outlives the destructor's body.
struct PictureTest : testing::Test {
    Engine engine;
    PictureTest() {
        showLog(false);
        clearLog();
        pictures().addStandIns(list, "test.txt");
        // Lets the tests write a file and then ask for it by its bare name.
        files().addSearchPath(files().writable());
    }
    ~PictureTest() { showLog(true); }
};

// Draws an empty node off screen to get the bytes of a real PNG of the given size. Each call
// overwrites made.png, and the read finds it through the search path that the fixture adds.
std::string png(Size size) {
    canvas().saveOffScreen(*make<Node>(), size, files().writable() + "made.png");
    return *files().read("made.png");
}

} // namespace

TEST_F(PictureTest, NamesAreFoundByTheRulesOfTheLists) {
    const std::pair<std::string_view, Size> cases[] = {
        {"UI/Box.png", {660, 390}},
        {"UI/Button_Red_1.png", {10, 20}},   // an exact entry beats the pattern before it
        {"UI/Button_Blue_1.png", {180, 90}}, // ** stands for no folder too, and the first pattern counts
        {"UI/Dialog/Mail/Button_Blue_1.png", {180, 90}},
        {"UI/Other.png", {30, 30}},
        {"UI/Dialog/Other.png", {}}, // * stays within its folder
        {"Box.png", {}},
        {"after.png", {5, 5}}, // no longer of the atlas
        {"shoe.png", {}},
        {"", {}},
    };
    for (const auto& [name, size] : cases) EXPECT_EQ(pictures().file(name).size(), size) << name;
    // The second request for a missing name must add neither an entry nor a log line. The empty
    // name above isn't reported either, which leaves three names, listed in alphabetical order.
    pictures().file("Box.png");
    EXPECT_THAT(pictures().missing(), ElementsAre("Box.png", "UI/Dialog/Other.png", "shoe.png"));
    EXPECT_EQ(logged().size(), 3u);
}

TEST_F(PictureTest, LinesThatCantBeReadAreLoggedAndPassedOver) {
    pictures().addStandIns(
        "\"a.png\" 10x10\n\"b.png\" 10\n\"c.png\" 10x10 blob\nd.png 1x1\n\"e.png\" 0x5\n\"f.png\" 9x9",
        "bad.txt");
    for (const char* line : {"bad.txt, line 2", "bad.txt, line 3", "bad.txt, line 4", "bad.txt, line 5"})
        EXPECT_TRUE(logged(line)) << line;
    EXPECT_TRUE(pictures().file("a.png") && pictures().file("f.png"));
    EXPECT_FALSE(pictures().file("b.png") || pictures().file("c.png"));
}

TEST_F(PictureTest, FramesAreFoundWhileTheirAtlasIsLoaded) {
    EXPECT_FALSE(pictures().frame("top_1.png"));
    EXPECT_TRUE(pictures().loadAtlas("Avatar/top.plist"));
    // Loading an atlas that is already loaded succeeds as well.
    EXPECT_TRUE(pictures().loadAtlas("Avatar/top.plist"));
    EXPECT_TRUE(pictures().loadAtlas("Avatar/shoes.plist"));
    EXPECT_FALSE(pictures().loadAtlas("Avatar/none.plist"));

    const Frame one = pictures().frame("top_1.png"), two = pictures().frame("top_2.png");
    EXPECT_EQ(one.size(), (Size{50, 60}));
    EXPECT_EQ(two.size(), (Size{90, 120}));
    EXPECT_EQ(one.picture, two.picture) << "or they could not be drawn in one go";
    EXPECT_EQ(one.picture, pictures().frame("shoe.png").picture);
    EXPECT_EQ(one.picture, pictures().file("after.png").picture);
    EXPECT_FALSE(one.part.meets(two.part));
    EXPECT_EQ(pictures().frame("shoe.png").size(), (Size{40, 20}))
        << "a pattern of another atlas hides no exact name";

    // The sprite keeps its own frame. Unloading the atlas takes away the name, but neither the
    // size nor the picture of a sprite made earlier.
    const Ref<Sprite> sprite = Sprite::frame("top_1.png");
    pictures().unloadAtlas("Avatar/top.plist");
    EXPECT_FALSE(pictures().frame("top_1.png"));
    EXPECT_EQ(sprite->size(), (Size{50, 60}));
    EXPECT_EQ(sprite->picture().picture, one.picture);
}

TEST_F(PictureTest, ARealFileBeatsTheStandInAndABrokenOneIsAsGoodAsMissing) {
    files().write("after.png", "no picture");
    // The first 50 bytes hold the PNG signature and the whole header, 33 bytes together, but break
    // off in what follows. The size is readable and the picture is not.
    files().write("lost.png", png({8, 8}).substr(0, 50));
    // The second round must give the same answers without logging anything more.
    for (int i = 0; i < 2; ++i) {
        EXPECT_EQ(pictures().file("after.png").size(), (Size{5, 5}));
        EXPECT_FALSE(pictures().file("lost.png"));
    }
    EXPECT_EQ(logged().size(), 3u) << "one line for each broken file, one for the missing picture";
    files().write("after.png", png({70, 80}));
    const Frame first = pictures().file("after.png");
    EXPECT_EQ(first.size(), (Size{70, 80})) << "it may come with a download";
    files().write("after.png", png({20, 30}));
    // Sets the file's time to the clock's epoch. Two writes in quick succession could carry the
    // same time, and then the change could not be told from it.
    std::filesystem::last_write_time(files().find("after.png"), {});
    EXPECT_EQ(pictures().file("after.png").size(), (Size{20, 30})) << "and another one with the next";
}

TEST_F(PictureTest, BytesThatClaimAHugePictureAreRefused) {
    const std::string photo = files().writable() + "photo.jpg";
    canvas().saveOffScreen(*make<Node>(), {12, 34}, photo);
    std::string jpeg = *files().read(photo), large = png({12, 34}), endless = large;
    EXPECT_EQ(pictures().decode(jpeg).size(), (Size{12, 34}));
    // In a JPEG the marker FF C0 is followed by two bytes of length, one of precision and then the
    // height, high byte first. This makes the height 0x7F22, or 32546 instead of 34.
    jpeg[jpeg.find("\xFF\xC0") + 5] = '\x7F'; // its height
    // A PNG keeps its width in bytes 16 to 19, highest first, so 12 becomes 0x7F0C, or 32524.
    large[18] = '\x7F';                       // its width
    // Byte 33 is where the first piece after the header starts. The four characters before tEXt
    // are read as its length, more than two billion.
    endless.insert(33, "\x7F...tEXt");        // a piece that is longer than the file
    for (const std::string& bytes : {jpeg, large, endless}) EXPECT_FALSE(pictures().decode(bytes));
}

TEST_F(PictureTest, WhatCantBePaintedIsNotTriedAtEveryDrawing) {
    int tries = 0;
    const Ref<Picture> broken = make<Picture>(Size{9, 9}, [&]() -> SDL_Surface* { return ++tries, nullptr; });
    // The painter returns null each time it is called. Three drawings and the later request for
    // the texture must together call it once, so the failure has to be remembered.
    for (int i = 0; i < 3; ++i) Easel().paint({{broken}}, canvas().renderer());
    EXPECT_EQ(broken->texture(), nullptr);
    EXPECT_EQ(tries, 1);
}

TEST_F(PictureTest, ARealAtlasCutsThePictureOfItsName) {
    files().write("real.png", png({64, 32}));
    // Each line gives a name, then x, y, width and height within real.png, the picture that shares
    // the plist's name.
    files().write("real.plist", "\"left.png\" 0 0 32 32\n\"right.png\" 32 0 30 20\n");
    EXPECT_TRUE(pictures().loadAtlas("real.plist"));
    EXPECT_EQ(pictures().frame("right.png").part, (Rect{32, 0, 30, 20}));
    EXPECT_EQ(pictures().frame("left.png").picture, pictures().file("real.png").picture);
}

TEST_F(PictureTest, SpritesComeFromFilesFramesAndBytesOrAreEmpty) {
    pictures().loadAtlas("Avatar/shoes.plist");
    EXPECT_EQ(Sprite::file("UI/Box.png")->size(), (Size{660, 390}));
    EXPECT_EQ(Sprite::frame("shoe.png")->size(), (Size{40, 20}));
    EXPECT_EQ(Sprite::decode(png({12, 34}))->size(), (Size{12, 34}));
    // An empty name gives an empty sprite, whereas a name that isn't found gives null. Callers can
    // tell the two apart.
    EXPECT_EQ(Sprite::file("")->size(), Size{});
    EXPECT_EQ(Sprite::file("none.png"), nullptr);
    EXPECT_EQ(Sprite::frame("none.png"), nullptr);
    EXPECT_EQ(Sprite::decode("no picture"), nullptr);
    EXPECT_EQ(Sprite::decode(""), nullptr);
}

TEST_F(PictureTest, AnothersTextureIsStretchedAndANewPictureBringsItsSize) {
    Sprite* sprite = Sprite::file("UI/Other.png");
    Sprite* other = Sprite::file("UI/Box.png");
    // Taking a texture keeps the sprite's own 30x30, so the larger picture is squeezed into it.
    // The null in the next call must leave everything as it is.
    sprite->takeTexture(other);
    sprite->takeTexture(Sprite::file("none.png"));
    EXPECT_EQ(sprite->size(), (Size{30, 30}));
    EXPECT_EQ(sprite->picture().picture, other->picture().picture);
    // The frame still carries its full size. It is the sprite that holds the 30x30, so a new
    // sprite made from the same frame measures 660x390.
    EXPECT_EQ(make<Sprite>(sprite->picture())->size(), (Size{660, 390}));

    sprite->setFile("none.png");
    EXPECT_EQ(sprite->picture().picture, other->picture().picture) << "a missing name changes nothing";
    sprite->setFile("UI/Box.png");
    EXPECT_EQ(sprite->size(), (Size{660, 390}));
}
