#pragma once

#include "Classes/ui/ShopPage.h"

class TabBar;
namespace engine {
class Label;
}

// The frame of the store and the inventory: title, money, tabs and buttons around one page at a time. A
// tutorial that has opened it works it from above; its own buttons rest then.
class MainShopLayer : public UpperLayer, public ShopFrame {
public:
    MainShopLayer(Building& building, screen::Shop opening);

    // Builds the page anew, also the one that is shown. One that only the store has leaves the inventory.
    void changeLayer(ShopPageId id, std::optional<int> tab = {}, const std::string& search = {});
    void changeInvenShop();
    ShopPage* page() const { return page_; }
    // Without a sound, and whoever is waiting.
    void exitTutoShop();

    const screen::Shop& opening() const override { return opening_; }
    bool inventory() const override { return inventory_; }
    void cash_gold_Check(Lack lack) override;
    Hold holdAll() override { return hold(); }
    Hold holdButtons() override;
    void exitMainShop() override;
    void exitToBuilding() override;

protected:
    void onEnter() override;
    void touchBegan(const engine::Touch& touch) override;
    void backPressed() override;

private:
    void addButtons();
    void showMode(bool inventory);
    void fetchPlayer();
    bool buttonsRest() const { return opening_.guided || !buttonsHeld_.expired(); }
    void leave(int ordinaryMode);

    Building& building_;
    screen::Shop opening_;
    const int openersMode_;
    bool inventory_ = false;
    ShopPageId shown_;
    std::weak_ptr<void> buttonsHeld_;

    engine::Node* switchButton_ = nullptr;
    engine::Sprite *title_ = nullptr, *pageGround_ = nullptr;
    engine::Label* switchLabel_ = nullptr;
    TabBar* tabs_ = nullptr;
    ShopPage* page_ = nullptr;
};
