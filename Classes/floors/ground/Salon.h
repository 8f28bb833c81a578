#pragma once

#include "Classes/data/rules/Beauty.h"
#include "engine/Ref.h"

class Person;
class ShopLayer;

// The player's figure while it is in the ground shop: it strolls there, waits at the chair or the booth while
// a colour is chosen, and gets it.
class Salon {
public:
    explicit Salon(ShopLayer& shop) : shop_(shop) {}

    // None while it is on a storey above.
    Person* figure() const;
    bool isBusy() const { return busy_; } // with chair or booth

    void stepIn();
    void playerLeft();
    void takePlace(Treatment treatment);
    // Both of these, from anywhere in the building, and the view follows.
    void comeFromAfar(Treatment treatment);
    // Leaves chair or booth, and strolls on.
    void walkOff(Treatment treatment);

    // The colour has been paid for. The servers hear of it at once; the building is deaf until the show has
    // ended and the player wears it.
    void colorSelected(beauty::Color color);

private:
    void enter();
    void finished(beauty::Color color);

    ShopLayer& shop_;
    engine::Weak<Person> shopAvatar_;
    bool busy_ = false;
};
