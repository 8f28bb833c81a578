#pragma once

#include "engine/Geometry.h"

#include <string>

class GameFloor;
struct ItemData;

// How a finger on a storey takes a piece of furniture: by a tap while the storey is being decorated, and
// otherwise by resting on it for a second, which begins that. Places are on the screen.
class Picking {
public:
    explicit Picking(GameFloor& storey) : storey_(storey) {}

    void began(engine::Vec2 place);
    void moved(engine::Vec2 place, bool left);
    // True while the building is being decorated: the release means nothing else then.
    bool ended(engine::Vec2 place);
    void cancelled();

private:
    const ItemData* pieceAt(engine::Vec2 place) const;
    void managementTick();
    void cancelElapsedSelect();

    GameFloor& storey_;
    std::string pressed_; // the uuid of the piece, while the finger stays on it
    engine::Vec2 start_;
    bool carries_ = false; // since a long press
};
