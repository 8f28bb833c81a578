#pragma once

#include "Classes/Menu/cards/CardScreen.h"
#include "Classes/data/rules/CardPlaces.h"

class Storeys;

// Puts cards on the two slots of a shop, and takes them off.
class CardDrawLayer : public CardScreen {
public:
    CardDrawLayer(Storeys& storeys, int floor, bool guided);

    void setPointFloor(int floor);
    void selectCard(const std::string& uuid) { chosen_->show(uuid); }
    // What a slot's button does: takes its card off, after a question if work would stop; or puts the chosen
    // one on it.
    void useSlot(cards::FloorSlot slot);

private:
    void setFloor();
    void showSlots();
    void stopWork(cards::FloorSlot slot);
    void takeOff(cards::FloorSlot slot);
    void slotChanged(cards::FloorSlot slot);

    Storeys& storeys_;
    int floor_ = 0;
    engine::ScrollView* floorList_;
    engine::Node* marker_;
    std::vector<engine::Ref<engine::Node>> entries_; // by their storey
    CardSlot* chosen_;
    std::array<CardSlot*, 2> placed_{}; // by FloorSlot, like the next
    std::array<WordButton*, 2> buttons_{};
};
