#pragma once

#include "Classes/ui/UpperLayer.h"

#include <array>

class VozaziFloor;
namespace engine {
class Label;
}

// The two bars over the building while food is being set out: the amount above, the times and the way out
// below. The storey hears the taps beside them, and they go when its set-up ends.
class DisplaySetUp : public UpperLayer {
public:
    explicit DisplaySetUp(VozaziFloor& shop);

protected:
    void touchBegan(const engine::Touch& touch) override;
    void touchEnded(const engine::Touch& touch) override;

private:
    void check_time_visible_display_mode(int mode);

    const engine::Ref<VozaziFloor> shop_;
    engine::Label* amountLabel_ = nullptr;
    std::array<engine::Sprite*, 6> modeButton_{};
};
