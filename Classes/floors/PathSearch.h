#pragma once

// How a figure gets from one cell to another.

#include "Classes/floors/Cell.h"

#include <array>
#include <functional>
#include <vector>

// A value for each cell.
template<class T> struct CellGrid {
    std::array<std::array<T, Cell::rows>, Cell::columns> values{};
    T& operator[](Cell cell) { return values[cell.column][cell.row]; }
    const T& operator[](Cell cell) const { return values[cell.column][cell.row]; }
};

using Walls = CellGrid<bool>;
// From the goal back to the start; empty where there is no way. Who stays has its cell twice.
using Path = std::vector<Cell>;

// What isn't open yet, what is taken outside the aisles, and all in front of the first row.
Walls wallsOf(int extension, const std::function<bool(Cell)>& isTaken, int firstRow = 0);

// A shortest way of 55 steps at most, along the start's row first. Start and goal may be walls.
Path pazeAlgorithm(Walls walls, Cell start, Cell goal);
