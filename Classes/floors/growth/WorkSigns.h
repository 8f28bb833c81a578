#pragma once

#include "engine/scene/Sprite.h"

#include <array>

// The column that a step of widening opens on one side: on the floor, and on the wall behind.
struct WorkSite {
    engine::Vec2 floor, wall;
};
// The left one, and the right one.
std::array<WorkSite, 2> workSites(int step);

// The four signs that stand on a storey while it is being widened. Those on the floor carry a bar, and
// sparkle when the work is over.
class WorkSigns {
public:
    WorkSigns(engine::Node& layer, int step);

    // At the end of the purchase's show.
    void dropIn(bool diamonds);
    void showProgress(float share);
    void showFinished();
    bool finished() const { return finished_; }
    // They rise and go by themselves.
    void leave();

    // Or none.
    const engine::Node* floorSignAt(engine::Vec2 place) const;

private:
    const int step_;
    std::array<engine::Ref<engine::Sprite>, 2> floor_, wall_;
    bool finished_ = false;
};

// Sets stars twinkling on a sign whose work is over, after so many seconds.
engine::Node* addSparkle(engine::Node& sign, float wait = 0);
