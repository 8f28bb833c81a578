/*
 * Asks the servers for the gacha prices, hangs a plate under each of the three stands when the
 * answer comes, and puts the two machines' animated scenes on the shop's object layer. The plates
 * take their places from the boutique's stands, which must be there first.
 */
#include "Classes/floors/ground/Machines.h"

#include "Classes/floors/ShopLayer.h"
#include "Classes/ui/shows/SceneShow.h"
#include "Classes/ui/widgets/Layout.h"
#include "Classes/ui/widgets/Style.h"

using namespace engine;

void Machines::get_gacha_price() {
    if (!asking_.expired()) return;
    // The callback holds this token and asking_ only watches it. Once the query lets go of its
    // callback, the token expires and the next call may ask again, with no flag to reset.
    const auto asking = std::make_shared<char>();
    asking_ = asking;
    const auto arrived = [this, asking](const std::string& answer) {
        gachaPrices_ = gacha::readPrices(answer);
        const auto told = [&](eGachaType type) {
            // A price that is missing from the answer shows the amount of a default Price.
            return std::to_string(price(type).value_or(Price{}).amount);
        };
        addPlate(Boutique::adStand, "FREE");
        addPlate(Boutique::normalStand, told(gachaNormal), "UI/Dialog/UnderGroundingShop/Icon_Coin.png");
        addPlate(Boutique::premiumStand, told(gachaPremium), "UI/Dialog/UnderGroundingShop/Icon_Cash.png");
    };
    Query("gatcha_price_all?")
        .send({.owner = &shop_, .refusal = Refusal::NoCatalogue, .done = arrived, .dispensable = true});
}

void Machines::addPlate(int stand, const std::string& caption, const char* icon) {
    const float x = shop_.boutique.machineStands[stand]->box().middle().x - 25;
    Sprite* plate = shop_.objectLayer()->put(shopPicture("namelabel"), {.at = {x, 70.5f}, .z = 130});
    const float middle = plate->size().h / 2;
    plate->put(styledLabel(caption, {.size = 25}), {.at = {125, middle}, .anchor = byRight, .z = 13});
    // The free stand passes no icon, so its plate carries the caption alone.
    if (icon) plate->put(sprite(icon), {.at = {5, middle}, .z = 12});
}

void Machines::displayGacha() {
    const auto display = [this](const char* scene, float x, int z) {
        shop_.objectLayer()->put(playScene(scene, scene).node,
                                 {.at = {x, 100}, .anchor = Vec2{0.5f, 0}, .z = z});
    };
    display("Floor_Gacha_normal", 725, 125);
    display("Floor_Gacha_premium", 1025, 128);
}
