#pragma once

#include "Classes/data/rules/Gacha.h"
#include "Classes/ui/UpperLayer.h"

class PrizeStrip;
class ShopLayer;

// One draw at a machine of the ground shop: what it may give, the payment, its show, and what it has given.
// The prize goes to the mailbox before the show begins.
class GachaLayer : public UpperLayer {
public:
    GachaLayer(ShopLayer& shop, eGachaType type);

protected:
    void onEnter() override;
    void touchBegan(const engine::Touch& touch) override;
    void touchMoved(const engine::Touch& touch) override;

private:
    void showItemList();
    void addPrize(const gacha::Prize& prize);
    void addDrawButton();
    std::optional<Price> price() const;
    void popupItemDetail(const gacha::Prize& prize);

    void startDraw();
    void gachaAction();
    void rewardItem();

    const engine::Weak<ShopLayer> shop_;
    const eGachaType gachaType_;
    gacha::Offer offer_;
    PrizeStrip* strip_ = nullptr;
    bool touchMoved_ = false;
};
