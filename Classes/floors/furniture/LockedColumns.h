#pragma once

#include "engine/scene/Sprite.h"

#include <array>

// How the columns look that a storey has not opened yet: bare, and behind a barrier on each side.
class LockedColumns {
public:
    explicit LockedColumns(engine::Node& layer) : layer_(layer) {}

    // Puts up the barriers for a storey that has been widened so many times, in place of earlier ones.
    void extendingCheck(int extension);
    void removeExtendingItem();
    void cover(int column);
    // The column has got tiles and wallpaper of its own.
    void uncover(int column);

    // For the widening, which moves and replaces them. Each is none once there is no such thing.
    struct Side {
        engine::Ref<engine::Sprite> floor, wall, sign, bubble, box;
    };
    Side left, right;
    engine::Ref<engine::Sprite> ladder;

private:
    void bar(Side& side, int column, float signX, int signZ);

    engine::Node& layer_;
    std::array<std::vector<engine::Ref<engine::Sprite>>, 18> bare_; // by column
};
