#pragma once

// Reasons for which touches don't reach the storeys. Those marked so are cleared by the touch end that they
// swallow.
struct TouchGate {
    bool questDialogue = false;
    bool storeyBusy = false;
    bool popupClosed = false;       // swallows one end
    bool displayTouchBegan = false; // swallows one end
    bool furnitureMove = false;     // swallows one end
    bool displayTouchEnded = false; // swallows one end
    bool furnitureManagement = false;
    // The storey whose furniture the edit widget holds, 0 while there is none; and whether that is visible.
    int editedStorey = 0;
    bool editVisible = false;

    // Someone has acted on the touch that is under way: whatever lies below hears no more of it.
    void takeTouch() { popupClosed = true; }

    bool blocksMove() const { return popupClosed || displayTouchBegan || furnitureMove || displayTouchEnded; }
    bool blocksBegin() const { return questDialogue || storeyBusy || blocksMove(); }
};
