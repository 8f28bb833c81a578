#pragma once

#include "Classes/data/rules/Gacha.h"

class ShopLayer;

// The ground shop's two gacha machines, their prices and the plates of all three stands.
class Machines {
public:
    explicit Machines(ShopLayer& shop) : shop_(shop) {}

    // Does nothing while its question is under way.
    void get_gacha_price();
    // None until the servers have told it.
    std::optional<Price> price(eGachaType machine) const { return gachaPrices_[machine]; }
    void displayGacha();

private:
    void addPlate(int stand, const std::string& caption, const char* icon = nullptr);

    ShopLayer& shop_;
    gacha::Prices gachaPrices_;
    std::weak_ptr<void> asking_;
};
