/*
 * Loads the ground shop and turns touches into taps. load() asks for the prices and the
 * advertisement's wait in any building, but brings the sign and machines only in the owner's. A
 * touch stays a tap while no move takes it more than 10 units from its start, and tapped() then
 * tries the stands before the salon.
 */
#include "Classes/floors/ShopLayer.h"

#include "Classes/data/net/ServerSenderManager.h"
#include "Classes/data/rules/Session.h"
#include "Classes/ui/Screens.h"

using namespace engine;

ShopLayer::ShopLayer() : Floor(0) { buildWalls(); }

void ShopLayer::load() {
    machines.get_gacha_price();
    ServerSenderManager::shared()->getAdRegentime();
    if (!session().isOwner) return;
    const auto stand = [this] {
        adStand.displayAd();
        machines.displayGacha();
    };
    // The sale list is read before the sign and machines are shown; when the query fails they are
    // shown all the same.
    const auto listed = [this, stand](const std::string& answer) {
        saleList.read(answer);
        stand();
    };
    Query("get_my_shop_list?").send({.owner = this, .done = listed, .failed = stand});
}

void ShopLayer::getTouchBegan(Vec2 place) { touchStartPoint_ = place; }

void ShopLayer::getTouchMoved(Vec2 place, bool) {
    if (touchStartPoint_ && length(place - *touchStartPoint_) > 10) touchStartPoint_.reset();
}

void ShopLayer::getTouchEnded(Vec2 place) {
    const auto start = std::exchange(touchStartPoint_, std::nullopt);
    if (!start || length(place - *start) > 30) return;
    if (touchEnabled() && session().isOwner && building()->gate().mode() == modeBuilding)
        tapped(placeOf(place));
}

// With no figure in the salon, a tap below the floor's height only brings one in; a treatment
// needs a later tap.
void ShopLayer::tapped(Vec2 place) {
    Screens& screens = building()->screens();
    if (const auto stand = boutique.standAt(place)) {
        if (stand == Boutique::adStand) return adStand.offer();
        screens.open(screen::Gacha{.premium = stand == Boutique::premiumStand});
    } else if (!salon.figure()) {
        if (place.y < height) salon.stepIn();
    } else if (const auto treatment = boutique.treatmentAt(place); treatment && !salon.isBusy()) {
        boutique.removeSparkle(*treatment);
        salon.takePlace(*treatment);
        screens.open(screen::Beauty{.tanning = treatment == Treatment::tanning});
    }
}
