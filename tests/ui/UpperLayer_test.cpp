/*
 * Checks when popups and pictures appear on a canvas that paints pictures in the background.
 * Appearing makes pictures of one colour whose painter waits until painterMayEnd is set, so a test
 * can hold a picture back, draw frames meanwhile and let it finish. seen() draws a frame, saves it
 * and reads the middle pixel, and that colour tells which layer is on top.
 */
#include "Classes/ui/UpperLayer.h"

#include "Classes/ui/FunctionManager.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/Sprite.h"
#include "tests/ui/Screen.h"

#include <SDL_image.h>

#include <atomic>

using namespace engine;

namespace {

// Written as 0xRRGGBB, the form that seen() returns; nothing is the black of an empty frame.
constexpr uint32_t nothing = 0, red = 0xFF0000, green = 0x00FF00;

// In a window, where pictures take their time.
struct Appearing : ScreenTest {
    std::atomic<bool> painterMayEnd = true;
    std::atomic<int> painted = 0;

    Appearing() { canvas().useWindow(canvas().renderer()); }
    // A painter may still be spinning on the flag, and it uses members of this fixture. It has to
    // be let go first and painting stopped before they are destroyed.
    ~Appearing() override { painterMayEnd = true, canvas().stopPainting(); }

    Sprite* ground(uint32_t color, Size size = Loop::design) {
        auto* picture = make<Picture>(size, [=, this] {
            while (!painterMayEnd) std::this_thread::yield();
            ++painted;
            SDL_Surface* pixels =
                SDL_CreateRGBSurfaceWithFormat(0, int(size.w), int(size.h), 32, SDL_PIXELFORMAT_ARGB8888);
            SDL_FillRect(pixels, nullptr, 0xFF000000 | color);
            return pixels;
        });
        auto* sprite = make<Sprite>(Frame{picture, {0, 0, size.w, size.h}});
        sprite->setPosition(640, 360);
        return sprite;
    }
    UpperLayer* open(Node* content, UpperLayer::Standing standing = UpperLayer::popup) {
        auto* popup = make<UpperLayer>(standing);
        popup->add(content);
        building->hud->add(popup);
        return popup;
    }
    static void frame() { canvas().drawFrame(*loop().scene()); }
    // The colour in the middle of the next frame.
    static uint32_t seen() {
        frame();
        const std::string path = files().writable() + "frame.png";
        canvas().save(path);
        const std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> shot(IMG_Load(path.c_str()),
                                                                            SDL_FreeSurface);
        // Row 360, column 640, at three bytes a pixel, so the saved picture must have no alpha
        // channel. Rows are stepped by pitch because they may be padded.
        const auto* pixel = static_cast<uint8_t*>(shot->pixels) + 360 * shot->pitch + 640 * 3;
        return uint32_t(pixel[0] << 16 | pixel[1] << 8 | pixel[2]);
    }
    uint32_t seenWhenPainted() {
        painterMayEnd = true;
        while (canvas().keepsWaiting()) frame();
        return seen();
    }
};

} // namespace

// The first popup leaves the frames running without it until it is painted. The closed one then
// stays in sight until the green one is ready. Two paintings in all mean that no picture was
// painted twice.
TEST_F(Appearing, APopupWaitsForItsPicturesAndTheOneThatItReplacesStaysUntilThen) {
    painterMayEnd = false;
    UpperLayer* first = open(ground(red));
    EXPECT_EQ(seen(), nothing);
    building->add(make<ColorLayer>(white)); // the frames go on
    EXPECT_EQ(seen(), 0xFFFFFF);
    EXPECT_EQ(seenWhenPainted(), red);

    painterMayEnd = false;
    first->close();
    open(ground(green));
    for (int i = 0; i < 2; ++i) EXPECT_EQ(seen(), red);
    EXPECT_EQ(seenWhenPainted(), green);
    EXPECT_EQ(painted, 2);
}

TEST_F(Appearing, APartAndASmallPopupShowAtOnce) {
    open(ground(red), UpperLayer::part);
    EXPECT_EQ(seen(), red);
    open(ground(green, {200, 100}));
    EXPECT_EQ(seen(), green);
}

// At x 2000 the picture, 1280 wide, begins at 1360, just past the right edge. It is painted there,
// and the count still being 1 after it moves in shows that it isn't painted again.
TEST_F(Appearing, WhatIsJustOutOfSightIsPaintedBeforeItComesIn) {
    Sprite* next = ground(red);
    next->setX(2000);
    building->add(next);
    painterMayEnd = false;
    EXPECT_EQ(seen(), nothing);
    painterMayEnd = true;
    canvas().draw(*loop().scene());
    EXPECT_EQ(painted, 1);
    next->setX(640);
    EXPECT_EQ(seen(), red);
    EXPECT_EQ(painted, 1);
}

// Nothing here calls the remove function: closing the last popup has to drop the icons, and
// closing the upper one must not.
TEST_F(ScreenTest, IconsGoWithTheLastPopup) {
    pictures().addStandIns("atlas \"Avatar/shoes_atlas_icon.plist\"\n \"shoe.png\" 9x9\n", "test");
    UpperLayer *below = building->hud->put(make<UpperLayer>(), {}),
               *above = building->hud->put(make<UpperLayer>(), {});
    FunctionManager::addSpriteFrame_Avatar_icon();
    above->close();
    EXPECT_TRUE(pictures().frame("shoe.png"));
    below->close();
    EXPECT_FALSE(pictures().frame("shoe.png"));
}
