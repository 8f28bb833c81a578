#pragma once

#include "Classes/Menu/offers/BannerPopup.h"

// The event notice: the server's banners one after the other, each with what a tap on it does.
class EventPopupLayer : public BannerPopup {
protected:
    void onEnter() override;
    void tapped(const engine::Touch& touch) override;
    void back() override { exitEventPoupLayer(); }

private:
    void listed() override;
    void nothingListed() override;
    void ready() override { call_image(banners.all().front().picture); }

    // The next page, or the end after the last.
    void exitEventPoupLayer();
    void showPageNumber();

    void act(const Banner& banner, engine::Vec2 place);
    void offerHalloween(int package);
    void buyHalloween(int package, UpperLayer& box);

    size_t page_ = 0;
    engine::Label* pageLabel_ = nullptr;
};
