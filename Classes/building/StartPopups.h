#pragma once

#include "Classes/data/rules/Session.h"

class Building;

// The start-up package can still be bought, and the player has not waved it away.
bool startUpPackageWanted();

// Opens the popups that wait in the session, each when the building is idle and its type has its turn.
class StartPopups {
public:
    explicit StartPopups(Building& building) : building_(building) {}

    // One turn. True when a popup of that type was waiting.
    bool tick_CheckStartPopup();

private:
    void open(eStartPopupType type);
    void create_LevelUpLayer();

    Building& building_;
    int levelUpShownLevel = 0;
};
