#pragma once

#include "Classes/Menu/clothes/ClothesPage.h"

// The wardrobe: owned clothes are tried on the figure, and what it shows can be made the player's outfit.
class InventoryLayer : public ClothesPage {
public:
    explicit InventoryLayer(ShopFrame& shop);

private:
    void fillGrid(const ClothesPart& clothes) override;
    void confirm() override;
    void resetCharacter() override;
    bool isTap(const engine::Touch& touch) const override { return stayedWithin(touch, 55); }

    engine::Label* emptyListLabel_;
};
