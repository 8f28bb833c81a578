#pragma once

#include "Classes/ui/widgets/TapPopup.h"

class Spinner;

namespace ranking {

inline constexpr engine::Color plumInk{73, 45, 58}, levelRim{253, 239, 218};

constexpr TextStyle plain(float size, engine::Color color = engine::white, bool bold = false) {
    return {.size = size, .color = color, .bold = bold};
}

// In whole seconds of the game clock.
int64_t now();

// What the ranking's popups share. Every release clicks, and each control says for itself how far the finger
// may have moved.
class RankingPopup : public TapPopup {
protected:
    static constexpr uint8_t pressedGrey = 127;

    void touchEnded(const engine::Touch& touch) override;
    // Its circle turns, and it hears nothing, for as long as someone keeps this.
    [[nodiscard]] Hold wait();
    bool waiting() const { return !waiting_.expired(); }

private:
    Spinner* spinner_ = nullptr;
    std::weak_ptr<void> waiting_;
};

} // namespace ranking
