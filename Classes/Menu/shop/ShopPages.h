#pragma once

#include "Classes/ui/ShopPage.h"

#include <span>

// A tab of the shop's frame, and the page behind it.
struct ShopPageRow {
    ShopPageId id;
    const char* caption;
    const char* background; // one without an ending has words in it, and so a file for each language
    ShopPage* (*make)(ShopFrame&);
};

// From left to right.
std::span<const ShopPageRow> shopPages(bool inventory);
