#include "Classes/Menu/account/NicknamePopup.h"

#include "Classes/Menu/account/NicknameRules.h"
#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/player/Texts.h"
#include "Classes/ui/FunctionManager.h"
#include "engine/scene/Layer.h"

using namespace engine;

static constexpr Color ink{68, 59, 71}, red{235, 66, 51};

NicknamePopup::NicknamePopup(std::function<void(const std::string& name)> chosen,
                             std::function<void()> cancelled)
    : DialogPanel("UI/Dialog/Confirm/Info_BG_2.png"), chosen_(std::move(chosen)) {
    addLines();
    addNameBox();
    const auto place = [this](Control button, std::function<void()> tapped) {
        button.tapped = std::move(tapped);
        button.enabled = [this] { return !waits_; };
        controls.add(std::move(button));
    };
    place(addConfirm(textOf("general_confirm"), {500, 90}), [this] { check(); });
    place(addCancel(textOf("general_cancel"), {260, 90}), std::move(cancelled));
}

void NicknamePopup::addLines() {
    Label* title = setTitle(textOf("start_create_name"));
    title->setPosition(37, 410.5f);
    float y = 360;
    for (const char* notice : {"start_create_notice1", "start_create_notice2", "start_create_notice3"}) {
        Label* line = textLabel(notice, {.size = 22.5f, .color = brownInk, .wrap = size().w - 100});
        put(line, {.at = {40, y}, .anchor = Vec2{0, 0.5f}});
        y -= 35;
    }
    message_ = textLabel("start_create_name",
                         {.size = 28, .color = ink, .wrap = size().w - 100, .align = Align::Middle});
    put(message_, {.at = {size().w / 2, 240}});
}

void NicknamePopup::addNameBox() {
    put(make<Sprite>(pictures().file("UI/Dialog/Confirm/Frame_Name.png")),
        {.at = {size().w / 2, 175}, .z = 3});
    nicknameEditBox_ = make<TextBox>(Size{510, 50}, NineSlice::file("UI/clear.png"));
    nicknameEditBox_->setPosition(size().w / 2, 175);
    nicknameEditBox_->setFont(StoreVal::shared()->selected_font_A, 24);
    nicknameEditBox_->setTextColor(black);
    nicknameEditBox_->setLimit(16);
    add(nicknameEditBox_, 4);
}

void NicknamePopup::say(const std::string& text, Color color) {
    message_->setText(text);
    message_->setTextColor(color);
}

// --- Whether the player may have it

void NicknamePopup::check() {
    if (const char* why = refusalOf(name())) return say(textOf(why), red);
    nicknameEditBox_->setText(FunctionManager::ToLower_String(name()));
    setWaiting(true);
    Query("new_id_validation?")
        .add("user_id", name())
        .send({.owner = this, .done = [this](const std::string& answer) { checked(answer); }});
}

// The name that is entered stays the one that was checked.
void NicknamePopup::setWaiting(bool waits) {
    waits_ = waits;
    nicknameEditBox_->setEnabled(!waits);
}

void NicknamePopup::checked(const std::string& answer) {
    const auto [kind, reason] = readNicknameAnswer(answer);
    switch (kind) {
    case NicknameAnswer::Allowed:
        Query("user_exist?")
            .add("user_id", name())
            .send({.owner = this, .done = [this](const std::string& who) {
                       // Whoever has it has a number; anything else is an error page.
                       if (readNicknameAnswer(who).kind == NicknameAnswer::Taken && toNumber64(who) <= 0)
                           return showNetworkError();
                       checked(who);
                   }});
        return;
    case NicknameAnswer::Free:
        return setUI_confirmID();
    case NicknameAnswer::Taken:
        return refuse(name() + " " + textOf("start_exist_id"));
    case NicknameAnswer::Refused:
        return refuse(textOf(reason));
    }
}

void NicknamePopup::refuse(const std::string& why) {
    say(why, red);
    nicknameEditBox_->setText("");
    setWaiting(false);
}

// --- Whether the player is sure

void NicknamePopup::setUI_confirmID() {
    confirmPopup_ = put(make<DialogPanel>(), {.at = {size().w / 2, size().h / 2}, .z = 5});
    auto* shade = make<ColorLayer>(Color{0, 0, 0, 100}); // or the two panels look like one
    confirmPopup_->put(shade, {.at = confirmPopup_->toNode({0, 0}), .z = -1});

    confirmPopup_->setTitle(textOf("general_confirm"))->setPosition(37, 345);
    Label* text = styledLabel(textOf("confirm_id", {{"@@@", name()}}), {.size = 28, .align = Align::Middle});
    confirmPopup_->put(text, {.at = {confirmPopup_->size().w / 2, confirmPopup_->size().h / 2 + 40}});

    Control yes = confirmPopup_->addConfirm(textOf("general_confirm"), {450, 90});
    yes.tapped = [this] { confirmed(true); };
    controls.add(std::move(yes));
    Control no = confirmPopup_->addCancel(textOf("general_cancel"), {210, 90});
    no.tapped = [this] { confirmed(false); };
    controls.add(std::move(no));
}

void NicknamePopup::confirmed(bool sure) {
    for (const int button : {1, 2}) controls.remove(confirmPopup_->child(button));
    std::exchange(confirmPopup_, nullptr)->remove();
    if (!sure) return setWaiting(false);
    say(textOf("start_creating_id"), ink);
    chosen_(name());
}
