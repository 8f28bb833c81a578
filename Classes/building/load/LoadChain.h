#pragma once

#include "Classes/ui/Building.h"

#include <functional>

class CustomUIView;

// Loads the building of the session, table by table, and puts its storeys up.
class LoadChain {
public:
    LoadChain(Building& building, CustomUIView& display, std::function<void()> finished)
        : building_(building), display_(display), finished_(std::move(finished)) {}

    // Every 1/60 s, until it has finished.
    void frame() { finished_(); }

private:
    Building& building_;
    CustomUIView& display_;
    std::function<void()> finished_;
};
