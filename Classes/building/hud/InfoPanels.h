#pragma once

// The small panels that explain a part of the display. Each stands at its place; its texts stay as they were
// when it was made.

#include "engine/scene/Sprite.h"

#include <array>
#include <string>

// What the owner of a visited building says of themselves.
engine::Sprite* profile_info_bg(const std::string& introduction);
// The player's experience, and what the next level takes.
engine::Sprite* exp_info_bg();

// How to get hearts, with a button for each way.
class HeartPanel : public engine::Sprite {
public:
    enum Way { shop, mailbox, monthlyPackage, none };

    HeartPanel();
    // Places are on the screen.
    Way wayAt(engine::Vec2 place) const;
    void showPressed(Way way);

private:
    std::array<engine::Sprite*, none> buttons_;
};
