/*
 * Shows the diamond packs on one banner and starts a store purchase when one is tapped. The list
 * is asked for in the device's language; without a picture in it no tap areas are made.
 */
#include "Classes/Menu/offers/IAPPopupLayer.h"

#include "Classes/StoreVal.h"
#include "Classes/data/rules/Diamonds.h"
#include "engine/system/Log.h"

void IAPPopupLayer::onEnter() {
    BannerPopup::onEnter();
    addSmallFrame("UI/Dialog/Event/Event_Title");
    call_URL({Query("get_IAP_list?").add("lang", StoreVal::shared()->device_language)});
}

void IAPPopupLayer::ready() {
    constexpr int firstPack = 2, packs = 4; // the smallest is the exchange's alone
    if (!banners.first()) return;
    call_image(banners.first());
    // The areas stand 200 apart: the first begins at 236.5 and buys pack 2, the fourth at 836.5
    // and buys pack 5.
    for (int i = 0; i < packs; ++i)
        addArea({236.5f + 200 * float(i), 150, 180, 300}, [i] {
            engine::log("인앱 결제 버튼 클릭");
            diamonds::buy(firstPack + i);
        });
}
