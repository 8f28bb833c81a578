#pragma once

#include "Classes/ui/widgets/TapPopup.h"

class CourierCards;
class DeliverySlot;
class IngredientShelves;
struct DialogText;
namespace deliveries {
struct Offer;
}
namespace engine {
class ScrollView;
}

// The ingredient store: the list of deliveries on the left, the stock on the right. The player chooses a slot
// and taps what it shall fetch.
//
// A guided one hears no touches, nor does anything that it opens: the tutorial calls what the player would
// tap. A courier's delivery then waits until it is finished, which takes one diamond.
class IngredientStorage : public TapPopup {
public:
    explicit IngredientStorage(bool guided = false);

    // --- Deliveries
    // Receives what has arrived there, opens the details of what is under way, or chooses the slot.
    void tapSlot(int slot);
    void order(int kind); // by the chosen slot
    // Of the delivery whose details are open.
    void askToFinish();
    void askToCancel();
    // Says yes to the question that is open.
    void confirm();

    // --- Who delivers
    CourierCards& card_change_state();
    CourierCards* cardPanel() const; // none while it is closed
    void remove_change_UI();
    void NPC_Upgrade(int courier);
    void remove_npc_upgrade_frame();

protected:
    void onEnter() override;
    void tapped(const engine::Touch& touch) override;
    void closing() override;
    void backPressed() override;

private:
    void createUI();
    void set_deliveryScroll();
    void count_NPC();
    void tick();
    DeliverySlot* viewOf(int slot) const;
    // Moves the highlight onto the slot, and gives the height at which goods fly to it.
    float highlight(int slot);

    void clickedCard(int slot);
    void select(int slot, const deliveries::Offer& offer);
    void setInvisibleText();
    void selectFirst(bool free);

    void receive(int slot);
    void showDetails(int slot);
    void removeDeliveryInfoBox();
    void changeCard(int slot, const std::string& uuid);
    void askToUpgrade(int courier);

    void ask(const DialogText& text, Tapped yes = nullptr, Tapped no = nullptr);
    void infoBox_Close();
    void cash_Check();
    template<class Panel> Panel* open(Panel* panel, int z);

    const bool guided_;
    IngredientShelves* shelves_ = nullptr;
    engine::Label *slotNameLabel_ = nullptr, *slotTimeLabel_ = nullptr, *slotPriceLabel_ = nullptr;
    Control closeButton_;

    engine::ScrollView* deliveryScrollView_ = nullptr;
    std::vector<DeliverySlot*> slots_;
    engine::Sprite *selectFrame_ = nullptr, *arrowUp_ = nullptr, *arrowDown_ = nullptr;
    int selectedSlot_ = 0; // 0 for none

    engine::Sprite* deliveryInfoBox_ = nullptr; // is about the selected slot
    engine::Weak<UpperLayer> question_, npcUpgradeFrame_, cardPanel_;
    Tapped yes_;
};
