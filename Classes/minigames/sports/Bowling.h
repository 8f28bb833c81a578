#pragma once

#include "Classes/minigames/sports/SportFloor.h"

#include <deque>

// The bowling alley: one lane, on which visitors throw in the order in which they were tapped, and the owner
// aims with a swinging arrow. A game is one throw.
class Bowling : public SportFloor {
public:
    explicit Bowling(const FloorData& record);
    int visitorCount() const override { return staying() + (game_ && game_->card); }

private:
    ~Bowling() override;
    void onExit() override;
    void changeItem() override;
    bool tapVisitors(engine::Vec2 place) override;
    void helpVisitors(engine::Vec2 place) override;
    void tapStartButton() override;
    bool refusesWork(engine::Vec2 place) override;

    void setUpPins();
    void placeBowler(Person* figure);
    void bowl(Person* figure, const Card& card);
    void sendToLane(Visitor& visitor);
    void ready_person_action();

    void showGauge();
    void tapGauge(engine::Vec2 place);
    void stopGaugeSound();

    void throwAt(float angle);
    void movedBall();
    void setCollisionAction(int pin);
    void gameReset();

    struct Game {
        engine::Ref<Person> bowler;
        engine::Ref<engine::Sprite> ball; // in the hand, and then on the lane
        std::optional<Card> card{};       // the owner has none
        int zone = 0;
    };
    std::optional<Game> game_;
    std::deque<Visitor*> waitingVisitors_; // queued visitors stay until they are called

    engine::Ref<engine::Sprite> lane_;
    std::vector<engine::Ref<engine::Sprite>> pins_;
    engine::Ref<engine::Sprite> gaugeBack_, aimArrow_; // until the owner has thrown
    int gaugeSound_ = 0;
};
