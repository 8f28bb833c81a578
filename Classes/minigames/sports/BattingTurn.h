#pragma once

#include "Classes/minigames/sports/Rules.h"
#include "engine/scene/Sprite.h"

class Athlete;
struct Look;

// One turn at the pitching machine: the countdown, one pitch and its result. It lies over the storey's
// objects, with the same origin, and removes itself when its result has faded.
class BattingTurn : public engine::Node {
public:
    static constexpr engine::Vec2 plate{1170, 150};

    BattingTurn(engine::Node& objects, engine::Sprite& machine, int width, const Look& batter);

    // The owner bats, and the gauge decides. Without it, luck does.
    void showGauge();
    // The owner's; it counts while the ball flies.
    void swing();

    std::function<void(engine::Node& head)> speak; // of a visitor who has something to say
    std::function<void(int score)> ended;

private:
    void countDown(engine::Sprite& machine);
    void pitchingBall();
    void selectStartingGauge(float dt);
    void strikeAction();
    void hittingBall();
    void showHit(const sports::Hit& hit);
    void showResult(const char* picture, engine::Vec2 place, float seconds);
    void swingAnimation();
    void endIn(float seconds);

    engine::Node& objects_;
    const engine::Rect machine_;
    const int width_;
    engine::Ref<Athlete> batter_;
    engine::Ref<engine::Sprite> ball_, powerSign_, gaugeBack_, gaugeArrow_, swingButton_;
    bool ballPitched_ = false, buttonLit_ = false;
    float gauge_ = 0, gaugeOffset_ = 0, gaugeElapsed_ = 0;
    int score_ = 0;
};

// A second of batting: of the body, and of the head, which stays turned.
engine::Action batSwing(const Athlete& batter);
engine::Action followBall();
