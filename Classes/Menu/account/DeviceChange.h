#pragma once

#include "Classes/ui/widgets/Controls.h"
#include "engine/scene/Layer.h"
#include "engine/scene/TextBox.h"

// Takes over the account of the player's old device, by the code that it shows.
class DeviceChange : public engine::Layer {
public:
    struct Ends {
        std::function<void()> cancelled;
        std::function<void()> changed; // the device is the other player's from now on
    };
    explicit DeviceChange(Ends ends);
    Controls controls; // touched by way of the screen below

private:
    void setChangeDeviceUI_inputCode();
    void get_user_id_by_code();
    void setChangeDeviceUI_alert(const std::string& player);
    void showPanel(const std::string& text, float textY, std::function<void()> confirmed);
    void addButton(const std::string& picture, const char* caption, float x, engine::Color outline,
                   std::function<void()> tapped);

    Ends ends_;
    engine::TextBox* codeEditBox_ = nullptr;
};
