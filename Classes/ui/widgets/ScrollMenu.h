#pragma once

#include "engine/scene/Menu.h"

// A menu in a list that scrolls: the list gets its touches too, and a drag chooses nothing. No screen
// uses it.
class ScrollMenu : public engine::Menu {
public:
    explicit ScrollMenu(std::vector<engine::MenuItem*> items = {});

protected:
    void touchEnded(engine::Touch& touch) override;
};
