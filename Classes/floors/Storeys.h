#pragma once

#include "Classes/ui/Building.h"

#include <functional>
#include <vector>

class CustomScrollView;
class Floor;
class GameFloor;
class Person;
struct FloorData;

// The storeys of the building that is shown, in its scroll view: who stands where, and what is done to all of
// them at once.
class Storeys {
public:
    // The sport floors stand in a later room, so the building says how a record becomes a storey; none for a
    // kind that has no storey.
    using Maker = std::function<Floor*(const FloorData&)>;
    Storeys(Building& building, CustomScrollView& view, Maker maker);

    CustomScrollView& view() const { return view_; }

    // --- Finding them. Only shops and sport floors are game floors; 0 is the ground shop.
    int top() const; // the highest game floor's number
    GameFloor* at(int number) const;
    GameFloor* ofKind(int kind) const; // the highest of them
    std::vector<GameFloor*> all() const;
    Floor* standingAt(int number) const; // also the ground shop, the empty storey and the roof
    Floor* above(int number) const { return standingAt(number + 1); }

    // --- Where the player is
    int inView() const { return inView_; }
    void setInView(int number) { inView_ = number; }
    int touched = 0; // last, or being worked on; 0 for none
    int current() const { return touched ? touched : inView_; }

    // --- Building them
    // Of all floor records, with the roof and the ground shop.
    void assemble(bool roofOneHigher);
    void setStand(const FloorData& record);
    // After a storey has come or changed: top number, height, roof, outline and start buttons.
    void relayout();

    // --- Every 1/30 s: those near the view tick, the others are hidden
    void tick(float dt);
    void setSchedule(bool all, int level);
    // What a mode of the building shows of them.
    void showMode(int mode);

    // The player's figure where it walks in the own building, or none.
    Person* playerFigure() const;

private:
    Building& building_;
    CustomScrollView& view_;
    Maker make_;
    int inView_ = 1;
};
