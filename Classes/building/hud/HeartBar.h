#pragma once

// The ten places for hearts, and the time until the next one has grown.

#include "Classes/data/rules/Hearts.h"
#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"

#include <array>

class HeartBar {
public:
    explicit HeartBar(engine::Node& display);

    engine::Sprite* plate() const { return plate_; }
    // Shows the player's hearts and locked places at once.
    void check_ticketUI();
    // Lets the hearts come and go that the player has gained or spent since they were last shown.
    void tick_checkHeartUI();
    void showCountdown(std::string text) { countdown_->setText(std::move(text)); }

private:
    static constexpr int places = hearts::most;

    void showLockedPlaces();
    void heart_plus(int place);
    void heart_minus(int place);
    void twinkle(engine::Vec2 heart, float after, const engine::Action& move);

    engine::Node& display_;
    engine::Sprite* plate_;
    std::array<engine::Sprite*, places> hearts_, locks_;
    engine::Label* countdown_;
};
