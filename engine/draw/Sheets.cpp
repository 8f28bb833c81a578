#include "engine/draw/Sheets.h"

#include "engine/draw/Canvas.h"

#include <bit>
#include <ranges>

namespace engine {

static Ref<Picture> makeSheet() {
    // In a window one sheet should hold a whole scene. Without one calls cost nothing, and making it does.
    const float side = canvas().hasWindow() ? 4096 : 2048;
    return make<Picture>(Size{side, side}, nullptr);
}

Picture& Sheets::open() {
    if (!open_) open_ = next_ ? std::exchange(next_, nullptr) : makeSheet();
    return *open_;
}

void Sheets::prepare(SDL_Renderer* renderer) {
    open();
    if (!next_) next_ = makeSheet();
    for (Picture* sheet : {open_.get(), next_.get()}) sheet->put(Picture::all, nullptr, renderer);
}

Sheets::Row& Sheets::rowFor(Size room) {
    // Four heights from one power of two to the next: a fifth of a row is lost at most.
    const unsigned step = std::max(8u, std::bit_floor(static_cast<unsigned>(room.h)) / 4);
    const float height = std::ceil(room.h / static_cast<float>(step)) * static_cast<float>(step);
    // The newest first, as what is asked for together is drawn together.
    for (Row& row : rows_ | std::views::reverse)
        if (row.height == height && row.used + room.w <= row.sheet->size().w) return row;
    if (usedHeight_ + height > open().size().h) open_ = nullptr, usedHeight_ = 0;
    return rows_.emplace_back(Row{&open(), std::exchange(usedHeight_, usedHeight_ + height), height});
}

void Sheets::keep(Picture& large) {
    constexpr size_t most = 32;
    const Ref<Picture> latest = &large;
    std::erase(kept_, &large);
    kept_.push_back(latest);
    if (kept_.size() > most) kept_.erase(kept_.begin());
}

Frame Sheets::place(Size size, Picture::Paint paint) {
    constexpr float rim = Picture::rim;
    const Size room{size.w + 2 * rim, size.h + 2 * rim};
    Row& row = rowFor(room);
    const Rect part{row.used + rim, row.y + rim, size.w, size.h};
    row.used += room.w;
    return {row.sheet, part, row.sheet->add(part, std::move(paint))};
}

} // namespace engine
