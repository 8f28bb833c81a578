/*
 * Hands the whole seconds gathered since the last mark to StoreVal, then sets the shop's sign and
 * an open question to whether a video can be shown. Once a minute it also reports to the server
 * while no video is available.
 */
#include "Classes/building/AdTimer.h"

#include "Classes/StoreVal.h"
#include "Classes/data/net/ServerSenderManager.h"
#include "Classes/floors/ShopLayer.h"
#include "Classes/floors/Storeys.h"
#include "Classes/ui/widgets/InfoBox.h"

using namespace engine;

static void showAd(Building& building) {
    ShopLayer* shop = building.storeys().groundShop();
    if (!shop) return;
    const bool ready = StoreVal::shared()->adAvailable && AdStand::isAdCached();
    shop->adStand.setAdvertisement(ready);

    auto* question = building.display()->child<InfoBox>(AdStand::question);
    if (!question) return;
    question->setConfirmButtonEnabled(ready);
    question->setText(adInfoText(ready));
}

void AdTimer::check(Building& building) {
    constexpr float betweenReports = 60;
    StoreVal& store = *StoreVal::shared();
    const int seconds = int(ad_time - ad_time_mark);
    if (seconds < 1) return;
    store.update_ad_regentime(seconds);
    showAd(building);
    if (ad_time >= betweenReports) {
        if (!store.adAvailable) ServerSenderManager::shared()->setAdRegentime();
        ad_time = 0;
    }
    // Must follow the reset: after a report both are 0, whereas a mark left at 60 would hold the
    // next check back for about a minute.
    ad_time_mark = ad_time;
}
