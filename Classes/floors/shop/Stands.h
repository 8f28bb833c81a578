#pragma once

#include "Classes/data/rules/TimedWork.h"
#include "engine/Geometry.h"

class VozaziFloor;
namespace engine {
class Node;
}

// The food stands of one shop, with the marks of friends who have helped at them and the coins that a visitor
// may help with.
class Stands {
public:
    explicit Stands(VozaziFloor& shop) : shop_(shop) {}

    // --- The displays of this kind of shop, in the order of their records. A new start, given with
    // `interactions::setContent`, shows with the next tick.
    std::vector<Display> displays() const;
    std::vector<Display> running() const; // those whose time is not over
    // The sprite of its stand, a child of the object layer; or none.
    engine::Node* spriteOf(const Display& display) const;

    // --- The shop's tick
    void refresh() {}
    void repair() {}

    // --- Taps, at a place of the object layer; true for one that is taken
    bool tap(engine::Vec2) { return false; }
    bool tapToSetOut(engine::Vec2) { return false; }
    bool tapToHelp(engine::Vec2) { return false; }

private:
    VozaziFloor& shop_;
};
