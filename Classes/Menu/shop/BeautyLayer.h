#pragma once

#include "Classes/data/rules/Beauty.h"
#include "Classes/ui/widgets/TapPopup.h"

class Person;
class ShopLayer;

// The beauty salon's page of hair colours or of skin colours: one is tried on a figure, and paid for with a
// ticket, gold or diamonds. The ground shop's show then gives it to the player.
class BeautyLayer : public TapPopup {
public:
    BeautyLayer(ShopLayer& shop, Treatment treatment);

protected:
    void backPressed() override { exitBeautyLayer(); }

private:
    void getAvatar();
    void addTickets(bool premium, float x);
    void addTiles();
    void choose(beauty::Color color);

    void askToPay();
    void info_Box();
    void info_Box_fromGift(int ticket);
    void payWithMoney();
    void treat();
    void exitBeautyLayer();

    const engine::Ref<ShopLayer> shop_;
    const Treatment treatment_;
    std::optional<beauty::Color> selectedColor_;
    Person* avatar_ = nullptr;
};
