#pragma once

#include "engine/scene/Sprite.h"

struct Look;

// Who bats or drives: a drawn body in sports clothes, under the head of the one whom it stands for. It looks
// to the right.
class Athlete : public engine::Sprite {
public:
    enum Costume { batter, golfer };
    Athlete(Costume costume, const Look& look);

    engine::Sprite& head() const { return *head_; }
    // The body's pictures from one to another, which count from 1.
    engine::Action poses(int first, int last, float secondsEach) const;
    // In place of what it did. The hair behind hangs on the body, and is moved along.
    void moveHead(const engine::Action& motion);

private:
    engine::Frame pose(int number) const;
    void wearHair(Costume costume, const Look& look);

    const std::string series_;
    engine::Ref<engine::Sprite> head_;
    engine::Ref<engine::Node> backHair_;
};
