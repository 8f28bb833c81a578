#pragma once

#include "engine/scene/Label.h"
#include "engine/scene/Sprite.h"

class Floor;

// The shutters behind which a new storey is built, and the panel on them. Gold and diamonds have their own.
class BuildSite {
public:
    // As it stands once its show is over.
    BuildSite(Floor& storey, bool diamonds);

    // The shutters come down, the price flies in, and the panel appears.
    void playShow();
    void showRemaining(int seconds);
    // The panel sparkles after so many seconds.
    void showFinished(float wait = 0);
    bool finished() const { return sparkle_; }
    void bouncePanelAnim();
    // Takes everything away, and calls the function when it has gone.
    void open(std::function<void()> opened);

    bool isOnPanel(engine::Vec2 place) const;

private:
    struct Shutter {
        std::string name; // of its pictures, without number and ending
        engine::Ref<engine::Sprite> sprite;
    };

    Floor& storey_;
    const bool diamonds_;
    std::vector<Shutter> shutters_; // the front one first
    engine::Ref<engine::Sprite> panel_;
    engine::Ref<engine::Label> countdown_;
    engine::Ref<engine::Node> sparkle_;
};
