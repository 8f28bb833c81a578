/*
 * Offers the monthly packages in one of two layouts. The package status has to be known first,
 * from earlier or by a request; `load` then chooses between a banner from the server's list with
 * one offer and a fixed picture with three. Both layouts lead to `offer`, which either explains
 * why nothing can be bought now or asks for confirmation.
 */
#include "Classes/Menu/offers/MonthlyPackageLayer.h"

#include "Classes/Menu/offers/OfferBox.h"
#include "Classes/StoreVal.h"
#include "Classes/data/player/Texts.h"

using namespace engine;

static constexpr const char* title = "UI/Dialog/Event/Event_Title_monthly";

static bool running() { return StoreVal::shared()->d_dayMonthlyPackage >= 1; }

// A package counts from its payment on, even if its days haven't begun, so that a second one can't
// be bought in between.
static bool ownsOne() {
    for (int type = firstMonthlyPackage; type <= lastMonthlyPackage; ++type)
        if (packages::isPaid(PackageKind::Monthly, type)) return true;
    return running();
}

void MonthlyPackageLayer::onEnter() {
    PackagePopup::onEnter();
    if (packages::isStatusKnown()) return load();
    Query("get_subscription_status?")
        .user()
        .send({.owner = this,
               .refusal = Refusal::NoCatalogue,
               .done =
                   [this, waiting = busy()](const std::string& answer) {
                       // The answer may leave the status unknown, so it is asked again before
                       // anything is laid out.
                       packages::readStatus(answer);
                       packages::isStatusKnown() ? load() : cantLoad();
                   },
               .failed = [this] { cantLoad(); }});
}

void MonthlyPackageLayer::load() {
    // This layout has its own pictures, so no list is fetched and `addOffers` is not reached.
    if (StoreVal::shared()->me_MonthlyPackageType != noMonthlyPackage) return addAllThree();
    addSmallFrame(title);
    call_URL("get_MP_list?");
}

void MonthlyPackageLayer::addOffers() {
    addPrice(ownsOne() ? textOf("already_bought")
                       : textOf("button_purchase") + " " + textOf("monthly_package_price"),
             {624, 162}, 28, 3);
    addArea({215, 100, 821, 400}, [this] { offer(firstMonthlyPackage); });
}

void MonthlyPackageLayer::addAllThree() {
    constexpr const char* prices[] = {"monthly_package_price", "monthly_package_price1",
                                      "monthly_package_price2"};
    addTitled(title, {72, 610}, "UI/Dialog/Event/Event_Title_Subscription_BG_1.png", {1222.5f, 660.5f});
    for (int type = firstMonthlyPackage; type <= lastMonthlyPackage; ++type) {
        // Also the index into `prices`, which therefore needs an entry for each type. The columns
        // begin at 90, 463 and 836.
        const int column = type - firstMonthlyPackage;
        const float left = 90 + 373 * float(column);
        // The type alone isn't enough: it can still be set when no days are left, and then the
        // price is shown again.
        const bool inUse = running() && type == StoreVal::shared()->me_MonthlyPackageType;
        addPrice(textOf(inUse ? "card_used" : prices[column]), {left + 180, 133}, 28, 2);
        addArea({left, 90, 357, 400}, [this, type] { offer(type); });
    }
}

// While days are left the box says so; when a package is paid but not running, it says that it is
// due. Otherwise the question's tag counts from 0, so the first package asks with
// "popup_monthly_package_0".
void MonthlyPackageLayer::offer(int type) {
    if (ownsOne())
        OfferBox::show(*this,
                       {.text = textOf(running() ? "complete_info_monthly_package" : "monthly_package_due")});
    else
        buy_IAP_infoBox(PackageKind::Monthly, type,
                        "popup_monthly_package_" + std::to_string(type - firstMonthlyPackage));
}
