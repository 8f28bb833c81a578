#pragma once

// What the display has on a visit only: the friends before and after the owner, and the helps that are left.

#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"

class Building;
struct FriendData;

class VisitControls {
public:
    // There are no neighbours of an owner whom the player does not know.
    VisitControls(engine::Node& display, const FriendData* owner);

    // Goes on to the friend whose arrow or photo is at this place; false when there is none.
    bool tap(engine::Vec2 place, Building& building) const;

private:
    struct Neighbour {
        std::string id; // empty for nobody
        engine::Sprite *arrow, *photo;
    };
    void addNeighbour(engine::Node& display, const FriendData* user, bool before);

    std::vector<Neighbour> neighbours_;
};
