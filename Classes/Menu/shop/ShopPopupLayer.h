#pragma once

#include "Classes/data/rules/Price.h"
#include "Classes/ui/UpperLayer.h"

class Person;
struct ItemData;

// A preview of one item with its price. Clothes are tried on the shopper, the player's figure at a spot of
// the ground shop, who keeps them on afterwards. Nothing in the game opens it as yet.
class ShopPopupLayer : public UpperLayer {
public:
    ShopPopupLayer(Person& shopper, int spotIndex, const ItemData& item, Price price,
                   std::function<void()> buy = nullptr);

    void removeinfoBoxAndExit() { close(modeBuilding); }

private:
    void addButton(const std::string& picture, const char* caption, engine::Color outline, float y,
                   std::function<void()> tapped);
};
