/*
 * Draws the frames around a banner and leads the loading of the pictures up to the moment when a
 * derived popup can show them. call_URL starts the loading, and the derived class answers the list
 * by adding a frame and later shows pictures with call_image. A frame must come first, since it
 * sets the window that call_image draws into.
 */
#include "Classes/Menu/offers/BannerPopup.h"

#include "Classes/StoreVal.h"

using namespace engine;

void BannerPopup::call_URL(Banners::Source source) {
    // The hold lasts from here until it is set to nullptr. An empty list has no pictures to answer
    // for, so ready never comes and the hold must be released before nothingListed.
    loading_ = busy();
    banners.load(this, std::move(source),
                 {.listed =
                      [this] {
                          if (!banners.all().empty()) return listed();
                          loading_ = nullptr;
                          nothingListed();
                      },
                  .ready =
                      [this] {
                          loading_ = nullptr;
                          ready();
                      },
                  .failed = [this] { cantLoad(); }});
}

// The flag is kept by reference for later taps, so it must outlive the popup.
void BannerPopup::addWideFrame(bool& noMoreShow, std::string field, Tapped exit) {
    window_ = {"UI/Dialog/Event/Event_AD_BG_0.png", {.at = {640, 395}, .z = 2}};
    // The placeholder lies slightly enlarged under the banner's place, so the window isn't empty
    // before call_image.
    put(sprite(window_.placeholder), {.at = window_.placing.at, .z = 1, .scale = 1.02f});
    put(sprite("UI/Dialog/Event/Event_AD_BG.png"), {.at = screenMiddle, .z = 3});
    const TextStyle caption{.color = white, .bold = true, .outline = orangeInk, .outlineWidth = 2};
    addButton(*this, "UI/Dialog/Button_Orange_2_", textLabel("event_exit", caption),
              {.at = {1145, 75}, .z = 11}, std::move(exit));

    put(textLabel("event_today", {.color = brownInk}), {.at = {125, 75}, .anchor = byLeft, .z = 11});
    auto* mark = put(sprite("Furniture/UI/Button_Enter.png"), {.at = {85, 85}, .z = 11, .scale = 0.6f});
    mark->setVisible(noMoreShow);
    addArea(mark->box(), [mark, &noMoreShow, field = std::move(field)] {
        // Flag and mark change at once, without waiting for the server's answer.
        mark->setVisible(noMoreShow = !noMoreShow);
        Query("update_daily_reset?").user().add(field, noMoreShow).send({.dispensable = true});
    });
}

void BannerPopup::addSmallFrame(const std::string& title) {
    window_ = {"UI/Dialog/Event/Event_AD_BG_S_0.png", {.at = {625, 321}, .z = 5}};
    addTitled(title, {222, 570}, "UI/Dialog/Event/Event_AD_BG_S.png", {1052.5f, 624.5f});
}

void BannerPopup::addTitled(const std::string& title, Vec2 titleCorner, const char* frame, Vec2 cross) {
    put(sprite(frame), {.at = screenMiddle, .z = 3});
    put(sprite(inLanguage(title)), {.at = titleCorner, .anchor = byCorner, .z = 4});
    addCross(*this, {.at = cross, .z = 11}, 200, [this] { close(modeBuilding); });
}

// Starting from the placeholder means that an empty picture still leaves something to see, and
// something for onBanner to test.
void BannerPopup::call_image(const Frame& picture) {
    if (bannerSprite_) bannerSprite_->remove();
    bannerSprite_ = put(sprite(window_.placeholder), window_.placing);
    if (picture) bannerSprite_->takeTexture(picture);
}

void BannerPopup::addArea(Rect area, Tapped tapped) {
    controls.add({.picture = touchArea(*this, area), .tapped = std::move(tapped)});
}

// The back key does nothing during a step of the tutorial.
void BannerPopup::backPressed() {
    if (!building() || !building()->gate().tutorialStep) back();
}
