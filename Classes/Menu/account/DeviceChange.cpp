#include "Classes/Menu/account/DeviceChange.h"

#include "Classes/StoreVal.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/player/Texts.h"
#include "Classes/ui/FunctionManager.h"
#include "Classes/ui/widgets/Style.h"

using namespace engine;

static constexpr Color ink{57, 44, 63};

DeviceChange::DeviceChange(Ends ends) : ends_(std::move(ends)) { setChangeDeviceUI_inputCode(); }

// In place of the one before.
void DeviceChange::showPanel(const std::string& text, float textY, std::function<void()> confirmed) {
    controls.clear();
    removeAll();
    add(make<ColorLayer>(Color{0, 0, 0, 100}));
    NineSlice* panel = StoreVal::make_UIMain({616, 340});
    put(panel, {.at = {640, 350}, .z = 2});

    Label* title = textLabel("device_change", {.size = 30, .color = white, .bold = true});
    put(title, {.at = {357, 485}, .anchor = Vec2{0, 0.5f}, .z = 10});
    Label* message = styledLabel(text, {.size = 28, .color = ink, .wrap = 550, .align = Align::Middle});
    put(message, {.at = {640, textY}, .z = 10});

    addButton("UI/Dialog/Button_Green_1_", "general_confirm", 760, {23, 103, 11}, std::move(confirmed));
    addButton("UI/Dialog/Button_Gray_5_", "general_cancel", 520, brownInk, ends_.cancelled);
}

void DeviceChange::addButton(const std::string& picture, const char* caption, float x, Color outline,
                             std::function<void()> tapped) {
    const std::string normal = picture + "1.png";
    auto* button = put(make<Sprite>(pictures().file(normal)), {.at = {x, 245}, .z = 4});
    Label* label =
        textLabel(caption, {.size = 30, .color = white, .bold = true, .outline = outline, .outlineWidth = 2});
    button->put(label, {.at = {button->size().w / 2, button->size().h / 2}, .z = 10});
    controls.add(
        {.picture = button, .normal = normal, .pressed = picture + "2.png", .tapped = std::move(tapped)});
}

void DeviceChange::setChangeDeviceUI_inputCode() {
    showPanel(textOf("device_change_inputcode"), 407, [this] { get_user_id_by_code(); });
    codeEditBox_ = make<TextBox>(Size{550, 60}, StoreVal::make_UIFont({550, 60}));
    codeEditBox_->setPosition(640, 330);
    codeEditBox_->setFont(StoreVal::shared()->selected_font_A, 28);
    codeEditBox_->setTextColor(ink);
    codeEditBox_->setLimit(16);
    add(codeEditBox_, 2);
}

// A code that nobody knows changes nothing: the player can correct it.
void DeviceChange::get_user_id_by_code() {
    const std::string code = FunctionManager::ToLower_String(std::string(codeEditBox_->text()));
    codeEditBox_->setText(code);
    Query("get_user_id_by_code?")
        .add("user_code", code)
        .send({.guard = true, .owner = this, .done = [this](const std::string& player) {
                   const bool found = !player.empty() && player.find("Fail") == player.npos;
                   if (found && player != StoreVal::shared()->kakaoId) setChangeDeviceUI_alert(player);
               }});
}

void DeviceChange::setChangeDeviceUI_alert(const std::string& player) {
    const std::string text = StoreVal::filterUIText(textOf("device_change_idcheck"), "@@@", player);
    showPanel(text, 377, [this, player] {
        StoreVal::shared()->kakaoId = player;
        StoreVal::txt_check("preId.txt", player);
        StoreVal::txt_check("login.txt", "loading");
        ends_.changed();
    });
}
