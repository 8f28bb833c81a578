#pragma once

#include "Classes/minigames/sports/SportFloor.h"

class Athlete;
class BattingTurn;

// The batting cage: visitors swing at tees, and from the third widening on there is a pitching machine, at
// which the owner can bat too.
class Baseball : public SportFloor {
public:
    explicit Baseball(const FloorData& record);

private:
    ~Baseball() override;
    void changeItem() override;
    bool tapVisitors(engine::Vec2 place) override;
    void helpVisitors(engine::Vec2 place) override;
    void tapStartButton() override;

    // The first of this width; with a machine, that is spot 0.
    std::optional<int> freeSpot() const;
    void playBaseball_auto(Visitor& visitor, int spot);
    void batAtTee(const Visitor& visitor, int spot);
    void playAlone(Visitor& visitor);
    // The pay is asked for by the score.
    void beginTurn(const Look& batter, std::function<sports::Pay(int)> worth);
    void playBaseball();

    engine::Ref<engine::Sprite> pitchingMachine_;
    engine::Ref<BattingTurn> turn_; // while the machine is in use
    std::array<bool, 3> teeUsed_{};
};
