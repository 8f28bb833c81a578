#pragma once

#include "Classes/Menu/shop/CataloguePage.h"

// The page of the themed sets. Its tabs are the `eTHEMETYPE`s that have something for sale.
class MainThemeLayer : public CataloguePage {
public:
    explicit MainThemeLayer(ShopFrame& shop);

private:
    std::vector<Category> categories() const override;
    Listing list(const Category& category, int floorKind) const override;
};
