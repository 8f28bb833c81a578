#pragma once

#include "Classes/data/rules/Price.h"
#include "engine/Geometry.h"

#include <memory>

class GameFloor;
class WorkSigns;
struct Widening;

// The widening of one storey, a shop or a sport floor, from its purchase to the new columns. What is seen of
// it follows from its record and the game clock alone.
class Extending {
public:
    explicit Extending(GameFloor& storey);
    ~Extending();

    // Takes the price, plays the show and records the work. For diamonds that is over at once.
    void extendingAnim(Price price);
    // Until the player has tapped the finished work.
    bool underWay() const;

    // Puts up the signs, moves their bars, and tells when the work is over. Nothing on a visit.
    void tick();

    // At a place of the object layer; true when the tap is taken. A work sign shows the time that is left, or
    // opens the new columns; a lock sign leads to the shop's building page.
    bool tapWorkSigns(engine::Vec2 place);
    bool isOnWorkSign(engine::Vec2 place) const;
    bool tapLockSigns(engine::Vec2 place);
    bool tap(engine::Vec2 place) { return tapWorkSigns(place) || tapLockSigns(place); }

private:
    void show(const Widening& work);
    void finishExtending(const Widening& work);

    GameFloor& storey_;
    std::unique_ptr<WorkSigns> signs_;
};
