#pragma once

#include "Classes/ui/widgets/TapPopup.h"

struct SeasonalEvent;

// What the player has gathered in a seasonal event, and the rewards at each step. Opening it mails those that
// are due; it is deaf until the servers have answered.
class CountingEventLayer : public TapPopup {
public:
    explicit CountingEventLayer(const SeasonalEvent& event);

private:
    void setUI();
    void leave();

    const SeasonalEvent& event_;
    bool rewardMailed_ = false;
};
