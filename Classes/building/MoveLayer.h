#pragma once

#include "engine/scene/Layer.h"

struct Visit;

// Covers the screen while another building is loaded: the player walks down a street, to a friend or home.
// The load chain takes it away by its name.
class MoveLayer : public engine::Layer {
public:
    explicit MoveLayer(const Visit& visit);

private:
    void addStreet();
    void addProgress();
    void addTip();

    const bool back_;
};
