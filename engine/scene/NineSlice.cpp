/*
 * Draws a picture in three by three parts, so that a resized one keeps its corners while its
 * middle stretches. divide() cuts each axis on its own, and draw() pairs the rows with the
 * columns.
 */
#include "engine/draw/Canvas.h"
#include "engine/scene/Sprite.h"

namespace engine {

NineSlice::NineSlice(Frame frame, Rect centre) : Sprite(std::move(frame)), centre_(centre) {
    const auto [width, height] = picture().size();
    // Without a centre, thirds are used: a picture of 30 by 60 gets {10, 20, 10, 20}.
    if (centre == Rect{}) centre_ = {width / 3, height / 3, width / 3, height / 3};
}

NineSlice* NineSlice::file(std::string_view name, Rect centre) {
    Frame found = pictures().file(name);
    return found ? make<NineSlice>(found, centre) : nullptr;
}

namespace {
// A stretch of the picture and where it goes.
struct Stretch {
    float from, length, to, shown;
};
} // namespace

// The middle takes what the ends leave; a side that is too short for both ends is shared between them.
static std::array<Stretch, 3> divide(float picture, float start, float middle, float shown) {
    // The clamps keep all three parts inside the picture. With 10, 10 and 10 of 30, a length of
    // 100 shows 10, 80 and 10; a length of 12 gives a fit of 0.6 and shows 6, 0 and 6.
    start = std::clamp(start, 0.0f, picture);
    middle = std::clamp(middle, 0.0f, picture - start);
    float end = picture - start - middle;
    float fit = start + end > shown ? shown / (start + end) : 1;
    float shownMiddle = std::max(0.0f, shown - start - end);
    return {{{0, start, 0, start * fit},
             {start, middle, start * fit, shownMiddle},
             {start + middle, end, shown - end * fit, end * fit}}};
}

void NineSlice::draw(Canvas& canvas) {
    const Rect part = picture().part;
    Frame cell = picture();
    const auto columns = divide(part.w, centre_.x, centre_.w, size().w);
    for (const Stretch& row : divide(part.h, centre_.y, centre_.h, size().h)) {
        for (const Stretch& column : columns) {
            if (row.shown <= 0 || column.shown <= 0) continue;
            cell.part = {part.x + column.from, part.y + row.from, column.length, row.length};
            // Rows count from the top, the canvas from below, hence the turned height.
            canvas.quad(cell, {column.to, size().h - row.to - row.shown, column.shown, row.shown}, tint());
        }
    }
}

} // namespace engine
