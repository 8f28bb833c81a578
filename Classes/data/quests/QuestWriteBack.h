#pragma once

#include "Classes/data/cache/Cabinet.h"

#include <algorithm>
#include <deque>

// Quests whose records have changed since they went into the cache. The building stores one at a time,
// between its other work.
class QuestWriteBack {
public:
    void push(int quest) {
        if (std::ranges::find(waiting_, quest) == waiting_.end()) waiting_.push_back(quest);
    }
    bool empty() const { return waiting_.empty(); }
    // The one that waits longest, as its record is by now.
    void storeNext() {
        Cabinet::shared()->update_quest_data2(waiting_.front());
        waiting_.pop_front();
    }

private:
    std::deque<int> waiting_;
};
