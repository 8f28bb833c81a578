#pragma once

#include "Classes/ui/widgets/Controls.h"

// The terms of use and the privacy policy. A new player agrees to both before anything else, every time.
class ConsentPopup : public engine::Sprite {
public:
    explicit ConsentPopup(std::function<void()> agreed);
    Controls controls; // touched by way of the screen below

private:
    void addDocument(int index);
    void tick(int index);

    engine::Sprite* boxes_[2] = {};
    engine::Ref<engine::Sprite> ticks_[2];
    std::function<void()> agreed_;
};
