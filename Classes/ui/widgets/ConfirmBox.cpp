#include "Classes/ui/widgets/ConfirmBox.h"

#include "Classes/data/player/Texts.h"

#include <algorithm>

using namespace engine;

DialogPanel::DialogPanel(const std::string& picture) : Sprite(pictures().file(picture)) {
    setPosition(640, 360);
}

Label* DialogPanel::setTitle(const std::string& text) {
    Label* title = styledLabel(text, {.size = 32, .color = white, .bold = true});
    title->setAnchor(0, 0.5f);
    title->setPosition(40, 350);
    add(title);
    return title;
}

Label* DialogPanel::setText(const std::string& text, Vec2 place) {
    Label* label = styledLabel(text, {.wrap = size().w - 100, .align = Align::Middle});
    label->setPosition(place);
    add(label, 1);
    return label;
}

void DialogPanel::setPrice(const Price& price) {
    const float middle = size().w / 2;
    auto* frame = make<Sprite>(pictures().file("Floor/AddFloor/Frame_Money.png"));
    frame->setPosition(middle, 180);
    add(frame);
    auto* icon = make<Sprite>(
        pictures().file(price.diamonds ? "Floor/AddFloor/Icon_Cash.png" : "Floor/AddFloor/Icon_Coin.png"));
    icon->setAnchor(0, 0.5f);
    icon->setPosition(middle - 122, 180);
    add(icon);
    Label* amount = styledLabel(std::to_string(price.amount), {.size = 36, .color = brownInk});
    amount->setAnchor(1, 0.5f);
    amount->setPosition(middle + 105, 177);
    add(amount);
}

Control DialogPanel::addConfirm(const std::string& caption, Vec2 place) {
    return addButton(1, "UI/Dialog/Button_Green_1_", caption, place, greenInk);
}

Control DialogPanel::addCancel(const std::string& caption, Vec2 place) {
    return addButton(2, "UI/Dialog/Button_Gray_5_", caption, place, greyInk);
}

Control DialogPanel::addButton(int tag, const std::string& picture, const std::string& caption, Vec2 place,
                               Color outline) {
    const std::string normal = picture + "1.png";
    auto* button = make<Sprite>(pictures().file(normal));
    button->setPosition(place);
    add(button, 2, tag);
    Label* label = styledLabel(caption, {.size = 40, .color = white, .outline = outline, .outlineWidth = 3});
    label->setPosition(button->size().w / 2, button->size().h / 2);
    button->add(label);
    return {.picture = button, .normal = normal, .pressed = picture + "2.png"};
}

// A tag is known by its form, words joined by "_": to look up what is none would cost the cached texts.
static std::string read(const std::string& text) {
    const auto ofTag = [](unsigned char letter) { return letter == '_' || std::isalnum(letter); };
    return text.find('_') != text.npos && std::ranges::all_of(text, ofTag) ? textOf(text) : text;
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
        auto* icon = make<Sprite>(pictures().file(text.icon));
        icon->setPosition(w / 2, h * 0.6f);
        panel->add(icon);
        label->setPosition(w / 2, h * 0.4f);
    }
    const auto place = [&](Control control, std::function<void()> answered) {
        control.tapped = [this, answered = std::move(answered)] { answer(answered); };
        controls.add(std::move(control));
    };
    const std::string confirm = read(text.confirm);
    place(text.question ? panel->addConfirm(confirm) : panel->addConfirm(confirm, panel->middle()), yes);
    if (text.question) place(panel->addCancel(read(text.cancel)), no);
}

void ConfirmBox::answer(const std::function<void()>& function) {
    close(0);
    if (function) function();
}
