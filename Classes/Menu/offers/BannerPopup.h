#pragma once

#include "Classes/Menu/offers/Banners.h"
#include "Classes/ui/widgets/TapPopup.h"

// A popup around the server's banners. What is offered is part of the picture, and unseen areas over it take
// the taps.
class BannerPopup : public TapPopup {
protected:
    // Touches are off and the building's circle turns until the pictures are there.
    void call_URL(Banners::Source source);
    virtual void listed() {}
    virtual void nothingListed() { close(modeBuilding); }
    virtual void ready() = 0;

    // The wide frame, with the box "not today" and the orange button below the banner. The box reports to the
    // server under this name.
    void addWideFrame(bool& noMoreShow, std::string field, Tapped exit);
    // The small frame has a title, whose picture is named without language and ending, and a cross.
    void addSmallFrame(const std::string& title);
    // The same with another frame, such as one with the offers drawn on it.
    void addTitled(const std::string& title, engine::Vec2 titleCorner, const char* frame, engine::Vec2 cross);
    // In place of the banner before; without a picture the frame's placeholder shows.
    void call_image(const engine::Frame& picture);
    bool onBanner(engine::Vec2 place) const { return bannerSprite_ && bannerSprite_->box().contains(place); }
    void addArea(engine::Rect area, Tapped tapped);

    void backPressed() override;
    virtual void back() { close(); }

    Banners banners;

private:
    struct Window {
        const char* placeholder;
        engine::Placing placing;
    };
    Window window_{};
    engine::Sprite* bannerSprite_ = nullptr;
    Hold loading_;
};
