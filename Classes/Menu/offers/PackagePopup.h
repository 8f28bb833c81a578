#pragma once

#include "Classes/Menu/offers/BannerPopup.h"
#include "Classes/data/rules/Packages.h"

// Sells packages through the phone's store, and stays open while the store and the server are at work.
class PackagePopup : public BannerPopup {
protected:
    void onEnter() override;

    // The list of this operation, for the player's country.
    void call_URL(const char* operation);
    // The first picture, and the prices on it. A list without any picture has failed.
    void ready() override;
    // The offers on the banner, once it shows.
    virtual void addOffers() = 0;

    void addPrice(const std::string& text, engine::Vec2 place, float size, float outline);
    // The question is a tag.
    void buy_IAP_infoBox(PackageKind kind, int package, const std::string& question);
};
