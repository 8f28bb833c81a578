#pragma once

// The panel of every notice and question of the game.

#include "Classes/data/rules/Price.h"
#include "Classes/ui/UpperLayer.h"
#include "Classes/ui/widgets/CaptionedButton.h"

#include <functional>
#include <optional>
#include <string>

// The panel with its title, text and buttons, at the usual places. Popups that lay out a box of their own on
// the same panel build on it. Title and text are ready to be read.
class DialogPanel : public engine::Sprite {
public:
    static constexpr engine::Vec2 confirmPlace{445, 80}, cancelPlace{215, 80};

    explicit DialogPanel(const std::string& picture = "UI/Dialog/Confirm/Info_BG.png");

    engine::Label* setTitle(const std::string& text);
    engine::Label* setText(const std::string& text, engine::Vec2 place = {340, 215});
    void setPrice(const Price& price);
    // They return what the popup adds to its controls. A caption is a tag, or else shown as it is.
    Control addConfirm(std::function<void()> tapped, engine::Vec2 place = confirmPlace,
                       const std::string& caption = "general_confirm");
    Control addCancel(std::function<void()> tapped, engine::Vec2 place = cancelPlace,
                      const std::string& caption = "general_cancel");
    // Where a button without a second one stands.
    engine::Vec2 middle() const { return {size().w / 2, 80}; }
};

struct DialogText {
    // Interface-text tags; a text that is no tag is shown as it is.
    std::string title = "general_confirm", text = {};
    std::optional<Price> price = std::nullopt;
    engine::Ref<engine::Node> picture = nullptr;                        // above the text
    std::string confirm = "general_confirm", cancel = "general_cancel"; // captions, likewise
    bool question = true; // false is a notice with a lone confirm button

    // Whether to pay this for what the question says.
    static DialogText paying(const char* title, std::string_view question, Price price);
};

// Asks, and runs a function on yes. The popup that it stands on hears nothing meanwhile, unless the box is a
// part; then that popup passes the back key on.
class ConfirmBox : public UpperLayer {
public:
    using Answer = std::function<void()>;

    static ConfirmBox* ask(engine::Node* over, const DialogText& text, Answer yes = nullptr,
                           Answer no = nullptr);
    ConfirmBox(const DialogText& text, Answer yes, Answer no, Standing standing = popup);

    // The same as the cancel button, or as the only one.
    void backPressed() override { answer(back_); }
    void setText(const std::string& text) { text_->setText(text); }
    // A confirm button that is off is grey and does nothing.
    void setConfirmButtonEnabled(bool enabled);

    // --- For callers outside this project: the game itself uses none of these
    bool getConfirmButtonEnabled() const { return confirmEnabled_; }

protected:
    // For one that is filled later.
    ConfirmBox() = default;
    void fill(const DialogText& text, Answer yes = nullptr, Answer no = nullptr);

    void touchEnded(const engine::Touch& touch) override;

private:
    void answer(const Answer& function);

    Answer back_;
    engine::Label* text_ = nullptr;
    engine::Ref<engine::Sprite> confirm_;
    bool confirmEnabled_ = true;
};
