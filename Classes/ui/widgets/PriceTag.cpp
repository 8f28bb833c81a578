/*
 * Puts a price together from a plate, the picture of its currency and the amount.
 */
#include "Classes/ui/widgets/PriceTag.h"

#include "Classes/ui/widgets/Layout.h"
#include "Classes/ui/widgets/Style.h"

using namespace engine;

Sprite* currencyIcon(Price price) {
    return sprite(price.diamonds ? "UI/Dialog/Confirm/Icon_Cash.png" : "UI/Dialog/Confirm/Icon_Coin.png");
}

Sprite* priceTag(Price price, Vec2 offset) {
    Sprite* plate = sprite("UI/Dialog/Confirm/Frame_Money.png");
    const auto [w, h] = plate->size();
    plate->put(currencyIcon(price), {.at = {0, h / 2}, .anchor = byLeft});
    // On a plate of 200 by 60, an offset of {-10, 2} makes the amount end at {190, 32}; longer
    // ones grow leftwards.
    plate->put(styledLabel(std::to_string(price.amount), {.size = 28}),
               {.at = Vec2{w, h / 2} + offset, .anchor = byRight});
    return plate;
}
