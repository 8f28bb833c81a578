#pragma once

#include "Classes/floors/GameFloor.h"

#include <memory>

class Stands;

// A cooking shop. It is a front: each concern is an object of its own, and this says in which order they get
// their time and the player's taps.
class VozaziFloor : public GameFloor {
public:
    explicit VozaziFloor(const FloorData& record);

    Stands& stands() const { return *stands_; }

    // While that guest's skill lasts, all that is collected here is worth half as much again.
    bool bornSalesmanOn = false;
    int withSalesman(int gold) const { return bornSalesmanOn ? int(float(gold) * 1.5f) : gold; }

    void tick(float dt) override;

    void getTouchMoved(engine::Vec2 place, bool left) override;
    void getTouchEnded(engine::Vec2 place) override;

protected:
    ~VozaziFloor() override;

private:
    // Takes a tap at a place of the object layer, or leaves it to the next.
    using Handler = bool (*)(VozaziFloor& shop, engine::Vec2 place);
    void dispatch(engine::Vec2 place);
    bool tapInfoSign(engine::Vec2 place);

    std::unique_ptr<Stands> stands_;
    float waitCheckTimer_ = 0;
    int signTouchCount_ = 0;
};
