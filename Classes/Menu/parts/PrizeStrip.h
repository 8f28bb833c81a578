#pragma once

#include "engine/scene/Sprite.h"

#include <string>

namespace engine {
class ScrollView;
}

// What a machine or a box may give, in a row that scrolls. The picture is as large as the screen and stands
// in its middle; whoever shows it puts the buttons on it, at the height of `buttonLine`.
class PrizeStrip : public engine::Sprite {
public:
    static constexpr float buttonLine = 200;

    explicit PrizeStrip(const std::string& titleTag);

    // Without an icon its place stays empty. Only icons within the window can be touched as a `Control`.
    void append(engine::Node* icon, int amount, engine::Node* badge = nullptr);
    void setScrolls(bool scrolls);

private:
    engine::ScrollView* row_;
    int count_ = 0;
};
