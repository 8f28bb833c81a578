#pragma once

#include "Classes/minigames/sports/SportFloor.h"

// The swimming pool: visitors come in swimsuits, and dive in for a lap when they are tapped or feel like it.
// Who swims takes none of its places.
class Swimming : public SportFloor {
public:
    explicit Swimming(const FloorData& record);

    // Walks a figure round behind the pool, where it stands ready to jump. Visitors dive from where they are.
    void move_Avatar(Person& figure, Cell goal);

private:
    void changeItem() override;
    void dress(Visitor& visitor) override;
    void beginStay(Visitor& visitor, bool keen) override;
    bool tapVisitors(engine::Vec2 place) override;
    void helpVisitors(engine::Vec2 place) override;

    void setWaterWave(const std::string& water, int layers, float x);
    // Only a swim after a tap is paid.
    void readyToSwimming(Visitor& visitor, bool automatic);
    void dive(Person& swimmer);
};
