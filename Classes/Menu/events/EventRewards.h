#pragma once

// What the seasonal events give for what the player has gathered. It all arrives in the mailbox.

#include "Classes/data/rules/Reward.h"
#include "Classes/data/rules/SeasonalEvents.h"

#include <memory>
#include <vector>

struct EventRewards {
    struct Step {
        int threshold;
        Reward reward;
    };
    const char* occasion; // of the mails
    std::vector<Step> steps;

    static const EventRewards& of(const SeasonalEvent& event);
    int reached(int count) const; // how many of the steps
};

// Mails each reward that is reached and wasn't given yet, and then reports which are given. True when it has
// mailed one. The token is kept until the last answer has come.
bool all_updateEventSet(const SeasonalEvent& event, std::shared_ptr<void> waiting = {});
