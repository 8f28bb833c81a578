/*
 * Leads the player through one panel at a time, each drawn by showPanel, which first wipes the one
 * before. On the old device the path runs from the choice to get_user_code, which asks the server
 * until there is a code, and ends with the code on show. On the new device the code is typed in,
 * exchanged for an id at the server, confirmed by the player and handed to goChangeUser. That last
 * step alone alters the files and the id in StoreVal, so the player can cancel at the panels
 * before it without the account on this device having changed.
 */
#include "Classes/Menu/account/DeviceChange.h"

#include "Classes/StoreVal.h"
#include "Classes/data/net/Request.h"
#include "Classes/data/player/Texts.h"
#include "Classes/data/rules/PlayerRecord.h"
#include "Classes/start/StartNotice.h"
#include "Classes/ui/FunctionManager.h"
#include "Classes/ui/Popups.h"
#include "Classes/ui/widgets/CaptionedButton.h"
#include "Classes/ui/widgets/Style.h"
#include "engine/system/Files.h"

using namespace engine;

static constexpr Color ink{57, 44, 63};
static constexpr TextStyle messageStyle{.size = 28, .color = ink, .wrap = 550, .align = Align::Middle};

// The word may stand anywhere in the answer and must be spelt with this capital.
static bool refused(const std::string& answer) { return answer.find("Fail") != answer.npos; }

DeviceChange::DeviceChange(Ends ends, Who who) : ends_(std::move(ends)), who_(who) {
    who == newcomer ? setChangeDeviceUI_inputCode() : setChangeDeviceUI_select();
}

// In place of the one before.
void DeviceChange::showPanel(const std::string& text, float textY, std::function<void()> confirmed) {
    popups().guardFromSecondTap();
    // The controls refer to pictures that removeAll takes off the layer, so both have to go
    // together. The text box goes with them: codeEditBox_ is of use only while the panel that made
    // it is up.
    controls.clear();
    removeAll();
    add(makeShade());
    NineSlice* panel = StoreVal::make_UIMain({616, 340});
    put(panel, {.at = {640, 350}, .z = 2});

    Label* title = textLabel("device_change", {.size = 30, .color = white, .bold = true});
    put(title, {.at = {357, 485}, .anchor = byLeft, .z = 10});
    put(styledLabel(text, messageStyle), {.at = {640, textY}, .z = 10});

    // An empty function means a panel without the two buttons at the bottom. The choice of device
    // relies on this, since it puts its own two buttons at the same height afterwards.
    if (!confirmed) {
        controls.add({.picture = put(sprite("UI/Dialog/Button_End.png"), {.at = {936, 510}, .z = 6}),
                      .tapped = ends_.cancelled});
        return;
    }
    addButton("UI/Dialog/Button_Green_1_", "general_confirm", 760, {23, 103, 11}, std::move(confirmed));
    // ends_.cancelled is copied here, not moved, because the panels that follow need it again.
    addButton("UI/Dialog/Button_Gray_5_", "general_cancel", 520, brownInk, ends_.cancelled);
}

void DeviceChange::addButton(const std::string& picture, const char* caption, float x, Color outline,
                             std::function<void()> tapped) {
    Label* label =
        textLabel(caption, {.size = 30, .color = white, .bold = true, .outline = outline, .outlineWidth = 2});
    controls.add(captionedButton(*this, picture, label, {.at = {x, 245}, .z = 4}, std::move(tapped)));
}

void DeviceChange::setChangeDeviceUI_select() {
    constexpr Color outline{19, 103, 107};
    constexpr int retries = 5;
    showPanel(textOf("device_change_select"), 377);
    // With 5 retries the server is asked six times at most: the first time with 5 left, the last
    // time with 0 left, after which showNetworkError is called.
    addButton("UI/Dialog/Button_Blue_7_", "old_device", 505, outline, [this] { get_user_code(retries); });
    addButton("UI/Dialog/Button_Blue_7_", "new_device", 780, outline,
              [this] { setChangeDeviceUI_inputCode(); });
}

// --- The old device

void DeviceChange::get_user_code(int retriesLeft) {
    const auto answered = [this, retriesLeft](const std::string& code) {
        constexpr std::string_view noneYet = "0000000000";
        if (refused(code)) return;
        // Ten zeros stand for a code that is not there yet and lead to another request. Any other
        // answer without "Fail" is shown to the player as it came.
        if (code != noneYet) return setChangeDeviceUI_makeCode(code);
        retriesLeft > 0 ? get_user_code(retriesLeft - 1) : showNetworkError();
    };
    Query("get_user_code?").user().send({.guard = true, .owner = this, .done = answered});
}

void DeviceChange::setChangeDeviceUI_makeCode(const std::string& code) {
    showPanel(textOf("device_change_makecode"), 377);
    put(StoreVal::make_UIFont({550, 60}), {.at = {640, 280}, .z = 2});
    put(styledLabel(code, messageStyle), {.at = {640, 278}, .z = 10});
}

// --- The new device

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
    // The code is sent in lower case, and the box is set to the same text so that the player sees
    // what was really asked for.
    const std::string code = FunctionManager::ToLower_String(std::string(codeEditBox_->text()));
    codeEditBox_->setText(code);
    Query("get_user_id_by_code?")
        .add("user_code", code)
        .send({.guard = true, .owner = this, .done = [this](const std::string& answer) {
                   // Only the first line counts as the id: "abc123\r\n" gives "abc123". Without a
                   // line break find_first_of returns npos, and substr takes the whole answer.
                   const std::string id = answer.substr(0, answer.find_first_of("\r\n"));
                   // The id that the device has already is passed over as well, since there would
                   // be nothing to take over.
                   if (!id.empty() && !refused(answer) && id != StoreVal::shared()->kakaoId)
                       setChangeDeviceUI_alert(id);
               }});
}

void DeviceChange::setChangeDeviceUI_alert(const std::string& id) {
    const char* question = who_ == newcomer ? "device_change_idcheck" : "device_change_alert";
    showPanel(textOf(question, {{"@@@", id}}), 377, [this, id] { goChangeUser(id); });
}

void DeviceChange::goChangeUser(const std::string& id) {
    controls.clear();
    // Written before anything else is changed. If it fails, the old id is still in place, and the
    // function given to askForRoom begins this step again from the top.
    if (!files().write("takenOver.txt", id)) // by which the next start knows that this has been decided
        return StartNotice::askForRoom(*this, [this, id] { goChangeUser(id); });
    playerRecord::flush(); // while the id and the cache are still those of the player before
    StoreVal::shared()->kakaoId = id;
    StoreVal::shared()->ms_sessionID.clear();
    StoreVal::txt_check("preId.txt", id);
    StoreVal::txt_check("login.txt", "loading");
    // Comes last because the callback works with what was set above: IdCheck reads the new id from
    // StoreVal as soon as it is called.
    ends_.changed();
}
