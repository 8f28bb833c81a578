#pragma once

#include "Classes/minigames/sports/SportFloor.h"

#include <deque>

// The golf range: up to two spots for driving and two for putting, and a line for those who find none free.
class Golf : public SportFloor {
public:
    explicit Golf(const FloorData& record);
    int visitorCount() const override { return staying() + golferCount(); }

private:
    void changeItem() override;
    void beginStay(Visitor& visitor, bool keen) override;
    void showObjects(bool visible) override;
    bool tapVisitors(engine::Vec2 place) override;
    void helpVisitors(engine::Vec2 place) override;
    bool refusesWork(engine::Vec2 place) override;

    int golferCount() const;
    std::vector<int> freeSpots() const;
    // False when the visitor has to wait.
    bool golf_action(Visitor& visitor);
    void ready_person_action();
    void drive(Person& figure, int spot, bool speaks);
    void putt(Person& figure, int spot, bool speaks);
    void play(Visitor& visitor, int spot, bool speaks);
    void clear(int spot);

    struct Spot {
        engine::Ref<engine::Node> golfer, ball;
    };
    std::array<Spot, 4> spots_;
    std::deque<Visitor*> waitingLine_; // queued visitors stay until they are called
};
