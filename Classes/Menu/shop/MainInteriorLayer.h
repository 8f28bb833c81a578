#pragma once

#include "Classes/Menu/shop/CataloguePage.h"

// The page of ordinary furniture. Its tabs are 0 floor items, 1 wall items, 2 chairs, 3 tables, 4 food
// stands, 5 counters, 6 tiles and 7 wallpaper.
class MainInteriorLayer : public CataloguePage {
public:
    explicit MainInteriorLayer(ShopFrame& shop);

private:
    std::vector<Category> categories() const override;
    Listing list(const Category& category, int floorKind) const override;
};
