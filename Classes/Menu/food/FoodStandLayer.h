#pragma once

#include "Classes/data/rules/TimedWork.h"
#include "Classes/ui/UpperLayer.h"

class VozaziFloor;
struct ItemData;
namespace engine {
class Label;
}
namespace screen {
struct FoodStand;
}

// The popup of one food stand. Beside a stand that sells, it counts down and offers to sell the rest at once
// or to throw it away; of an empty one it tells what it makes.
class FoodStandLayer : public UpperLayer {
public:
    // A guided one takes no touches, and shows food on sale whether there is a display or not.
    FoodStandLayer(VozaziFloor& shop, const ItemData& stand, const screen::FoodStand& how);

protected:
    void touchBegan(const engine::Touch& touch) override;

private:
    void createEmptyUI(int food);
    void createSellingUI(const engine::Node& stand, int food, const screen::FoodStand& how);
    void tick();
    std::optional<Display> display() const; // while its record is there

    void Set_UI_throw_infobox();
    void Set_UI_instant_infobox();

    const engine::Ref<VozaziFloor> shop_;
    std::string displayUuid_;
    engine::Node* panel_ = nullptr;
    engine::Label* timeLabel_ = nullptr;
    std::vector<engine::Node*> buttons_; // of food on sale
};
