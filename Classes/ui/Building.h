#pragma once

// What the toolkit asks of the building, which stands in a later room: the scene, its head-up display and its
// storeys, each behind a small interface.

#include "engine/scene/Node.h"

enum eBuildingMode {
    modeBuilding = 1, // the normal view
    modePopup = 2,    // a popup over it, the building's touches off
    modeFull = 3,     // the same with the storeys' objects hidden
    modeInterior = 4, // a storey's interior or decoration
    modeDisplay = 5,  // setting out food
    modeQuest = 6,    // a quest dialogue
    modeReturn = 7,   // back to the building after a popup closes
};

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

    bool blocksMove() const { return popupClosed || displayTouchBegan || furnitureMove || displayTouchEnded; }
    bool blocksBegin() const { return questDialogue || storeyBusy || blocksMove(); }
};

class CustomScrollView;

// The building scene's layer: the running scene's child named "building".
class Building {
public:
    static constexpr const char* name = "building";
    // The tag of the question whether to leave the game, a child of the scene; the storeys wait for its
    // answer.
    static constexpr int leaveQuestion = 99999;

    virtual ~Building() = default;
    virtual engine::Node* node() = 0;
    virtual void setMode(int mode) = 0;
    // Stops everything for good: input, clock and display; nothing but the error box goes on.
    virtual void freeze() = 0;
    // Leaves for the start-up scene, with everything that belongs to the building.
    virtual void goStartScene() = 0;
    // The head-up display, or none.
    virtual engine::Node* display() = 0;
    virtual void setDisplayTouchEnabled(bool enabled) = 0;
    virtual CustomScrollView* scrollView() = 0;
    virtual TouchGate& gate() = 0;
    // The storey in view.
    virtual int storeyInView() = 0;
    // The storey whose furniture the edit widget holds; 0 while there is none, and whether it is visible.
    virtual int editedStorey() = 0;
    virtual bool editVisible() = 0;
    // The counter of the running event is out of date; the building's next tick shows and reports it.
    virtual void refreshEventCounter() = 0;
};

// The building that is running, or none.
Building* runningBuilding();
// The building that a popup stands on, directly or by way of its display or another popup; or none.
Building* buildingOf(const engine::Node* popup);

// A storey's part in touches, of one finger, at a place on the screen; storeys are nodes as well.
class StoreyTouch {
public:
    virtual ~StoreyTouch() = default;
    virtual void getTouchBegan(engine::Vec2 place) = 0;
    // `left` is true when the finger has left the storey.
    virtual void getTouchMoved(engine::Vec2 place, bool left) = 0;
    virtual void getTouchEnded(engine::Vec2 place) = 0;
};
