#pragma once

// The pictures of the display's controls: which of them show, their badges, and the main menu's way in and
// out.

#include "Classes/building/hud/ControlTable.h"
#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"

#include <array>

struct SeasonalEvent;

class HudButtons {
public:
    HudButtons(engine::Node& display, bool own);

    // Null for one that this building does not have.
    engine::Sprite* operator[](HudControl::Name name) const { return pictures_[name]; }
    // A part of something else is a control too.
    void adopt(HudControl::Name name, engine::Sprite* picture) { pictures_[name] = picture; }
    // The first that is shown at this place, or none.
    const HudControl* at(engine::Vec2 place) const;

    void press(HudControl::Name name);
    void release();

    void showSides(bool shown);
    void showFurnitureBar(bool shown);
    bool furnitureBarShown() const { return furnitureBar_ && furnitureBar_->visible(); }
    // Not while its bar is still on the way.
    void mainMenuAction(bool open);
    bool menuOpened() const { return menuOpened_; }

    void showBadges();
    void showPackageDays(int days);
    void showEventCounter();
    void closeEvent(const SeasonalEvent& event);

private:
    void add(const HudControl& control);
    void addEvent(const SeasonalEvent& event);
    void loadEvent(float pause);
    void show(HudControl::Group group, bool shown);
    void hideEvent();

    engine::Node& display_;
    std::array<engine::Sprite*, HudControl::count> pictures_{};
    std::vector<engine::Sprite*> pressed_;
    engine::Sprite *menuBar_ = nullptr, *furnitureBar_ = nullptr;
    bool menuOpened_ = false;

    engine::Node *packageSparkle_ = nullptr, *packagePlate_ = nullptr;
    engine::Label *packageDays_ = nullptr, *eventCounter_ = nullptr;
    const SeasonalEvent* event_ = nullptr; // that was on when the display was made
};
