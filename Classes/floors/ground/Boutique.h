#pragma once

#include "Classes/data/rules/Beauty.h"
#include "engine/scene/Sprite.h"

#include <array>

class Floor;

// The ground shop's tiles, walls and furnishings, and where they answer a tap. Places are those of the
// storey's object layer.
class Boutique {
public:
    enum Stand { adStand, normalStand, premiumStand };

    explicit Boutique(Floor& storey);

    std::optional<Stand> standAt(engine::Vec2 place) const;
    std::optional<Treatment> treatmentAt(engine::Vec2 place) const;
    // Booth and chair sparkle until their first use.
    void removeSparkle(Treatment treatment) const;

    std::array<engine::Sprite*, 3> machineStands;
    engine::Sprite *permBody, *permBack, *permFront;          // the machine over the chair, and its hood
    engine::Sprite *tanningBody, *tanningFront, *tanningDoor; // they hang by their upper right corners

private:
    void cover();
    void furnishShop();
    void furnishSalon();
    engine::Sprite* putFloorItem(engine::Sprite* item, int column, int row);
    void putWallItem(engine::Sprite* item, int column);

    engine::Node& layer_;
};

// A picture of the ground shop's folder, named without its ending.
engine::Sprite* shopPicture(const std::string& name);
