#include "Classes/ui/widgets/ConfirmBox.h"

#include "Classes/data/player/Texts.h"
#include "Classes/ui/widgets/ClickingLayer.h"
#include "Classes/ui/widgets/Heading.h"

#include <algorithm>

using namespace engine;

// A tag is known by its form, words joined by "_": to look up what is none would cost the cached texts.
static std::string read(const std::string& text) {
    const auto ofTag = [](unsigned char letter) { return letter == '_' || std::isalnum(letter); };
    return text.find('_') != text.npos && std::ranges::all_of(text, ofTag) ? textOf(text) : text;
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
DialogText DialogText::forDiamonds(const char* title, const char* question, int price) {
    return {title, textOf("general_use_diamond", {{"@@@ ", ""}, {"@@@", ""}}) + "\n" + textOf(question),
            Price::cash(price)};
}

DialogText DialogText::lackOf(bool diamonds) {
    return {diamonds ? "general_no_diamond" : "general_no_gold",
            textOf(diamonds ? "general_lack_diamond" : "general_lack_gold", {{"_", "\n"}})};
}

ConfirmBox* ConfirmBox::ask(Node* over, const DialogText& text, std::function<void()> yes,
                            std::function<void()> no) {
    auto* box = make<ConfirmBox>(text, std::move(yes), std::move(no));
    over->add(box, 9999);
    return box;
}

ConfirmBox::ConfirmBox(const DialogText& text, std::function<void()> yes, std::function<void()> no)
    : back_(text.question ? no : yes) {
    auto* panel = make<DialogPanel>();
    add(panel);
    const auto [w, h] = panel->size();
    panel->setTitle(read(text.title));
    Label* label = panel->setText(read(text.text));
    if (text.price) {
        panel->setPrice(*text.price);
        label->setPosition(w / 2, 260);
    }
    if (!text.icon.empty()) {
        panel->put(sprite(text.icon), {.at = {w / 2, h * 0.6f}});
        label->setPosition(w / 2, h * 0.4f);
    }
    const Vec2 place = text.question ? DialogPanel::confirmPlace : panel->middle();
    controls.add(panel->addConfirm([this, yes] { answer(yes); }, place, text.confirm));
    if (text.question)
        controls.add(panel->addCancel([this, no] { answer(no); }, DialogPanel::cancelPlace, text.cancel));
}

void ConfirmBox::touchEnded(const Touch& touch) {
    if (const auto* below = dynamic_cast<const ClickingLayer*>(parent())) below->click();
    UpperLayer::touchEnded(touch);
}

void ConfirmBox::answer(const std::function<void()>& function) {
    close(modeKept);
    if (function) function();
}
