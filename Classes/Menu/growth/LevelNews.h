#pragma once

#include <vector>

struct ItemData;

// What a level opens.
struct LevelNews {
    explicit LevelNews(int reached);
    // Sets the badges, and what the screens behind them mark as new.
    void mark() const;
    // The tags of what is told in words: a kind of storey, a courier, a regular.
    std::vector<const char*> texts() const;

    const int level;
    std::vector<const ItemData*> furniture;        // of the catalogue
    int kind = 0, deliverySlot = 0, guestSlot = 0; // 0 for none
};
