#pragma once

#include "Classes/Menu/shop/CataloguePage.h"

// The page of equipment for the sport floors. Its tabs are 0 swimming, 1 bowling, 2 baseball and 3 golf, each
// from a level on.
class MainMinigameLayer : public CataloguePage {
public:
    explicit MainMinigameLayer(ShopFrame& shop);

private:
    std::vector<Category> categories() const override;
    Listing list(const Category& category, int floorKind) const override;
    std::optional<int> tabOfStorey(int floorKind) const override;
    std::optional<int> storeyOfTab(int tab) const override;
};
