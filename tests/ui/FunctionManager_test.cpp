/*
 * Checks the helpers that set a text one frame later, lower the case of a string, and load and
 * drop the icon atlases.
 */
#include "Classes/ui/FunctionManager.h"

#include "engine/draw/Picture.h"
#include "tests/data/Game.h"

using namespace engine;

struct FunctionManagerTest : GameTest {};

TEST_F(FunctionManagerTest, SetsATextInTheNextFrameWhileItsOwnerIsThere) {
    auto* scene = make<Scene>();
    loop().show(scene);
    const Ref<Node> owner = make<Node>();
    const Ref<Label> label = make<Label>("1", "", 20);
    const Ref<TextBox> box = make<TextBox>(Size{100, 30}, nullptr);
    scene->add(owner);
    FunctionManager::setString_delay(owner, label.get(), "2");
    FunctionManager::setText_delay(owner, box, "3");
    // Neither this call nor the one with a null label may do anything. Were the null owner
    // accepted, this later "4" would replace the "2" expected below.
    FunctionManager::setString_delay(nullptr, label.get(), "4");
    FunctionManager::setString_delay(owner, static_cast<Label*>(nullptr), "4");
    EXPECT_EQ(label->text(), "1");
    loop().frame();
    EXPECT_EQ(label->text(), "2");
    EXPECT_EQ(box->text(), "3");

    FunctionManager::setString_delay(owner, label.get(), "5");
    // The owner leaves the scene before the frame comes, so the pending "5" is dropped though the
    // label itself still exists.
    owner->remove();
    loop().frame();
    EXPECT_EQ(label->text(), "2");
}

TEST_F(FunctionManagerTest, LowersEnglishLettersOnly) {
    // The characters @ [ ` { are the direct neighbours of A, Z, a and z in ASCII, so a range that
    // is off by one shows here.
    EXPECT_EQ(FunctionManager::ToLower_String("KR-Az[@`{9 한글É"), "kr-az[@`{9 한글É");
}

TEST_F(FunctionManagerTest, LoadsTheIconsOfClothesAndFurniture) {
    pictures().addStandIns("atlas \"Avatar/shoes_atlas_icon.plist\"\n \"shoe.png\" 9x9\n"
                           "atlas \"Furniture/tile_atlas_icon.plist\"\n \"tile.png\" 9x9\n",
                           "test");
    FunctionManager::addSpriteFrame_Avatar_icon();
    FunctionManager::addSpriteFrame_Furniture_icon();
    EXPECT_TRUE(pictures().frame("shoe.png"));
    FunctionManager::removeSpriteFrame_Avatar_icon();
    EXPECT_FALSE(pictures().frame("shoe.png"));
    EXPECT_TRUE(pictures().frame("tile.png"));
    FunctionManager::removeSpriteFrame_Furniture_icon();
    EXPECT_FALSE(pictures().frame("tile.png"));
}
