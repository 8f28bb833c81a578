/*
 * Shows the two start-up packages with their prices and a countdown over each. Once the list is
 * there, `listed` adds the frame and the countdown labels, which are then renewed every second;
 * `addOffers` puts prices and tap areas on the banner. Both work from the `offers` table, so
 * places and packages stay together.
 */
#include "Classes/Menu/offers/StartUpPackageLayer.h"

#include "Classes/Menu/offers/OfferBox.h"
#include "Classes/StoreVal.h"
#include "Classes/data/player/Texts.h"
#include "engine/system/Device.h"

using namespace engine;

namespace {

constexpr int minute = 60, hour = 60 * minute, day = 24 * hour;

// `bought` points to the `StoreVal` method that tells whether this package is owned.
constexpr struct {
    int package;
    Rect area;
    const char* price;
    bool (StoreVal::*bought)() const;
} offers[] = {
    {1, {82, 173, 545, 300}, "start_up_package1_price", &StoreVal::is_startPackage_buy_1},
    {2, {650, 173, 545, 300}, "start_up_package2_price", &StoreVal::is_startPackage_buy_2},
};

} // namespace

void StartUpPackageLayer::onEnter() {
    PackagePopup::onEnter();
    call_URL("get_SP_list?");
}

void StartUpPackageLayer::listed() {
    addWideFrame(StoreVal::shared()->isStartUpNoMoreShow, "startup_package_nomore_show",
                 [this] { close(modeBuilding); });
    // Measured from the area's corner, near the middle of its width of 545: the first label lies
    // at 82 + 275 = 357 and 173 + 283 = 456.
    for (const auto& one : offers)
        countdowns_.push_back(put(styledLabel("", {.size = 25, .color = white, .align = Align::Middle}),
                                  {.at = one.area.corner() + Vec2{275, 283}, .z = 103}));
    // Fills the labels at once; otherwise they would stay empty until the first scheduled tick.
    tick_UpdateTime();
    schedule("countdown", 1, [this](float) { tick_UpdateTime(); });
}

void StartUpPackageLayer::addOffers() {
    for (const auto& [package, area, price, bought] : offers) {
        // A package that is paid but not yet in the player's record already shows as bought.
        const bool owned = (StoreVal::shared()->*bought)() || packages::isPaid(PackageKind::StartUp, package);
        addPrice(textOf(owned ? "already_bought" : price), area.corner() + Vec2{275, 15}, 25, 3);
        addArea(area, [this, package] { offer(package); });
    }
}

void StartUpPackageLayer::offer(int package) {
    if (!packages::check_already_buy(package))
        return buy_IAP_infoBox(PackageKind::StartUp, package, "general_buy_confirm");
    OfferBox::show(*this,
                   {.text = textOf("already_bought"), .size = 30, .place = {330, 215}, .middleTitle = true});
}

// By the device's clock and calendar, like the offer itself.
void StartUpPackageLayer::tick_UpdateTime() {
    // A copy of its own, because `mktime` takes a pointer and may normalise the fields. It reads
    // them as local time.
    std::tm first = StoreVal::shared()->getFirstLoginTime();
    const double passed = std::trunc(deviceClock().now()) - double(std::mktime(&first));
    // Seven days are 604800 seconds. After three days, 259200 have passed and 345600 are left,
    // which shows as 4 days.
    for (Label* label : countdowns_) label->setText(timeLeftText(7 * day - passed));
}

// Takes the first unit that fits and drops the rest: 90000 seconds give 1 day, 86399 give 23
// hours. Once the time is up the value is 0 or negative, no unit fits, and the text is empty.
std::string StartUpPackageLayer::timeLeftText(double seconds) {
    constexpr std::pair<int, const char*> units[] = {
        {day, "general_day"}, {hour, "general_hour"}, {minute, "general_minute"}, {1, "general_second"}};
    for (const auto& [unit, tag] : units)
        if (seconds >= unit)
            return std::to_string(int64_t(seconds / unit)) + textOf(tag) + " " + textOf("start_pack_info");
    return "";
}
