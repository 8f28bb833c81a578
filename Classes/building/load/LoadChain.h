#pragma once

#include "Classes/building/load/Loaders.h"

#include <span>

// Loads the building of the session, table by table, and puts its storeys up. A step that fails shows the
// error box, and the chain stays there.
class LoadChain {
public:
    // Asks for the account and the bonus events, for which no step waits.
    LoadChain(Building& building, CustomUIView& display, std::function<void()> finished);

    // Every 1/60 s, until it has finished.
    void frame();

private:
    struct Step;
    static std::span<const Step> ownSteps();
    static std::span<const Step> visitSteps();

    void start(const Step& step);
    void showProgress(int step) const;
    void finish();

    Site site_;
    std::function<void()> finished_;
    size_t next_ = 0;
    bool waiting_ = false;
};
