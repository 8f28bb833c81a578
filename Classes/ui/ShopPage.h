#pragma once

// What the shop's frame asks of a page, and a page of the frame. A page joins by its row in
// Menu/shop/ShopPages.cpp.

#include "Classes/data/Singleton.h"
#include "Classes/data/rules/Purchase.h"
#include "Classes/ui/Screens.h"
#include "Classes/ui/UpperLayer.h"

// Its bars follow the player's money by themselves. The purchase log is `Purchase`'s.
class ShopFrame {
public:
    virtual ~ShopFrame() = default;

    // As it was opened, with `guided` and whatever else the opener has to tell a page.
    virtual const screen::Shop& opening() const = 0;
    virtual bool inventory() const = 0;
    // The storey that the pages act on, and that the building shows when the shop has closed.
    int floorNum = 1;

    // Says what is lacking and offers the exchange.
    virtual void cash_gold_Check(Lack lack) = 0;
    // While someone keeps the first, neither frame nor page hears anything. With the second the page goes on,
    // but tabs, close button and back key rest, and the switch to the inventory is hidden.
    [[nodiscard]] virtual Hold holdAll() = 0;
    [[nodiscard]] virtual Hold holdButtons() = 0;

    // As the close button does.
    virtual void exitMainShop() = 0;
    // For a page that has begun something in the building: without a sound, back at the frame's storey in the
    // normal view or in decorating.
    virtual void exitToBuilding() = 0;
};

// It stands on the frame until another tab is chosen, and hears touches together with it.
class ShopPage : public UpperLayer {
public:
    explicit ShopPage(ShopFrame& shop) : UpperLayer(part), frame(shop) {}

    // Called once, when it stands in the scene: with the opener's tab and the tag of an item to look for, or
    // with neither when the player has chosen the page.
    virtual void open(std::optional<int> tab, const std::string& search) = 0;
    // The back key: true when it has closed a box of the page, so that the shop stays. A box that is a popup
    // needs none of this.
    virtual bool closeBox() { return false; }

protected:
    bool guided() const { return frame.opening().guided; }

    ShopFrame& frame;
};

// Where `screen::ShopAgain` leads. The pages that sell furniture or clothes note each list that they show.
struct LastShop : Singleton<LastShop> {
    ShopPageId page = ShopPageId::interior;
    int tab = 0;
    std::string item; // the tag of the last one that was taken out to be placed
};
