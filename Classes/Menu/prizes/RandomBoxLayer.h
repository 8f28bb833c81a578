#pragma once

#include "Classes/ui/UpperLayer.h"

#include <string>
#include <vector>

namespace engine {
class Label;
}
namespace randomBox {
struct Prize;
}
struct Reward;

// Opens the player's random boxes, one at a time, and lists what they may hold. The back key closes it at any
// moment: a prize is the player's before its show begins.
class RandomBoxLayer : public UpperLayer {
public:
    RandomBoxLayer();

    void createItem();
    void showItemList();

private:
    void touchEnded(const engine::Touch& touch) override;

    void showCount();
    void showResult(const randomBox::Prize& prize, const Reward& reward);
    engine::Node* cover();
    void uncover();

    std::vector<std::string> boxes_; // their uuids
    engine::Node* cover_ = nullptr;  // the list or an opening, over the box
    bool opening_ = false;           // until its show has ended
    engine::Sprite* openButton_;
    engine::Label *openLabel_, *countLabel_;
};
