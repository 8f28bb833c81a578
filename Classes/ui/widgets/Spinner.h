#pragma once

#include "engine/scene/Sprite.h"

#include <memory>

// The circle that turns in the middle of the screen while the game waits for something, such as the answers
// that input waits for.
class Spinner : public engine::Sprite {
public:
    Spinner();

    // It turns for as long as someone holds one of these. A request that keeps it in its functions lets go of
    // it with every answer.
    using Turn = std::shared_ptr<void>;
    Turn turn();

protected:
    void onEnter() override;

private:
    void step();

    std::weak_ptr<void> turning_;
    Turn requests_;
};
