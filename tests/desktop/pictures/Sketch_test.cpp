/*
 * Draws small sketches from a list written in the test and looks at single pixels of the result to
 * see which part, colour or letter landed there. The fixture reads the list once for each test and
 * keeps the log quiet meanwhile. The last test needs no drawing and goes through the real lists of
 * the checkout for names given twice.
 */
#include "desktop/pictures/Sketch.h"
#include "engine/Engine.h"
#include "engine/draw/Picture.h"
#include "engine/system/Log.h"
#include "server/Checkout.h"

#include <SDL_surface.h>
#include <gmock/gmock.h>

using namespace desktop;
using namespace engine;

namespace {

// Each colour of the group has two shades, which fill $1 and $2. The shirt is 20 wide and 40 high;
// the long shirt takes it over and lays its second shade on the lower half, from 20 down.
constexpr std::string_view list = R"(
colors "cloth"
  blue  #0000ff #000080
  green #00ff00 #008000
drawing "shirt"
  <path d="M0 0H20V40H0Z" fill="$1"/>
drawing "long shirt"
  "shirt"
  <path d="M0 20H20V40H0Z" fill="$2"/>
)";

struct SketchTest : testing::Test {
    // The engine is declared first, so it is there before the sketches and outlives them.
    Engine engine;
    Sketches sketches;
    SketchTest() {
        showLog(false);
        readList(list, "test.txt", [&](ListLine& line) { return sketches.read(line); });
    }
    ~SketchTest() override { showLog(true); }

    // The colour in the middle of a picture of 10 x 10 points.
    uint32_t middle(std::string_view name, std::string_view entry) {
        ListLine line(entry);
        SDL_Surface* surface = sketches.paint(name, {10, 10}, Sketches::readEntry(line).value());
        // The pitch counts bytes and a pixel has four, so this is the sixth pixel of the sixth
        // row. The alpha is cut off below, and the caller of paint frees the surface.
        const uint32_t color = static_cast<uint32_t*>(surface->pixels)[5 * surface->pitch / 4 + 5];
        SDL_FreeSurface(surface);
        return color & 0xFFFFFF;
    }
};

} // namespace

TEST_F(SketchTest, APictureShowsItsPartOfADrawingInTheColourOfItsNumber) {
    // The middle lies about 5 points in. Moved by 0,25 it falls on 5,30, in the dark lower half;
    // at -15,0 with scale 0.2 the 5 points become 25 and reach 10,25, dark as well. At 100,0 it is
    // past the edge and stays 0. With two colours in the group, shirt2_1 is green and shirt2_2 is
    // blue again.
    const std::tuple<std::string_view, std::string_view, uint32_t> cases[] = {
        {"shirt", R"("long shirt" color "cloth" 0)", 0x0000FF},
        {"shirt", R"("long shirt" at 0,25 color "cloth" 0)", 0x000080},
        {"shirt", R"("long shirt" at -15,0 scale 0.2 color "cloth" 0)", 0x000080},
        {"shirt_2-front", R"("shirt" color "cloth" 0)", 0x00FF00},
        {"shirt2_1", R"("shirt" color "cloth" 0)", 0x00FF00},
        {"shirt2_2", R"("shirt" color "cloth" 0)", 0x0000FF},
        {"shirt", R"("shirt" at 100,0 color "cloth" 0)", 0},
    };
    for (const auto& [name, entry, color] : cases) EXPECT_EQ(middle(name, entry), color) << name << entry;
}

TEST_F(SketchTest, WordsStandWhereTheEntryPutsThem) {
    // Starting at 500,0 leaves the shirt outside the picture, so only the words are painted.
    // Columns 22 and 78 of the middle row tell where they stand: a lone H without a place is in
    // the centre and touches neither, while cells gives each H a half of its own.
    const std::tuple<std::string_view, bool, bool> cases[] = {
        {R"("shirt" at 500,0 says "H" 20 on 20,20)", true, false},
        {R"("shirt" at 500,0 says "H" 20 on 80,20)", false, true},
        {R"("shirt" at 500,0 says "HH" 20 cells)", true, true},
        {R"("shirt" at 500,0 says "H" 20)", false, false},
    };
    for (const auto& [entry, left, right] : cases) {
        ListLine line(entry);
        const Sketch sketch = Sketches::readEntry(line).value();
        SDL_Surface* painted = sketches.paint("sign", {100, 40}, sketch);
        const auto* row = static_cast<uint32_t*>(painted->pixels) + 20 * painted->pitch / 4;
        EXPECT_EQ((row[22] & painted->format->Amask) != 0, left) << entry;
        EXPECT_EQ((row[78] & painted->format->Amask) != 0, right) << entry;
        SDL_FreeSurface(painted);
    }
}

TEST_F(SketchTest, WhatCantBeReadIsLogged) {
    // One number after at, a scale of 0 and a drawing without a name are each logged with file and
    // line, and the reading goes on after each.
    pictures().addStandIns("\"a.png\" 9x9 \"shirt\" at 5\n\"b.png\" 9x9 \"shirt\" scale 0\ndrawing\n",
                           "bad.txt");
    for (const char* line : {"bad.txt, line 1", "bad.txt, line 2", "bad.txt, line 3"})
        EXPECT_TRUE(logged(line)) << line;
    SDL_FreeSurface(sketches.paint("c.png", {9, 9}, {.drawings = {"nothing"}}));
    EXPECT_TRUE(logged("There is no drawing nothing."));
}

// The lists share their names: a second drawing would take the place of the first in all its pictures.
TEST(Lists, name_each_drawing_and_each_group_of_colours_once) {
    // One set serves all the lists, so a name used in two files is found too.
    std::set<std::string> named;
    for (const auto& entry : std::filesystem::directory_iterator(inCheckout("resources/pictures"))) {
        std::ifstream file(entry.path());
        for (std::string line; std::getline(file, line);) {
            if (!line.starts_with("drawing ") && !line.starts_with("colors ")) continue;
            // The key reaches from the first word to the last quote, as in drawing "shirt", so a
            // drawing and a group of colours may still share a name.
            EXPECT_TRUE(named.insert(line.substr(0, line.rfind('"') + 1)).second) << entry << ": " << line;
        }
    }
}
