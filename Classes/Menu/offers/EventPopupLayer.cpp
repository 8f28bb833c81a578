/*
 * Shows the server's event banners page by page and carries out what a tap on one asks for. The
 * list brings the frame and the page number, the exit button turns the pages, and a tap on the
 * banner goes to act, which chooses by words in the banner's action. A Halloween banner leads on
 * through offerHalloween, which asks, to buyHalloween, which pays. page_ ties all this together:
 * it is the index of the banner shown and must stay below the size of the list.
 */
#include "Classes/Menu/offers/EventPopupLayer.h"

#include "Classes/Menu/offers/Halloween.h"
#include "Classes/Menu/offers/OfferBox.h"
#include "Classes/StoreVal.h"
#include "Classes/data/player/Texts.h"
#include "Classes/platform/Addresses.h"
#include "Classes/platform/Platform.h"
#include "Classes/ui/widgets/InfoBox.h"
#include "engine/system/Device.h"
#include "engine/system/Http.h"
#include "engine/system/Log.h"

using namespace engine;

namespace {

constexpr Rect packageAreas[halloween::packages] = {
    {91.5f, 180, 170, 320}, {272.5f, 180, 170, 320}, {457.5f, 180, 170, 320},
    {640, 180, 170, 320},   {845, 180, 356, 325},
};

// The second text may name an operation, by which the server hears of the visit.
void openPage(const Banner& banner) {
    // act sends on any action with "http" somewhere in it, so the beginning is tested here before
    // anything is opened.
    if (banner.action.starts_with("http://") || banner.action.starts_with("https://"))
        openAddress(banner.action);
    else
        log("A banner's address is no web page, and is not opened.");
    // The word "null" stands for no operation. Any other text is sent, even if no page was opened
    // above.
    if (banner.secondText == "null") return;
    http().setReadTimeout(20);
    Query(banner.secondText + "?").user().send({.guard = true, .done = [](const std::string&) {
                                                    log("Event List Check Completed From Server.");
                                                }});
}

} // namespace

// Records have four lines here because openPage and sharing need the second text, which stays
// empty with three.
void EventPopupLayer::onEnter() {
    BannerPopup::onEnter();
    call_URL({.list = Query("get_event_list2?")
                          .user()
                          .add("version_id", clientVersion)
                          .add("level", StoreVal::shared()->Level),
              .lines = 4,
              .guard = true,
              .ownFiles = false,
              .paged = true});
}

// The label must be made before showPageNumber writes to it. No picture need be there yet.
void EventPopupLayer::listed() {
    addWideFrame(StoreVal::shared()->isEventNoMoreShow, "event_nomore_show",
                 [this] { exitEventPoupLayer(); });
    pageLabel_ = put(styledLabel("", {.color = {186, 145, 128}}), {.at = {1020, 75}, .z = 11});
    showPageNumber();
}

// The box is put over the building, as this popup closes right after.
void EventPopupLayer::nothingListed() {
    InfoBox::over(*building()).SetUI_Not_Event();
    close(modeKept);
}

void EventPopupLayer::showPageNumber() {
    pageLabel_->setText(std::to_string(page_ + 1) + "/" + std::to_string(banners.all().size()));
}

// The last page is tested before page_ is raised, so the index stays valid: with 3 banners, the
// button closes at page_ 2. A page whose picture hasn't come shows the placeholder.
void EventPopupLayer::exitEventPoupLayer() {
    if (page_ + 1 == banners.all().size()) return close();
    call_image(banners.all()[++page_].picture);
    showPageNumber();
}

// Controls have the first claim on a touch, so a tap on a button over the banner doesn't also set
// off the banner's action.
void EventPopupLayer::tapped(const Touch& touch) {
    if (!controls.ended(touch) && onBanner(touch.at())) act(banners.all()[page_], touch.at());
}

// The first of these words that stands anywhere in the action decides.
void EventPopupLayer::act(const Banner& banner, Vec2 place) {
    constexpr std::string_view share = "shareUrl";
    constexpr int advertisedDiamonds = 3300;
    const auto says = [&](std::string_view word) { return banner.action.find(word) != std::string::npos; };
    log("Page URL (%zu)= %s", page_, banner.action.c_str());
    if (says("http")) return openPage(banner);
    // The word is cut off by its length, so it has to stand at the start: "shareUrlabc" shares
    // "abc".
    if (says(share))
        return callActivity("shareMessage", {banner.action.substr(share.size()), banner.secondText});
    if (says("localShop") || says("localEventShop")) return;
    if (says("buyCash")) {
        log("인앱 결제 버튼 클릭");
        return callActivity("buyCash", {advertisedDiamonds});
    }
    // A tap between the areas, such as at x 265, matches no package and ends in the log line
    // below.
    if (says("Event_Halloween_Card"))
        for (int package = 1; package <= halloween::packages; ++package)
            if (packageAreas[package - 1].contains(place)) return offerHalloween(package);
    log("오오! 이것은 예외처리!");
}

// What is already owned is turned away before a price is shown; that box gets no function for a
// yes.
void EventPopupLayer::offerHalloween(int package) {
    if (halloween::check_already_buy(package)) {
        OfferBox::show(*this,
                       {.text = textOf("already_bought"), .size = 30, .place = {330, 215}, .cancel = true});
        return;
    }
    const DialogText question =
        DialogText::paying("limited_time_offer", "general_buy_confirm", halloween::purchaseOf(package).price);
    OfferBox::show(*this,
                   {.title = question.title,
                    .text = question.text,
                    .place = {340, 260},
                    .price = question.price,
                    .cancel = true},
                   [this, package](OfferBox& box) { buyHalloween(package, box); });
}

// The purchase may still be refused after the yes. The question is then closed first, and the lack
// is shown over the building.
void EventPopupLayer::buyHalloween(int package, UpperLayer& box) {
    if (const auto lack = halloween::purchaseOf(package).refusal()) {
        box.close(modeKept);
        InfoBox::showLack(*building(), *lack);
        return;
    }
    // The function owns a reference to the box, so the box still exists when it is closed, and the
    // box's hold lasts as long as the function does.
    halloween::buy(package, busy(),
                   [asking = Ref<UpperLayer>(&box), deaf = box.hold()] { asking->close(modeKept); });
}
