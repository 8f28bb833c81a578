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
    std::string title, text; // interface-text tags; a text that is no tag is shown as it is
    std::optional<Price> price = std::nullopt;
    std::string icon = {};                                              // a picture above the text
    std::string confirm = "general_confirm", cancel = "general_cancel"; // captions, likewise
    bool question = true; // false is a notice with a lone confirm button

    // Whether to pay so many diamonds for what the question says.
    static DialogText forDiamonds(const char* title, const char* question, int price);
    // Whether to go to the exchange, for diamonds or else for gold.
    static DialogText lackOf(bool diamonds);
};

// Asks, and runs a function on yes. The popup that it stands on hears nothing meanwhile; over the building
// itself the caller sets the mode.
class ConfirmBox : public UpperLayer {
public:
    static ConfirmBox* ask(engine::Node* over, const DialogText& text, std::function<void()> yes = nullptr,
                           std::function<void()> no = nullptr);
    ConfirmBox(const DialogText& text, std::function<void()> yes, std::function<void()> no);

protected:
    void touchEnded(const engine::Touch& touch) override;
    // The same as the cancel button, or as the only one.
    void backPressed() override { answer(back_); }

private:
    void answer(const std::function<void()>& function);

    std::function<void()> back_;
};
