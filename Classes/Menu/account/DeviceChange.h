#pragma once

#include "Classes/ui/widgets/Controls.h"
#include "engine/scene/Layer.h"
#include "engine/scene/TextBox.h"

// Moves an account to another device: the old one shows a code, and the new one takes the account over by it.
class DeviceChange : public engine::Layer {
public:
    struct Ends {
        std::function<void()> cancelled;
        std::function<void()> changed; // the device is the other player's from now on
    };
    // A newcomer's device can only be the new one; a player is asked which it is.
    enum Who { newcomer, player };
    explicit DeviceChange(Ends ends, Who who = newcomer);
    Controls controls; // touched by way of the screen below

private:
    void setChangeDeviceUI_select();
    void get_user_code(int retriesLeft);
    void setChangeDeviceUI_makeCode(const std::string& code);

    void setChangeDeviceUI_inputCode();
    void get_user_id_by_code();
    void setChangeDeviceUI_alert(const std::string& id);
    void goChangeUser(const std::string& id);

    // With confirm and cancel buttons; without a function it has a cross instead.
    void showPanel(const std::string& text, float textY, std::function<void()> confirmed = nullptr);
    void addButton(const std::string& picture, const char* caption, float x, engine::Color outline,
                   std::function<void()> tapped);

    Ends ends_;
    Who who_;
    engine::TextBox* codeEditBox_ = nullptr;
};
