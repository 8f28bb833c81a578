#pragma once

// The small things of which the card screens are made.

#include "Classes/data/records/Card.h"
#include "Classes/ui/widgets/Controls.h"
#include "Classes/ui/widgets/Layout.h"
#include "Classes/ui/widgets/Style.h"

class CardView;

inline constexpr engine::Size cardSize{392, 570};

engine::Label* paleLabel(const std::string& text, float size);
engine::Label* addCaption(engine::Node& button, engine::Label* label);
// "15,000"
std::string priceText(int amount);

// With a new sprite, which the caller places.
Control button(const std::string& normal, const std::string& pressed, std::function<void()> tapped);

// A button with a word on it, both of which can change.
class WordButton : public engine::Sprite {
public:
    struct Look {
        const char* picture; // without the "1.png" of its normal and the "2.png" of its pressed state
        engine::Color outline;
    };
    static constexpr Look orange{"UI/Dialog/Button_Orange_1_", orangeInk},
        grey{"UI/Dialog/Button_Gray_5_", greyInk}, green{"UI/Dialog/Button_Green_1_", greenInk};

    WordButton(Look look, const char* textTag, float textSize);
    void set(Look look, const char* textTag);
    Control control(std::function<void()> tapped);

private:
    void press(bool pressed);

    Look look_;
    engine::Label* word_;
};

// A place on a screen that shows the back of one of the player's cards, or nothing.
class CardSlot : public engine::Node {
public:
    CardSlot() { setSize(cardSize); }
    void show(std::string uuid);
    void clear() { show("0"); }
    const Card* card() const; // as the player has it now; none for an empty slot
    const std::string& uuid() const { return uuid_; }

private:
    std::string uuid_ = "0";
};

// A card in a show: face down, or turned to one of its sides. It stands by its middle.
class TurningCard : public engine::Sprite {
public:
    enum Side { faceDown, front, back };
    TurningCard(Card card, Side side);
    const Card& card() const { return card_; }
    void show(Side side);
    void turn() { show(side_ == front ? back : front); }

private:
    Card card_;
    Side side_;
};
