#pragma once

#include "Classes/Menu/cards/CardScreen.h"

namespace engine {
class DigitLabel;
}
namespace strengthening {
struct Outcome;
}

// The player chooses a card to strengthen and one to use up, and sees what it costs and how likely it is.
class CardStrengthenLayer : public CardScreen {
public:
    explicit CardStrengthenLayer(bool guided);

    // As the target, if it can be one; with a target, as the material.
    void choose(const std::string& uuid);
    // Each gives the show, whose closing confirms the result; or none. The tutorial's advances it by itself.
    UpperLayer* strengthen();
    UpperLayer* strengthen_tuto();

protected:
    void refresh() override;

private:
    void buildPanel();
    void setInfoLabel();
    void askToStrengthen();
    UpperLayer* present(const strengthening::Outcome& outcome);

    CardSlot *target_, *material_;
    std::array<engine::Label*, 3> values_{}; // attraction, purchasing power, recipes
    engine::DigitLabel* percent_ = nullptr;
    engine::Label *basicRate_ = nullptr, *bonusRate_ = nullptr, *cost_ = nullptr;
};
