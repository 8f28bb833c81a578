/*
 * Draws a text from a strip of equally wide cells that stand in the order of their character
 * codes, from first_ on. If the strip has neither a file nor a drawing, the constructor swaps it
 * for one of the same size that writtenStrip paints with a font, so draw needn't know the
 * difference.
 */
#include "engine/draw/Canvas.h"
#include "engine/scene/Label.h"
#include "engine/system/Files.h"

namespace engine {

// Where a strip has neither a file nor a drawing, its cells show their characters, so that numbers can be
// read.
static Frame writtenStrip(std::string_view file, Size strip, Size cell, char first) {
    const auto paint = [=] {
        Font& font = fonts().bold(std::min(cell.h * 0.9f, cell.w * 1.6f));
        std::vector<Font::Line> lines;
        float x = 0;
        // Ends with the last printable ASCII character, or when no whole cell is left.
        for (char sign = first; sign <= '~' && x + cell.w <= strip.w; ++sign, x += cell.w) {
            const std::string text(1, sign);
            lines.push_back({text, x + (cell.w - font.width(text)) / 2, (cell.h - font.lineHeight()) / 2});
        }
        return font.write(strip, lines, {.outlineWidth = 1});
    };
    // Strips with another first character or cell width are different pictures.
    const std::string key = std::string(file) + ' ' + first + ' ' + std::to_string(cell.w);
    return pictures().painted(key, strip, paint);
}

DigitLabel::DigitLabel(std::string text, std::string_view file, Size cell, char first)
    : text_(std::move(text)), strip_(pictures().file(file)), cell_(cell), first_(first) {
    setAnchor(0.5f, 0.5f);
    if (strip_ && !files().exists(file) && !pictures().drawing(file))
        strip_ = writtenStrip(file, strip_.size(), cell_, first_);
}

void DigitLabel::setText(std::string text) {
    text_ = std::move(text);
    moved();
}

Size DigitLabel::size() const { return {cell_.w * static_cast<float>(text_.size()), cell_.h}; }

void DigitLabel::draw(Canvas& canvas) {
    if (!strip_) return;
    Rect place{0, 0, cell_.w, cell_.h};
    for (const char sign : text_) {
        Frame cell = strip_;
        // With first_ '0' and cells 20 wide, '3' starts 60 into the strip.
        cell.part = {strip_.part.x + static_cast<float>(sign - first_) * cell_.w, strip_.part.y, cell_.w,
                     cell_.h};
        // A character outside the strip leaves an empty cell, as place moves on regardless.
        if (sign >= first_ && cell.part.right() <= strip_.part.right()) canvas.quad(cell, place, tint());
        place.x += cell_.w;
    }
}

} // namespace engine
