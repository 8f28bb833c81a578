#pragma once

// What screens, storeys and games ask of the building, which stands in a later room.

#include "Classes/ui/TouchGate.h"
#include "engine/scene/Node.h"

#include <memory>

class Guide;
class Screens;
class Storeys;
struct Visit;

// What the building does while someone waits: its circle turns, it takes no touches, or both.
enum class Wait { turning, deaf, turningAndDeaf };

// The building scene's layer: the running scene's child named "building".
class Building {
public:
    static constexpr const char* name = "building";
    // The tag of the question whether to leave the game, a child of the scene; all else waits for its answer.
    static constexpr int leaveQuestion = 99999;

    virtual ~Building() = default;
    virtual engine::Node* node() = 0;

    virtual int mode() const = 0;
    virtual void setMode(int mode) = 0;
    virtual void mainMenuAction(bool open) = 0;
    [[nodiscard]] virtual Hold hold(Wait wait) = 0;
    virtual TouchGate& gate() = 0;

    // The head-up display, on which popups stand. Like the storeys it is new with every building that is
    // shown.
    virtual engine::Node* display() = 0;
    virtual Storeys& storeys() = 0;
    virtual Screens& screens() = 0;
    virtual Guide* guide() = 0; // none outside a tutorial

    // Shows another player's building, or the own one again.
    virtual void goTo(const Visit& visit) = 0;
    // Stops everything for good: input, clock and display; nothing but the error box goes on.
    virtual void freeze() = 0;
    // Leaves for the start-up scene, with everything that belongs to the building.
    virtual void goStartScene() = 0;
};

// Whether something may begin to open by itself: the normal view, with no popup, no tutorial and nobody who
// waits.
bool mayOpenByItself(Building& building);

// The building that is running, or none.
Building* runningBuilding();
// The building that a node stands in, however deep; or none.
Building* buildingOf(const engine::Node* node);

// A storey's part in touches, of one finger, at a place on the screen; storeys are nodes as well.
class StoreyTouch {
public:
    virtual ~StoreyTouch() = default;
    virtual void getTouchBegan(engine::Vec2 place) = 0;
    // `left` is true when the finger has left the storey.
    virtual void getTouchMoved(engine::Vec2 place, bool left) = 0;
    virtual void getTouchEnded(engine::Vec2 place) = 0;
    // In place of the end, when the touch has gone to someone else or become part of a pinch.
    virtual void getTouchCancelled() {}
};
