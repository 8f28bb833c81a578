#pragma once

// The popups that are open, each over the one before. Only the top one hears touches and the back key, and
// the building only while there is none.

#include "Classes/data/Singleton.h"
#include "engine/scene/Events.h"

#include <vector>

class UpperLayer;

class Popups : public Singleton<Popups> {
public:
    // The last that was opened of those that are shown, or none.
    UpperLayer* top() const;
    // The building keeps its mode.
    void closeAll();

    // A touch belongs, to its end, to the popup that was on top when it was pressed; none is the building. So
    // a popup that opens or closes on a touch leaves nothing of it to another. Whoever hears a press asks
    // this before acting on it.
    bool owns(const UpperLayer* popup, engine::Touch& touch);
    // Likewise for the back key that is being handed round.
    bool ownsBack(const UpperLayer* popup);

    // Something else has just come under the finger, so the second tap of a double tap isn't meant for it: a
    // press at the place of the last one, less than 0.4 s later, is nobody's. Whoever goes on tapping is
    // heard again after a second. Popups and their parts call it when they come and go; a screen does when a
    // tap changes what lies there, and the next one would cost something.
    void guardFromSecondTap();

private:
    friend class UpperLayer;
    struct Press {
        engine::Weak<engine::Touch> touch;
        engine::Weak<UpperLayer> owner;
        bool onPopup;
    };

    bool isSecondTap(const engine::Touch& touch);

    std::vector<UpperLayer*> open_;
    std::vector<Press> presses_;
    std::optional<double> guardedSince_;
    std::optional<const UpperLayer*> backOwner_;
};

inline Popups& popups() { return *Popups::shared(); }
