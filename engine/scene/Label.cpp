/*
 * Turns a text into placed lines, and those into a picture. Every setter goes through set, which
 * drops the layout and the painting. layout() builds the lines again when a size, a line count or
 * a drawing asks for them; draw() hands them to a picture that is kept until the next change.
 * Lines are broken by byte positions, but only between whole characters.
 */
#include "engine/scene/Label.h"

#include "engine/draw/Canvas.h"
#include "engine/system/Utf8.h"

namespace engine {

Label::Label(std::string text, std::string font, float fontSize)
    : text_(std::move(text)), font_(std::move(font)), fontSize_(fontSize) {
    setAnchor(0.5f, 0.5f);
}

// Both caches go before moved() is called, so whoever asks for the size from there on gets the new
// one. T comes from the field alone, and the value is converted to it.
template<class T> void Label::set(T& field, std::type_identity_t<T> value) {
    if (field == value) return;
    field = std::move(value);
    layout_.reset();
    painted_ = {};
    moved();
}

void Label::setText(std::string text) { set(text_, std::move(text)); }

void Label::setFont(std::string file, float fontSize) {
    set(font_, std::move(file));
    set(fontSize_, fontSize);
}

void Label::setTextColor(Color color) { set(ink_.letters, color); }

// The width is rounded up, 1.2 to 2, so the margin that layout() and draw() add stays in whole
// pixels.
void Label::setOutline(Color color, float width) {
    set(ink_.outline, color);
    set(ink_.outlineWidth, static_cast<int>(std::ceil(width)));
}

void Label::setWrapWidth(float width) { set(wrapWidth_, width); }
void Label::setBox(Size box) { set(box_, box); }
void Label::setLineHeight(float height) { set(lineHeight_, height); }

void Label::setAlign(Align align, VAlign vertical) {
    set(align_, align);
    set(vertical_, vertical);
}

int Label::lineCount() const { return layout().lineCount; }
Size Label::size() const { return layout().size; }

// --- Where its lines stand

// How many bytes of a line stay on it when the rest has to go below.
static size_t fitting(const std::string& line, float limit, const Font& font) {
    const auto letters = characters(line);
    const auto fits = [&](std::string_view last) {
        return font.width(line.substr(0, last.data() + last.size() - line.data())) <= limit;
    };
    // A long text is not measured whole for each of its lines.
    size_t most = 16;
    while (most < letters.size() && fits(letters[most - 1])) most *= 2;
    const auto end = letters.begin() + static_cast<long>(std::min(most, letters.size()));
    // The doubling above stops at a stretch that holds the first letter too many, or at the end of
    // the line; halving then finds that letter. This counts on a longer beginning never being
    // narrower.
    const auto over = std::partition_point(letters.begin(), end, fits);
    if (over == letters.end()) return line.size();
    // A blank right at the first letter too many counts as well, so a word that just fits stays.
    // With room for 7 letters, "hello world" breaks at byte 5. Leading blanks are no place to
    // break.
    const size_t blank = line.rfind(' ', over->data() - line.data());
    if (blank != line.npos && line.find_first_not_of(' ') < blank) return blank;
    // A word wider than the limit is cut inside. At least one letter stays, or wrap() would never
    // end.
    return over == letters.begin() ? over->size() : over->data() - line.data();
}

// Adds a line, or several when it is longer than the limit.
static void wrap(std::string line, float limit, const Font& font, std::vector<Font::Line>& lines) {
    // Blanks around a break vanish: "hello world" kept to 5 gives "hello" and goes on with
    // "world". An empty line still adds one entry, and without a limit the line goes in whole.
    while (limit > 0) {
        const size_t kept = fitting(line, limit, font), next = line.find_first_not_of(' ', kept);
        if (next == line.npos) {
            line.resize(kept);
            break;
        }
        lines.push_back({line.substr(0, line.find_last_not_of(' ', kept - 1) + 1), 0, 0});
        line.erase(0, next);
    }
    lines.push_back({std::move(line), 0, 0});
}

static std::vector<Font::Line> split(std::string_view text, float limit, const Font& font) {
    std::vector<Font::Line> lines;
    std::string line;
    for (const std::string_view letter : characters(text)) {
        if (letter == "\n") wrap(std::exchange(line, {}), limit, font, lines);
        // Control characters and broken ones have no picture.
        else if (letter.size() > 1 || letter[0] >= ' ')
            line += letter;
    }
    // The last line has no line break after it. It is added even when empty, so the result has at
    // least one line.
    wrap(std::move(line), limit, font, lines);
    return lines;
}

// Counts on the order of the enum: 0, 0.5 and 1 of the spare room.
static float share(Align align) { return static_cast<float>(align) / 2; }
static float share(VAlign align) { return static_cast<float>(align) / 2; }

// A label that stands by its middle then begins on a whole pixel, and its letters are sharp.
static float even(float length) { return std::ceil(length / 2) * 2; }

const Label::Layout& Label::layout() const {
    if (layout_) return *layout_;
    Layout& all = layout_.emplace();
    if (!text_.empty() && fontSize_ > 0) {
        all.font = &fonts().get(font_, fontSize_);
        const Font& font = *all.font;
        all.lines = split(text_, box_.w > 0 ? box_.w : wrapWidth_, font);
        // Counted before the box cuts lines off, so lineCount() also tells of those that don't
        // show.
        all.lineCount = static_cast<int>(all.lines.size());
        const float letters = font.lineHeight(), step = lineHeight_ > 0 ? lineHeight_ : letters;
        // A line fits with more than half of it: an installed font may be taller than the one that was meant.
        const float fit = 1 + std::max(0.0f, std::round((box_.h - letters) / step));
        // With letters and step of 20, a box 50 high gives 1 + round(1.5) = 3 lines, one 49 high
        // only 2.
        if (box_.h > 0 && fit < static_cast<float>(all.lines.size()))
            all.lines.resize(static_cast<size_t>(fit));

        std::vector<float> widths;
        for (const Font::Line& line : all.lines) widths.push_back(font.width(line.text));
        all.block.w = even(std::ranges::max(widths));
        all.block.h = even(letters + step * static_cast<float>(all.lines.size() - 1));
        const auto margin = static_cast<float>(ink_.outlineWidth);
        for (size_t i = 0; i < all.lines.size(); ++i) {
            // Whole pixels within the page, moved in by the margin to leave room for the outline.
            all.lines[i].x = margin + std::floor((all.block.w - widths[i]) * share(align_));
            all.lines[i].y = margin + std::round(step * static_cast<float>(i));
        }
    }
    all.size = {box_.w > 0 ? box_.w : all.block.w, box_.h > 0 ? box_.h : all.block.h};
    return all;
}

void Label::draw(Canvas& canvas) {
    const Layout& all = layout();
    if (all.block.w == 0) return;
    const auto margin = static_cast<float>(ink_.outlineWidth);
    const Size page{all.block.w + 2 * margin, all.block.h + 2 * margin};
    if (!painted_) {
        // The function holds copies of the lines and the ink, so it needs nothing of the label
        // when it runs; the font it only points to.
        auto paint = [page, lines = all.lines, ink = ink_, font = all.font] {
            return font->write(page, lines, ink);
        };
        painted_ = {make<Picture>(page, std::move(paint)), {0, 0, page.w, page.h}};
    }
    // Heights count from below: a block of 40 in a box of 100 begins at 60 for Top and at 0 for
    // Bottom. Taking off the margin below keeps the letters in place whatever the outline.
    const Vec2 corner{(all.size.w - all.block.w) * share(align_),
                      (all.size.h - all.block.h) * (1 - share(vertical_))};
    canvas.quad(painted_, {corner.x - margin, corner.y - margin, page.w, page.h}, tint());
}

} // namespace engine
