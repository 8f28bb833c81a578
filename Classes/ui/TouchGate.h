#pragma once

// Who in the building hears a touch. A listener asks `hearsPress` for each press, and `hears` for each move
// and release:
//
//   .began = [&](const Touches& touches) { if (gate.hearsPress(Hearer::display, *touches.front())) ... }
//
// Nobody hears anything while the building loads, waits or is frozen, nor what belongs to a popup.

#include "engine/scene/Events.h"

#include <optional>

enum eBuildingMode {
    modeKept = 0,     // none of its own: the one that the building has
    modeBuilding = 1, // the normal view
    modePopup = 2,    // a popup over it, the building's touches off
    modeFull = 3,     // the same with the storeys' objects hidden
    modeInterior = 4, // a storey's interior or decoration
    modeDisplay = 5,  // setting out food
    modeQuest = 6,    // a quest dialogue
    modeReturn = 7,   // back to the building after a popup closes
};

// The wait ends with the last copy of this. A request keeps it in its functions, and so lets go of it
// whatever becomes of the answer.
using Hold = std::shared_ptr<void>;

// In the order in which they hear. Widgets stand on the display without being popups; the scene scrolls.
enum class Hearer { widget, display, storeys, scene };

class TouchGate {
public:
    // --- The questions
    bool hearsPress(Hearer who, engine::Touch& touch);
    // Only whoever has heard its press. A listener that is refused a release lets go of what it has pressed.
    bool hears(Hearer who, const engine::Touch& touch) const;
    // The scene does, unless the key is a popup's.
    bool hearsBack() const;
    // The fixed buttons of the display answer, rather than the bar of the interior.
    bool buttonsActive() const { return mode_ == modeBuilding || mode_ == modePopup; }
    // The chat button answers a second later than they do.
    bool chatTouchEnabled() const { return buttonsActive() && chatTouch_; }
    // The building is in its normal view, and nothing lies over it or is waited for.
    bool idle() const;
    // The same, though a talk may go on.
    bool isClear() const;
    int fingers() const; // that are down
    // False while it zooms with another finger. One that rests leaves its taps alone, and none disturbs it
    // while it drags a piece of furniture.
    bool isAlone(const engine::Touch& touch) const;
    // The last touch has been more than 10 points from its press: it is no tap.
    bool isTouchDragged() const { return dragged_; }

    // Someone has acted on the touch that is under way: those who come after them hear no more of it. Later
    // touches are not concerned.
    void takeTouch(Hearer by = Hearer::display);

    // --- What talks and tutorials set
    bool talkShowing = false;  // a quest talk or a tutorial is under way; mode 6 sets it
    bool tutorialStep = false; // a highlight waits for its tap
    bool tuto_touch = false;   // neither scrolling nor the back key; display and storeys go on

    // --- What the furniture editor sets while its widget is there
    struct Editor {
        int storey = 0;        // of the selected piece: it hears every press
        bool carrying = false; // the piece follows the finger: so it hears the moves and the release too
        bool dragging = false; // it has gone some way: other presses are nobody's
        // Its buttons go while the building is dragged or zoomed, and come back with the release.
        std::function<void(bool)> widgetVisible = {};
    };
    std::optional<Editor> editor;

    // --- What the scene sets
    enum class State { loading, standing, frozen };
    State state = State::loading;
    int mode() const { return mode_; } // the last one but 7
    void setMode(int mode);
    void set_chat_touch(bool on) { chatTouch_ = on; }
    [[nodiscard]] Hold hold();
    // Before anyone is asked.
    void pressed(engine::Touch& touch) { pressOf(touch); }
    void moved(const engine::Touch& touch);

private:
    struct Press {
        engine::Weak<engine::Touch> touch;
        bool ofBuilding;
        unsigned heardBy = 0;
        Hearer last = Hearer::scene; // who may still hear it
    };
    Press& pressOf(engine::Touch& touch);
    bool awake() const { return state == State::standing && held_.expired() && !tutorialStep; }
    bool open(Hearer who) const;

    std::vector<Press> presses_;
    std::weak_ptr<void> held_;
    int mode_ = modeBuilding;
    bool chatTouch_ = true, dragged_ = false;
};
