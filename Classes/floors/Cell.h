#pragma once

#include "engine/Geometry.h"

// A cell of a storey's floor. Row 0 is in front, and the rows behind it slant to the right; places are those
// of the storey's object layer.
struct Cell {
    static constexpr int columns = 18, rows = 10;
    static constexpr int widest = 6; // steps by which a storey can be widened, one column on each side

    int column = 0, row = 0;
    bool operator==(const Cell&) const = default;

    constexpr engine::Vec2 corner() const { return {float(100 * column + 40 * row), float(18 * row)}; }
    // Where a figure stands, and the middle of a tile's lower edge.
    constexpr engine::Vec2 walkPoint() const { return corner() + engine::Vec2{70, 0}; }
    // The middle of its column's wallpaper.
    constexpr engine::Vec2 wallPoint() const { return {float(100 * column + 450), 419}; }
    // The z-order of what stands here.
    constexpr int depth() const { return row >= 0 && row < rows ? column + 200 - 20 * row : 0; }

    constexpr bool onFloor() const { return column >= 0 && column < columns && row >= 0 && row < rows; }
    // No furniture stands in these rows.
    constexpr bool isAisle() const { return row == 0 || row == 3 || row == 4 || row == 7 || row == 8; }
    // The columns of a storey that has been widened so many times.
    static constexpr int firstOpen(int extension) { return widest - extension; }
    static constexpr int lastOpen(int extension) { return columns - 1 - firstOpen(extension); }
    constexpr bool isOpen(int extension) const {
        return column >= firstOpen(extension) && column <= lastOpen(extension);
    }

    // Of a figure that stands there.
    static constexpr Cell ofFigure(engine::Vec2 place) {
        const int row = int(place.y / 18);
        return {int((place.x - 70 - 40 * float(row)) / 100), row};
    }
};
