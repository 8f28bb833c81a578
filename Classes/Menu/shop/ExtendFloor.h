/*
 * Declares a page whose two tabs share one tab bar, one row of tiles and two labels. The widgets
 * are held by bare pointers that start out null, and the types declared ahead are only pointed or
 * referred to here.
 */
#pragma once

#include "Classes/Menu/shop/BoxedPage.h"

class ClippedList;
class TabBar;
struct Offer;
struct Purchase;
namespace engine {
class Label;
}

// The page of the shop that widens a storey, or adds one.
class ExtendFloor : public BoxedPage {
public:
    enum Tab { widening, adding };
    explicit ExtendFloor(ShopFrame& shop) : BoxedPage(shop, Clicks::never) {}

    void open(std::optional<int> tab, const std::string& search) override;

private:
    void changeTap(int tab);
    void stepStorey(int by);
    void createExtend();
    void createAdd();
    void addTile(engine::Node* tile, const Offer& offer);

    void pick(const Offer& offer);
    void buy(Price price);
    void addStorey(const Purchase& purchase);

    TabBar* tabs_ = nullptr;
    ClippedList* row_ = nullptr;
    engine::Label *floorNumberLabel = nullptr, *noticeLabel = nullptr;
    int curTab = widening;
};
