/*
 * Makes the three pages of the settings: volumes and general buttons, switches for alerts, and the
 * choice of language. Each page reads its state from StoreVal or the options when it is made, and
 * passes changes back there. Questions and boxes are laid over the frame that is handed in, not
 * over the page. Alerts and languages share `Switch`, which only shows a state; the pages decide
 * when it changes.
 */
#include "Classes/Menu/settings/OptionPages.h"

#include "Classes/Menu/settings/OptionLayer.h"
#include "Classes/Menu/settings/Options.h"
#include "Classes/Menu/settings/VolumeSlider.h"
#include "Classes/StoreVal.h"
#include "Classes/platform/Addresses.h"
#include "Classes/ui/widgets/CaptionedButton.h"
#include "Classes/ui/widgets/ConfirmBox.h"
#include "engine/system/Device.h"

using namespace engine;

namespace {

// The box hangs on the frame, so it lies over the whole window. `no` may be left out where a
// refusal needs no action.
ConfirmBox* ask(Node& frame, const char* question, std::function<void()> yes,
                std::function<void()> no = nullptr) {
    return ConfirmBox::ask(&frame, {.text = question}, std::move(yes), std::move(no));
}

// --- The first page

void openServiceCenter() {
    openAddress(StoreVal::shared()->device_language == "kr" ? communityAddress : serviceFormAddress);
}

// A press belongs either to one slider or to the buttons. `dragged_` holds that slider from the
// press to the release, and is null otherwise.
class BasicPage : public UpperLayer {
public:
    explicit BasicPage(OptionLayer& frame) : UpperLayer(part) {
        addSlider(options::Volume::music, "setting_bg_sound", 390);
        addSlider(options::Volume::effects, "setting_effect_sound", 320);

        // The callbacks keep a reference to the frame. That works because the page is put into the
        // frame and does not outlive it.
        const std::pair<const char*, std::function<void()>> buttons[] = {
            {"general_logout",
             [&frame] {
                 ask(frame, "general_exit_notice", options::exitGame)->setTag(Building::leaveQuestion);
             }},
            {"setting_service_center", openServiceCenter},
            {"setting_regist_coupon", [&frame] { frame.setCouponUI(); }},
            {"device_change", [&frame] { frame.setChangeDeviceUI(); }},
        };
        // `x` is moved on before it is used, so the four buttons stand at 357.5, 545, 732.5 and
        // 920.
        float x = 170;
        for (const auto& [caption, tapped] : buttons)
            controls.add(captionedButton(*this, "UI/Dialog/Button_Blue_5_",
                                         textLabel(caption, rimmed(26, tealInk)), {.at = {x += 187.5f, 176}},
                                         tapped));
        controls.add(captionedButton(
            *this, "UI/Dialog/Button_Gray_3_",
            textLabel("setting_leave_game",
                      {.size = 15, .color = white, .outline = greyInk, .outlineWidth = 2}),
            {.at = {957, 110}},
            [&frame] { ask(frame, "signout_contents", [] { openAddress(leaveFormAddress); }); }));
    }

private:
    void addSlider(options::Volume which, const char* title, float y) {
        put(textLabel(title, {.size = 30, .color = brownInk, .bold = true}),
            {.at = {405, y}, .anchor = byLeft});
        sliders_.push_back(put(make<VolumeSlider>(which), {.at = {620, y}}));
    }

    void touchBegan(const Touch& touch) override {
        // The test of `dragged_` gives the press to the first slider that takes it. While one is
        // held, a further press reaches neither the other slider nor the buttons.
        for (VolumeSlider* slider : sliders_)
            if (!dragged_ && slider->grab(touch)) dragged_ = slider;
        if (!dragged_) controls.began(touch);
    }
    void touchMoved(const Touch& touch) override {
        if (dragged_) dragged_->drag(touch);
    }
    void touchEnded(const Touch& touch) override {
        // The buttons get the release before the shared clean-up cancels them.
        controls.ended(touch);
        touchCancelled(touch);
    }
    void touchCancelled(const Touch&) override {
        controls.cancelled();
        // Letting go also sets the volume, so a drag that is cancelled keeps its last value just
        // as a finished one does.
        if (dragged_) std::exchange(dragged_, nullptr)->letGo();
    }

    std::vector<VolumeSlider*> sliders_;
    VolumeSlider* dragged_ = nullptr;
};

// --- A button that is orange while it is on, and grey otherwise

class Switch : public Sprite {
public:
    struct Look {
        const char *on, *off; // without "1.png"
        float outlineWidth, captionRise;
    };

    // The base class loads the picture first, because the caption is placed by its size. A new
    // switch is off until its page calls `show`.
    Switch(const Look& look, Label* caption)
        : Sprite(pictures().file(look.off + std::string("1.png"))), look_(look) {
        caption->setTextColor(white);
        caption_ = put(caption, {.at = {size().w / 2, size().h / 2 + look.captionRise}});
        show(false);
    }

    Label& caption() { return *caption_; }
    // The file name is the prefix of the state with "2.png" while pressed and "1.png" otherwise:
    // on and pressed, an alert's switch shows Button_Orange_3_2.png and an outline of 3.
    void show(bool on, bool pressed = false) {
        on_ = on;
        setFile(std::string(on ? look_.on : look_.off) + (pressed ? "2.png" : "1.png"));
        caption_->setOutline(on ? orangeInk : greyInk, pressed ? 3 : look_.outlineWidth);
    }
    // Pressing repaints with the state in `on_` and does not flip it; that is left to `tapped`.
    Control control(std::function<void()> tapped) {
        return {.picture = this, .tapped = std::move(tapped), .look = [this](Node&, bool pressed) {
                    show(on_, pressed);
                }};
    }

private:
    Look look_;
    Label* caption_;
    bool on_ = false;
};

// --- The alerts. The one for a heart that has been received has no switch.

constexpr struct Alert {
    const char* title;
    // The field is read directly but written through its setter. Member pointers let one loop
    // serve all the alerts.
    bool StoreVal::*on;
    void (StoreVal::*set)(bool);
    float y;
} alerts[] = {
    {"setting_alarm1", &StoreVal::cookAlarm, &StoreVal::setAlertCook, 398.5f},
    {"setting_alarm2", &StoreVal::ingredientAlarm, &StoreVal::setAlertIngredient, 318.5f},
    {"setting_alarm4", &StoreVal::heartMaxAlarm, &StoreVal::setAlertHeartMax, 238.5f},
};

class AlertPage : public UpperLayer {
public:
    AlertPage() : UpperLayer(part) {
        constexpr Switch::Look look{"UI/Dialog/Button_Orange_3_", "UI/Dialog/Button_Gray_2_", 2, 0};
        for (const Alert& alert : alerts) {
            put(textLabel(alert.title, {.size = 30, .color = {65, 48, 72}}),
                {.at = {395, alert.y}, .anchor = byLeft});
            put(sprite("UI/Dialog/Option/Option_line.png"), {.at = {385, alert.y - 30}, .anchor = byLeft});
            Switch* button = put(make<Switch>(look, styledLabel("", {.size = 30})), {.at = {835, alert.y}});
            show(alert, *button);
            // `alert` may be held by reference, since the table lives as long as the program. The
            // button is a plain pointer to a child of this page.
            controls.add(button->control([&alert, button] {
                StoreVal& store = *StoreVal::shared();
                (store.*alert.set)(!(store.*alert.on));
                options::save();
                // Reads the store again instead of trusting the tap, so the switch shows what has
                // really been set.
                show(alert, *button);
            }));
        }
    }

private:
    // Picture and caption are set together here, at the start and after each tap, so they can't
    // disagree.
    static void show(const Alert& alert, Switch& button) {
        const bool on = StoreVal::shared()->*alert.on;
        button.show(on);
        button.caption().setText(on ? "ON" : "OFF");
    }
};

// --- The languages, each in its own words. The last button waits for one.

constexpr struct Language {
    const char* name;
    std::string_view code;
    Vec2 at;
} languages[] = {
    {"English", "en", {495, 374.5f}},      {"한국어", "kr", {792, 374.5f}},
    {"中文(繁體字)", "cn", {495, 274.5f}}, {"中文(簡體字)", "cn", {792, 274.5f}},
    {"日本語", "jp", {495, 174.5f}},       {"", "", {792, 174.5f}},
};

class LanguagePage : public UpperLayer {
public:
    explicit LanguagePage(Node& frame) : UpperLayer(part) {
        constexpr Switch::Look look{"UI/Dialog/Button_Orange_7_", "UI/Dialog/Button_Gray_8_", 3, 2.5f};
        for (const Language& language : languages) {
            // One font serves all the names, as Noto Sans CJK has the glyphs of each of these
            // scripts.
            auto* name = make<Label>(language.name, "Fonts/NotoSansCJKkr-Bold.otf", 30);
            buttons_.push_back(put(make<Switch>(look, name), {.at = language.at}));
            controls.add(buttons_.back()->control([this, &frame, &language] { choose(language, frame); }));
        }
        mark(current());
    }

private:
    // Gives the first entry with the stored code, so "cn" leads to index 2. For a code that is not
    // in the table it gives the table's end, which `mark` compares with no button, and all are
    // grey.
    static const Language* current() {
        return std::ranges::find(languages, StoreVal::shared()->device_language, &Language::code);
    }
    void mark(const Language* marked) {
        // The buttons were made in the order of the table, so button i stands for entry i. Entries
        // are compared by address, not by code, which keeps it to one orange button even where two
        // share a code.
        for (size_t i = 0; i < buttons_.size(); ++i) buttons_[i]->show(languages + i == marked);
    }
    void choose(const Language& language, Node& frame) {
        // The entry without a code and the language already in use ask nothing.
        if (language.code.empty() || language.code == StoreVal::shared()->device_language) return;
        // The choice is shown while the question is open. A no marks the stored language again; a
        // yes restarts the game, so nothing here needs to be updated.
        mark(&language);
        ask(
            frame, "option_language_change",
            [&language] { options::changeLanguage(std::string(language.code)); },
            [this] { mark(current()); });
    }

    std::vector<Switch*> buttons_;
};

} // namespace

UpperLayer* basic_Layer(OptionLayer& frame) { return make<BasicPage>(frame); }
// Needs no frame, but takes one so that all three fit the same function pointer in the window's
// table.
UpperLayer* alert_Layer(OptionLayer&) { return make<AlertPage>(); }
UpperLayer* language_Layer(OptionLayer& frame) { return make<LanguagePage>(frame); }
