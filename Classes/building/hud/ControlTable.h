#pragma once

// Every control of the head-up display: how it looks, when it shows, and what a tap on it does.

#include "Classes/data/rules/Badges.h"
#include "engine/Geometry.h"

#include <optional>
#include <span>

class Building;
class CustomUIView;

struct HudControl {
    enum Name {
        homeButton,
        friendListButton,
        goldBar,
        cashBar,
        chattingButton,
        profileFrame,
        menuButton,
        questButton,
        mailButton,
        noticeButton,
        packageButton,
        eventButton,
        eventRewardsButton,
        ingredientButton,
        shopButton,
        invenButton,
        managementButton,
        cardButton,
        rankingButton,
        collectionButton,
        achievementButton,
        optionButton,
        tileModeButton,
        wallModeButton,
        furnitureModeButton,
        furnitureInvenButton,
        furnitureShopButton,
        furnitureDoneButton,
        count,
    };
    // What it comes and goes with.
    enum Group { top, side, mainMenu, furnitureBar, visit };
    // What a press does, before it is known to be a tap.
    enum Press { nothing, shrinks, shrinksAndTakes };
    // When a tap is heard.
    enum Click { never, whenMarked, always };

    Name name;
    Group group;
    const char* picture = nullptr; // none for one that is a part of something else
    const char* caption = nullptr; // by language
    float captionY = 0;            // of its foot; on the furniture bar, of its middle
    engine::Vec2 at = {};
    Press press = shrinksAndTakes;
    std::optional<Badge> badge = {};
    Click click = always;
    void (*tapped)(Building&, CustomUIView&);
};

// By name, which is the order in which they are asked for a touch.
std::span<const HudControl> hudControls();

// What the heart panel shares with them.
void openMailbox(Building& building);
