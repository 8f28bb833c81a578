#pragma once

#include "Classes/floors/furniture/Pieces.h"

#include <span>

// What is where on one storey. It keeps no marks of its own but reads the records, so it cannot fall out of
// step with them; like a pointer into their lists it is good until those change.
struct PlacementGrid {
    int floor = 1, floorKind = 1, extension = 0;
    std::span<const ItemData* const> placed{};
    std::span<const ItemData> pending{}; // put down here, while the server's answer is awaited
    // A placed piece that is being moved, at the cell that it has come to. It takes no cells meanwhile.
    const ItemData* lifted = nullptr;

    // --- Cells. Blocked ones are those not opened yet, the aisles, and where a sport has its equipment.
    bool isBlocked(int category, Cell cell) const;
    bool getEquipItem(int category, Cell cell) const;   // blocked or taken
    bool getLoadingItem(int category, Cell cell) const; // a pending piece has its anchor there
    // Whether one of the cells that the item covers is so.
    bool meetsTaken(const ItemData& item) const;
    bool meetsLoading(const ItemData& item) const;

    // --- Placed pieces, by their anchors; the lifted one is passed over. Without riders unless asked for.
    const ItemData* at(int category, Cell cell) const;
    const ItemData* at(PieceKind kind, Cell cell) const;
    // The counter at the rider's cell, if that is empty or its own.
    const ItemData* counterFor(const ItemData& rider) const;
    // The tile, wallpaper or counter whose place such a piece would take.
    const ItemData* rivalOf(const ItemData& item) const;
    // A pending piece hides it, or is about to stand on it.
    bool isAwaited(const ItemData& item) const;

    // --- Chairs. A table counts by its anchor, also while it is lifted.
    bool hasTable(Cell cell) const;
    bool facesTable(const ItemData& chair) const;
    void turnToTable(ItemData& chair) const; // the left one of two

    // --- A shop takes only so many tables, chairs, counters and stands. Pending ones count.
    int count(PieceKind kind) const;
    int limit(PieceKind kind) const;
    bool isBuyable(PieceKind kind) const { return count(kind) < limit(kind); }
};
