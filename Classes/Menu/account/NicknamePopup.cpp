/*
 * Takes a nickname from the text box through a chain of checks and hands it to chosen_ once the
 * player has confirmed it. The rules on the device come first, then the server's verdict on the
 * name, then the question whether somebody has it, and finally a second panel that asks the
 * player. The text box itself holds the name throughout, and each step reads it again through
 * name(). That works because waits_ locks the box and the buttons from the first request until the
 * name is refused or the player says no.
 */
#include "Classes/Menu/account/NicknamePopup.h"

#include "Classes/Menu/account/NicknameRules.h"
#include "Classes/StoreVal.h"
#include "Classes/data/Lines.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/player/Texts.h"
#include "Classes/ui/FunctionManager.h"
#include "Classes/ui/Popups.h"

using namespace engine;

static constexpr Color ink{68, 59, 71}, red{235, 66, 51};

NicknamePopup::NicknamePopup(std::function<void(const std::string& name)> chosen,
                             std::function<void()> cancelled)
    : DialogPanel("UI/Dialog/Confirm/Info_BG_2.png"), chosen_(std::move(chosen)) {
    addLines();
    addNameBox();
    // Confirm and cancel are both off while waits_ is set, so a name cannot be sent twice and the
    // popup cannot be closed under a running request.
    for (const Control& button :
         {addConfirm([this] { check(); }, {500, 90}), addCancel(std::move(cancelled), {260, 90})})
        controls.add(button).enabled = [this] { return !waits_; };
}

void NicknamePopup::addLines() {
    Label* title = setTitle(textOf("start_create_name"));
    title->setPosition(37, 410.5f);
    float y = 360;
    // The notices stand at heights 360, 325 and 290, which leaves room for the message at 240.
    for (const char* notice : {"start_create_notice1", "start_create_notice2", "start_create_notice3"}) {
        Label* line = textLabel(notice, {.size = 22.5f, .color = brownInk, .wrap = size().w - 100});
        put(line, {.at = {40, y}, .anchor = byLeft});
        y -= 35;
    }
    message_ = textLabel("start_create_name",
                         {.size = 28, .color = ink, .wrap = size().w - 100, .align = Align::Middle});
    put(message_, {.at = {size().w / 2, 240}});
}

void NicknamePopup::addNameBox() {
    put(sprite("UI/Dialog/Confirm/Frame_Name.png"), {.at = {size().w / 2, 175}, .z = 3});
    nicknameEditBox_ = put(typingField({510, 50}), {.at = {size().w / 2, 175}, .z = 4});
    nicknameEditBox_->setLimit(16);
}

void NicknamePopup::say(const std::string& text, Color color) {
    message_->setText(text);
    message_->setTextColor(color);
}

// --- Whether the player may have it

void NicknamePopup::check() {
    // A name that fails here is never sent and stays in the box to be corrected, whereas refuse()
    // empties the box.
    if (const char* why = refusalOf(name())) return say(textOf(why), red);
    // Written back in lower case so that each later call of name() gives the same spelling that
    // the server checked.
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

// Hears two answers in turn. "Ok" to the first request means Allowed and leads to the second,
// whose answer comes back in here: one with "Fail" means Free and opens the question to the
// player, a positive number means Taken.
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
        // The text is put together from name() before refuse() empties the box.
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
    popups().guardFromSecondTap();
    confirmPopup_ = put(make<DialogPanel>(), {.at = {size().w / 2, size().h / 2}, .z = 5});
    // Or the two panels look like one.
    confirmPopup_->put(makeShade(), {.at = confirmPopup_->toNode({0, 0}), .z = -1});

    confirmPopup_->setTitle(textOf("general_confirm"))->setPosition(37, 345);
    Label* text = styledLabel(textOf("confirm_id", {{"@@@", name()}}), {.size = 28, .align = Align::Middle});
    confirmPopup_->put(text, {.at = {confirmPopup_->size().w / 2, confirmPopup_->size().h / 2 + 40}});

    // These two join the same list of controls, as that is the one the screen below passes touches
    // to. They are given no condition on waits_, which is still set while the question is up.
    controls.add(confirmPopup_->addConfirm([this] { confirmed(true); }, {450, 90}));
    controls.add(confirmPopup_->addCancel([this] { confirmed(false); }, {210, 90}));
}

void NicknamePopup::confirmed(bool sure) {
    popups().guardFromSecondTap();
    std::exchange(confirmPopup_, nullptr)->remove();
    // After a no the name stays in the box and can be edited. After a yes waits_ stays set, so the
    // buttons remain off while the account is made.
    if (!sure) return setWaiting(false);
    say(textOf("start_creating_id"), ink);
    chosen_(name());
}
