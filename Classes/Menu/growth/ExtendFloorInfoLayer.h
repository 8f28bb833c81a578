#pragma once

#include "Classes/ui/Screens.h"
#include "Classes/ui/UpperLayer.h"

struct Widening;
namespace engine {
class Label;
}

// The board at a work sign: how long the widening still takes, and a button that ends it for diamonds.
class ExtendFloorInfoLayer : public UpperLayer {
public:
    // The zoom is the building's.
    ExtendFloorInfoLayer(const screen::WorkProgress& at, float zoom);

protected:
    void touchBegan(const engine::Touch& touch) override;
    void backPressed() override {}

private:
    std::optional<Widening> work() const;
    void tick();
    void finishAtOnce();

    const int storeyNumber;
    engine::Sprite* signPanel;
    engine::Label* time_;
    bool finishEnabled = true;
};
