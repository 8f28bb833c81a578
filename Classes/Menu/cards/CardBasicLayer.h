/*
 * Declares the card inventory screen; each of its move methods returns a pointer to another card
 * screen, and its exit passes a mode on to the common close.
 */
#pragma once

#include "Classes/Menu/cards/CardScreen.h"
#include "Classes/ui/Screens.h"

// Pointers to these are enough here; code that uses their members includes their own headers.
class CardConsumerLayer;
class CardDrawLayer;
class CardStrengthenLayer;
class CardSynthesisLayer;

// The inventory of cards, from which the other card screens open.
class CardBasicLayer : public CardScreen {
public:
    explicit CardBasicLayer(const screen::Cards& opening);

    CardDrawLayer* moveManagementLayer(int floor = 0); // 0 is the storey in view
    CardConsumerLayer* moveConsumerLayer();
    CardStrengthenLayer* moveStrengthenLayer();
    CardSynthesisLayer* moveSynthesisLayer();
    void viewCardDetail(const Card& card);
    void exitCardBasicLayer(int mode = modeReturn) { close(mode); }

protected:
    void onEnter() override;
    void closing() override;
    void refresh() override;

private:
    void openCardShop();
    void sellCard_UI(const Card& card, UpperLayer* detail);

    // Held by value, so the constructor's argument need not outlive the call.
    const screen::Cards opening_;
};
