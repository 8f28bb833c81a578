/*
 * Draws small scenes, saves them as picture files and reads single pixels back. The fixture's
 * shot() takes this path for its scene, while the off-screen test also draws a lone node into a
 * picture. The checks cover clipping, drawing order, transparency, shared sheets, nine-slices and
 * drawn shapes. Flat colours are mostly compared exactly, scaled or blended ones with a small
 * tolerance.
 */
#include "engine/Engine.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/Layer.h"
#include "engine/scene/Sprite.h"
#include "engine/system/Files.h"

#include <SDL_image.h>
#include <gtest/gtest.h>

using namespace engine;

namespace {

constexpr Color red{255, 0, 0, 255}, green{0, 255, 0, 255}, blue{0, 0, 255, 255};

// A picture file; places count from its lower-left corner.
struct Pixels {
    explicit Pixels(const std::string& path) : surface(IMG_Load(path.c_str()), SDL_FreeSurface) {}
    Color at(int x, int y) const {
        // SDL keeps the top row first, so y is turned round: 0 reads row h - 1. The pitch is the
        // length of a row in bytes, which may include padding.
        const auto* pixel = static_cast<uint8_t*>(surface->pixels) + (surface->h - 1 - y) * surface->pitch +
                            x * surface->format->BytesPerPixel;
        uint32_t value = 0;
        // Copies just the bytes that a pixel has, so files without transparency can be read too.
        std::memcpy(&value, pixel, surface->format->BytesPerPixel);
        Color color;
        SDL_GetRGBA(value, surface->format, &color.r, &color.g, &color.b, &color.a);
        return color;
    }
    std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> surface;
};

// Renderers may differ by a pixel of a scaled picture.
bool near(Color a, Color b) {
    constexpr int step = 9;
    return std::abs(a.r - b.r) <= step && std::abs(a.g - b.g) <= step && std::abs(a.b - b.b) <= step &&
           std::abs(a.a - b.a) <= step;
}

// Each pixel has its own colour.
Frame colorful(int width, int height) {
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            const SDL_Rect pixel{x, y, 1, 1};
            // Red grows with x and green with y from the top, while blue stays at 99. In a picture
            // 100 wide, x = 50 gives a red of 127.
            SDL_FillRect(surface, &pixel,
                         0xFF000000 | (x * 255 / width) << 16 | (y * 255 / height) << 8 | 99);
        }
    return {make<Picture>(surface), {0, 0, static_cast<float>(width), static_cast<float>(height)}};
}

struct CanvasTest : testing::Test {
    Engine engine;
    Ref<Scene> scene = make<Scene>();
    // Needs files(), so it has to stay below the engine.
    std::string path = files().writable() + "shot.png";

    Node* box(Rect where, Color color) {
        Node* layer = make<ColorLayer>(color, Size{where.w, where.h});
        layer->setPosition(where.corner());
        return layer;
    }
    Pixels shot() {
        canvas().draw(*scene);
        EXPECT_TRUE(canvas().save(path));
        return Pixels(path);
    }
};

} // namespace

TEST_F(CanvasTest, NothingShowsOutsideAClipAndAllInsideIsAsWithoutIt) {
    Sprite* sprite = make<Sprite>(colorful(100, 80));
    sprite->setPosition(300, 300);
    sprite->setScale(5);
    sprite->setRotation(20);
    scene->add(sprite);
    const Pixels whole = shot();

    // An angle with its inner corner at (300, 300), of which a turned square around that corner shows.
    ClipNode* angle = make<ClipNode>(
        std::vector<Vec2>{{100, 100}, {500, 100}, {500, 300}, {300, 300}, {300, 500}, {100, 500}});
    ClipNode* square = make<ClipNode>(std::vector<Vec2>{{-80, -80}, {80, -80}, {80, 80}, {-80, 80}});
    square->setPosition(300, 300);
    square->setRotation(45);
    scene->add(angle);
    angle->add(square);
    sprite->detach();
    sprite->setPosition(0, 0);
    // Together with the square's 45 this gives the 20 of the first drawing, at the same place, so
    // the pixels inside must match it.
    sprite->setRotation(20 - 45);
    square->add(sprite);
    const Pixels clipped = shot();

    int shown = 0;
    for (int y = 101; y < 500; y += 7)
        for (int x = 101; x < 500; x += 7) {
            // Turned by 45 degrees, the square holds the points whose distances in x and y add up
            // to less than 80 times the root of 2, about 113. The 0.5 moves from the pixel's
            // corner to its centre.
            const float distance = std::abs(x + 0.5f - 300) + std::abs(y + 0.5f - 300),
                        edge = 80 * std::sqrt(2.0f);
            if (std::abs(distance - edge) < 2) continue; // half covered
            // The angle leaves out the quarter where both x and y are 300 or more.
            const bool inside = distance < edge && (x < 300 || y < 300);
            EXPECT_TRUE(near(clipped.at(x, y), inside ? whole.at(x, y) : black)) << x << ", " << y;
            shown += inside;
        }
    // Makes sure the loop has compared enough pixels of the sprite and not just black ones.
    EXPECT_GT(shown, 100);
}

TEST_F(CanvasTest, AnEmptyClipHidesEverythingInIt) {
    // No points, a mere line and four equal points: none of them encloses an area. The last lie
    // right on the pixel that is read.
    for (const std::vector<Vec2>& polygon :
         {std::vector<Vec2>{}, {{0, 0}, {100, 0}}, {{5, 5}, {5, 5}, {5, 5}, {5, 5}}}) {
        scene->removeAll();
        ClipNode* clip = make<ClipNode>(polygon);
        clip->add(box({0, 0, 100, 100}, red));
        scene->add(clip);
        EXPECT_EQ(shot().at(5, 5), black);
    }
}

TEST_F(CanvasTest, AHigherOrderCoversWhatComesLater) {
    Node* lifted = box({0, 0, 100, 100}, red);
    Node* liftedToo = box({50, 0, 100, 100}, green);
    lifted->setGlobalZ(2);
    liftedToo->setGlobalZ(2);
    // The blue box is added last, yet the two with the higher order lie above it. Between those
    // two, which share an order, the later one wins where they overlap.
    for (Node* node : {lifted, liftedToo, box({0, 50, 300, 300}, blue)}) scene->add(node);
    const Pixels seen = shot();
    EXPECT_EQ(seen.at(25, 75), red);
    EXPECT_EQ(seen.at(75, 75), green);
    EXPECT_EQ(seen.at(200, 75), blue);
}

TEST_F(CanvasTest, APictureDrawnOffScreenKeepsItsTransparency) {
    Node* node = box({500, 500, 60, 40}, {200, 100, 50, 128});
    node->add(box({0, 0, 20, 40}, green));
    // The node's own position doesn't count here: its corner lands in the corner of the picture.
    // It is 60 wide in a picture of 80, so x = 70 is left transparent.
    ASSERT_TRUE(canvas().saveOffScreen(*node, {80, 40}, path));
    const Pixels saved(path);
    EXPECT_EQ(saved.at(10, 20), green);
    EXPECT_TRUE(near(saved.at(40, 20), {200, 100, 50, 128}));
    EXPECT_EQ(saved.at(70, 20).a, 0);

    scene->add(box({0, 0, 1280, 720}, white));
    Sprite* again = make<Sprite>(Frame{canvas().drawOffScreen(*node, {80, 40}), {0, 0, 80, 40}});
    again->setAnchor(0, 0);
    scene->add(again);
    scene->add(node);
    const Pixels seen = shot();
    // The saved picture and the node itself lie on the same white, so both must blend alike in the
    // green part, the half transparent part and the empty part.
    for (int x : {10, 40, 70}) EXPECT_TRUE(near(seen.at(x, 20), seen.at(500 + x, 520))) << x;

    const std::string photo = files().writable() + "photo.jpg";
    // A JPEG can't hold transparency, so a background is given, and it shows beside the node at x
    // = 75.
    ASSERT_TRUE(canvas().saveOffScreen(*node, {80, 40}, photo, blue));
    EXPECT_GT(Pixels(photo).at(75, 20).b, 240);
    EXPECT_FALSE(canvas().saveOffScreen(*node, {0, 40}, path));
    EXPECT_FALSE(canvas().save(files().writable() + "none/shot.png"));
}

TEST_F(CanvasTest, DrawingTheSameTwiceGivesTheSameFile) {
    pictures().addStandIns("\"Info_BG.png\" 660x390\natlas \"a\"\n \"*\" 90x60", "test.txt");
    pictures().loadAtlas("a");
    Sprite* panel = Sprite::file("Info_BG.png");
    panel->setPosition(640, 360);
    panel->setRotation(7);
    scene->add(panel);
    // Neither name is in the list; the "*" entry of the atlas answers for both.
    for (const char* name : {"one", "two"}) panel->add(Sprite::frame(name));
    shot();
    // Has to be read now, since the second shot writes to the same path.
    const auto first = files().read(path);
    shot();
    EXPECT_EQ(files().read(path), first);
}

TEST_F(CanvasTest, AFrameCanJoinASheetThatWasDrawnBefore) {
    pictures().addStandIns("atlas \"a\"\n \"*\" 60x60 plain", "test.txt");
    pictures().loadAtlas("a");
    // The second name is first asked for after the sheet has been drawn with the other frame on
    // it, so the sheet must take on a new picture and still show it.
    for (float x : {100.0f, 200.0f}) {
        Sprite* sprite = Sprite::frame(std::to_string(x));
        sprite->setPosition(x, 100);
        scene->add(sprite);
        EXPECT_EQ(shot().at(static_cast<int>(x), 100), white);
    }
}

TEST_F(CanvasTest, APictureOnASheetCanBeStretchedToItsVeryEdge) {
    pictures().addStandIns("\"white.png\" 4x4 plain\n\"other.png\" 4x4 icon", "test.txt");
    scene->add(Sprite::file("other.png"));
    scene->put(Sprite::file("white.png"), {.at = {300, 300}, .scale = 50});
    const Pixels seen = shot();
    // Four pixels at scale 50 cover 200 to 400 around 300. So close to the edge, a neighbour on
    // the sheet must not bleed in.
    for (const int edge : {201, 398}) EXPECT_EQ(seen.at(edge, edge), white) << edge;
    // Both pictures come from one sheet, so a single call draws them.
    EXPECT_EQ(canvas().calls(), 1u);
}

TEST_F(CanvasTest, ANineSliceStretchesItsCentreAlone) {
    const Frame picture = colorful(30, 30);
    NineSlice* slice = make<NineSlice>(picture, Rect{10, 20, 10, 5}); // 5 below the centre, 20 above
    slice->setAnchor(0, 0);
    slice->setSize({200, 100});
    Sprite* plain = make<Sprite>(picture);
    plain->setAnchor(0, 0);
    plain->setPosition(300, 0);
    scene->add(slice);
    scene->add(plain);
    const Pixels seen = shot();
    EXPECT_TRUE(near(seen.at(3, 2), seen.at(303, 2)));
    EXPECT_TRUE(near(seen.at(199, 99), seen.at(329, 29)));
    // 19 pixels below the top is still within the upper border of 20, which keeps its height.
    EXPECT_TRUE(near(seen.at(2, 99 - 19), seen.at(302, 29 - 19)));
    // The centre is stretched from 10 to 180 pixels in width, so the middle at 100 shows the
    // picture's own middle at 15.
    EXPECT_TRUE(near(seen.at(100, 2), seen.at(315, 2)));

    // The two ends need 10 pixels each. Whatever is drawn of them must not reach beyond the width
    // of 10.
    slice->setSize({10, 100}); // too narrow for both ends
    EXPECT_EQ(shot().at(12, 50), black);
}

TEST_F(CanvasTest, ADrawNodeFillsConcaveShapesAndTakesItsColor) {
    DrawNode* node = make<DrawNode>();
    // The corner at (50, 30) cuts a notch into the right side. The point (90, 30) lies in it, and
    // a fill that took the shape for convex would cover it.
    node->polygon({{0, 0}, {100, 0}, {50, 30}, {100, 100}, {0, 100}}, white);
    // A width of 10 reaches 5 to either side of y = 50, so 53 is on the line and 57 is off it.
    node->line({200, 50}, {300, 50}, 10, white);
    // Set after the shapes were added in white, and it still has to tint them.
    node->setColor(red);
    scene->add(node);
    const Pixels seen = shot();
    EXPECT_EQ(seen.at(20, 50), red);
    EXPECT_EQ(seen.at(90, 30), black);
    EXPECT_EQ(seen.at(250, 53), red);
    EXPECT_EQ(seen.at(250, 57), black);
}
