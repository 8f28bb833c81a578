#pragma once

#include "Classes/Menu/cards/CardScreen.h"

namespace synthesis {
struct Outcome;
}

// The player chooses two cards to combine, and pays with gold for a chance or with diamonds to be sure. It
// closes when the result has been confirmed.
class CardSynthesisLayer : public CardScreen {
public:
    explicit CardSynthesisLayer(bool guided);

    // As the source, if it can be one; with a source, as its partner, unless it has one.
    void choose(const std::string& uuid);
    void luckysynthesisCard(bool diamonds);
    void synthesisCard_tuto(); // advances the tutorial with the result

protected:
    void refresh() override;

private:
    engine::Label* addPayButton(bool diamonds);
    bool fits(const Card& card) const;
    void showInfoBox(bool diamonds);
    void present(const synthesis::Outcome& outcome);

    CardSlot *source_, *partner_;
    std::array<engine::Label*, 2> prices_{}; // gold and diamonds
};
