#pragma once

#include "Classes/ui/widgets/ConfirmBox.h"
#include "engine/scene/TextBox.h"

// Asks for a nickname until there is one that the player may have and is sure of.
class NicknamePopup : public DialogPanel {
public:
    NicknamePopup(std::function<void(const std::string& name)> chosen, std::function<void()> cancelled);
    Controls controls; // touched by way of the screen below

private:
    void addLines();
    void addNameBox();
    std::string name() const { return std::string(nicknameEditBox_->text()); }
    void say(const std::string& text, engine::Color color);

    void check();
    void setWaiting(bool waits);
    void checked(const std::string& answer);
    void refuse(const std::string& why);
    void setUI_confirmID();
    void confirmed(bool sure);

    engine::Label* message_;
    engine::TextBox* nicknameEditBox_;
    engine::Ref<DialogPanel> confirmPopup_; // whether the player is sure
    bool waits_ = false;                    // for the server, or for the player to be sure
    std::function<void(const std::string& name)> chosen_;
};
