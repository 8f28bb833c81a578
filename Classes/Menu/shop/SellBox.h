#pragma once

#include "Classes/data/records/ItemData.h"
#include "Classes/ui/widgets/Controls.h"

namespace engine {
class Label;
}

// How many of the stored pieces of an item to sell, and what they bring. Its buttons join its page's
// controls.
class SellBox : public engine::Node {
public:
    // The function gets the number, or 0 for none.
    SellBox(Controls& controls, const ItemData& definition, int owned, std::function<void(int)> answered);

private:
    // Round and round.
    void step(int by);

    const std::string tag_;
    const int sellCountMax_;
    int sellCount_ = 1;
    engine::Label *countLabel_, *priceLabel_;
};
