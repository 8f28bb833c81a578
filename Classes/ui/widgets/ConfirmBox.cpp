/*
 * Builds the game's notices and questions from a text description and runs the chosen answer. The
 * panel supplies title, text, price and buttons; the box adds the buttons to its controls and
 * sends both taps and the back key through answer(), which closes the box before it calls the
 * function. A box without a question has one button, and the back key then counts as that button.
 */
#include "Classes/ui/widgets/ConfirmBox.h"

#include "Classes/data/player/Texts.h"
#include "Classes/ui/Popups.h"
#include "Classes/ui/widgets/ClickingLayer.h"
#include "Classes/ui/widgets/Heading.h"

#include <algorithm>

using namespace engine;

// A tag is known by its form, words joined by "_": to look up what is none would cost the cached texts. Some
// texts mark their line breaks in this way, too.
static std::string read(const std::string& text) {
    // The letter is taken as unsigned, because std::isalnum is undefined for negative values,
    // which bytes beyond ASCII can be in a plain char.
    const auto ofTag = [](unsigned char letter) { return letter == '_' || std::isalnum(letter); };
    // "general_confirm" is looked up; "OK" has no underscore and "save_it now" has a space, so
    // both are shown as they are.
    return text.find('_') != text.npos && std::ranges::all_of(text, ofTag) ? textOf(text, {{"_", "\n"}})
                                                                           : text;
}

DialogPanel::DialogPanel(const std::string& picture) : Sprite(pictures().file(picture)) {
    setPosition(screenMiddle);
}

Label* DialogPanel::setTitle(const std::string& text) {
    return put(styledLabel(asHeading(text), {.size = 32, .color = white, .bold = true}),
               {.at = {40, 350}, .anchor = byLeft});
}

Label* DialogPanel::setText(const std::string& text, Vec2 place) {
    return put(styledLabel(text, {.wrap = size().w - 100, .align = Align::Middle}), {.at = place, .z = 1});
}

void DialogPanel::setPrice(const Price& price) {
    const float middle = size().w / 2;
    put(sprite("Floor/AddFloor/Frame_Money.png"), {.at = {middle, 180}});
    put(sprite(price.diamonds ? "Floor/AddFloor/Icon_Cash.png" : "Floor/AddFloor/Icon_Coin.png"),
        {.at = {middle - 122, 180}, .anchor = byLeft});
    put(styledLabel(std::to_string(price.amount), {.size = 36, .color = brownInk}),
        {.at = {middle + 105, 177}, .anchor = byRight});
}

Control DialogPanel::addConfirm(std::function<void()> tapped, Vec2 place, const std::string& caption) {
    return captionedButton(*this, "UI/Dialog/Button_Green_1_",
                           styledLabel(read(caption), rimmed(40, greenInk)), {.at = place, .z = 2, .tag = 1},
                           std::move(tapped));
}

Control DialogPanel::addCancel(std::function<void()> tapped, Vec2 place, const std::string& caption) {
    return captionedButton(*this, "UI/Dialog/Button_Gray_5_", styledLabel(read(caption), rimmed(40, greyInk)),
                           {.at = place, .z = 2, .tag = 2}, std::move(tapped));
}

// The amount stands on the price tag, and not in the text as well.
DialogText DialogText::paying(const char* title, std::string_view question, Price price) {
    const char* use = price.diamonds ? "general_use_diamond" : "general_use_gold";
    // The mark is listed with its blank first, so that the blank goes along with it. The line
    // break put in between also keeps read() from taking the joined text for a tag.
    return {title, textOf(use, {{"@@@ ", ""}, {"@@@", ""}}) + "\n" + textOf(question), price};
}

ConfirmBox* ConfirmBox::ask(Node* over, const DialogText& text, Answer yes, Answer no) {
    auto* box = make<ConfirmBox>(text, std::move(yes), std::move(no));
    over->add(box, 9999);
    return box;
}

ConfirmBox::ConfirmBox(const DialogText& text, Answer yes, Answer no, Standing standing)
    : UpperLayer(standing) {
    fill(text, std::move(yes), std::move(no));
}

void ConfirmBox::fill(const DialogText& text, Answer yes, Answer no) {
    // The back key declines a question but confirms a notice, which has no other answer.
    back_ = text.question ? no : yes;
    auto* panel = make<DialogPanel>();
    add(panel);
    const auto [w, h] = panel->size();
    panel->setTitle(read(text.title));
    text_ = panel->setText(read(text.text));
    // The text moves up to make room for the price at 180. If there is a picture too, the text
    // ends up at the picture's height, which is set last.
    if (text.price) {
        panel->setPrice(*text.price);
        text_->setPosition(w / 2, 260);
    }
    if (text.picture) {
        panel->put(text.picture.get(), {.at = {w / 2, h * 0.6f}, .z = 1});
        text_->setPosition(w / 2, h * 0.4f);
    }
    const Vec2 place = text.question ? DialogPanel::confirmPlace : panel->middle();
    Control& confirm = controls.add(panel->addConfirm([this, yes] { answer(yes); }, place, text.confirm));
    // Asked anew at each touch, so switching the button on or off needs no change to the controls.
    confirm.enabled = [this] { return confirmEnabled_; };
    confirm_ = static_cast<Sprite*>(confirm.picture.get());
    if (text.question)
        controls.add(panel->addCancel([this, no] { answer(no); }, DialogPanel::cancelPlace, text.cancel));
}

void ConfirmBox::setConfirmButtonEnabled(bool enabled) {
    if (enabled == confirmEnabled_) return;
    confirmEnabled_ = enabled;
    // Must come before the new picture: releasing a button that is held down puts its normal green
    // one back, which would otherwise cover the grey.
    controls.cancelled();
    confirm_->setFile(enabled ? "UI/Dialog/Button_Green_1_1.png" : "UI/Dialog/Button_Gray_5_2.png");
}

void ConfirmBox::touchEnded(const Touch& touch) {
    // Whoever has it as a part hears the touch as well, and clicks by itself.
    const auto* below = dynamic_cast<const ClickingLayer*>(parent());
    // As the top popup the box keeps the touch from the layer below, so it makes that layer's
    // click itself.
    if (below && popups().top() == this) below->click();
    UpperLayer::touchEnded(touch);
}

// A box over the building itself ends the mode of a screen, but neither decorating nor setting out food.
void ConfirmBox::answer(const Answer& function) {
    Building* stage = building();
    // Without a building the mode is kept.
    close(stage && stage->gate().mode() <= modeFull ? modeBuilding : modeKept);
    // An empty answer just closes the box.
    if (function) function();
}
