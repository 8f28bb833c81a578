#pragma once

#include "Classes/Menu/clothes/ClothesPage.h"
#include "Classes/Menu/clothes/Fitting.h"

class BuyListBox;

// The page of the shop that sells clothes: a whole outfit is tried on, and then paid for at once.
class MainClothesLayer : public ClothesPage {
public:
    explicit MainClothesLayer(ShopFrame& shop);

private:
    void fillGrid(const ClothesPart& clothes) override;
    void confirm() override;
    void resetCharacter() override;
    bool isTap(const engine::Touch& touch) const override { return wasTap(touch); }
    void touchEnded(const engine::Touch& touch) override;

    void clickItems(const Garment& garment);
    void buyItem(BuyListBox& box);

    Fitting fitting_;
};
