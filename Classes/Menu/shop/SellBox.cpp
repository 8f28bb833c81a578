/*
 * Lets the player choose how many pieces of one stored item to sell and shows what they bring. The
 * arrows go through step(), which keeps the count in range and rewrites both labels; the sell
 * button then hands the count to the callback, and cancel hands it 0.
 */
#include "Classes/Menu/shop/SellBox.h"

#include "Classes/Menu/parts/ItemIcon.h"
#include "Classes/Menu/shop/ItemTile.h"
#include "Classes/floors/furniture/FurniturePurchase.h"
#include "Classes/ui/widgets/Layout.h"
#include "Classes/ui/widgets/Style.h"

using namespace engine;

SellBox::SellBox(Controls& controls, const ItemData& definition, int owned, std::function<void(int)> answered)
    : tag_(definition.tag), sellCountMax_(owned) {
    Sprite* panel = put(sprite("Frame_Sell.png"), {.at = {650, 350}});
    panel->put(textLabel("general_sell", rimmed(40, {194, 29, 26})),
               {.at = {15, panel->size().h - 35}, .anchor = byLeft});
    put(itemIcon(definition), {.at = {522.5f, 370}});
    countLabel_ = put(styledLabel("", {.size = 34, .color = white}), {.at = {760, 400}});
    priceLabel_ = put(styledLabel("", {.size = 34, .color = white}), {.at = {840, 328}, .anchor = byRight});

    // The count is read when the button is tapped, not when it is built, so the callback gets what
    // the label shows.
    controls.add(addItemButton(*this, "UI/Dialog/Button_Orange_1_", "general_sell", orangeInk, {760, 240},
                               [this, answered] { answered(sellCount_); }));
    controls.add(addItemButton(*this, "UI/Dialog/Button_Gray_5_", "general_cancel", greyInk, {540, 240},
                               [answered] { answered(0); }));
    controls.add(addArrow(*this, "Button_Arrow_Plus_", {830, 405}, [this] { step(1); }));
    controls.add(addArrow(*this, "Button_Arrow_Minus_", {660, 405}, [this] { step(-1); }));
    // Both labels start out empty. A step of 0 keeps the count at 1 and fills them in, so it has
    // to come after they are made.
    step(0);
}

void SellBox::step(int by) {
    // The count runs from 1 to the maximum and wraps at both ends. With 5 owned, one up from 5
    // gives (4 + 1 + 5) % 5 + 1 = 1, and one down from 1 gives (0 - 1 + 5) % 5 + 1 = 5. The
    // maximum is the divisor, so at least one piece must be owned.
    sellCount_ = (sellCount_ - 1 + by + sellCountMax_) % sellCountMax_ + 1;
    countLabel_->setText(std::to_string(sellCount_));
    priceLabel_->setText(std::to_string(resaleOf(tag_, SoldFrom::Inventory, sellCount_)));
}
