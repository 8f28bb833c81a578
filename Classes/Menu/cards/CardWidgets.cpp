/*
 * Makes the labels, buttons and card pictures that the card screens share. Slots and turning cards
 * change by removing their children and adding a new picture, so a pointer to the former picture
 * must not be kept. A word button swaps its own picture file instead, and its control calls back
 * into it on each press and release.
 */
#include "Classes/Menu/cards/CardWidgets.h"

#include "Classes/cards/CardView.h"
#include "Classes/data/design/CardGrades.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/records/CardManager.h"

using namespace engine;

Label* paleLabel(const std::string& text, float size) {
    return styledLabel(text, {.size = size, .color = {252, 252, 252}, .align = Align::Middle});
}

Label* addCaption(Node& button, Label* label) {
    return button.put(fitted(label, button.size().w - 20), {.at = middleOf(button)});
}

// 1250 has four digits, so the comma goes in at index 1 and gives "1,250"; 999 stays as it is.
std::string priceText(int amount) {
    std::string digits = std::to_string(amount);
    return amount < 1000 ? digits : digits.insert(digits.size() - 3, ",");
}

Control button(const std::string& normal, const std::string& pressed, std::function<void()> tapped) {
    return {.picture = sprite(normal),
            .normal = normal,
            .pressed = pressed,
            .tapped = std::move(tapped),
            .tapLimit = tapLimit};
}

// ---

WordButton::WordButton(Look look, const char* textTag, float textSize)
    : look_(look), word_(styledLabel("", rimmed(textSize, look.outline))) {
    set(look, textTag);
}

// look_ has to be set before press, which builds the file name from it. The caption is fitted
// last, when the new text is known.
void WordButton::set(Look look, const char* textTag) {
    look_ = look;
    press(false);
    word_->setText(textOf(textTag));
    word_->setOutline(look.outline, 3);
    addCaption(*this, word_);
}

void WordButton::press(bool pressed) { setFile(look_.picture + std::string(pressed ? "2.png" : "1.png")); }

Control WordButton::control(std::function<void()> tapped) {
    Control control{.picture = this, .tapped = std::move(tapped), .tapLimit = tapLimit};
    // The control refers to the button itself, so it may not be used after the button has gone.
    control.look = [this](Node&, bool pressed) { press(pressed); };
    return control;
}

// ---

void CardSlot::show(std::string uuid) {
    removeAll();
    CardView* view = cloneCard_uId(uuid);
    // An unknown uuid is stored as "0", so the slot never names a card it does not show.
    uuid_ = view ? std::move(uuid) : "0";
    if (view) view->turnCard(true);
    add(view);
}

const Card* CardSlot::card() const { return CardManager::shared()->getCard_uId(uuid_); }

// ---

TurningCard::TurningCard(Card card, Side side) : card_(std::move(card)), side_(side) {
    setSize(cardSize);
    show(side);
}

// From face down, turn() leads here with the front, as it picks the back only when the front is
// showing.
void TurningCard::show(Side side) {
    side_ = side;
    removeAll();
    // Face down, a card already tells whether it is one of the better ones.
    const char* cover =
        card_.grade < goldGrade ? "Card/UI/Gacha/Card_Basic.png" : "Card/UI/Gacha/Card_Bonus.png";
    Sprite* face = side == faceDown ? sprite(cover)
                   : side == front  ? cloneFrontPlane(card_)
                                    : cloneBackPlane(card_);
    put(face, {.at = {cardSize.w / 2, cardSize.h / 2}, .anchor = Vec2{0.5f, 0.5f}});
}
