/*
 * The common course of the package popups: fetch a list for the player's country, show its first
 * picture, then let the subclass put its offers on it. A purchase is only started here; its
 * outcome is noticed by the repeated check set up in `onEnter`.
 */
#include "Classes/Menu/offers/PackagePopup.h"

#include "Classes/Menu/offers/OfferBox.h"
#include "Classes/StoreVal.h"
#include "Classes/data/player/Texts.h"

using namespace engine;

void PackagePopup::onEnter() {
    BannerPopup::onEnter();
    // Touches are off while a purchase is pending, and the granted notice opens by itself as soon
    // as there is one.
    schedule("grant", 0, [this](float) {
        setTouchEnabled(!packages::waiting());
        OfferBox::showIfGranted(*this);
    });
}

void PackagePopup::call_URL(const char* operation) {
    BannerPopup::call_URL({Query(operation).add("country", StoreVal::shared()->country_code)});
}

void PackagePopup::ready() {
    if (!banners.first()) return cantLoad(); // the offers are a part of it
    call_image(banners.first());
    addOffers();
}

void PackagePopup::addPrice(const std::string& text, Vec2 place, float size, float outline) {
    put(styledLabel(text, outlined(size, white, {20, 117, 119}, outline).centred()), {.at = place, .z = 12});
}

// The store is called only on confirmation, and the box closes right after, without waiting for
// the result.
void PackagePopup::buy_IAP_infoBox(PackageKind kind, int package, const std::string& question) {
    OfferBox::show(*this, {.title = "limited_time_offer", .text = textOf(question), .cancel = true},
                   [kind, package](OfferBox& box) {
                       packages::buy(kind, package);
                       box.close(modeKept);
                   });
}
