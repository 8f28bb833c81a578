/*
 * Shows of the ground shop: whole, with a guest under treatment, and its mannequins alone. A show
 * is a function that fills the stage it is given, so nothing is built until it runs. The
 * treatments share one path: the shop is put up, a guest joins its object layer, and both go to
 * the playing function with a callback that removes the shop. As the guest is a child in that
 * shop, it goes with it.
 */
#include "Classes/avatar/Person.h"
#include "Classes/avatar/PlayerLook.h"
#include "Classes/floors/ShopLayer.h"
#include "Classes/floors/ground/Mannequin.h"
#include "Classes/floors/ground/SalonShows.h"
#include "desktop/gallery/Gallery.h"

using namespace engine;

namespace gallery {

// A negative scale mirrors the guest to face the other way; the height takes the absolute value,
// so that the guest doesn't stand on its head.
static Person* guestOf(int gender, float scale) {
    Person* guest = somePerson(gender);
    guest->rootNode()->setScale(scale, std::abs(scale));
    return guest;
}

static ShopLayer& groundShop(Node& stage, float scale, Vec2 middle) {
    auto* shop = stage.put(make<ShopLayer>(), {.at = middle, .anchor = Vec2{0, 0}, .scale = scale});
    shop->adStand.displayAd();
    shop->adStand.setAdvertisement(true);
    shop->machines.displayGacha();
    return *shop;
}

static Show treatment(std::string name, beauty::Color color) {
    return {
        std::move(name), [=](Node& stage) {
            const bool dyeing = color.treatment == Treatment::dyeing;
            ShopLayer& shop = groundShop(stage, 1, {150, 400});
            Person* guest =
                shop.objectLayer()->put(guestOf(2, dyeing ? storeyScale : -storeyScale),
                                        {.at = dyeing ? Vec2{1530, 54} : Vec2{1690, 36}, .z = strollingZ});
            // Only the dyed guest sits; the tanned one stays standing, mirrored by its negative
            // scale.
            if (dyeing) guest->setSitAction();
            shop.boutique.removeSparkle(color.treatment);
            (dyeing ? playDyeing : playTanning)({shop.boutique, *guest, color, [&shop] { shop.remove(); }});
        }};
}

static void mannequins(Node& stage) {
    // The genders place the two figures side by side: 340 + 200 = 540 for 1 and 740 for 2.
    for (const int gender : {1, 2})
        Set_mannequin(*stage.put(guestOf(gender, 1), {.at = {340 + 200.0f * float(gender), 200}}));
}

static const Page ground{"Ground shop",
                         {
                             {"the storey",
                              [](Node& stage) {
                                  groundShop(stage, 0.55f, {640, 360});
                              }},
                             treatment("dyeing", {Treatment::dyeing, 2}),
                             treatment("premium dyeing", {Treatment::dyeing, 8}),
                             treatment("tanning", {Treatment::tanning, 7}),
                             treatment("premium tanning", {Treatment::tanning, 21}),
                             {"mannequins", mannequins},
                         }};

} // namespace gallery
