#pragma once

#include "Classes/Menu/clothes/Fitting.h"
#include "Classes/ui/widgets/TapPopup.h"

// What has been tried on, with a tick for each row and the totals of the ticked ones. Confirming leaves it
// open: the money may be short.
class BuyListBox : public TapPopup {
public:
    BuyListBox(BuyList list, std::function<void(BuyListBox&)> confirmed);

    const BuyList& list() const { return list_; }

private:
    void backPressed() override { canceledPurchase(); }
    void canceledPurchase() { close(modeKept); }

    engine::Node* makeRow(int index);
    // Its square, which takes the taps, is drawn on the picture below.
    engine::Node* addTick(engine::Node& on, const engine::Placing& placing, engine::Rect square,
                          Tapped toggle);
    void showSelection();

    BuyList list_;
    std::vector<engine::Node*> ticks_; // by row
    engine::Node* allTick_;
    engine::Label *goldLabel_, *diamondLabel_;
};
