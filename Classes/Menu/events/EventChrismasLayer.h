#pragma once

#include "Classes/Menu/events/Snowflakes.h"
#include "Classes/ui/widgets/TapPopup.h"

// The shop of the Christmas event: five pieces of furniture for snowflakes, and snowflakes for diamonds.
class EventChrismasLayer : public TapPopup {
public:
    // The function runs when the player's snowflakes have changed.
    explicit EventChrismasLayer(std::function<void()> counted = nullptr);

private:
    void setUI_ShopType();
    void addArea(engine::Vec2 corner, engine::Size size, Tapped tapped);
    void showCount();

    void buyItem_UI(const snowflakes::Item& item);
    void remove_Item_purchase_frame();

    void Snow_purchase_frame_create();
    void SetUI_buy_Snow(const snowflakes::Pack& pack);
    void SetUI_lack_Snow();

    std::function<void()> counted_;
    engine::Label* snowCountLabel_ = nullptr;
    engine::Node* itemFrame_ = nullptr;
};
