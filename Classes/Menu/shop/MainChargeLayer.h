#pragma once

#include "Classes/Menu/shop/BoxedPage.h"
#include "Classes/Menu/shop/Exchange.h"

class ClippedList;
class TabBar;

// The page of the exchange: five products on each tab, and a question before each purchase.
class MainChargeLayer : public BoxedPage {
public:
    // Places for hearts are not on sale in the game as it stands.
    explicit MainChargeLayer(ShopFrame& shop, bool heartSlots = false);

    void open(std::optional<int> tab, const std::string& search) override;
    void set_state_Tap(exchange::Kind kind);

private:
    void SetUI_Info_Box(exchange::Kind kind, int row);

    const int kinds_;
    TabBar* tabs_;
    ClippedList* strip_;
};
