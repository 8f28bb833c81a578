#pragma once

#include "Classes/building/hud/HudButtons.h"
#include "Classes/building/hud/StatusCorner.h"
#include "Classes/ui/Building.h"
#include "engine/scene/Layer.h"

class AlertBanner;
class ChatStrip;
class Counter;
class HeartBar;
class HudTouches;
class VisitControls;
struct QuestData;

// The head-up display: every fixed control of the main screen, or those of a visit. Popups stand on it. It is
// a front; what a visit's display does not have is passed over there.
class CustomUIView : public engine::Layer {
public:
    // For the building of the session.
    explicit CustomUIView(Building& building);

    // --- The buttons and bars that belong to a mode of the building
    void showMode(int mode);
    void mainMenuAction(bool open) { buttons_.mainMenuAction(open); }
    bool menuOpened() const { return buttons_.menuOpened(); }
    bool furnitureBarShown() const { return buttons_.furnitureBarShown(); }

    // --- The building's owner
    // The record has been loaded: level, counters and hearts begin at its values, with its portrait.
    void showPlayer();
    void loadUserPicture() { status_.loadUserPicture(); } // the ground of the portrait, in a new colour
    void make_profile_image();
    void showLevel(); // and the experience

    // --- For the tick
    void countMoney(); // one step of diamonds and gold towards what the player has
    void tick_checkHeartUI();
    void check_ticketUI();
    void showHeartCountdown(std::string text);
    void showBadges() { buttons_.showBadges(); }
    bool bannerAtRest() const;
    void showAlert(std::string text); // dropped unless the banner is at rest
    void showChatNews();
    void quest_bubble_check(const QuestData& quest);

    // --- Offers and events
    void showPackageDays(int days) { buttons_.showPackageDays(days); }
    void showEventCounter() { buttons_.showEventCounter(); }
    void closeEvent(const SeasonalEvent& event) { buttons_.closeEvent(event); } // and hides its button

protected:
    ~CustomUIView() override;
    void onEnter() override;

private:
    const bool own_;
    StatusCorner status_;
    HudButtons buttons_;
    engine::Node* dimLayer_;
    Counter *gold_ = nullptr, *cash_ = nullptr;
    ChatStrip* chatFrame_ = nullptr;
    AlertBanner* banner_ = nullptr;
    std::unique_ptr<HeartBar> hearts_;
    std::unique_ptr<VisitControls> visit_;
    std::unique_ptr<HudTouches> touches_;
};
