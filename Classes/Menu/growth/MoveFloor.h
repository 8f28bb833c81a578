#pragma once

#include "Classes/floors/Storeys.h"
#include "Classes/ui/UpperLayer.h"

// Changes the order of the storeys: it shows copies of them, of which one can be moved up and down. There is
// no way out but to keep the order that is shown. No screen opens it.
class MoveFloor : public UpperLayer {
public:
    // The storey of this kind is the one that moves.
    explicit MoveFloor(int focusKind);

    // Once it stands in the building.
    void load_floor(const Storeys::Maker& maker);
    // The place of the storey that was loaded under this number, or -1.
    int changeFloor(int loaded) const;

protected:
    void backPressed() override {}

private:
    void move(int by);
    void save();

    const int focusKind_;
    int selectedFloor = 0;
    engine::Node* backdrop;
    std::vector<int> order_; // the loaded numbers, which the copies keep as tags, from the lowest place up
};
