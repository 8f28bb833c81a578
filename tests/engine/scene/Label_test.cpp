/*
 * Checks the measuring, line breaking and painting of labels, and what happens when a font is
 * missing. Sizes must be right as soon as a label is changed, without drawing it, so most tests
 * compare size() with widths measured straight from the font. Painting is watched separately, by
 * counting the pages the font has written after each drawing.
 */
#include "engine/scene/Label.h"

#include "engine/Engine.h"
#include "engine/Loop.h"
#include "engine/draw/Canvas.h"
#include "engine/system/Files.h"
#include "engine/system/Log.h"

#include <gmock/gmock.h>

using namespace engine;

static const std::string file = "Fonts/GodoM.otf";

static float written(const std::string& text) { return std::ceil(fonts().get(file, 24).width(text) / 2) * 2; }

TEST(Label, HasItsSizeBeforeItIsDrawnAndAfterEachChange) {
    Engine engine;
    const Ref<Label> label = make<Label>("안녕", file, 24);
    const Size one = label->size();
    EXPECT_EQ(one.w, written("안녕"));
    EXPECT_GE(one.h, 24);

    // An outline leaves the size alone.
    label->setOutline(black, 3);
    EXPECT_EQ(label->size(), one);
    label->setText("안녕하세요");
    EXPECT_EQ(label->size(), (Size{written("안녕하세요"), one.h}));
    EXPECT_EQ(label->box().x, -label->size().w / 2);
    label->setText("안녕\n하세요");
    // The line height is the step from one line to the next. Two lines therefore measure the
    // height of one plus 50, not 100.
    label->setLineHeight(50);
    EXPECT_EQ(label->size(), (Size{written("하세요"), one.h + 50}));
    // A 0 in the box leaves that side to the text: the width is fixed at 300 and the height is
    // still that of two lines.
    label->setBox({300, 0});
    EXPECT_EQ(label->size(), (Size{300, one.h + 50}));
    label->setSize({300, 20});
    EXPECT_EQ(label->size(), (Size{300, 20}));

    label->setBox({});
    // A font size of 0 gives an empty label that keeps its text.
    label->setFont(file, 0);
    EXPECT_EQ(label->size(), Size{});
    EXPECT_EQ(label->text(), "안녕\n하세요");
}

TEST(Label, BreaksLinesBetweenWordsAndLongWordsBetweenCharacters) {
    Engine engine;
    // The wrap width is the measured width of fits, and widest is the longest line expected. With
    // room for four syllables, "네 가나다라마바사" breaks into 네, 가나다라 and 마바사. An empty fits gives a
    // width of 0, which means no wrapping. The last text ends within a character, and the broken
    // bytes add no width.
    const struct {
        const char *text, *fits, *widest;
        int lines;
    } cases[] = {
        {"우리 가게에 오신 것을 환영합니다", "우리 가게에 오신", "우리 가게에 오신", 2},
        {"우리 가게에 오신 것을 환영합니다", "우리 가게에 오", "우리 가게에", 3},
        {"one two three", "one two", "one two", 2},
        {"가나다라마바사", "가나다", "가나다", 3},
        {"네 가나다라마바사", "가나다라", "가나다라", 3},
        {"첫째 줄\n\n셋째 줄\n", "", "첫째 줄", 4},
        {"빈칸으로 끝나요   ", "빈칸으로 끝나요", "빈칸으로 끝나요", 1},
        {"가나", "i", "가", 2},
        {"가\xEA\xB0", "", "가", 1},
    };
    for (const auto& [text, fits, widest, lines] : cases) {
        const Ref<Label> label = make<Label>(text, file, 24);
        label->setWrapWidth(fonts().get(file, 24).width(fits));
        EXPECT_EQ(label->lineCount(), lines) << text;
        EXPECT_EQ(label->size().w, written(widest)) << text;
    }
}

TEST(Label, IsPaintedOnceWhenItIsFirstSeen) {
    Engine engine;
    const Ref<Layer> layer = make<Layer>();
    const Ref<Label> seen = make<Label>("보여요", file, 24), hidden = make<Label>("숨어요", file, 24);
    layer->add(seen);
    layer->add(hidden);
    hidden->setVisible(false);
    const Font& font = fonts().get(file, 24);

    // Draws the layer and returns the font's running total, so a label that is painted again
    // raises it by one and a reused one doesn't.
    const auto pagesAfterDrawing = [&] {
        canvas().drawOffScreen(*layer, {100, 50});
        return font.pagesWritten();
    };
    EXPECT_EQ(pagesAfterDrawing(), 1);
    // Setting the same text or tinting the node needs no new painting. Changing the text's own
    // colour does.
    seen->setText("보여요");
    seen->setColor(black);
    EXPECT_EQ(pagesAfterDrawing(), 1);
    seen->setTextColor(black);
    EXPECT_EQ(pagesAfterDrawing(), 2);
    hidden->setVisible(true);
    EXPECT_EQ(pagesAfterDrawing(), 3);
}

TEST(Label, FallsBackToAnInstalledFontOfTheSameWeight) {
    Engine engine;
    const std::string regular = fonts().installed("Fonts/GodoM.otf"),
                      bold = fonts().installed("Fonts/GodoB.otf");
    EXPECT_NE(regular, bold);

    const auto width = [](const std::string& font) { return fonts().get(font, 24).width("Hello"); };
    const std::string coming = files().writable() + "coming.otf", broken = files().writable() + "broken.otf";
    // No file exists under this name yet, so the installed regular font stands in.
    EXPECT_EQ(width(coming), width(regular));
    std::filesystem::copy(bold, coming);
    // The font that arrived is looked for again after a frame has passed.
    loop().frame();
    EXPECT_EQ(width(coming), width(bold));
    files().write(broken, "no font");
    EXPECT_EQ(width(broken), width(regular));
}

TEST(Label, HasAnEstimatedSizeWhereNoFontIsInstalled) {
    Engine engine;
    clearLog();
    // Searches a folder without fonts. Sizes are estimated instead, and asking for two font sizes
    // must still log just one line.
    Fonts none("/nowhere/");
    EXPECT_GT(none.get(file, 24).width("안녕"), 30);
    EXPECT_GT(none.get(file, 30).lineHeight(), 30);
    EXPECT_EQ(logged().size(), 1);
}

TEST(DigitLabel, TakesOneCellForEachSign) {
    Engine engine;
    pictures().addStandIns("\"number.png\" 120x17\n", "test");
    // Five signs of 12 make 60, the comma included.
    const Ref<DigitLabel> label = make<DigitLabel>("1,024", "number.png", Size{12, 17});
    EXPECT_EQ(label->size(), (Size{60, 17}));
    label->setText("7");
    EXPECT_EQ(label->box(), (Rect{-6, -8.5f, 12, 17}));
}
