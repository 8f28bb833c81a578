#pragma once

#include "Classes/Menu/cards/CardScreen.h"

// Picks the card for one slot of the regular guests, or empties it.
class CardChangeLayer : public CardScreen {
public:
    // The filter is the opener's, which keeps it for the next slot.
    CardChangeLayer(int slot, bool& onlySkill, bool guided);

    void choose(const std::string& uuid);
    void apply();
    void empty();

private:
    void showSlot();
    void showFilter();

    const int slot_;
    bool& onlySkill_;
    CardSlot *applied_, *chosen_;
    WordButton *applyButton_, *onlySkillButton_;
    engine::Ref<engine::Node> chosenMark_;
};

// The slots of the regular guests: a row for the shops and one for the cooking games.
class CardConsumerLayer : public CardScreen {
public:
    explicit CardConsumerLayer(bool guided);

    void selectSlot(int slot);
    CardChangeLayer* consumerChangeLayer(); // none without a selected slot

protected:
    void refresh() override;

private:
    void showSlot(int slot);

    engine::Node *grid_, *selectFrame_;
    CardSlot* preview_;
    WordButton* changeButton_;
    const int newPatronColumn_; // that the last level has opened, or -1
    int selectedSlot_ = -1;
    bool onlySkill_ = false;
};
