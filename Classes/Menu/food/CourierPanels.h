#pragma once

// The two panels over the ingredient store that change who delivers, and how much.

#include "Classes/ui/widgets/TapPopup.h"

struct Card;
class CardView;
namespace engine {
class ScrollView;
}

// What a courier brings now and would bring a grade higher, with the price of that.
class CourierOffer : public TapPopup {
public:
    // The store's own close button goes on working beside it.
    CourierOffer(int courier, Tapped buy, Control closeStore);
};

// The slots for cards on the left and the free cards on the right, with what is chosen of each between them.
class CourierCards : public TapPopup {
public:
    // The function gets the slot and its new card, or an empty uuid to take the old one out.
    using Apply = std::function<void(int slot, std::string uuid)>;
    explicit CourierCards(Apply apply);

    void select_left_card(int slot);
    void selectCard(size_t position); // among the free ones
    void apply() const;
    void setListsEnabled(bool enabled);

private:
    struct Side {
        engine::ScrollView* list = nullptr;
        engine::Sprite* check = nullptr;
        engine::Label *time = nullptr, *amount = nullptr;
        CardView* preview = nullptr;
    };
    Side addSide(engine::Vec2 listPlace, engine::Size list, float labelsX, float checkScale);
    void slot_setCard();
    void change_setCard();
    void preview(Side& side, const Card* card, const engine::Placing& placing);

    Apply apply_;
    engine::Sprite* changingBG_;
    engine::Label* applyLabel_;
    Side left_, right_;
    int slot_ = 0;
    struct FreeCard {
        std::string uuid;
        engine::Vec2 corner;
    };
    std::vector<FreeCard> free_;
    std::string chosen_;
};
