#pragma once

#include "Classes/Menu/offers/BannerPopup.h"

// The diamond shop: four packs of the phone's store on one banner. It never learns how a purchase ended.
class IAPPopupLayer : public BannerPopup {
protected:
    void onEnter() override;

private:
    void ready() override;
};
