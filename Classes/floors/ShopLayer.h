#pragma once

#include "Classes/floors/Floor.h"
#include "Classes/floors/ground/AdStand.h"
#include "Classes/floors/ground/Boutique.h"
#include "Classes/floors/ground/Machines.h"
#include "Classes/floors/ground/SaleList.h"
#include "Classes/floors/ground/Salon.h"

// The luxury shop on the ground floor, the same in every building: an advertisement, two gacha machines and a
// beauty salon. It answers taps only in the player's own.
class ShopLayer : public Floor {
public:
    ShopLayer();

    // Asks the servers for the wait of the advertisement and the prices; in the own building also for the
    // sale list, with which sign and machines come.
    void load();

    void getTouchBegan(engine::Vec2 place) override;
    void getTouchMoved(engine::Vec2 place, bool left) override;
    void getTouchEnded(engine::Vec2 place) override;

    const Boutique boutique{*this};
    AdStand adStand{*this};
    Machines machines{*this};
    Salon salon{*this};
    SaleList saleList;

private:
    void tapped(engine::Vec2 place);

    std::optional<engine::Vec2> touchStartPoint_; // none once the finger has dragged
};
